export interface AmenityAvailability {
  id: string;
  timezone: string;
  startTime?: string;
  endTime?: string;
  intervalMinutes?: number;
  daysOfWeek?: number[];
  exceptions?: { overrides?: Record<string, { startTime?: string; endTime?: string }> };
  requiresApproval?: boolean;
  minAdvanceDays?: number;
  maxAdvanceDays?: number;
  minBookingIntervals?: number;
  maxBookingIntervals?: number;
}
export interface TicketOccurrence {
  occurrence: { occurrenceId: string; startsAt: string; endsAt?: string };
  ticketOptions: { availability: number }[];
}
export interface TimeRange {
  startsAt: string;
  endsAt: string;
}
export interface Amenity {
  id: string;
  title: string;
  shortDescription: string;
  maxGuests: number;
  metadata: {
    highlights?: { icon: string; title: string }[];
    presentationType?: string;
    tallImageUrl?: string;
    widesetImageUrl?: string;
  };
  media?: { imagesAndVideos: string[] };
  availabilities: AmenityAvailability[];
  occurrences?: TicketOccurrence[];
  taken?: TimeRange[];
}
export interface BookingRequest extends TimeRange {
  amenityId: string;
  guests: number;
}
export interface AmenityReservation extends TimeRange {
  id: string;
  status: 'APPROVED' | 'PENDING' | 'REJECTED' | 'CANCELLED';
  guests: number;
  experience: Amenity;
}
