import type { MapRegion } from '@platform/map/types';
import { type RefObject, useState } from 'react';
import type { FullscreenMapHandle } from './FullscreenMap';
import { coveredLatitudeOf, type MapItem } from './rules';

interface Options {
  map: RefObject<FullscreenMapHandle | null>;
  region?: MapRegion;
  /** The marker whose homes the cards show. */
  selection?: MapItem;
  markerRadius: number;
}

/** The cards of the selected homes cover the lower part of the map, which makes room for the marker that was pressed. */
export function useCardsOverMap({ map, region, selection, markerRadius }: Options) {
  const [mapHeight, setMapHeight] = useState(0);
  const [coveredShare, setCoveredShare] = useState(0);
  return {
    setMapHeight,
    makeRoom(cardsHeight: number) {
      // A screen that is out of sight measures zero.
      if (!region || !selection || cardsHeight === 0 || mapHeight === 0) return;
      const share = (cardsHeight + markerRadius) / mapHeight;
      setCoveredShare(share);
      if (selection.latitude >= coveredLatitudeOf(region, share)) return;
      map.current?.shiftToLocation(selection.latitude - (region.latitudeDelta * share) / 2, region.longitude);
    },
    /** A marker under the cards couldn't be pressed, but would still take the keyboard's focus. */
    isInSight: ({ latitude }: MapItem) => !selection || !region || latitude >= coveredLatitudeOf(region, coveredShare),
  };
}
