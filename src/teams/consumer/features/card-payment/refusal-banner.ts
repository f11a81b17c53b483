import { toastPresenter } from '@kit/toasts/presenter';

let shown = '';

/** An error banner that the next try clears, also on a newly opened checkout: it can't stay on top of that try's receipt. */
export const refusalBanner = {
  show(message: string) {
    shown = toastPresenter.error(message);
  },
  clear: () => toastPresenter.dismiss(shown),
};
