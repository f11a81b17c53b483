import { retryFailed } from '@platform/connectivity/failed-requests';
import { useState } from 'react';

/**
 * What "Try again" does: it also asks again for whatever else has failed. `isRetrying` lasts until a returned promise,
 * such as that of a query's `refetch`, has ended.
 */
export function useRetry(onRetry?: () => unknown) {
  const [isRetrying, setIsRetrying] = useState(false);
  function retry() {
    const end = () => setIsRetrying(false);
    setIsRetrying(true);
    Promise.resolve(onRetry?.()).then(end, end);
    retryFailed();
  }
  return { isRetrying, retry };
}
