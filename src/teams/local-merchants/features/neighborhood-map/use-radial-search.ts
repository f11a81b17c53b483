import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { type BucketSearch, createRadialSearch } from '@core/features/map/radial-search';
import { MAP_SUPPORTED_CATEGORIES, searchMerchants } from '@core/features/map/requests';
import {
  cleanupOutOfRangeMerchants,
  selectHasMapSearchFailed,
  selectSelectedMerchantType,
  updateViewedRegion,
} from '@core/features/map/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { MINUTE_MS } from '@core/services/time/durations';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useLayoutEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

/** The map stays open for days, while offers begin and end. */
const CURRENT_MS = 30 * MINUTE_MS;

/** Merchants this many search radii away are forgotten, so that a long trip across the map doesn't pile them up. */
const KEPT_RADII = 3;

export function useRadialSearch() {
  const dispatch = useAppDispatch();
  const selectedType = useSelector(selectSelectedMerchantType);
  const isZelkEmployee = useFeatureFlag('appIsZelkEmployee');
  const [showSearchArea, setShowSearchArea] = useState(false);

  const latestLargeSearch = useRef<BucketSearch>(undefined);
  const searchedAt = useRef(0);

  async function search(request: BucketSearch) {
    const { latitude, longitude, radiusKm, radiusType } = request;
    searchedAt.current = Date.now();
    const categories = selectedType ? [selectedType] : MAP_SUPPORTED_CATEGORIES;
    if (radiusType === 'large') {
      latestLargeSearch.current = request;
      dispatch(updateViewedRegion({ latitude, longitude, radius: radiusKm }));
    }
    const result = await dispatch(searchMerchants({ ...request, categories, isZelkEmployee }));
    // The radius of an overtaken search says nothing about what is in sight now.
    if (request === latestLargeSearch.current && searchMerchants.fulfilled.match(result))
      dispatch(cleanupOutOfRangeMerchants({ distanceThreshold: radiusKm * KEPT_RADII }));
  }

  const latestSearch = useRef(search);
  useLayoutEffect(() => {
    latestSearch.current = search;
  });
  const [radialSearch] = useState(() =>
    createRadialSearch({ search: (request) => void latestSearch.current(request), setShowSearchArea }),
  );

  useRetryFailed(useSelector(selectHasMapSearchFailed), radialSearch.searchAgain);
  useAppState(() => Date.now() - searchedAt.current > CURRENT_MS && radialSearch.searchAgain());

  return { ...radialSearch, showSearchArea, selectedType };
}
