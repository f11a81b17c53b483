import useAutopay from '@app/shared/home/use-autopay';
import { loadAutopay, selectAutopayState } from '@core/features/autopay/state';
import { recheckHome, recheckShownHome } from '@core/features/residence/recheck-home';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { showErrorBanner } from '@kit/toasts/banners';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector, useStore } from 'react-redux';

/** Loads the autopay when a screen opens. A stored copy isn't enough: it may have run or changed since. */
export function useFreshAutopay() {
  const store = useStore<RootState>();
  const { autopayConfig, getAutopayConfiguration } = useAutopay();
  const { fetchError, currentAutopayConfig } = useSelector(selectAutopayState);
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');
  const [error, setError] = useState<unknown>();

  async function load(): Promise<void> {
    setStatus('loading');
    const { currentAutopayConfig, currentRequestId } = selectAutopayState(store.getState());
    // Nothing has been read since the member changed it, and the answer to that is as good.
    const isJustChanged = currentAutopayConfig.data !== undefined && !currentRequestId;
    const askedFor = selectUnitUuid(store.getState());
    const result = await getAutopayConfiguration();
    // Where it is read depends on the kind of home, and the member may have switched to another on another device.
    const hasFailed = loadAutopay.rejected.match(result);
    const otherHome = hasFailed && askedFor && (await recheckHome(askedFor).catch(() => undefined));
    if (otherHome) {
      showErrorBanner(otherHome);
      return load();
    }
    setError(loadAutopay.rejected.match(result) ? result.payload : undefined);
    setStatus(isJustChanged || loadAutopay.fulfilled.match(result) ? 'loaded' : 'failed');
  }
  const startLoading = useEffectEvent(() => void load());
  useEffect(() => startLoading(), []);
  useRetryFailed(status === 'failed', () => void load());
  // The connection of a phone that slept is often not back yet when the member is. One that goes down while autopay is changed
  // fails the read that would tell whether it was.
  const hasFailed = fetchError || currentAutopayConfig.error;
  useRetryFailed(status === 'loaded' && hasFailed, () => void getAutopayConfiguration());

  // A change of home drops it, also one that was made on another device.
  const isDropped = status === 'loaded' && !autopayConfig;
  // Only the latest read is stored, so two screens that each start another one would never see any.
  const isMissing = isDropped && !currentAutopayConfig.loading;
  useEffect(() => {
    if (isMissing) startLoading();
  }, [isMissing]);

  // It is read of the home that the service holds. Turning that one off would leave the other home's rent unpaid.
  const unitUuid = useSelector(selectUnitUuid);
  const isOfOtherHome = autopayConfig?.unitUuid !== undefined && autopayConfig.unitUuid !== unitUuid;
  useEffect(() => {
    if (!isOfOtherHome) return;
    recheckShownHome().then(
      (otherHome) => otherHome && showErrorBanner(otherHome),
      () => {},
    );
  }, [isOfOtherHome]);

  return { status: isDropped ? 'loading' : status, error, retry: load };
}
