/**
 * Turns autopay error codes into text for the member and tells apart the failures that need a step
 * of their own. The message table is keyed by the code values, not by the constant names:
 * CONFIG_NOT_FOUND is looked up as 'AUTOPAY_CONFIG_NOT_FOUND'. The predicates accept a missing
 * code and answer false for it.
 */
export const AutopayErrorCodes = {
  CONFIG_NOT_FOUND: 'AUTOPAY_CONFIG_NOT_FOUND',
  UNAUTHENTICATED: 'AUTOPAY_UNAUTHENTICATED',
  INTERNAL_ERROR: 'INTERNAL_ERROR',
  BAD_REQUEST: 'BAD_REQUEST',
  FORBIDDEN: 'FORBIDDEN',
  PLAID_NOT_LINKED: 'PLAID_NOT_LINKED',
  PAYMENT_AMOUNT_EXCEEDS_MAXIMUM: 'PAYMENT_AMOUNT_EXCEEDS_MAXIMUM',
  DEFAULT_BANK_ACCOUNT_NOT_FOUND: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND',
  VACCOUNT_NOT_FOUND: 'VACCOUNT_NOT_FOUND',
} as const;
/**
 * A union of the values, so a code added above fails to compile until it has a message below.
 */
type AutopayErrorCode = (typeof AutopayErrorCodes)[keyof typeof AutopayErrorCodes];

const LINK_BANK_ACCOUNT =
  'You need to link your bank account with Plaid before setting up autopay. Please link your account and try again.';

export const AutopayErrorMessages: Record<AutopayErrorCode, string> = {
  AUTOPAY_CONFIG_NOT_FOUND: 'No autopay configuration found',
  AUTOPAY_UNAUTHENTICATED: 'Authentication required to access autopay configuration',
  INTERNAL_ERROR: 'An unexpected error occurred',
  BAD_REQUEST: 'Invalid autopay configuration request',
  FORBIDDEN: 'You do not have permission to access this autopay configuration',
  PLAID_NOT_LINKED: LINK_BANK_ACCOUNT,
  PAYMENT_AMOUNT_EXCEEDS_MAXIMUM:
    'The autopay amount exceeds the maximum allowed of $100,000. Please lower the amount and try again.',
  DEFAULT_BANK_ACCOUNT_NOT_FOUND: LINK_BANK_ACCOUNT,
  VACCOUNT_NOT_FOUND:
    'You need to set up your BillPay account before setting up autopay. Please set up your account and try again.',
};

/**
 * The own-property test keeps an inherited name such as 'toString' from returning a function. An
 * unknown code gives undefined, which leaves the fallback text to the caller.
 */
export const autopayErrorMessageOf = (code: string): string | undefined =>
  Object.hasOwn(AutopayErrorMessages, code) ? AutopayErrorMessages[code as AutopayErrorCode] : undefined;

/**
 * Both codes share one message, because linking a bank account resolves either.
 */
export const isPlaidLinkRequiredError = (code?: string) =>
  code === AutopayErrorCodes.PLAID_NOT_LINKED || code === AutopayErrorCodes.DEFAULT_BANK_ACCOUNT_NOT_FOUND;
export const isPaymentAmountExceedsMaximumError = (code?: string) =>
  code === AutopayErrorCodes.PAYMENT_AMOUNT_EXCEEDS_MAXIMUM;
export const isVaccountNotFoundError = (code?: string) => code === AutopayErrorCodes.VACCOUNT_NOT_FOUND;
