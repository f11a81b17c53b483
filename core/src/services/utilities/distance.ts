const EARTH_RADIUS_MILES = 3960;

interface Point {
  latitude: number;
  longitude: number;
}

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Miles between two points as the crow flies, with one decimal. */
export function getDistance(a: Point, b: Point): number {
  const latitudes = toRadians(b.latitude - a.latitude);
  const longitudes = toRadians(b.longitude - a.longitude);
  const h =
    Math.sin(latitudes / 2) ** 2 +
    Math.cos(toRadians(a.latitude)) * Math.cos(toRadians(b.latitude)) * Math.sin(longitudes / 2) ** 2;
  const angle = 2 * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h));
  return Math.round(EARTH_RADIUS_MILES * angle * 10) / 10;
}

const MILES_PER_KM = 0.621371;

export const kmToMiles = (km: number): number => km * MILES_PER_KM;

/** "0.6 mi", which never breaks across lines. */
export const formatKMsToMiles = (km: number): string => `${Number(kmToMiles(km).toFixed(1))}\u00A0mi`;
