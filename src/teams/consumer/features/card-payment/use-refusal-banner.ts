import { toastPresenter } from '@kit/toasts/presenter';
import { useRef } from 'react';

/** An error banner that the next try clears, so that it can't stay on top of that try's receipt. */
export function useRefusalBanner() {
  const key = useRef('');
  return {
    show(message: string) {
      key.current = toastPresenter.error(message);
    },
    clear: () => toastPresenter.dismiss(key.current),
  };
}
