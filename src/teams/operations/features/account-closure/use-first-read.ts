import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

type Read<Data> = { state: 'loading' } | { state: 'failed' } | { state: 'read'; data: Data };

/** Reads once when the step shows, and again when the member asks for it. */
export function useFirstRead<Data>(read: () => Promise<Data>, onRead: (data: Data) => void) {
  const [result, setResult] = useState<Read<Data>>({ state: 'loading' });
  const [attempt, setAttempt] = useState(0);
  const ask = useEffectEvent(read);
  const tell = useEffectEvent(onRead);

  useEffect(() => {
    let isShown = true;
    ask().then(
      (data) => {
        if (!isShown) return;
        setResult({ state: 'read', data });
      },
      () => isShown && setResult({ state: 'failed' }),
    );
    return () => {
      isShown = false;
    };
  }, [attempt]);

  // A step that replaces itself would otherwise take the place of the screen that lies over it.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (result.state === 'read' && isFocused) tell(result.data);
  }, [result, isFocused]);

  function retry() {
    setResult({ state: 'loading' });
    setAttempt((count) => count + 1);
  }
  useRetryFailed(result.state === 'failed', retry);

  return { ...result, retry };
}
