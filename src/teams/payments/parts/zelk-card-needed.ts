export const CARDHOLDER_NOTICES = {
  VENMO: 'Rent payments through Venmo are only available to Zelk cardholders',
  CHECK: 'Rent payments through paper check are only available to Zelk cardholders',
  MORTGAGE: 'Mortgage payments to other lenders are only available to Zelk cardholders',
};
