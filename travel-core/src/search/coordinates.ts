export interface GeoPoint {
  latitude: number;
  longitude: number;
}

/** Wraps a longitude from a map that was panned around the globe. */
export function normalizeLongitude(longitude: number): number {
  if (longitude >= -180 && longitude <= 180) return longitude;
  const wrapped = ((((longitude + 180) % 360) + 360) % 360) - 180;
  return wrapped === -180 ? 180 : wrapped;
}

export const normalizeLatitude = (latitude: number): number => Math.min(Math.max(latitude, -90), 90);

export function normalizeCoordinates(latitude?: number | null, longitude?: number | null): GeoPoint | undefined {
  if (typeof latitude !== 'number' || typeof longitude !== 'number') return undefined;
  return { latitude: normalizeLatitude(latitude), longitude: normalizeLongitude(longitude) };
}

const isNumber = (value: unknown): value is number => Number.isFinite(value);

export function getCoordsFromLocation(location?: { latitude?: unknown; longitude?: unknown } | null): GeoPoint | null {
  const { latitude, longitude } = location ?? {};
  return isNumber(latitude) && isNumber(longitude) ? { latitude, longitude } : null;
}

/** The place search takes the longitude first, and "*" for anywhere. */
export const buildProximityString = (coordinates?: GeoPoint | null): string =>
  coordinates ? `${coordinates.longitude},${coordinates.latitude}` : '*';
