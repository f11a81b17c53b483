/** Error codes of flight and hotel requests. */
export const TravelError = {
  EXPIRED_OFFER_REQUEST: 'EXPIRED_OFFER_REQUEST',
  NO_LONGER_AVAILABLE: 'NO_LONGER_AVAILABLE',
  INVALID_CURRENCY: 'INVALID_CURRENCY',
  INVALID_AMOUNT: 'INVALID_AMOUNT',
  INVALID_OFFER: 'INVALID_OFFER',
  INVALID_SERVICE: 'INVALID_SERVICE',
  INVALID_PASSENGER: 'INVALID_PASSENGER',
  CARD_DECLINED: 'CARD_DECLINED',
  INVALID_AIRLINE_CREDIT: 'INVALID_AIRLINE_CREDIT',
  UPSTREAM_INVALID_BOOKING_REQUEST: 'UPSTREAM_INVALID_BOOKING_REQUEST',
  FETCH_OFFER: 'FETCH_OFFER',
  PAYMENT_PROCESSING_FAILED: 'PAYMENT_PROCESSING_FAILED',
  UPSTREAM_BOOKING_FAILED: 'UPSTREAM_BOOKING_FAILED',
  BOOK_HOTEL_PAYMENT_ERROR: 'BOOK_HOTEL_PAYMENT_ERROR',
  INVALID_BOOK_HOTEL_REQUEST: 'INVALID_BOOK_HOTEL_REQUEST',
  INVALID_CREATE_QUOTE_REQUEST: 'INVALID_CREATE_QUOTE_REQUEST',
  RATE_UNAVAILABLE_ERROR: 'RATE_UNAVAILABLE_ERROR',
} as const;
export type TravelError = (typeof TravelError)[keyof typeof TravelError];

export const BLACKLANE_ERROR_CODES = {
  BLACKLANE_PAYMENT_STATUS_UNKNOWN: 'BLACKLANE_PAYMENT_STATUS_UNKNOWN',
  PAYMENT_AMOUNT_MISMATCH: 'PAYMENT_AMOUNT_MISMATCH',
} as const;

/** For the submission of a chauffeur: the ride may be booked and paid for although the service answers with an error. */
export const readChauffeurError = ({ code }: { code: string }) =>
  code === BLACKLANE_ERROR_CODES.BLACKLANE_PAYMENT_STATUS_UNKNOWN ? 'unknown' : undefined;

export const TRAVEL_SYSTEM_ERROR_CODE = 'SYSTEM_ERROR';

/** The action that an error message offers. */
export const ErrorCTA = {
  NO_CTA: 'NOCTA',
  TRY_AGAIN: 'TRYAGAIN',
  CONTACT_US: 'CONTACT',
  OTHER_CLASSES: 'SCCLASSES',
  CHANGE_BIKE: 'SCCHANGEBIKE',
} as const;
export type ErrorCTA = (typeof ErrorCTA)[keyof typeof ErrorCTA];

/** Regular expressions that the content service matches, ignoring case, against a message's `api`. */
export const TravelApiPattern = {
  ALL: 'travel|point-transfer|loyalty',
  FLIGHTS: 'travel/flights',
  HOTELS: 'travel/hotels',
  BLADE: 'travel/blade',
  BLACKLANE: 'travel/blacklane',
  BOOKING_IMPORT: 'travel/booking-import',
  TRAVEL_AND_TRANSFER: 'travel|point-transfer',
  LOYALTY_AND_TRANSFER: 'loyalty|point-transfer',
} as const;
export type TravelApiPattern = (typeof TravelApiPattern)[keyof typeof TravelApiPattern];
