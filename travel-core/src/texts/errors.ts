/** Shown when the content service has no message for an error code. */
export const travelErrorMessages = {
  GENERIC: 'Something went wrong. Please try again.',
  TRY_AGAIN: 'Try again',

  // Flights
  SEARCH_ERROR: 'This fare has changed. Please search again for current prices.',
  EXPIRED_SEARCH: 'Your search has expired. Please search again.',
  EXPIRED_RATE: 'This fare is no longer available. Please choose another flight.',
  INVALID_PASSENGER_FIELDS: 'The airline didn’t accept some passenger details. Please check them and try again.',
  BOOKING_PROCESSING_ERROR: 'Your card was declined. Please check its details or use another card.',
  INVALID_AIRLINE_CREDIT: 'This airline credit can’t be used for this flight. Remove it and try again.',
  GENERIC_BOOKING_REQUEST_ERROR: 'We couldn’t complete your booking. Please try again.',
  SERVICE_ERROR_BAGGAGE: 'A bag you added is no longer available. Please review your bags.',
  SERVICE_ERROR_SEAT: 'A seat you chose is no longer available. Please choose another.',
  SERVICE_ERROR_GENERIC: 'An extra you added is no longer available. Please review your seats and bags.',

  // Hotels and lounges
  PAYMENT_ERROR: 'We couldn’t process your payment. Please check your card or use another.',
  BOOK_REQUEST_ERROR: 'We couldn’t book this room. Please check your details and try again.',
  RATE_NOT_FOUND: 'We couldn’t find this rate. Please choose another.',
  RATE_UNAVAILABLE: 'This rate is no longer available. Please choose another.',
  RATE_EXPIRED: 'This rate has expired. Please choose your room again.',
  LOUNGES_FETCH_ERROR: 'We couldn’t load the lounges at this airport.',
} as const;
