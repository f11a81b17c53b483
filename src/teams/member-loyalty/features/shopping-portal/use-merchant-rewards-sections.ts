import { useAppDispatch } from '@core/features/store/hooks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AFFILIATE_NAME, shoppingPortalApi } from './requests';
import { rewardsSections } from './texts';
import type { MerchantRewardItem } from './types';

interface SectionsState {
  isLoading: boolean;
  /** At least one section failed. */
  isError: boolean;
  /** Every section failed. */
  allError: boolean;
  /** By section; undefined for one that never loaded. */
  data?: (MerchantRewardItem[] | undefined)[];
}

/** Loads all sections at once. What was loaded before stays until the new load ends, and if that fails. */
export function useLazyMerchantRewardsSections() {
  const dispatch = useAppDispatch();
  const [state, setState] = useState<SectionsState>({ isLoading: false, isError: false, allError: false });
  const latestLoad = useRef(0);

  async function refetch() {
    latestLoad.current += 1;
    const load = latestLoad.current;
    setState((shown) => ({ ...shown, isLoading: true, isError: false, allError: false }));
    const results = await Promise.all(
      rewardsSections.map(({ title: _, ...section }) =>
        dispatch(
          shoppingPortalApi.endpoints.getMerchantRewards.initiate(
            { affiliateName: AFFILIATE_NAME, ...section },
            { forceRefetch: true, subscribe: false },
          ),
        ),
      ),
    );
    if (load !== latestLoad.current) return;
    setState((shown) => {
      const data = results.map((result, index) => (result.isError ? shown.data?.[index] : result.data?.items));
      const isError = results.some((result) => result.isError) || data.includes(undefined);
      return { isLoading: false, isError, allError: !data.some(Boolean), data };
    });
  }

  const loadFirst = useEffectEvent(() => void refetch());
  useEffect(() => {
    if (rewardsSections.length > 0) loadFirst();
  }, []);
  useRetryFailed(state.isError, () => void refetch());
  return { ...state, refetch };
}
