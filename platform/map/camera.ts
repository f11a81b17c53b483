/** Web Mercator arithmetic that both sides of the kit share, so that a target looks the same everywhere. */
import type { MapCamera, MapPadding, MapPoint, MapRegion, MapTarget, MapViewport } from './types';

export interface Size {
  width: number;
  height: number;
}

export const MIN_ZOOM = 2;
export const MAX_ZOOM = 19;

const TILE_SIZE = 256;
const MAX_LATITUDE = 85.05;
const DEFAULT_ZOOM = 15;
const FIT_MARGIN = 48;
const FIT_MAX_ZOOM = 16;

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

/** From the north edge of the projected world (0) to its south edge (1). */
const toY = (latitude: number) =>
  0.5 - Math.asinh(Math.tan((clamp(latitude, -MAX_LATITUDE, MAX_LATITUDE) * Math.PI) / 180)) / (2 * Math.PI);
const toLatitude = (y: number) => (Math.atan(Math.sinh((0.5 - y) * 2 * Math.PI)) * 180) / Math.PI;

/** Records from the service may lack coordinates, and map libraries throw on NaN. */
export const isValidPoint = ({ latitude, longitude }: MapPoint) =>
  Number.isFinite(latitude) && Number.isFinite(longitude);

export const insidePadding = (size: Size, { top = 0, right = 0, bottom = 0, left = 0 }: MapPadding = {}): Size => ({
  width: Math.max(size.width - left - right, 1),
  height: Math.max(size.height - top - bottom, 1),
});

function zoomToFit(longitudeSpan: number, ySpan: number, { width, height }: Size): number {
  return Math.log2(Math.min(width / (longitudeSpan / 360), height / ySpan) / TILE_SIZE);
}

function cameraForPoints(points: readonly MapPoint[], size: Size, margin: number): MapCamera {
  const [ys, longitudes] = [points.map(({ latitude }) => toY(latitude)), points.map(({ longitude }) => longitude)];
  const [top, bottom, west, east] = [
    Math.min(...ys),
    Math.max(...ys),
    Math.min(...longitudes),
    Math.max(...longitudes),
  ];
  // On a small map the margins take at most half of it.
  const inner = (length: number) => Math.max(length - 2 * margin, length / 2);
  const zoom = zoomToFit(east - west, bottom - top, { width: inner(size.width), height: inner(size.height) });
  return {
    center: { latitude: toLatitude((top + bottom) / 2), longitude: (west + east) / 2 },
    zoom,
  };
}

const WHOLE_WORLD: MapCamera = { center: { latitude: 30, longitude: -60 }, zoom: MIN_ZOOM };

function unclampedCameraFor(target: MapTarget, size: Size, current?: MapCamera): MapCamera | undefined {
  if ('center' in target) return { center: target.center, zoom: target.zoom ?? current?.zoom ?? DEFAULT_ZOOM };
  if ('points' in target) {
    const { margin = FIT_MARGIN, minZoom = MIN_ZOOM, maxZoom = FIT_MAX_ZOOM } = target;
    const points = target.points.filter(isValidPoint);
    if (points.length === 0) return undefined;
    const { center, zoom } = cameraForPoints(points, size, margin);
    return { center, zoom: clamp(zoom, minZoom, maxZoom) };
  }
  const { latitude, longitude, latitudeDelta, longitudeDelta } = target.region;
  const ySpan = toY(latitude - latitudeDelta / 2) - toY(latitude + latitudeDelta / 2);
  return { center: { latitude, longitude }, zoom: zoomToFit(longitudeDelta, ySpan, size) };
}

/** A target without usable coordinates leaves the camera where it is. */
export function cameraFor(target: MapTarget, size: Size, current?: MapCamera): MapCamera {
  const camera = unclampedCameraFor(target, size, current);
  if (!camera || !isValidPoint(camera.center) || Number.isNaN(camera.zoom)) return current ?? WHOLE_WORLD;
  return { center: camera.center, zoom: clamp(camera.zoom, MIN_ZOOM, MAX_ZOOM) };
}

export function regionOf({ center, zoom }: MapCamera, { width, height }: Size): MapRegion {
  const worldSize = TILE_SIZE * 2 ** zoom;
  const [y, halfHeight] = [toY(center.latitude), height / worldSize / 2];
  return {
    latitude: center.latitude,
    longitude: center.longitude,
    latitudeDelta: toLatitude(y - halfHeight) - toLatitude(y + halfHeight),
    longitudeDelta: (width / worldSize) * 360,
  };
}

export const viewportOf = (camera: MapCamera, size: Size): MapViewport => ({
  ...camera,
  region: regionOf(camera, size),
});
