import { useRef, useState } from 'react';

/** A flag that can be raised once at a time. It answers at once, while what a screen draws comes a moment later. */
export function useGuardedFlag() {
  const flag = useRef(false);
  const [isShown, setShown] = useState(false);

  return {
    /** For drawing; what decides asks `isRaised`. */
    isShown,
    isRaised: () => flag.current,
    /** False when it was raised already. */
    raise(): boolean {
      if (flag.current) return false;
      flag.current = true;
      setShown(true);
      return true;
    },
    lower() {
      flag.current = false;
      setShown(false);
    },
  };
}
