/** The codes with which the service answers a bar's QR code. */
export const NO_OPEN_TAB_CODE = 'NO_OPEN_TAB';
export const EXISTING_OPEN_TAB_CODE = 'EXISTING_OPEN_TAB';
export const CARD_DECLINED_CODE = 'CARD_DECLINED';
export const INVALID_REVENUE_CENTER_CODE = 'INVALID_REVENUE_CENTER';
export const INVALID_TOKEN_CODE = 'INVALID_TOKEN';

export const DEFAULT_OPEN_TAB_ERROR = 'Something went wrong. Please try again.';

export const OPEN_TAB_ERROR_MESSAGES: Readonly<Record<string, string>> = {
  [CARD_DECLINED_CODE]: 'Your card was declined. Please try another card.',
  [INVALID_REVENUE_CENTER_CODE]: "We couldn't find this bar. Please rescan the QR code.",
  [INVALID_TOKEN_CODE]: 'This link has expired. Please rescan the QR code.',
};

export const getOpenTabErrorMessage = (code = '') =>
  (Object.hasOwn(OPEN_TAB_ERROR_MESSAGES, code) && OPEN_TAB_ERROR_MESSAGES[code]) || DEFAULT_OPEN_TAB_ERROR;
