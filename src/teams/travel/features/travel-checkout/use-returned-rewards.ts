import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { useEffect } from 'react';

/** Points and credits come back when the partner cancels a booking, or can't make one that was accepted at first. */
export function useReturnedRewards(isOff: boolean) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (isOff) dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.TRIPS, ...REWARD_BALANCE_TAGS]));
  }, [isOff, dispatch]);
}
