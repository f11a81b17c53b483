import { type ReactNode, useEffect, useState } from 'react';

/** An animation, such as a map's, can keep the thread from ever being idle. */
const LONGEST_WAIT_MS = 1000;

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
    const handle = requestIdleCallback(() => setIsReady(true), { timeout: LONGEST_WAIT_MS });
    return () => cancelIdleCallback(handle);
  }, [isReady]);
  return isReady ? children : null;
}
