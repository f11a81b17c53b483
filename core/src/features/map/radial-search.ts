/*
 * Keeps, per bucket, the circle that was last searched, and compares each new map position with
 * it. A settled region is first remembered, then the buckets it has left are searched together
 * with an active bucket that the zoom forces. If none is due, a big enough move since the last
 * search brings up the offer. All of this lives in the closure of one createRadialSearch call, and
 * results do not come back to it.
 */
import { distanceBetween, type Point } from '@core/features/location/distance';
import type { MapRegion } from '@platform/map/types';
import { DEFAULT_SEARCH_DISTANCE_THRESHOLD, DEFAULT_SEARCH_ZOOM_THRESHOLD } from './constants';
import { calculateDiscreteZoomLevel, getRegionRadius } from './geometry';
import type { RadiusType } from './map-items';
import type { MapMerchantSearchRequest } from './requests';

/** `maxGrowth` caps how far a bucket's radius widens to cover the screen. */
export const BUCKETS = {
  small: { radiusKm: 1, maxGrowth: 3, queryLimit: 60, sortBy: 'distance' },
  medium: { radiusKm: 3, maxGrowth: 2, queryLimit: 100, sortBy: 'relevance' },
  large: { radiusKm: 10, maxGrowth: Number.POSITIVE_INFINITY, queryLimit: 100, sortBy: 'relevance' },
} as const;

/** An active bucket keeps the wider ones up to date too. */
const SEARCHED_WITH: Record<RadiusType, RadiusType[]> = {
  small: ['small', 'medium', 'large'],
  medium: ['medium', 'large'],
  large: ['large'],
};

const ZOOM_JUMP = 2;
const METERS_PER_DEGREE = 111_000;

function bucketOf(zoom: number): RadiusType {
  if (zoom >= 16) return 'small';
  return zoom >= 14 ? 'medium' : 'large';
}

/**
 * Neither omitted field is known here, so the `search` callback has to add both.
 */
export type BucketSearch = Omit<MapMerchantSearchRequest, 'categories' | 'isZelkEmployee'>;

interface Effects {
  search(request: BucketSearch): void;
  setShowSearchArea(isShown: boolean): void;
}

/** Decides which buckets to search as the map moves, and when to offer "Search this area" instead. */
export function createRadialSearch({ search, setShowSearchArea }: Effects) {
  const searched: Partial<Record<RadiusType, Point & { radiusKm: number }>> = {};
  let lastZoom: number | undefined;
  let lastRegion: BucketSearch['region'];
  let lastSearch: (Point & { zoom: number }) | undefined;

  function fetchMerchantsForRadius(latitude: number, longitude: number, radiusType: RadiusType, region?: MapRegion) {
    // A coordinate of 0 or NaN counts as missing: nothing is sent, and the bucket keeps its
    // previous circle.
    if (!latitude || !longitude) return;
    const { radiusKm: base, maxGrowth, queryLimit, sortBy } = BUCKETS[radiusType];
    // For small, a screen radius of 0.4 km gives 1, 2 gives 2, and 5 is capped at 3. Without a
    // region the base radius stands.
    const radiusKm = region ? Math.min(Math.max(base, getRegionRadius(region)), base * maxGrowth) : base;
    // Recorded when the search is sent, whatever its outcome, so the bucket is not due again
    // inside this circle.
    searched[radiusType] = { latitude, longitude, radiusKm };
    // The request carries the remembered region. The parameter affects just the radius and
    // lastSearch.
    search({ latitude, longitude, radiusKm, radiusType, limit: queryLimit, sortBy, region: lastRegion });
    if (region) lastSearch = { latitude, longitude, zoom: calculateDiscreteZoomLevel(region.latitudeDelta) };
  }

  /** A bucket is due once the map's center has left the circle that it last searched. */
  function isDue(bucket: RadiusType, center: Point) {
    const circle = searched[bucket];
    return !circle || distanceBetween(circle, center) > circle.radiusKm;
  }

  function hasLeftLastSearch(region: MapRegion, zoom: number) {
    if (!lastSearch) return false;
    const hasMovedFar =
      distanceBetween(lastSearch, region) > getRegionRadius(region) * DEFAULT_SEARCH_DISTANCE_THRESHOLD;
    return hasMovedFar || Math.abs(zoom - lastSearch.zoom) >= DEFAULT_SEARCH_ZOOM_THRESHOLD;
  }

  function searchBuckets(buckets: readonly RadiusType[], region: MapRegion) {
    for (const bucket of buckets) fetchMerchantsForRadius(region.latitude, region.longitude, bucket, region);
    setShowSearchArea(false);
  }

  // Must run before a search, because requests carry lastRegion.
  function remember(region: MapRegion) {
    lastZoom = calculateDiscreteZoomLevel(region.latitudeDelta);
    // A delta of 0.02 degrees gives 2220 meters.
    lastRegion = { ...region, radius: region.latitudeDelta * METERS_PER_DEGREE };
    return lastZoom;
  }

  function handleRegionChange(region: MapRegion) {
    // Read before remember overwrites it.
    const previousZoom = lastZoom;
    const zoom = remember(region);
    const active = bucketOf(zoom);
    // Going from 16 to 15 changes the bucket and 16 to 18 is a jump, so both force a search, while
    // 16 to 17 does not. On the first call, buckets without a circle are due anyway.
    const isForced =
      previousZoom !== undefined && (bucketOf(previousZoom) !== active || Math.abs(zoom - previousZoom) >= ZOOM_JUMP);
    const buckets = SEARCHED_WITH[active].filter((bucket) => isDue(bucket, region));
    // filter made a new array, so this push leaves SEARCHED_WITH untouched.
    if (isForced && !buckets.includes(active)) buckets.push(active);

    // A small move changes nothing, so an offer already shown stays until the next search.
    if (buckets.length > 0) searchBuckets(buckets, region);
    else if (hasLeftLastSearch(region, zoom)) setShowSearchArea(true);
  }

  /** Searches whether or not anything is due. */
  const searchRegion = (region: MapRegion) => searchBuckets(SEARCHED_WITH[bucketOf(remember(region))], region);

  /** Where the map last came to rest. */
  const searchAgain = () => lastRegion && searchRegion(lastRegion);

  return { fetchMerchantsForRadius, handleRegionChange, searchRegion, searchAgain };
}
