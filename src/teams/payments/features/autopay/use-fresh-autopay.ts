import useAutopay from '@app/shared/home/use-autopay';
import { loadAutopay } from '@core/features/autopay/state';
import { useEffect, useEffectEvent, useState } from 'react';

/** Loads the autopay when a screen opens. A stored copy isn't enough: it may have run or changed since. */
export function useFreshAutopay() {
  const { getAutopayConfiguration } = useAutopay();
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');
  const [error, setError] = useState<unknown>();

  async function load() {
    const result = await getAutopayConfiguration();
    setError(loadAutopay.rejected.match(result) ? result.payload : undefined);
    setStatus(loadAutopay.fulfilled.match(result) ? 'loaded' : 'failed');
  }
  const loadOnOpen = useEffectEvent(() => void load());
  useEffect(() => loadOnOpen(), []);

  return {
    status,
    error,
    retry() {
      setStatus('loading');
      return load();
    },
  };
}
