/** A payment's inner status to the word that members read. */
export const paymentStates = {
  cc_error: 'Credit card error',
  ach_error: 'ACH error',
  cc_processed: 'Success',
  initiated: 'Processing',
  yardi_error: 'Failed',
} as const;

export const paymentTypes = { PhysicalCheck: 'PHYSICAL_CHECK', VirtualAccount: 'VIRTUAL_ACCOUNT' } as const;

/** The program's card exists in two generations; the second is the cardless one. */
export const paymentMethodTypes = {
  BANK_ACCOUNT: 'BANK_ACCOUNT',
  THIRD_PARTY_CARD: 'THIRD_PARTY_CARD',
  ZELK_MASTERCARD: 'ZELK_MASTERCARD',
  ZELK_MASTERCARD_V2: 'ZELK_MASTERCARD_V2',
} as const;
export type PaymentMethodType = (typeof paymentMethodTypes)[keyof typeof paymentMethodTypes];

export const feeSchedulePaymentMethods = {
  THIRD_PARTY_CREDIT_CARD: 'THIRD_PARTY_CREDIT_CARD',
  THIRD_PARTY_DEBIT_CARD: 'THIRD_PARTY_DEBIT_CARD',
  THIRD_PARTY_VISA: 'THIRD_PARTY_VISA',
  THIRD_PARTY_NON_VISA: 'THIRD_PARTY_NON_VISA',
  ACH: 'ACH',
  ZELK_MASTERCARD: 'ZELK_MASTERCARD',
} as const;

export const FULL_PAYMENT_OPTION = 'full';
