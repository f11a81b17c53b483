import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { ridesApi } from '@core/features/rides/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';

/** Reloads what a canceled ride gives back. The driver or the dispatcher may have canceled it, not only the member. */
export function useRefundRefresh(isCanceled: boolean) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (isCanceled) dispatch(ridesApi.util.invalidateTags(['RideOffers', ...REWARD_BALANCE_TAGS]));
  }, [isCanceled, dispatch]);
}
