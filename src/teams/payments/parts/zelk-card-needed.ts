export const CARDHOLDER_NOTICES = {
  VENMO: 'Payments through Venmo are only available to Zelk cardholders',
  CHECK: 'Payments through paper check are only available to Zelk cardholders',
  MORTGAGE: 'Mortgage payments to other lenders are only available to Zelk cardholders',
};
