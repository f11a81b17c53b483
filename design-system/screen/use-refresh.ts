import { useState } from 'react';

/** Tracks one refresh at a time. A failure only ends it: the screen shows its own error state. */
export function useRefresh(onRefresh: () => unknown) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  async function refresh() {
    if (isRefreshing) return;
    setIsRefreshing(true);
    await Promise.allSettled([onRefresh()]);
    setIsRefreshing(false);
  }
  return { isRefreshing, refresh };
}
