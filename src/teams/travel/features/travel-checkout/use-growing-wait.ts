import { useEffect, useState } from 'react';

const FIRST_WAIT_MS = 2000;
const LONGEST_WAIT_MS = 32_000;
const ROUNDS_PER_WAIT = 5;

/**
 * The `pollingInterval` of a booking that is being confirmed: most are within seconds, and one that never leaves its
 * status, or has one that this version doesn't know, is asked about less and less often. 0 once nobody waits.
 */
export function useGrowingWait(isWaiting: boolean): number {
  const [wait, setWait] = useState(FIRST_WAIT_MS);
  useEffect(() => {
    if (!isWaiting || wait >= LONGEST_WAIT_MS) return undefined;
    const timer = setTimeout(() => setWait(wait * 2), wait * ROUNDS_PER_WAIT);
    return () => clearTimeout(timer);
  }, [isWaiting, wait]);
  return isWaiting ? wait : 0;
}
