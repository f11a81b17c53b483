import type { Point } from '@core/features/location/distance';
import { MAP_TILE_SIZE } from '@core/features/map/constants';
import { calculateOptimalZoom, zoomLevelToRegion } from '@core/features/map/geometry';
import type { MerchantEntity } from '@core/features/merchants/types';
import type { LatLng } from '@core/features/residence/address';
import type { LicensePlate } from './types';

type MaybePoint = { [Field in keyof Point]?: number | null } | null;

const isKnown = (point?: MaybePoint): point is Point => point?.latitude != null && point.longitude != null;

/** Where parking is searched. Null when neither point is complete. */
export function getActiveCoordinates(current?: MaybePoint, fallback?: MaybePoint): Point | null {
  if (isKnown(current)) return current;
  return isKnown(fallback) ? fallback : null;
}

/** Undefined for a point without a position; a coordinate of 0 counts as missing. */
export const formatLocation = ({
  latitude,
  longitude,
}: {
  latitude?: number;
  longitude?: number;
}): LatLng | undefined => (latitude && longitude ? { lat: latitude, lng: longitude } : undefined);

interface MapViewInput {
  center?: LatLng;
  merchants: readonly MerchantEntity[];
  /** Moves the view, in points; up and to the right. */
  offset?: { x?: number; y?: number };
}

/** Shows the merchants around a center. Without one there is only a zoom. */
export function getOptimalMapView({ center, merchants, offset: { x = 0, y = 0 } = {} }: MapViewInput) {
  const isPlaced = Boolean(center?.lat && center.lng);
  const entities = merchants as Parameters<typeof calculateOptimalZoom>[2];
  const zoom = center && isPlaced ? calculateOptimalZoom(center.lat, center.lng, entities) : 15;
  if (!center || !isPlaced) return { zoom, center: undefined, region: undefined };
  const degreesPerPoint = 360 / (MAP_TILE_SIZE * 2 ** zoom);
  const shifted = { lat: center.lat + y * degreesPerPoint, lng: center.lng + x * degreesPerPoint };
  return { zoom, center: shifted, region: zoomLevelToRegion(shifted.lat, shifted.lng, zoom) };
}

/** As the operator's cameras read it: "abc-1234" is "ABC1234". */
export const normalizePlateNumber = (typed: string) => typed.replace(/[\s\-·.]/g, '').toUpperCase();

export const formatPlate = ({ state, plateNumber }: LicensePlate) => `${state} ${plateNumber}`;
