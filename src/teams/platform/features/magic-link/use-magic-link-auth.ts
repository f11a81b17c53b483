import { onAppStateChange } from '@platform/app-state';
import { useEffect, useRef, useState } from 'react';
import type { MagicLinkError } from './errors';
import { MagicLinkRun, type MagicLinkState, type MagicLinkTokens } from './magic-link-run';

interface Options {
  onSuccess: (result: MagicLinkTokens) => void;
  onError?: (error: MagicLinkError) => void;
}

/** Follows an e-mailed link for a screen, for as long as the screen is there. */
export function useMagicLinkAuth(options: Options) {
  const latest = useRef(options);
  const [state, setState] = useState<MagicLinkState>({ phase: 'idle' });
  const [run] = useState(
    () =>
      new MagicLinkRun({
        onState: setState,
        onSuccess: (result) => latest.current.onSuccess(result),
        onError: (error) => latest.current.onError?.(error),
      }),
  );

  useEffect(() => {
    latest.current = options;
  });
  useEffect(() => {
    const stop = onAppStateChange((appState) => (appState === 'active' ? run.resume() : run.pause()));
    return () => {
      stop();
      run.cancel();
    };
  }, [run]);

  return { ...state, startPolling: run.start, cancel: run.cancel };
}
