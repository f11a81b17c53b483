import { getCurrentUnitAndDetails, NO_HOME } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

/** The current home, loaded if no other screen has. */
export function useLoadedHome() {
  const dispatch = useAppDispatch();
  const { data: home } = useSelector(selectPropertyUnit);
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [error, setError] = useState<unknown>();
  const isMissing = !home;

  async function load() {
    setStatus('loading');
    const loaded = await dispatch(getCurrentUnitAndDetails());
    const hasFailed = getCurrentUnitAndDetails.rejected.match(loaded) && loaded.payload?.code !== NO_HOME;
    if (hasFailed) setError(loaded.payload);
    setStatus(hasFailed ? 'failed' : 'loaded');
  }

  const loadMissing = useEffectEvent(() => void load());
  useEffect(() => {
    if (isMissing) loadMissing();
  }, [isMissing]);
  useRetryFailed(isMissing && status === 'failed', () => void load());
  return { home, status: home ? 'loaded' : status, error, retry: () => void load() };
}
