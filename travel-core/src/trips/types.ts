/** Trip records as the travel service sends them. */
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { BlacklaneBooking } from '../blacklane/types';
import type { BladeReservation } from '../blade/types';
import type { BookingListSegment, BookingListSlice, FlightBookingWithType } from '../flights/booking-list';
import type { CabinClass } from '../flights/enums';
import type { SegmentPassenger } from '../flights/types';
import type { HotelBookingRecord } from '../hotels/types';
import type { ActivityRecommendation, FlightRecommendation, HotelRecommendation } from './recommendations';

export const ItineraryItemType = {
  FLIGHT: 'FLIGHT',
  /** A chauffeur ride. */
  BLACKLANE: 'BLACKLANE',
  HOTEL: 'HOTEL',
  ACTIVITY: 'ACTIVITY',
  /** A helicopter transfer. */
  BLADE: 'BLADE',
} as const;
export type ItineraryItemType = (typeof ItineraryItemType)[keyof typeof ItineraryItemType];

export const ItineraryItemStatus = {
  /** Proposed by the advisor and not part of the trip yet. */
  RECOMMENDED: 'RECOMMENDED',
  BOOKED: 'BOOKED',
} as const;
export type ItineraryItemStatus = (typeof ItineraryItemStatus)[keyof typeof ItineraryItemStatus];

/** What the member decided about a recommendation. */
export const RecommendationReviewState = {
  USER_REVIEW: 'USER_REVIEW',
  USER_ACCEPTED: 'USER_ACCEPTED',
  USER_REJECTED: 'USER_REJECTED',
} as const;
export type RecommendationReviewState = (typeof RecommendationReviewState)[keyof typeof RecommendationReviewState];

export const ManagedBy = {
  /** A human travel advisor. */
  ADVISOR: 'ADVISOR',
  MEMBER: 'MEMBER',
} as const;
export type ManagedBy = (typeof ManagedBy)[keyof typeof ManagedBy];

export const ChatMessageSource = {
  FROM_ADVISOR: 'FROM_ADVISOR',
  FROM_USER: 'FROM_USER',
} as const;
export type ChatMessageSource = (typeof ChatMessageSource)[keyof typeof ChatMessageSource];

export const ChatMessageType = {
  TEXT: 'TEXT',
  ITEM_NOTE: 'ITEM_NOTE',
  HOTEL_RECOMMENDATION: 'HOTEL_RECOMMENDATION',
  FLIGHT_RECOMMENDATION: 'FLIGHT_RECOMMENDATION',
} as const;
export type ChatMessageType = (typeof ChatMessageType)[keyof typeof ChatMessageType];

export const ActivityType = {
  RESTAURANT: 'RESTAURANT',
  ENTERTAINMENT: 'ENTERTAINMENT',
  SIGHTSEEING: 'SIGHTSEEING',
  SHOPPING: 'SHOPPING',
  TRANSPORTATION: 'TRANSPORTATION',
  OTHER: 'OTHER',
} as const;
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType];

/** The tabs of a trip, as the `initialTab` of the route `Trip` names them. */
export const TripTabs = {
  ItineraryTab: 'itinerary',
  FlightsTab: 'flights',
  HotelsTab: 'hotels',
  AdvisorTab: 'advisor',
} as const;
export type TripTabs = (typeof TripTabs)[keyof typeof TripTabs];

export interface TripFlightSegment extends BookingListSegment {
  airlineCode?: string;
  cabinClass?: CabinClass | null;
  passengers?: SegmentPassenger[];
}

export interface TripFlightSlice extends Omit<BookingListSlice, 'segments'> {
  segments: TripFlightSegment[];
}

/** A flight booking as a trip lists it. Its times are clock times at the airports. */
export interface TripFlightBooking extends Omit<FlightBookingWithType, 'type' | 'slices' | 'rawSlices'> {
  slices: TripFlightSlice[] | null;
}

export interface TripActivityLocation {
  name?: string | null;
  address?: string | null;
  city?: string | null;
  state?: string | null;
  zipCode?: string | null;
  country?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  placeId?: string | null;
}

/** Something the member or the advisor added to the itinerary, such as dinner or a museum. */
export interface TripActivity {
  id: string;
  title: string;
  description?: string | null;
  activityType?: ActivityType | null;
  location?: TripActivityLocation | null;
  /** The zone on whose clocks its time was picked; the device's when absent. */
  timeZone?: string | null;
}

/** What adds or changes an activity. */
export interface TripActivityFormValues {
  tripId: string;
  title: string;
  description?: string;
  activityType: ActivityType;
  /** An ISO 8601 instant in UTC; empty without a date. */
  scheduledDatetime: string;
  /** The device's zone at the time, so that the itinerary keeps the picked time when the member travels. */
  timeZone?: string;
  address?: string;
  city?: string;
  state?: string;
  /** The country's name. */
  country?: string;
  zipCode?: string;
  latitude: number | null;
  longitude: number | null;
  locationName?: string;
  placeId?: string;
}

export interface ItineraryItem {
  id: string;
  type: ItineraryItemType;
  status?: ItineraryItemStatus;
  /** An instant for an activity; clock time at the place, without an offset, for a booking. */
  datetime: string;
  /** The part of the proposal that a recommendation belongs to. */
  segmentId?: string | null;
  activity?: TripActivity | null;
  /** The booking of an entry of the matching type. */
  flightBooking?: TripFlightBooking | null;
  hotelBooking?: HotelBookingRecord | null;
  bladeBooking?: BladeReservation | null;
  blacklaneBooking?: BlacklaneBooking | null;
  /** What the advisor proposes, on a recommended entry of the matching type. */
  flightRecommendation?: FlightRecommendation | null;
  hotelRecommendation?: HotelRecommendation | null;
  activityRecommendation?: ActivityRecommendation | null;
}

/** A leg of an advisor's proposal. */
export interface TripSegment {
  id: string;
  title: string;
  startTime?: string | null;
  endTime?: string | null;
  sortOrder: number;
}

export interface Trip {
  id: string;
  /** Trips that became a part of this one. Old links still name them. */
  formerIds?: string[];
  /** Every value but "CANCELLED" counts as active. */
  status?: 'CANCELLED' | (string & {}) | null;
  departureDate: CalendarDate;
  returnDate: CalendarDate;
  travelers?: { numAdults: number; childrenAges?: number[] | null } | null;
  managedBy?: ManagedBy | null;
  destination?: {
    name: string;
    countryCode?: string | null;
    airportCode?: string | null;
    /** Of the destination search. */
    searchId?: string | null;
  } | null;
  segments?: TripSegment[] | null;
  itinerary?: { items?: ItineraryItem[] | null } | null;
  flightBookings?: TripFlightBooking[] | null;
  hotelBookings?: HotelBookingRecord[] | null;
  bladeBookings?: BladeReservation[] | null;
  blacklaneBookings?: BlacklaneBooking[] | null;
  /** Counted by the service, which may know of a booking before it can list it. */
  activeFlightBookingCount?: number;
  activeHotelBookingCount?: number;
  /** What the advisor saved for the member to review. */
  flightRecommendations?: FlightRecommendation[] | null;
  hotelRecommendations?: HotelRecommendation[] | null;
  activityRecommendations?: ActivityRecommendation[] | null;
  /** The advisor wrote something that the member hasn't seen. */
  hasNewAdvisorMessage?: boolean;
}

/** The member's trips, as far as they can be read. */
export interface TripList {
  trips: Trip[];
  /** How many the service sent. */
  sentCount: number;
}

export const TripFilter = {
  ACTIVE: 'ACTIVE',
  CANCELLED: 'CANCELLED',
  /** Trips with something that waits for the member's review. */
  PROPOSALS: 'PROPOSALS',
} as const;
export type TripFilter = (typeof TripFilter)[keyof typeof TripFilter];
