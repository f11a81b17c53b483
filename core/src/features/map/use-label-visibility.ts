import type { MapRegion } from '@platform/map/types';
import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { calculateDiscreteZoomLevel } from './geometry';
import { type LabelOptions, labelVisibilityService } from './label-visibility';
import { boxOf, mapStoreActions, mapStoreInstance } from './map-store';
import {
  selectFilteredLargeRadiusMapItems,
  selectFilteredMediumRadiusMapItems,
  selectFilteredSmallRadiusMapItems,
} from './state';

/** The functions change exactly when the items do, so an effect can depend on them. */
export function useLabelVisibility() {
  const large = useSelector(selectFilteredLargeRadiusMapItems);
  const medium = useSelector(selectFilteredMediumRadiusMapItems);
  const small = useSelector(selectFilteredSmallRadiusMapItems);

  return useMemo(() => {
    const items = [...large, ...medium, ...small];
    const calculateLabelsForRegion = (region: MapRegion, zoom?: number, options?: LabelOptions) =>
      labelVisibilityService.calculateLabelVisibility(
        items,
        boxOf(region),
        zoom ?? calculateDiscreteZoomLevel(region.latitudeDelta),
        mapStoreInstance.getTopRankedItemIds(),
        options,
      ).labelVisibilityMap;
    return {
      calculateLabelsForRegion,
      updateLabelsForRegion: (region: MapRegion, zoom?: number, options?: LabelOptions) =>
        mapStoreActions.updateLabelVisibility(calculateLabelsForRegion(region, zoom, options)),
      clearLabelVisibilityCache: labelVisibilityService.clearCache,
    };
  }, [large, medium, small]);
}
