import { type ReactNode, useEffect, useState } from 'react';

/** Holds back content below the fold until the script thread is idle. */
export function Deferred({
  children,
  renderImmediately = false,
}: {
  children: ReactNode;
  renderImmediately?: boolean;
}) {
  const [isReady, setIsReady] = useState(renderImmediately);
  useEffect(() => {
    if (isReady) return;
    const handle = requestIdleCallback(() => setIsReady(true));
    return () => cancelIdleCallback(handle);
  }, [isReady]);
  return isReady ? children : null;
}
