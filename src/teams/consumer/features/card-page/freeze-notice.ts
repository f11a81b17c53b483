import { toastPresenter } from '@kit/toasts/presenter';

/** Of the toast that tells whether the card is frozen. It may stay until the member closes it. */
export const FREEZE_NOTICE = 'card-freeze';

export const dismissFreezeNotice = () => toastPresenter.dismiss(FREEZE_NOTICE);
