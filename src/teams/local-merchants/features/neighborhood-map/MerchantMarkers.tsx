import type { Point } from '@core/features/location/distance';
import { MARKER_KEY } from '@core/features/map/constants';
import type { LabelOptions } from '@core/features/map/label-visibility';
import { sortIdsByRank } from '@core/features/map/map-items';
import { mapStoreActions, mapStoreInstance, useMapStore } from '@core/features/map/map-store';
import {
  selectLargeRadiusEntities,
  selectMediumRadiusEntities,
  selectSelectedMerchantType,
  selectSmallRadiusEntities,
} from '@core/features/map/state';
import { useLabelVisibility } from '@core/features/map/use-label-visibility';
import type { MapRegion } from '@platform/map/types';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { OptimizedMerchantMarker } from './markers';

/** Results of several buckets arrive close together; the map store gets them once they are quiet. Returns them all. */
function useItemHandover() {
  const large = useSelector(selectLargeRadiusEntities);
  const medium = useSelector(selectMediumRadiusEntities);
  const small = useSelector(selectSmallRadiusEntities);
  const selectedMerchantType = useSelector(selectSelectedMerchantType);
  useEffect(() => {
    const handOver = () =>
      mapStoreActions.updateMapEntities({
        largeRadiusEntities: large,
        mediumRadiusEntities: medium,
        smallRadiusEntities: small,
        sortedIds: sortIdsByRank([small, medium, large]),
        selectedMerchantType,
      });
    const timer = setTimeout(handOver, mapStoreInstance.throttleTiming);
    return () => clearTimeout(timer);
  }, [large, medium, small, selectedMerchantType]);
  return { ...large, ...medium, ...small };
}

interface Props {
  /** The part of the map that nothing covers. */
  region: MapRegion;
  /** Exact, not the whole level: a label's room is measured on the screen. */
  zoom: number;
  controls: LabelOptions['controls'];
  /** Where the home and the member's own position are drawn. */
  reservedPoints: readonly Point[];
  onPress: (id: string) => void;
}

export function MerchantMarkers({ region, zoom, controls, reservedPoints, onPress }: Props) {
  const items = useItemHandover();
  const { updateLabelsForRegion } = useLabelVisibility();
  const topIds = useMapStore((state) => state.topRankedItemIds);
  const pinIds = useMapStore((state) => state.topRankedMarkerItemIds);
  const labelIds = useMapStore((state) => state.topRankedItemsForZoom);
  const selectedId = useMapStore((state) => state.selectedMerchantId);
  const decisions = useMapStore((state) => state.labelVisibilityMap);

  useLayoutEffect(() => {
    updateLabelsForRegion(region, zoom, { selectedId, controls, reservedPoints, pinIds, labelIds });
  }, [updateLabelsForRegion, region, zoom, controls, topIds, pinIds, labelIds, selectedId, reservedPoints]);

  const latestOnPress = useRef(onPress);
  useLayoutEffect(() => {
    latestOnPress.current = onPress;
  });
  const press = (id: string) => latestOnPress.current(id);

  return Object.entries(decisions).map(([id, decision]) => {
    const item = items[id];
    if (!item) return null;
    return (
      <OptimizedMerchantMarker
        key={`${MARKER_KEY}${id}`}
        {...item}
        isPastFullMarkerZoomThreshold={decision !== 'dot'}
        shouldShowLabel={decision === 'below' || decision === 'above'}
        placement={decision === 'above' ? 'above' : 'below'}
        forceFullMarkerZoom={id === selectedId}
        onPress={press}
      />
    );
  });
}
