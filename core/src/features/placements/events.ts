import { trackEvent, type ZelkEventObjectType, type ZelkEventType } from '@core/services/analytics/product-analytics';
import { getOfferId } from './rules';
import type { PlxOffer } from './types';

/** How a pressed block opens its destination. */
export const TrackEventNavigationType = { INTERNAL: 'internal', EXTERNAL: 'external', MODAL: 'modal' } as const;
export type TrackEventNavigationType = (typeof TrackEventNavigationType)[keyof typeof TrackEventNavigationType];

export interface VisibleBlock {
  blockType: string;
  placementId: string;
  offerId: string;
}

/** By placement id, for the whole app. Only ids are kept, since entries are never removed. */
const visibleOfferIds: Record<string, string[]> = Object.create(null);

export function updateVisibleBlocks(placementId: string, offers: readonly PlxOffer[]) {
  visibleOfferIds[placementId] = offers.map(getOfferId);
}

/** In the order in which the placements first reported; numeric ids come first, ascending. */
export const getAllVisibleBlocksFromState = (placementIds: readonly string[], blockType: string): VisibleBlock[] =>
  Object.entries(visibleOfferIds)
    .filter(([placementId]) => placementIds.includes(placementId))
    .flatMap(([placementId, offerIds]) => offerIds.map((offerId) => ({ blockType, placementId, offerId })));

export interface PlxEventProperties {
  screenName?: string;
  /** Only their number is sent. */
  visibleBlocks?: readonly VisibleBlock[];
  [property: string]: unknown;
}

/** Unlike other events, placement events carry their properties at the top level and leave `metadata` empty. */
export function trackEventPlx(
  eventType: ZelkEventType,
  objectType: ZelkEventObjectType,
  { screenName, visibleBlocks, ...others }: PlxEventProperties,
) {
  const properties = {
    objectType,
    screenName,
    timestamp: new Date().toISOString(),
    ...(visibleBlocks && { visibleBlocks: visibleBlocks.length }),
    ...others,
    metadata: {},
  };
  return trackEvent(eventType, properties);
}
