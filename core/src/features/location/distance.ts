/** A place with both coordinates. */
export interface Point {
  latitude: number;
  longitude: number;
}

const EARTH_RADIUS_KM = 6371;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** In kilometers, along the great circle. */
export function calculateDistance(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const latitudes = Math.sin(radians(lat2 - lat1) / 2) ** 2;
  const longitudes = Math.sin(radians(lng2 - lng1) / 2) ** 2;
  // Rounding can push this past 1 for points on opposite sides of the earth.
  const h = Math.min(1, latitudes + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * longitudes);
  return EARTH_RADIUS_KM * 2 * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h));
}

export const distanceBetween = (a: Point, b: Point) =>
  calculateDistance(a.latitude, a.longitude, b.latitude, b.longitude);

/** Of equally near places the first. Places without coordinates are skipped. */
export function findClosestLocation<T extends Point>(origin: Point, places: T[]): T | null {
  let closest: T | null = null;
  let shortest = Number.POSITIVE_INFINITY;
  for (const place of places) {
    if (!Number.isFinite(place.latitude) || !Number.isFinite(place.longitude)) continue;
    const distance = distanceBetween(origin, place);
    if (distance >= shortest) continue;
    closest = place;
    shortest = distance;
  }
  return closest;
}

export const isWithinRadius = (a: Point, b: Point, radiusKm: number) => distanceBetween(a, b) <= radiusKm;
