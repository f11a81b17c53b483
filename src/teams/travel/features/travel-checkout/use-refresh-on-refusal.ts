import { isRefusal } from '@core/services/errors/error-checks';
import { useEffect, useEffectEvent } from 'react';

/**
 * Reads a booking again when what its change or cancellation begins with is refused: the partner or another phone may have
 * canceled it, and its page must say so.
 */
export function useRefreshOnRefusal(error: unknown, refresh: () => unknown) {
  const isRefused = isRefusal(error);
  const readAgain = useEffectEvent(refresh);
  useEffect(() => {
    if (isRefused) readAgain();
  }, [isRefused]);
}
