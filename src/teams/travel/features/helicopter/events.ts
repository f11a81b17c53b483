/** Analytics codes of a new booking. Those of a change are in the travel events. */
export const BladeEvents = {
  BOOK_SUCCESS: 'blade-book-success',
  BOOK_ERROR: 'blade-book-error',
  CONFIRMATION: 'blade-confirmation',
} as const;

export const BLADE_CHECKOUT_SCREEN = 'blade-checkout';
