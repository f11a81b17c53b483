import { calculateDistance } from '@core/features/location/distance';
import type { Coordinates } from '@core/features/location/types';
import type { LatLng } from '@core/features/residence/address';
import type { MapRegion } from '@platform/map/types';
import { KM_IN_ONE_EQUATOR_DEGREE, KM_IN_ONE_MERIDIAN_DEGREE, MAP_TILE_SIZE } from './constants';

const MIN_SPAN_DEGREES = 0.001;
const MIN_ZOOM = 1;
const MAX_ZOOM = 18;
const DEFAULT_SPREAD = 1.2;
/** For when there is nothing to fit. */
const NEIGHBORHOOD_ZOOM = 15;
/** Nearer to a pole than this cosine, the projection stretches too much to fit anything. */
const POLAR_COSINE = 0.01;

export interface CenterAndZoom {
  center: LatLng;
  zoom: number;
}

/** A merchant entity, as far as the map reads it. */
interface Located {
  entityData: Coordinates;
}

const cosine = (degrees: number) => Math.cos((degrees * Math.PI) / 180);
const clampZoom = (zoom: number) => Math.min(Math.max(zoom, MIN_ZOOM), MAX_ZOOM);

/** An entity without coordinates is left out; it would turn every result into NaN. */
const positionsOf = (entities: readonly Located[]) =>
  entities
    .map(({ entityData }) => ({ lat: entityData.latitude, lng: entityData.longitude }))
    .filter((point): point is LatLng => Number.isFinite(point.lat) && Number.isFinite(point.lng));

function boundsOf(points: readonly LatLng[]) {
  const [lats, lngs] = [points.map(({ lat }) => lat), points.map(({ lng }) => lng)];
  const [south, north, west, east] = [Math.min(...lats), Math.max(...lats), Math.min(...lngs), Math.max(...lngs)];
  return { center: { lat: (south + north) / 2, lng: (west + east) / 2 }, latSpan: north - south, lngSpan: east - west };
}

const ZOOM_BY_DISTANCE = [
  { upToKm: 0.5, zoom: 16 },
  { upToKm: 1, zoom: 15 },
  { upToKm: 2, zoom: 14 },
  { upToKm: 4, zoom: 13 },
  { upToKm: 8, zoom: 12 },
];
const FARTHEST_ZOOM = 11;

/** The zoom that suits the entity farthest from the point. */
export function calculateOptimalZoom(lat: number, lng: number, entities: readonly Located[]): number {
  const distances = positionsOf(entities).map((point) => calculateDistance(lat, lng, point.lat, point.lng));
  if (distances.length === 0) return NEIGHBORHOOD_ZOOM;
  const farthest = Math.max(...distances);
  return ZOOM_BY_DISTANCE.find(({ upToKm }) => farthest <= upToKm)?.zoom ?? FARTHEST_ZOOM;
}

/** Stays centered on the point. The zoom is rounded up, so the outermost entities can lie off the map. */
export function getCenterAndZoomToFitByLongitudeSpan(
  lat: number,
  lng: number,
  entities: readonly Located[],
  mapWidth: number,
  spread = 1,
): CenterAndZoom {
  const center = { lat, lng };
  const scale = cosine(lat);
  if (scale < POLAR_COSINE) return { center, zoom: clampZoom(NEIGHBORHOOD_ZOOM) };

  const span = Math.max(boundsOf([center, ...positionsOf(entities)]).lngSpan * spread, MIN_SPAN_DEGREES);
  const zoom = Math.log2((mapWidth * 360) / (span * MAP_TILE_SIZE * scale));
  return { center, zoom: clampZoom(Math.ceil(zoom) + 1) };
}

/** The zoom is rounded up, so the outermost points can lie off the map. To show them all, give the map the points. */
export function getCenterAndZoomToFitBounds(
  points: readonly LatLng[],
  mapWidth: number,
  mapHeight: number,
  spread = DEFAULT_SPREAD,
): CenterAndZoom {
  if (points.length <= 1) return { center: points[0] ?? { lat: 0, lng: 0 }, zoom: NEIGHBORHOOD_ZOOM };
  const { center, latSpan, lngSpan } = boundsOf(points);
  const scale = cosine(center.lat);
  if (scale < POLAR_COSINE) return { center, zoom: clampZoom(NEIGHBORHOOD_ZOOM) };

  const widen = (span: number) => Math.max(span * spread, MIN_SPAN_DEGREES);
  const zoomAcross = Math.log2((mapWidth * 360) / (widen(lngSpan) * MAP_TILE_SIZE));
  const zoomDown = Math.log2((mapHeight * 360) / ((widen(latSpan) * MAP_TILE_SIZE) / scale));
  return { center, zoom: clampZoom(Math.ceil(Math.min(zoomAcross, zoomDown))) };
}

/** Frames the point and the entities without knowing the map's size. */
export function getCenterAndZoomToFit(
  lat: number,
  lng: number,
  entities: readonly Located[],
  spread = DEFAULT_SPREAD,
): CenterAndZoom {
  const { center, latSpan, lngSpan } = boundsOf([{ lat, lng }, ...positionsOf(entities)]);
  const widen = (span: number) => Math.max(span, MIN_SPAN_DEGREES) * spread;
  const zoomAcross = Math.log2(360 / widen(lngSpan)) + Math.log2(cosine(center.lat));
  const zoomDown = Math.log2(180 / widen(latSpan));
  return { center, zoom: clampZoom(Math.round(Math.min(zoomAcross, zoomDown))) };
}

/**
 * The degrees that a full phone screen would span at zoom 0, at U.S. latitudes. With these, the zoom of a region agrees
 * with the zoom that the map reports, and moving from one to the other and back doesn't drift.
 */
const SCREEN_LATITUDE_SPAN = 900;
const SCREEN_LONGITUDE_SPAN = 540;

export const calculateDiscreteZoomLevel = (latitudeDelta: number) =>
  Math.round(Math.log2(SCREEN_LATITUDE_SPAN / latitudeDelta));

export const zoomLevelToRegion = (latitude: number, longitude: number, zoom: number): MapRegion => ({
  latitude,
  longitude,
  latitudeDelta: SCREEN_LATITUDE_SPAN / 2 ** zoom,
  longitudeDelta: SCREEN_LONGITUDE_SPAN / 2 ** zoom,
});

/** Kilometers from the region's center to its corners. */
export function getRegionRadius({ latitude, latitudeDelta, longitudeDelta }: MapRegion): number {
  const height = latitudeDelta * KM_IN_ONE_MERIDIAN_DEGREE;
  const width = longitudeDelta * KM_IN_ONE_EQUATOR_DEGREE * cosine(latitude);
  return Math.hypot(width, height) / 2;
}

/** The band of a region between two shares of its height, measured from the top. */
export const cropRegion = (region: MapRegion, from: number, to: number): MapRegion => ({
  ...region,
  latitude: region.latitude + region.latitudeDelta * (0.5 - (from + to) / 2),
  latitudeDelta: region.latitudeDelta * (to - from),
});
