/** Codes of the payments area's events. They are stored with the events, so none of them ever changes. */

export const HousingCheckoutActionEvents = {
  RENT_CREDITS_PURCHASE_STARTED: 'rent-credits-purchase-started',
  RENT_CREDITS_PURCHASE_SUCCEEDED: 'rent-credits-purchase-succeeded',
} as const;

export const HousingCheckoutFailureEvents = {
  MISSING_PAYMENT_PARTY: 'missing-payment-party',
  RENT_CREDITS_PURCHASE_FAILED: 'rent-credits-purchase-failed',
} as const;

/** Sent as an event type of its own, without a code. */
export const RentPaymentEvents = { PAID_RENT: 'paid-rent' } as const;

export const PaymentMethodEvents = { PAYMENT_METHOD_SELECTED: 'payment-method-selected' } as const;

export const CheckPaymentEvents = {
  CHECK_SUBMIT_SUCCESS: 'check-submit-success',
  CHECK_SUBMIT_ERROR: 'check-submit-error',
} as const;
export const CheckPaymentScreens = { CHECK_SUBMIT: 'check-submit' } as const;

export const InvoiceEvents = {
  INVOICE_PAY_NOW_CLICKED: 'invoice-pay-now-clicked',
  INVOICE_PAY_NOW_ERROR: 'invoice-pay-now-error',
} as const;
export const InvoiceScreens = { INVOICE_DETAILS: 'invoice-details' } as const;

export const OONMortgageEvents = {
  OON_MORTGAGE_PAYMENT_CREATE_FAILED: 'oon-mortgage-payment-create-failed',
  OON_MORTGAGE_LOAN_CREATE_FAILED: 'oon-mortgage-loan-create-failed',
  OON_MORTGAGE_AUTOPAY_SAVE_FAILED: 'oon-mortgage-autopay-save-failed',
} as const;
export const OONMortgageScreens = {
  OON_MORTGAGE_CHECKOUT: 'oon-mortgage-checkout',
  OON_MORTGAGE_VERIFY_LOAN: 'oon-mortgage-verify-loan',
  OON_MORTGAGE_AUTOPAY_SETUP: 'oon-mortgage-autopay-setup',
} as const;

export const INNMortgageEvents = { INN_MORTGAGE_AUTOPAY_SAVE_FAILED: 'inn-mortgage-autopay-save-failed' } as const;
export const INNMortgageScreens = { INN_MORTGAGE_AUTOPAY_SETUP: 'inn-mortgage-autopay-setup' } as const;

export const FlexEvents = { FLEX_TOKEN_CREATE_FAILED: 'flex-token-create-failed' } as const;
export const FlexScreens = { FLEX_TOKEN: 'flex-token' } as const;

/** The first code of each table joins its words otherwise than the rest; so it was first sent. */
export const VenmoScreens = {
  VENMO_CONNECT: 'venmo_connect',
  VENMO_CREATE_RECIPIENT: 'venmo-create-recipient',
  VENMO_CONFIRM_RECIPIENT: 'venmo-confirm-recipient',
  VENMO_CHECKOUT: 'venmo-checkout',
  VENMO_LINK_ACCOUNT: 'venmo-link-account',
  VENMO_LEASE_UPLOAD: 'venmo-lease-upload',
} as const;
export const VenmoEvents = {
  VENMO_LINK_OPEN_FAILED: 'venmo_link_open_failed',
  VENMO_RECIPIENT_CREATE_FAILED: 'venmo-recipient-create-failed',
  VENMO_PAYMENT_CREATE_FAILED: 'venmo-payment-create-failed',
  VENMO_LINKED_ACCOUNT_CREATE_FAILED: 'venmo-linked-account-create-failed',
  VENMO_LEASE_UPLOAD_URL_CREATE_FAILED: 'venmo-lease-upload-url-create-failed',
  VENMO_INN_PAYMENT_SUBMITTED: 'venmo-inn-payment-submitted',
} as const;

export const VAccountEvents = {
  VACCOUNT_PROVISIONING_FAILED: 'vaccount-provisioning-failed',
  VACCOUNT_VERIFICATION_SHEET_OPENED: 'vaccount-verification-sheet-opened',
} as const;
export const VAccountVerificationBranch = {
  ALLOY: 'alloy',
  SSN: 'ssn',
  FRAUD_CARD_CONFIRMATION: 'fraud_card_confirmation',
} as const;
export const VAccountProvisioningFailureReason = {
  ALLOY_ASSESSMENT_FAILED: 'alloy_assessment_failed',
  FRAUD_ASSESSMENT_FAILED_NO_CARD: 'fraud_assessment_failed_no_card',
  GENERIC_ERROR: 'generic_error',
} as const;
