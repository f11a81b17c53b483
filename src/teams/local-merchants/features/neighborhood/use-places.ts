import { distanceBetween, type Point } from '@core/features/location/distance';
import { findMapItem, useMapStore } from '@core/features/map/map-store';
import {
  selectHasMapSearchFailed,
  selectIsSearchingMap,
  selectLargeRadiusEntities,
  selectMediumRadiusEntities,
  selectSelectedMerchantType,
  selectSmallRadiusEntities,
} from '@core/features/map/state';
import { useSelector } from 'react-redux';

/** Whether the map store has taken over the latest search results and category. */
function useIsHandedOver() {
  const large = useSelector(selectLargeRadiusEntities);
  const medium = useSelector(selectMediumRadiusEntities);
  const small = useSelector(selectSmallRadiusEntities);
  const type = useSelector(selectSelectedMerchantType);
  return useMapStore(
    (state) =>
      state.currentRegion !== undefined &&
      state.largeRadiusEntities === large &&
      state.mediumRadiusEntities === medium &&
      state.smallRadiusEntities === small &&
      state.selectedMerchantType === type,
  );
}

/** The merchants that the map can draw right now, nearest first. */
export function usePlaces(origin?: Point) {
  const topIds = useMapStore((state) => state.topRankedItemIds);
  const selectedType = useSelector(selectSelectedMerchantType);
  const isSearching = useSelector(selectIsSearchingMap);
  const hasFailed = useSelector(selectHasMapSearchFailed);
  const isHandedOver = useIsHandedOver();

  const ids = [...topIds]
    .flatMap((id) => findMapItem(id) ?? [])
    .filter(({ type }) => !selectedType || type === selectedType)
    .map((item) => ({ id: item.id, km: origin ? distanceBetween(origin, item) : 0 }))
    .sort((a, b) => a.km - b.km)
    .map(({ id }) => id);
  return { ids, selectedType, hasFailed, isLoading: isSearching || !isHandedOver };
}
