import type { Point } from '@core/features/location/distance';
import { MerchantCategory } from '@core/features/merchants/types';
import { opensDetailsFirst } from '@core/features/placements/rules';
import type { PlxOffer } from '@core/features/placements/types';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { SNAP_INDEX_FULL, SNAP_INDEX_MEDIUM } from '../neighborhood-map/constants';

/** The category entries whose merchants are on the map, by entry id. */
export const MAP_CATEGORY_BY_ID: Partial<Record<string, MerchantCategory>> = {
  dining: MerchantCategory.Dining,
  fitness: MerchantCategory.Fitness,
  parking: MerchantCategory.Transportation,
  pharmacy: MerchantCategory.Pharmacy,
  travel: MerchantCategory.Travel,
};

/** Where the neighborhood sheet returns to after an overlay: never collapsed, so that the member sees it come back. */
export const getIndexAfterOverlay = (before: number) => Math.min(Math.max(before, SNAP_INDEX_MEDIUM), SNAP_INDEX_FULL);

export const HEADER_TOUCH_THRESHOLD = 0.05;

/** The header is gone when the highest sheet is within half a band of the top inset, and whole a band below it. */
export function getHeaderOpacity(sheetPosition: number, top: number, fadeBandHeight: number) {
  'worklet';
  const half = fadeBandHeight / 2;
  return Math.min(Math.max((sheetPosition - top - half) / half, 0), 1);
}

/** The category and its parameters, for a link of the form `neighborhood/<id>?…`. */
export function parseCategoryLink(link: string | null | undefined) {
  if (!link) return undefined;
  const address = link.startsWith(DEEP_LINK_SCHEME) ? link.slice(DEEP_LINK_SCHEME.length) : link;
  const [path = '', ...query] = address.split('?');
  const [area, categoryId, ...more] = path.split('/').filter(Boolean);
  if (area !== 'neighborhood' || !categoryId || more.length > 0) return undefined;
  return { categoryId, params: Object.fromEntries(new URLSearchParams(query.join('?'))) };
}

/** The category that a press of the offer opens. */
export const getLinkedCategory = (offer: PlxOffer) =>
  opensDetailsFirst(offer) ? undefined : parseCategoryLink(offer.displayConfig?.mobileLink);

type MaybePoint = { [Field in keyof Point]?: number | null };

/** Takes both coordinates from the fallback when either is missing. Undefined for a point that isn't on the earth. */
export function resolveFocusPoint(own: MaybePoint, fallback?: MaybePoint): Point | undefined {
  const { latitude, longitude } = own.latitude == null || own.longitude == null ? (fallback ?? {}) : own;
  if (latitude == null || longitude == null) return undefined;
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined;
}
