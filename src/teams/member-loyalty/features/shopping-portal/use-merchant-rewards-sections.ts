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
  /** By section; undefined for one that failed. */
  data?: (MerchantRewardItem[] | undefined)[];
  /** The same, with what a failed section had before. */
  knownData?: (MerchantRewardItem[] | undefined)[];
}

/** Loads all sections at once. What was loaded before stays until the new load ends. */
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
    const data = results.map((result) => (result.isError ? undefined : result.data?.items));
    setState(({ knownData }) => ({
      isLoading: false,
      isError: data.includes(undefined),
      allError: !data.some(Boolean),
      data,
      knownData: data.map((items, index) => items ?? knownData?.[index]),
    }));
  }

  const loadFirst = useEffectEvent(() => void refetch());
  useEffect(() => {
    if (rewardsSections.length > 0) loadFirst();
  }, []);
  useRetryFailed(state.isError, () => void refetch());
  return { ...state, refetch };
}
