/** Session-replay events. */
export const TRANSACTION_COVER_WITH_POINTS_CLICKED = 'button-pressed/transaction-cover-with-points-clicked';
/**
 * Sent on each swipe, before the request goes out and whatever its outcome.
 */
export const TRANSACTION_COVER_WITH_POINTS_SWIPE_TO_REDEEM =
  'button-pressed/transaction-cover-with-points-swipe-to-redeem';
