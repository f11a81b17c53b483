import { getErrorMessage, isRefusal } from '@core/services/errors/error-checks';
import { SUPPORT_EMAIL, ZelkErrorStatusMessages } from '@core/services/errors/message-tables';
import { getZelkError } from '@core/services/errors/readers';
import { showErrorBanner } from '@kit/toasts/banners';

const NOT_SENT = 'We couldn’t send you a code. Please try again.';

/** `refused` may lead to support. A lost connection and too many codes in a row need no more than another try. */
export function getSendCodeMessage(failure: unknown, refused = NOT_SENT): string {
  if (isRefusal(failure)) return getErrorMessage(failure, refused);
  const isLimited = getZelkError(failure).status === 429;
  return getErrorMessage(failure, isLimited ? ZelkErrorStatusMessages['429'] : NOT_SENT);
}

const REFUSED = `Unable to send verification code. Please contact Support at ${SUPPORT_EMAIL}.`;

/** Returns what it has told the member. */
export function handleSendCodeError(error: unknown, refused = REFUSED): string {
  const message = getSendCodeMessage(error, refused);
  showErrorBanner(message);
  return message;
}
