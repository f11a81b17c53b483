import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { showAlert } from '@platform/alert';
import { openSystemLink } from '@platform/links';

/** The home isn't on the member's account yet, so the letter names it. */
export function emailSupport(subject: string, home?: string) {
  const body = home ? `&body=${encodeURIComponent(`My home: ${home}`)}` : '';
  return openSystemLink(`mailto:${SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}${body}`).catch(() =>
    showAlert(`For support, please email ${SUPPORT_EMAIL}`),
  );
}
