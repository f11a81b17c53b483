import { useEffect, useRef } from 'react';

/** True at the first drawing only. */
export function useFirstMount(): boolean {
  'use no memo';
  const isFirst = useRef(true);
  useEffect(() => {
    isFirst.current = false;
  }, []);
  return isFirst.current;
}
