import useAutopay from '@app/shared/home/use-autopay';
import { loadAutopay } from '@core/features/autopay/state';
import { useEffect, useEffectEvent, useState } from 'react';

/** Loads the autopay when a screen opens. A stored copy isn't enough: it may have run or changed since. */
export function useFreshAutopay() {
  const { getAutopayConfiguration } = useAutopay();
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');

  async function load() {
    setStatus(loadAutopay.fulfilled.match(await getAutopayConfiguration()) ? 'loaded' : 'failed');
  }
  const loadOnOpen = useEffectEvent(() => void load());
  useEffect(() => loadOnOpen(), []);

  return {
    status,
    retry() {
      setStatus('loading');
      return load();
    },
  };
}
