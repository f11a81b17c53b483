import { onRetryFailed } from '@platform/connectivity/failed-requests';
import { useEffect, useEffectEvent } from 'react';

/**
 * Stands beside a picture that didn't load, and has it loaded again when the connection or the member returns. A
 * component of its own, so that the many pictures that do load keep no hook for it.
 */
export function PictureRetry({ onRetry }: { onRetry: () => void }) {
  const askAgain = useEffectEvent(onRetry);
  useEffect(() => {
    const failedAt = Date.now();
    return onRetryFailed((sentBefore) => {
      if (failedAt <= sentBefore) askAgain();
    });
  }, []);
  return null;
}
