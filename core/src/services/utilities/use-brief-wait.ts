import { useEffect, useState } from 'react';

const LONGEST_WAIT_MS = 5000;

/**
 * Whether to hold back a page's buttons for what loads above them, which would push them away from under the finger.
 * Nobody waits long for what may not even exist.
 */
export function useBriefWait(isLoading: boolean): boolean {
  const [isPatient, setPatient] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setPatient(false), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLoading && isPatient;
}
