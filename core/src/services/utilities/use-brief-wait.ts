import { useEffect, useState } from 'react';

const LONGEST_WAIT_MS = 5000;

/**
 * Whether to hold back a page's buttons for what loads above them, which would push them away from under the finger.
 * Nobody waits long for what may not even exist, or a second time: whatever loads again later takes no button away.
 */
export function useBriefWait(isLoading: boolean): boolean {
  const [wait, setWait] = useState<'ahead' | 'begun' | 'over'>('ahead');
  if (wait === 'ahead' && isLoading) setWait('begun');
  if (wait === 'begun' && !isLoading) setWait('over');
  useEffect(() => {
    const timer = setTimeout(() => setWait('over'), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLoading && wait !== 'over';
}
