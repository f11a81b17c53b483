/** Codes that the service puts into the `code` of an error body. Each value is the code as it is sent. */
export const AuthErrors = {
  ACCOUNT_LOCKED: 'ACCOUNT_LOCKED',
  FORCE_ZELK_CLIENT_LOGOUT: 'FORCE_ZELK_CLIENT_LOGOUT',
} as const;

export const OtpErrors = {
  REQUEST_TOKEN_REQUIRED: 'REQUEST_TOKEN_REQUIRED',
  AUTH_OTP_VERIFICATION_FAILED: 'AUTH_OTP_VERIFICATION_FAILED',
  OTP_VERIFICATION_FAILED: 'OTP_VERIFICATION_FAILED',
} as const;

export const UserErrors = {
  STEP_UP_REQUIRED: 'STEP_UP_REQUIRED',
  ALTERNATE_VERIFICATION_REQUIRED: 'ALTERNATE_VERIFICATION_REQUIRED',
} as const;

export const BankErrors = {
  DUPLICATE_BANK_ACCOUNT: 'DUPLICATE_BANK_ACCOUNT',
  MODERN_TREASURY_BANK_ACCOUNT_CHECK: 'MODERN_TREASURY_BANK_ACCOUNT_CHECK',
} as const;

export const CardErrors = {
  CARD_CONFIRMATION_REQUIRED: 'CARD_CONFIRMATION_REQUIRED',
} as const;

export const AddressErrors = {
  NOT_IN_NETWORK: 'NOT_IN_NETWORK',
} as const;

export const PointTransferErrors = {
  TRANSFER_IN_PROGRESS: 'TRANSFER_IN_PROGRESS',
} as const;

export const StatementCreditErrors = {
  NO_CARD_FOUND: 'NO_CARD_FOUND',
  INVALID_PAYMENT_AMOUNT: 'INVALID_PAYMENT_AMOUNT',
} as const;

export const RentReportingErrors = {
  UPDATE_TIME_EXCEEDED: 'UPDATE_TIME_EXCEEDED',
} as const;
