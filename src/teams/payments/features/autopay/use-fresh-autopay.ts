import useAutopay from '@app/shared/home/use-autopay';
import { loadAutopay } from '@core/features/autopay/state';
import { useEffect, useEffectEvent, useState } from 'react';

/** Loads the autopay when a screen opens. A stored copy isn't enough: it may have run or changed since. */
export function useFreshAutopay() {
  const { autopayConfig, getAutopayConfiguration } = useAutopay();
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');
  const [error, setError] = useState<unknown>();

  async function load() {
    setStatus('loading');
    const result = await getAutopayConfiguration();
    setError(loadAutopay.rejected.match(result) ? result.payload : undefined);
    setStatus(loadAutopay.fulfilled.match(result) ? 'loaded' : 'failed');
  }
  const startLoading = useEffectEvent(() => void load());
  useEffect(() => startLoading(), []);

  // A change of home drops it, also one that was made on another device.
  const isDropped = status === 'loaded' && !autopayConfig;
  useEffect(() => {
    if (isDropped) startLoading();
  }, [isDropped]);

  return { status: isDropped ? 'loading' : status, error, retry: load };
}
