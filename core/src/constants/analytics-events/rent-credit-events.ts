export const RentCreditTrackingEvents = {
  RENT_CREDIT_REDEMPTION_COMPLETED: 'rent-credit-redemption-completed',
  EVERYDAY_REWARDS_TILE_CLICKED: 'everyday-rewards-tile-clicked',
} as const;

export const RentCreditTrackingScreens = {
  RENT_CREDIT: 'rent_credit',
  BILL_PAY_CHECKOUT: 'bill_pay_checkout',
  BILL_PAY_VENMO_CHECKOUT: 'bill_pay_venmo_checkout',
  BILL_PAY_MORTGAGE_CHECKOUT: 'bill_pay_mortgage_checkout',
  EVERYDAY_REWARDS_TAB: 'everyday_rewards_tab',
  FOR_YOU: 'for_you',
} as const;
