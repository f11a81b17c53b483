import { useTokenRefreshState } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { toastPresenter } from '@kit/toasts/presenter';
import { useEffect, useRef } from 'react';

const ID = 'auth-error-toast';

/** Stays up for as long as the app has given up keeping the member signed in; a press tries again. */
export function useAuthErrorToast() {
  const { isMaxAttemptsExceeded, retryRefresh } = useTokenRefreshState();
  const isUp = useRef(false);

  useEffect(() => {
    const takeDown = () => {
      isUp.current = false;
      toastPresenter.dismiss(ID);
    };
    if (!isMaxAttemptsExceeded) {
      if (isUp.current) takeDown();
      return;
    }
    if (isUp.current) return;
    isUp.current = true;
    toastPresenter.show(
      {
        title: 'Having trouble connecting. Tap to retry.',
        type: 'warning',
        showClose: false,
        onPress() {
          takeDown();
          retryRefresh();
        },
      },
      {
        id: ID,
        duration: Number.POSITIVE_INFINITY,
        position: 'top-center',
        onDismiss() {
          isUp.current = false;
        },
      },
    );
  }, [isMaxAttemptsExceeded, retryRefresh]);
}
