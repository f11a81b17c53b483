import useAutopay from '@app/shared/home/use-autopay';
import { loadAutopay, selectAutopayState } from '@core/features/autopay/state';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

/** Loads the autopay when a screen opens. A stored copy isn't enough: it may have run or changed since. */
export function useFreshAutopay() {
  const { autopayConfig, getAutopayConfiguration } = useAutopay();
  const isBeingRead = useSelector(selectAutopayState).currentAutopayConfig.loading;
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
  useRetryFailed(status === 'failed', () => void load());

  // A change of home drops it, also one that was made on another device.
  const isDropped = status === 'loaded' && !autopayConfig;
  // Only the latest read is stored, so two screens that each start another one would never see any.
  const isMissing = isDropped && !isBeingRead;
  useEffect(() => {
    if (isMissing) startLoading();
  }, [isMissing]);

  return { status: isDropped ? 'loading' : status, error, retry: load };
}
