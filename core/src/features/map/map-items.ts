import type { Point } from '@core/features/location/distance';
import { getMerchantDisplayName } from '@core/features/merchants/rules';
import type { MerchantCategory, MerchantEntity } from '@core/features/merchants/types';
import * as zoom from './constants';

/** The map searches three circles around its center and keeps each result in a bucket of its own. */
export type RadiusType = 'small' | 'medium' | 'large';

/** One merchant as one bucket draws it. */
export interface MapItem extends Point {
  id: string;
  name: string;
  label: string;
  type: MerchantCategory;
  /** 1 for the first merchant of the result, 0 for the last. */
  rank: number;
  fullMarkerZoomThreshold: number;
  visibilityZoomThreshold: number;
}

export type MapItemTable = Record<string, MapItem>;

export const NEIGHBORHOOD_HOME_MARKER_SELECTION_ID = '__zelk_neighborhood_home_marker__';

export const isNeighborhoodHomeMarkerSelectionId = (id?: string | null) => id === NEIGHBORHOOD_HOME_MARKER_SELECTION_ID;

function thresholdsAt(position: number, radiusType: RadiusType) {
  const thresholds = (fullBase: number, fullRange: number, visibleBase: number, visibleRange: number) => ({
    fullMarkerZoomThreshold: fullBase + Math.floor(position ** 2 * fullRange),
    visibilityZoomThreshold: visibleBase + Math.floor(position * visibleRange),
  });
  if (radiusType === 'small')
    return thresholds(
      zoom.SMALL_RADIUS_BASE_ZOOM_THRESHOLD,
      zoom.SMALL_RADIUS_ZOOM_RANGE,
      zoom.SMALL_RADIUS_VISIBILITY_BASE_THRESHOLD,
      zoom.SMALL_RADIUS_VISIBILITY_ZOOM_RANGE,
    );
  if (radiusType === 'medium')
    return thresholds(
      zoom.MEDIUM_RADIUS_BASE_ZOOM_THRESHOLD,
      zoom.MEDIUM_RADIUS_ZOOM_RANGE,
      zoom.MEDIUM_RADIUS_VISIBILITY_BASE_THRESHOLD,
      zoom.MEDIUM_RADIUS_VISIBILITY_ZOOM_RANGE,
    );
  return { fullMarkerZoomThreshold: Math.floor(position * zoom.LARGE_RADIUS_ZOOM_RANGE), visibilityZoomThreshold: 0 };
}

/** A merchant without coordinates gets NaN, which keeps it off the map. */
export function convertToMapItem(
  merchant: MerchantEntity,
  index: number,
  count: number,
  radiusType: RadiusType,
): MapItem {
  const position = index / (count - 1 || 1);
  const { latitude = Number.NaN, longitude = Number.NaN, category } = merchant.entityData;
  const name = getMerchantDisplayName(merchant) ?? '';
  return {
    id: merchant.id,
    latitude,
    longitude,
    name,
    label: name,
    type: category as MerchantCategory,
    rank: 1 - position,
    ...thresholdsAt(position, radiusType),
  };
}

/** One order for all buckets, best first. A merchant in several buckets counts with its best rank. */
export function sortIdsByRank(tables: readonly MapItemTable[]): string[] {
  const best = new Map<string, number>();
  for (const { id, rank } of tables.flatMap((table) => Object.values(table)))
    best.set(id, Math.max(rank, best.get(id) ?? 0));
  return [...best].sort(([, a], [, b]) => b - a).map(([id]) => id);
}

export const buildMerchantSearchPartnerStatus = (includeTesting = false) =>
  ['LIVE', 'OPENTABLE_INDIRECT_PARTNER', ...(includeTesting ? ['TESTING'] : [])].join(',');
