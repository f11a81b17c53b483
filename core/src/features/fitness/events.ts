// Names for `FsEvent` under the feature `FsEventFeatureName.FITNESS`.
export const ClickEventName = {
  BookFromCheckout: 'button-pressed/book-from-checkout',
  ContinueFromSeatMap: 'button-pressed/continue-from-seat-map',
  BookButtonFromPDP: 'button-pressed/book-from-class-page',
} as const;
/**
 * Same form as the click names: the kind of event, a slash, then what happened.
 */
export const SuccessEventName = {
  ClassBooked: 'success/class-booked',
  SeatChangeConfirmed: 'success/seat-changed',
} as const;
export const ErrorEventName = { BookingFailed: 'error/booking-failed' } as const;
/**
 * These have no kind and slash, as they name places and not events.
 */
export const ComponentName = { Checkout: 'checkout', SeatMap: 'seat-map', ClassPage: 'class-page' } as const;
