import { retryFailed } from '@platform/connectivity/failed-requests';
import { useState } from 'react';

/**
 * What "Try again" and pulling a page down do: ask anew, also for whatever else has failed. `isRefreshing` lasts until a
 * returned promise, such as that of a query's `refetch`, has ended.
 */
export function useRefresh(onRefresh?: () => unknown) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  async function refresh() {
    if (isRefreshing) return;
    setIsRefreshing(true);
    try {
      retryFailed();
      await onRefresh?.();
    } catch {
      // The screen shows its own error state.
    } finally {
      setIsRefreshing(false);
    }
  }
  return { isRefreshing, refresh };
}
