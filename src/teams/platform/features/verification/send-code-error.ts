import { getErrorMessage } from '@core/services/errors/error-checks';
import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { showErrorBanner } from '@kit/toasts/banners';

export function handleSendCodeError(error: unknown): void {
  const fallback = `Unable to send verification code. Please contact Support at ${SUPPORT_EMAIL}.`;
  showErrorBanner(getErrorMessage(error, fallback));
}
