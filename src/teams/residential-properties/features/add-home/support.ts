import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { showAlert } from '@platform/alert';
import { openSystemLink } from '@platform/links';

export const emailSupport = (subject: string) =>
  openSystemLink(`mailto:${SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}`).catch(() =>
    showAlert(`For support, please email ${SUPPORT_EMAIL}`),
  );
