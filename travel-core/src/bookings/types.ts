import type { DollarAmount } from '@core/services/format/money';

/** Tags a record in a list that mixes kinds of booking. */
export const BookingTypes = {
  FLIGHT: 'FLIGHT',
  HOTEL: 'HOTEL',
} as const;
export type BookingTypes = (typeof BookingTypes)[keyof typeof BookingTypes];

/** What a checkout books, which decides the credits it may use. */
export const CheckoutBookingTypes = {
  HOTEL: 'HOTEL',
  FLIGHT: 'FLIGHT',
  BLADE: 'BLADE',
  BLACKLANE: 'BLACKLANE',
} as const;
export type CheckoutBookingTypes = (typeof CheckoutBookingTypes)[keyof typeof CheckoutBookingTypes];

export const TravelCreditType = {
  TRAVEL_CREDIT: 'TRAVEL_CREDIT',
  HOTEL_CREDIT: 'HOTEL_CREDIT',
  FLIGHT_CREDIT: 'FLIGHT_CREDIT',
  ZELK_CASH: 'ZELK_CASH',
  BLADE_CREDIT: 'BLADE_CREDIT',
  RODEDIZA_CREDIT: 'RODEDIZA_CREDIT',
  POINTS: 'POINTS',
} as const;
export type TravelCreditType = (typeof TravelCreditType)[keyof typeof TravelCreditType];

/** What a booking takes of a credit other than Zelk Cash. */
export interface CreditUse {
  creditTypeId: string;
  creditTypeDescription: TravelCreditType;
  amount: DollarAmount;
  creditInstanceId?: string;
}

/** The coarse state derived from a booking's status. */
export const BookingState = {
  CONFIRMED: 'confirmed',
  CANCELLED: 'cancelled',
  PENDING: 'pending',
} as const;
export type BookingState = (typeof BookingState)[keyof typeof BookingState];

/** The service also sends statuses that are not listed here; those count as pending. */
export type BookingStatus =
  | 'CONFIRMED'
  | 'PENDING'
  | 'IMPORTED'
  | 'CANCELLED'
  | 'EXTERNALLY_CANCELLED'
  | 'FAILED'
  | 'MANUALLY_FAILED'
  | (string & {});
