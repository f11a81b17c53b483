import { useVisibility } from '@app/shared/offers/use-visibility';
import {
  getAllVisibleBlocksFromState,
  type TrackEventNavigationType,
  trackEventPlx,
  updateVisibleBlocks,
  type VisibleBlock,
} from '@core/features/placements/events';
import type { PlxOffer } from '@core/features/placements/types';
import { createViewMeter, getOfferTrackingData } from '@core/features/placements/viewability';
import { ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { useState } from 'react';

export const PlxEventCodes = {
  VIEWED: 'PLX_BLOCK_VIEWED',
  SCROLLED_TO: 'PLX_BLOCK_SCROLLED_TO',
  PRESSED: 'PLX_BLOCK_PRESSED',
} as const;

/** Where a block stands. */
export interface BlockPlace {
  placementId: string;
  blockType: string;
  placementPosition: number;
  totalBlocks: number;
}

export interface CarouselReport extends Pick<BlockPlace, 'placementPosition' | 'totalBlocks'> {
  visibleBlocks: VisibleBlock[];
  /** These three are sent with a press only. */
  clickElement?: 'OfferCover';
  destinationLocation?: string;
  navigationType?: TrackEventNavigationType;
}

export const reportOf = ({ placementId, blockType, placementPosition, totalBlocks }: BlockPlace): CarouselReport => ({
  placementPosition,
  totalBlocks,
  visibleBlocks: getAllVisibleBlocksFromState([placementId], blockType),
});

const sender =
  (eventType: ZelkEventType, code: string) =>
  (offer: PlxOffer, objectType: ZelkEventObjectType, report: CarouselReport, extra?: object) =>
    void trackEventPlx(eventType, objectType, {
      code,
      screenName: navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined,
      ...getOfferTrackingData(offer),
      ...report,
      ...extra,
    });

export const onCardInteracted = sender(ZelkEventType.OBJECT_INTERACTED, PlxEventCodes.SCROLLED_TO);
export const onCardPressed = sender(ZelkEventType.OBJECT_CLICK, PlxEventCodes.PRESSED);
const onCardViewed = sender(ZelkEventType.OBJECT_VIEW, PlxEventCodes.VIEWED);

/** By placement id, then by card. */
const viewableOffers = new Map<string, Map<object, PlxOffer>>();

function setViewable(placementId: string, card: object, offer: PlxOffer | undefined) {
  const cards = viewableOffers.get(placementId) ?? new Map<object, PlxOffer>();
  if (cards.get(card) === offer) return;
  if (offer) cards.set(card, offer);
  else cards.delete(card);
  viewableOffers.set(placementId, cards);
  updateVisibleBlocks(placementId, [...cards.values()]);
}

/** Returns a ref for the card's view. Each threshold is reported once, for the offer that the card mounted with. */
export function useBenefitCardTracking(offer: PlxOffer, place: BlockPlace) {
  const [meter] = useState(() =>
    createViewMeter((milestone) =>
      onCardViewed(offer, ZelkEventObjectType.TILE, reportOf(place), { placementId: place.placementId, ...milestone }),
    ),
  );
  return useVisibility((percent) => setViewable(place.placementId, meter, meter(percent) ? offer : undefined));
}
