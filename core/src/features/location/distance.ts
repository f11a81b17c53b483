/** A place with both coordinates. */
export interface Point {
  latitude: number;
  longitude: number;
}

const EARTH_RADIUS_KM = 6371;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** In kilometres, along the great circle. */
export function calculateDistance(a: Point, b: Point): number {
  const latitudes = Math.sin(radians(b.latitude - a.latitude) / 2) ** 2;
  const longitudes = Math.sin(radians(b.longitude - a.longitude) / 2) ** 2;
  const h = latitudes + Math.cos(radians(a.latitude)) * Math.cos(radians(b.latitude)) * longitudes;
  return EARTH_RADIUS_KM * 2 * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h));
}

/** Of equally near places the first. Places without coordinates are skipped. */
export function findClosestLocation<T extends Point>(origin: Point, places: T[]): T | null {
  let closest: T | null = null;
  let shortest = Number.POSITIVE_INFINITY;
  for (const place of places) {
    if (!Number.isFinite(place.latitude) || !Number.isFinite(place.longitude)) continue;
    const distance = calculateDistance(origin, place);
    if (distance >= shortest) continue;
    closest = place;
    shortest = distance;
  }
  return closest;
}

export const isWithinRadius = (a: Point, b: Point, radiusKm: number) => calculateDistance(a, b) <= radiusKm;
