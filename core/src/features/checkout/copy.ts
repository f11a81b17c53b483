/** Where each part of the checkout finds its texts in the content service's "checkout-copy". */
export const CHECKOUT_COPY_SECTION = {
  SESSION_STATE: 'sessionState',
  ADDRESS: 'address',
  SHIPPING: 'shipping',
  SUMMARY: 'summary',
  REWARDS: 'rewards',
  PAYMENT_METHOD: 'paymentMethod',
  ACTIONS: 'actions',
} as const;

// The texts that stand until the content service has others, and when it can't be reached.

export const DEFAULT_SESSION_STATE_COPY = {
  title: 'Review and pay',
  capturedTitle: 'Your order is confirmed',
  capturedBody: 'Thanks! You’re all set.',
  expiredTitle: 'This order has expired',
  expiredBody: 'Nothing was charged. Start again to see what’s available now.',
  cancelledTitle: 'This order was canceled',
  cancelledBody: 'Nothing was charged.',
  loadErrorTitle: 'We can’t show your order',
  loadErrorBody: 'Check your connection and try again.',
  retry: 'Try again',
  close: 'Close',
  done: 'Done',
  signInTitle: 'Sign in to see this order',
  signIn: 'Sign in',
  stay: 'Stay',
  leave: 'Leave',
  leaveTitle: 'Leave before it’s confirmed?',
  leaveBody: 'We’re still confirming your order. Check on it before you place another one.',
};

export const DEFAULT_ADDRESS_COPY = {
  addressTitle: 'Deliver to',
  addAddress: 'Add an address',
  searchLabel: 'Street address',
  noMatches: 'We couldn’t find that address. Check the street and number.',
  unitLabel: 'Apartment or suite (optional)',
  save: 'Deliver here',
  errorBody: 'We couldn’t change the address. Please try again.',
};

export const DEFAULT_SHIPPING_COPY = {
  deliveryNote: 'Delivered to your door',
};

export const DEFAULT_SUMMARY_COPY = {
  youPay: 'You pay',
  subtotal: 'Subtotal',
  shipping: 'Delivery',
  taxes: 'Taxes',
  points: 'Points',
  zelkCash: 'Zelk Cash',
  total: 'Total',
  itemsTitle: 'Your order',
};

export const DEFAULT_REWARDS_COPY = {
  payWith: 'Pay with',
  zelkPointsTitle: 'Use points',
  zelkPointsNotEligible: 'Points can’t be used on this order',
  zelkPointsInsufficientBalance: 'You need more points for this order',
  zelkPointsOnlyOneReward: 'Turn off the other reward to use points',
  zelkPointsUnavailable: 'Points aren’t available right now',
  zelkCashNotEligible: 'Zelk Cash can’t be used on this order',
  zelkCashInsufficientBalance: 'You don’t have any Zelk Cash',
  zelkCashOnlyOneReward: 'Turn off the other reward to use Zelk Cash',
  zelkCashUnavailable: 'Zelk Cash isn’t available right now',
  applyPoints: 'Apply',
  errorBody: 'We couldn’t make that change. Please try again.',
};

export const DEFAULT_PAYMENT_METHOD_COPY = {
  addMethod: 'Add a payment method',
  empty: 'This order has no payment method yet.',
  errorBody: 'We couldn’t change your payment method. Please try again.',
};

export const DEFAULT_ACTIONS_COPY = {
  confirm: 'Confirm',
  pay: 'Pay',
  changedBody: 'Your order just changed. Please review it before you pay.',
  endedBody: 'This order is no longer open.',
  totalUnknownBody: 'We couldn’t get the total for this order, so you can’t confirm it right now.',
  errorBody: 'We couldn’t confirm your order. It’s safe to try again, and you won’t be charged twice.',
};
