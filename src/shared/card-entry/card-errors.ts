import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { isAbandonedCheck } from '@core/services/submission/outcome';
import { ownValue } from '@core/services/utilities/own-value';

/** What a refused card means for its owner, by the service's code. */
const errorCodeMap: Readonly<Record<string, string>> = {
  CARD_ALREADY_IN_WALLET: 'This card is already linked in your wallet',
  CARD_DECLINED: 'Your card was declined. Please try another card.',
  INVALID_REQUEST: 'Please check your card details and try again.',
};

export const CARD_NOT_ADDED = 'Whoops! Something went wrong. Please come back later or try again.';

export function cardErrorText(failure?: unknown, fallback = CARD_NOT_ADDED): string {
  const error = getZelkError(failure);
  if (isAbandonedCheck(error)) return 'You didn’t finish the identity check, so your card wasn’t added.';
  return ownValue(errorCodeMap, error.code) ?? getErrorMessage(failure, fallback);
}
