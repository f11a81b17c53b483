import { distanceBetween as distanceKm, type Point } from '@core/features/location/distance';

export { distanceKm };

/** Meters on the Web Mercator plane, or on the town's plan; `y` grows to the south. */
export interface XY {
  x: number;
  y: number;
}

const EQUATOR_RADIUS_M = 6_378_137;
export const WORLD_WIDTH_M = 2 * Math.PI * EQUATOR_RADIUS_M;

const radians = (angle: number) => (angle * Math.PI) / 180;
const degrees = (angle: number) => (angle * 180) / Math.PI;

export const toMercator = ({ latitude, longitude }: Point): XY => ({
  x: EQUATOR_RADIUS_M * radians(longitude),
  y: -EQUATOR_RADIUS_M * Math.asinh(Math.tan(radians(latitude))),
});

export const fromMercator = ({ x, y }: XY): Point => ({
  latitude: Number(degrees(Math.atan(Math.sinh(-y / EQUATOR_RADIUS_M))).toFixed(6)),
  longitude: Number(degrees(x / EQUATOR_RADIUS_M).toFixed(6)),
});

/** The places within the radius, nearest first. */
export function within<Place extends Point>(places: readonly Place[], center: Point, radiusKm: number): Place[] {
  return places
    .map((place) => ({ place, distance: distanceKm(center, place) }))
    .filter(({ distance }) => distance <= radiusKm)
    .sort((a, b) => a.distance - b.distance)
    .map(({ place }) => place);
}
