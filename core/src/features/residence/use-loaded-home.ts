import { useAppDispatch } from '@core/features/store/hooks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { getCurrentUnitAndDetails, NO_HOME } from './requests';
import { selectPropertyUnit } from './selectors';
import type { ResidentUnit } from './types';

/**
 * The current home, loaded if no other screen has. One that doesn't fit the screen is read again before the screen says
 * so: the member may have switched homes on another device, and followed a link for that one here.
 */
export function useLoadedHome(fits = (_home: ResidentUnit) => true) {
  const dispatch = useAppDispatch();
  const { data: home, loading } = useSelector(selectPropertyUnit);
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [error, setError] = useState<unknown>();
  const isMissing = !home || !fits(home);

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
  // The member may have just chosen one from here.
  const missingStatus = !home && loading ? 'loading' : status;
  return { home, status: isMissing ? missingStatus : 'loaded', error, retry: () => void load() };
}
