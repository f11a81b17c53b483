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
  purchaseOptionTemplate?: { minPurchaseQuantity?: number };
}
export interface TicketOption {
  id: string;
  title: string;
  /** Places left. */
  availability: number;
}
export interface TicketOccurrence {
  occurrence: { occurrenceId: string; startsAt: string; endsAt?: string };
  ticketOptions: TicketOption[];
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
  /** The building's zone, in which all of the amenity's times are shown. */
  timezone: string;
  metadata: {
    highlights?: { icon: string; title: string }[];
    presentationType?: string;
    tallImageUrl?: string;
    widesetImageUrl?: string;
  };
  media?: { imagesAndVideos: string[] };
  availabilities: AmenityAvailability[];
  occurrences?: TicketOccurrence[];
  /** Times that are reserved. `bookingId` is set on the member's own. */
  taken?: (TimeRange & { bookingId?: string })[];
}
export interface BookingRequest extends TimeRange {
  amenityId: string;
  guests: number;
  ticketOptionId?: string;
  /** The member's reservation that this one may overlap, because it is canceled next. */
  replacesBookingId?: string;
}
export type AmenityReservationStatus = 'APPROVED' | 'PENDING' | 'REJECTED' | 'CANCELLED';
export interface AmenityReservation extends TimeRange {
  id: string;
  status: AmenityReservationStatus;
  idempotencyKey?: string;
  ticketOptionId?: string;
  guests: number;
  experience: Amenity;
}
