import { retryFailed } from '@platform/connectivity/failed-requests';
import { useState } from 'react';

/**
 * Tracks one refresh at a time, which also asks again for whatever else has failed. A failure only ends it: the screen
 * shows its own error state.
 */
export function useRefresh(onRefresh: () => unknown) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  async function refresh() {
    if (isRefreshing) return;
    setIsRefreshing(true);
    const refreshed = onRefresh();
    retryFailed();
    await Promise.allSettled([refreshed]);
    setIsRefreshing(false);
  }
  return { isRefreshing, refresh };
}
