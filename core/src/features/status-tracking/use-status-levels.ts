import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect } from 'react';
import { useSelector, useStore } from 'react-redux';
import { getLoyaltyStatuses } from './requests';
import {
  hasStatusLevelErrorSelector,
  loadingStatusLevelSelector,
  needsInitialFetchSelector,
  statusLevelsSelector,
} from './state';

/** The status levels in threshold order. Fetches them if need be, once for each mount. */
export function useStatusLevels() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const needsInitialFetch = useSelector(needsInitialFetchSelector);

  useEffect(() => {
    // Not a dependency: a failed fetch would restart itself forever.
    const isLoading = loadingStatusLevelSelector(store.getState());
    if (needsInitialFetch && !isLoading) void dispatch(getLoyaltyStatuses());
  }, [needsInitialFetch, dispatch, store]);

  useRetryFailed(useSelector(hasStatusLevelErrorSelector), () => void dispatch(getLoyaltyStatuses()));
  return useSelector(statusLevelsSelector);
}
