import { distanceBetween, isWithinRadius, type Point } from '@core/features/location/distance';
import type { MapItem } from '@core/features/map/map-items';
import { findMapItem, isInRegion, useMapStore } from '@core/features/map/map-store';
import {
  selectHasMapSearchFailed,
  selectIsSearchingMap,
  selectLargeRadiusEntities,
  selectMediumRadiusEntities,
  selectSelectedMerchantType,
  selectSmallRadiusEntities,
} from '@core/features/map/state';
import { isValidPoint } from '@platform/map/camera';
import { useSelector } from 'react-redux';

/** How far from the member the middle of the map still counts as their neighborhood. */
const NEIGHBORHOOD_KM = 2;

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

/** The ids of those of a kind, nearest first. One without coordinates is near to nothing. */
const idsByDistance = (items: readonly MapItem[], type: string | null, origin?: Point) =>
  items
    .filter((item) => isValidPoint(item) && (!type || item.type === type))
    .map((item) => ({ id: item.id, km: origin ? distanceBetween(origin, item) : 0 }))
    .sort((a, b) => a.km - b.km)
    .map(({ id }) => id);

/** The merchants that the map can draw right now, nearest first. */
export function usePlaces(origin?: Point) {
  const topIds = useMapStore((state) => state.topRankedItemIds);
  const selectedType = useSelector(selectSelectedMerchantType);
  const isSearching = useSelector(selectIsSearchingMap);
  const hasFailed = useSelector(selectHasMapSearchFailed);
  const isHandedOver = useIsHandedOver();

  const found = useSelector(selectLargeRadiusEntities);
  const showsOrigin = useMapStore(({ currentRegion }) => currentRegion && origin && isInRegion(origin, currentRegion));
  const isAway = useMapStore(
    ({ currentRegion }) => currentRegion && origin && !isWithinRadius(currentRegion, origin, NEIGHBORHOOD_KM),
  );
  const items = [...topIds].flatMap((id) => findMapItem(id) ?? []);
  return {
    ids: idsByDistance(items, selectedType, origin),
    /** Of the chosen category, on the map or not, while the map shows where the member is. */
    closestIds: selectedType && showsOrigin ? idsByDistance(Object.values(found), selectedType, origin) : [],
    /** The map shows another area than the member's neighborhood. */
    isAway: Boolean(isAway),
    selectedType,
    hasFailed,
    isLoading: isSearching || !isHandedOver,
  };
}
