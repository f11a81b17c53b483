import { getErrorMessage } from '@core/services/errors/error-checks';
import { isRecord } from '@core/services/utilities/is-record';
import { ownValue } from '@core/services/utilities/own-value';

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

/** The app's own text for a QR code that leads nowhere, or for a declined card. */
export const findOpenTabMessage = (error: unknown) =>
  isRecord(error) ? ownValue(OPEN_TAB_ERROR_MESSAGES, String(error.code)) : undefined;

export const getOpenTabErrorMessage = (error: unknown) =>
  findOpenTabMessage(error) ?? getErrorMessage(error, DEFAULT_OPEN_TAB_ERROR);
