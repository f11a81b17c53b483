import type { DollarAmount, PointAmount } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { TravelAmount } from '../amounts';
import type { BookingStatus } from '../bookings/types';
import type { GeoPoint } from '../search/coordinates';
import type { LocationSearchType, PaymentType, RateSource } from './enums';

export interface HotelAddress {
  street?: string;
  /** May have blanks around it. */
  city?: string;
  stateProvince?: string;
  countryCode?: string;
}

export interface HotelImage {
  url: string;
}

/** Amounts for the whole stay. */
export interface HotelAmounts {
  /** Includes `taxes` and `fees`. */
  total?: DollarAmount;
  /** The public price, shown struck through. */
  totalPublic?: DollarAmount | null;
  taxes?: DollarAmount;
  fees?: DollarAmount;
}

export interface HotelPriceDetails {
  /** The rate's own currency. */
  currencyCode?: string;
  usdAmounts: HotelAmounts;
  /** In `currencyCode`; only for a rate that is not in US dollars. */
  foreignAmounts?: HotelAmounts | null;
  points?: PointAmount;
  /** What the property itself collects on top of the total, such as a city tax. */
  dueAtHotelAmount?: DollarAmount;
  dueAtHotelCurrency?: string;
  dueAtHotelAmountUsd?: DollarAmount;
}

export interface CancellationDeadline {
  /** An ISO 8601 instant. */
  before: string;
  /** Refunded for a cancellation before this deadline and after the previous one. */
  refundAmount: DollarAmount;
  /** The rate's currency when absent. */
  currency?: string;
}

export interface HotelRate {
  id: string;
  /** An ISO 8601 instant, after which the rate can't be booked. */
  expiresAt?: string;
  paymentType?: PaymentType;
  priceDetails: HotelPriceDetails;
  /** Earliest deadline first; empty for a non-refundable rate. */
  cancellationTimeline?: CancellationDeadline[];
  /** Not empty for a deal rate. */
  dealTypes?: string[];
  /** The meal plan. */
  boardType?: string;
  /** The channel that sells it. */
  source?: RateSource;
  /** What the curated program adds to this rate. */
  dvraBenefits?: HotelBenefit[];
  /** Only when few are left. */
  roomsLeft?: number;
}

export interface HotelBenefit {
  benefit: string;
  icon?: string;
  /** The nesting level; 1 is the top. */
  indent?: number;
}

export interface HotelRoom {
  name: string;
  images?: HotelImage[];
  bedTypes?: { type: string; count: number }[];
  rates: HotelRate[];
}

/** What a hotel and a booking of it both say about the property. */
interface HotelProperty {
  address?: HotelAddress;
  /** The first is the cover. */
  images?: HotelImage[];
  /** Stars. */
  rating?: number;
  /** Part of Dovrena, the curated hotel program. */
  isDvra?: boolean;
  /** HH:mm at the property. */
  checkInTime?: string;
  checkOutTime?: string;
}

/** A paragraph of the property's own information, such as its pet policy. */
export interface HotelInformation {
  title: string;
  description: string;
}

export interface Hotel extends HotelProperty {
  id: string;
  name: string;
  /** The part of town. */
  neighborhood?: string;
  description?: string;
  /** Codes, for `getAmenityDescription`. */
  amenities?: string[];
  additionalInformation?: HotelInformation[];
  /** What the curated program offers at this hotel. */
  dvraBenefits?: HotelBenefit[];
  geolocation?: GeoPoint;
  timezone?: string;
  /** Only in hotel details. */
  rooms?: HotelRoom[];
  /** Each endpoint sends one of these two; read them with `getLowestRate`. */
  lowestRate?: HotelPriceDetails | null;
  lowestRateDetails?: HotelPriceDetails | null;
}

export interface HotelAvailability {
  hotelId: string;
  lowestRate?: HotelPriceDetails | null;
}

export interface HotelBookingTransaction {
  bookingId: string;
  transactionType: 'PAYMENT' | 'REFUND';
  /** In `currency`; every other amount here is in US dollars. */
  cashAmount?: DollarAmount;
  currency?: string;
  pointsUsed?: PointAmount;
  pointsValue?: DollarAmount;
  zelkCashUsed?: TravelAmount;
  /** Credit for any kind of travel. */
  globalCreditUsed?: TravelAmount;
  /** Credit for this kind of booking only. */
  specificCreditUsed?: TravelAmount;
}

/** Totals over all transactions of a booking. Credits are in US dollars. */
export interface HotelAggregatePaymentDetails {
  totalAmount?: DollarAmount;
  totalCurrency?: string;
  /** Absent until a cash charge is recorded. */
  totalCashCharged?: DollarAmount;
  totalCashChargedCurrency?: string;
  totalPointsUsed?: PointAmount;
  totalPointsValueInUsd?: DollarAmount;
  totalTravelCreditsUsed?: DollarAmount;
  globalCreditUsed?: DollarAmount;
  specificCreditUsed?: DollarAmount;
}

export interface HotelGuest {
  firstName: string;
  lastName: string;
  /** Only of the main guest, like `phoneNumber`. */
  email?: string;
  phoneNumber?: string;
}

/** What a cancellation gives back. Amounts are in US dollars. */
export interface HotelRefund {
  /** All parts together, with the value of the points. */
  totalRefundAmountUsd: DollarAmount;
  cashRefundAmountUsd?: DollarAmount;
  /** Of the cash. */
  refundCurrency?: string;
  pointsRefundAmount?: PointAmount;
  zelkCashRefund?: DollarAmount;
  /** Of credit for any kind of travel. */
  globalCreditRefundAmountUsd?: DollarAmount;
  /** Of hotel credit. */
  specificCreditRefundAmountUsd?: DollarAmount;
  specificCreditName?: string;
  /** Charged by the property for canceling a post-paid stay. */
  cancellationFeeUsd?: DollarAmount;
}

export interface HotelBookingRecord extends HotelProperty {
  /** The booking's id. */
  quoteId: string;
  /** A signed token that opens the assistant for this booking. */
  componentClientKey?: string;
  hotelId?: string;
  /** The trip that holds the booking. */
  tripId?: string;
  timezone?: string;
  geolocation?: GeoPoint;
  /** The confirmation number that the member sees. */
  bookingReference?: string;
  status: BookingStatus;
  hotelName: string;
  checkInDate: CalendarDate;
  checkOutDate: CalendarDate;
  numGuestAdults?: number;
  childrenAges?: number[];
  numRooms?: number;
  roomName?: string;
  bedTypes?: HotelRoom['bedTypes'];
  mainGuest?: HotelGuest;
  /** One for each further room. */
  additionalGuests?: HotelGuest[];
  /** Post-paid when the property charges the stay. */
  paymentType?: PaymentType;
  dvraBenefits?: HotelBenefit[];
  /** Zelk Cash that paid for a room upgrade. */
  roomUpgradeUsd?: DollarAmount;
  priceDetails?: HotelPriceDetails;
  cancellationTimeline?: CancellationDeadline[];
  transactions?: HotelBookingTransaction[];
  aggregatePaymentDetails?: HotelAggregatePaymentDetails;
  /** The card that pays, now or at the property. */
  paymentMethod?: { cardBrand?: string; cardLastFour?: string; isZelkCard: boolean };
  /** Paid back to the card after a post-paid stay. */
  statementCreditUsd?: DollarAmount;
  /** Of a canceled booking. */
  refundDetails?: HotelRefund;
}

/** A rate as it can be booked now, for one member. */
export interface HotelQuote {
  /** Becomes the booking's id. */
  quoteId: string;
  hotel: Hotel;
  room: Pick<HotelRoom, 'name' | 'images' | 'bedTypes'>;
  rate: HotelRate;
  stay: Pick<HotelBookingRecord, 'checkInDate' | 'checkOutDate'> &
    Required<Pick<HotelBookingRecord, 'numGuestAdults' | 'childrenAges' | 'numRooms'>>;
  /** What a booking that is being changed has already cost, in US dollars. */
  alreadyPaidUsd?: DollarAmount;
  /** What comes back when the new stay costs less than the one that is being changed. */
  refund?: HotelRefund;
}

/** A destination suggestion: a hotel has `hotelSuggestion`, any other kind `locationSuggestion`. */
export interface LocationSearchResult {
  id: string;
  searchType: LocationSearchType;
  locationSuggestion: {
    name: string;
    preferredName?: string;
    /** The id that a hotel search takes. */
    searchId: string;
    country?: { name: string; code: string };
    region?: { name: string; code: string };
  } | null;
  hotelSuggestion: Pick<Hotel, 'id' | 'name' | 'isDvra' | 'address'> | null;
  geolocation: GeoPoint | null;
  /** Added by the app when it groups suggestions. */
  group?: 'hotels' | 'places' | 'cities';
}
