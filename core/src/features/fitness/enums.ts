/** The booking state of a class row. */
export enum FitnessClassState {
  CanBeBooked = 0,
  CanNotBeBooked = 1,
  IsBooked = 2,
  Loading = 3,
  Auto = 4,
  NoMoreAvailable = 5,
}

/** The booking state that class pages, seat selection, class buttons and placements key on. */
export const FitnessClassStateV2 = {
  BOOKED: 'BOOKED',
  /** Outside the member-day event, with paid spots open. */
  REGULAR_SEAT_BOOKABLE: 'REGULAR_SEAT_BOOKABLE',
  /** A member-day class with free spots open to this member. */
  VELLORA_SEAT_BOOKABLE: 'VELLORA_CLASS_VELLORA_SEAT_BOOKABLE',
  /** A member-day class with only paid spots left. */
  VELLORA_CLASS_REGULAR_SEAT_BOOKABLE: 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE',
  NO_SPOTS_AVAILABLE: 'NO_SPOTS_AVAILABLE',
  /** A member-day class that this member can't book now; also an offer without a usable class. */
  VELLORA_CLASS_NOT_BOOKABLE: 'VELLORA_CLASS_NOT_BOOKABLE',
  /** Open for booking in the gym partner's own app. */
  EQUINOX_BOOKABLE: 'EQUINOX_BOOKABLE',
  /** The gym partner's booking window hasn't opened yet. */
  EQUINOX_ADD_TO_CAL: 'EQUINOX_ADD_TO_CAL',
  /** The same two, for the second gym partner. */
  ZEPHYR_BOOKABLE: 'ZEPHYR_BOOKABLE',
  ZEPHYR_ADD_TO_CAL: 'ZEPHYR_ADD_TO_CAL',
} as const;
export type FitnessClassStateV2 = (typeof FitnessClassStateV2)[keyof typeof FitnessClassStateV2];

/** A paid seat, a free seat in a member-day class, or a paid seat in a member-day class. */
export const SeatBookingType = {
  REGULAR_SEAT: 'REGULAR_SEAT',
  VELLORA_CLASS_VELLORA_SEAT: 'VELLORA_CLASS_VELLORA_SEAT',
  VELLORA_CLASS_REGULAR_SEAT: 'VELLORA_CLASS_REGULAR_SEAT',
} as const;
export type SeatBookingType = (typeof SeatBookingType)[keyof typeof SeatBookingType];

export const FITNESS_BOOKING_STATUS = {
  BOOKED: 'BOOKED',
  BOOKABLE: 'BOOKABLE',
  NOT_BOOKABLE: 'NOT_BOOKABLE',
  VELLORA_BOOKABLE: 'VELLORA_BOOKABLE',
  VELLORA_NOT_BOOKABLE: 'VELLORA_NOT_BOOKABLE',
  VELLORA_NO_MORE_FREE: 'VELLORA_NO_MORE_FREE',
} as const;

/** How a class is paid. Experiences and hotels each have a different `PaymentType`. */
export const PaymentType = {
  ZELK_CARD: 'ZELK_CARD',
  POINTS: 'POINTS',
  THIRD_PARTY_CARD: 'THIRD_PARTY_CARD',
  VELLORA_RIDE: 'VELLORA_RIDE',
  PAY_WITH_CARD: 'PAY_WITH_CARD',
  FITNESS_CREDIT: 'CRED',
  THIRD_PARTY_CARD_WITH_PARTIAL_CREDIT: 'THIRD_PARTY_CARD_WITH_PARTIAL_CREDIT',
  ZELK_CARD_WITH_PARTIAL_CREDIT: 'ZELK_CARD_WITH_PARTIAL_CREDIT',
} as const;
export type PaymentType = (typeof PaymentType)[keyof typeof PaymentType];

/** The payment code of a booking request. */
export const FitnessPaymentMethod = {
  CREDIT_CARD: 'CC',
  POINTS: 'PWP',
  CREDIT: 'CRED',
  CC_FITNESS_CREDIT_DISCOUNT: 'CC_FITNESS_CREDIT_DISCOUNT',
  VELLORA_SEAT: 'VELLORA_SEAT',
} as const;
export type FitnessPaymentMethod = (typeof FitnessPaymentMethod)[keyof typeof FitnessPaymentMethod];

/** In a pricing list, the "CC" amount is in dollars and the "PWP" amount in points. */
export const FitnessPricingType = { CREDIT_CARD: 'CC', POINTS: 'PWP' } as const;
export type FitnessPricingType = (typeof FitnessPricingType)[keyof typeof FitnessPricingType];

export const FitnessFilters = { MOST_POPULAR: 'MOST_POPULAR', FAVORITES: 'FAVORITES', YOGA: 'YOGA' } as const;
export type FitnessFilters = (typeof FitnessFilters)[keyof typeof FitnessFilters];

/** What the button of an error sheet does. */
export const FitnessErrorCTA = {
  NO_CTA: 'NO_CTA',
  TRY_AGAIN: 'TRY_AGAIN',
  CONTACT_US: 'CONTACT_US',
  CHANGE_SPOT: 'CHANGE_SPOT',
  CHANGE_CARD: 'CHANGE_CARD',
  LINK_ACCOUNT: 'LINK_ACCOUNT',
  BROWSE_CLASSES: 'BROWSE_CLASSES',
  BROWSE_VELLORA: 'BROWSE_VELLORA',
} as const;
export type FitnessErrorCTA = (typeof FitnessErrorCTA)[keyof typeof FitnessErrorCTA];

/** The state of a booking after checkout. */
export const FitnessCheckoutBookingStatus = {
  PENDING: 'PENDING',
  CONFIRMED: 'CONFIRMED',
  FAILED: 'FAILED',
  TIMED_OUT: 'TIMED_OUT',
  ERROR: 'ERROR',
} as const;
export type FitnessCheckoutBookingStatus =
  (typeof FitnessCheckoutBookingStatus)[keyof typeof FitnessCheckoutBookingStatus];

/** The cycling partner's booking error codes. */
export const soulCycleErrors = {
  LINKED_ACCOUNT_DNE: 'LINKED_ACCOUNT_DNE',
  NO_SC_ACCOUNT_FOUND: 'NO_SC_ACCOUNT_FOUND',
  UNSUPPORTED_PAYMENT_METHOD: 'UNSUPPORTED_PAYMENT_METHOD',
  VELLORA_SEAT_LIMIT_REACHED: 'VELLORA_SEAT_LIMIT_REACHED',
  RANDOM_SEAT_COLLISION: 'RANDOM_SEAT_COLLISION',
  REQUESTED_SEAT_TAKEN: 'REQUESTED_SEAT_TAKEN',
  THIRD_PARTY_CARD_ERROR_CODE: 'THIRD_PARTY_CARD_ERROR_CODE',
  NO_VELLORA_SEATS_REMAINING: 'NO_VELLORA_SEATS_REMAINING',
  ROOM_NOT_FOUND: 'ROOM_NOT_FOUND',
  ERROR_RETRIEVING_ROOM: 'ERROR_RETRIEVING_ROOM',
  INVALID_SEAT_ID: 'INVALID_SEAT_ID',
  RESERVATION_NOT_FOUND: 'RESERVATION_NOT_FOUND',
  CLASS_ALREADY_STARTED: 'CLASS_ALREADY_STARTED',
  CLASS_NOT_FOUND: 'CLASS_NOT_FOUND',
  ERROR_RETRIEVING_VELLORA_RIDES: 'ERROR_RETRIEVING_VELLORA_RIDES',
  REQUESTED_SEAT_NOT_AVAILABLE: 'REQUESTED_SEAT_NOT_AVAILABLE',
  OTHER: 'OTHER',
  FRAUD_ASSESSMENT_FAILED: 'FRAUD_ASSESSMENT_FAILED',
  VELLORA_RIDES_UNAVAILABLE: 'VELLORA_RIDES_UNAVAILABLE',
} as const;
