import { useState } from 'react';

/**
 * The message at a checkout's button. A press with something missing (`unmet`) says so until it is there; a refusal stays
 * until the next press.
 */
export function useCheckoutError(unmet: string | undefined) {
  const [error, setError] = useState<string>();
  const [wasUnmet, setWasUnmet] = useState(false);
  return {
    /** Once nothing is missing anymore, a refusal that was set since the press shows. */
    error: (wasUnmet ? unmet : undefined) ?? error,
    setError,
    /** Begins a press. Returns whether it may go on. */
    begin(): boolean {
      setError(undefined);
      setWasUnmet(unmet !== undefined);
      return unmet === undefined;
    },
  };
}
