import { onRetryFailed } from '@platform/connectivity/failed-requests';
import { useEffect, useEffectEvent } from 'react';

/**
 * For what a slice or the screen itself loads: asks again when the connection or the member returns, and when the member
 * presses "Try again" for something else. Cached and content queries do this by themselves.
 */
export function useRetryFailed(hasFailed: boolean, retry: () => void) {
  const askAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!hasFailed) return undefined;
    let askedAt = Date.now();
    return onRetryFailed((sentBefore) => {
      if (askedAt > sentBefore) return;
      askedAt = Date.now();
      askAgain();
    });
  }, [hasFailed]);
}
