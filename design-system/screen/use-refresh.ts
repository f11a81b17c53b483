import { retryFailed } from '@platform/connectivity/failed-requests';
import { useState } from 'react';

/** Tracks one refresh at a time, which also asks again for whatever else has failed. */
export function useRefresh(onRefresh: () => unknown) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  async function refresh() {
    if (isRefreshing) return;
    setIsRefreshing(true);
    try {
      const refreshed = onRefresh();
      retryFailed();
      await refreshed;
    } catch {
      // The screen shows its own error state.
    } finally {
      setIsRefreshing(false);
    }
  }
  return { isRefreshing, refresh };
}
