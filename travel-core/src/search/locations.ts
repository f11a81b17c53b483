export interface BladeLocation {
  name?: string | null;
  city?: string | null;
  /** One code, or several separated by commas. */
  stationCode?: string | null;
  locationType?: string | null;
}

export function matchesStationCode(stationCodes?: string | null, code?: string | null): boolean {
  if (!stationCodes || !code) return false;
  return stationCodes.split(',').some((stationCode) => stationCode.trim() === code);
}

/** A match by code anywhere in the list wins over a match by name. */
export function findBladeLocationByStationCode<Location extends BladeLocation>(
  locations: readonly Location[],
  code?: string | null,
  name?: string | null,
): Location | undefined {
  const byCode = locations.find(({ stationCode }) => matchesStationCode(stationCode, code));
  if (byCode || !name) return byCode;
  return locations.find((location) => location.name === name);
}

export function getBladeLocationIcon(location?: BladeLocation | null) {
  if (location?.locationType === 'CITY') return 'map-pin-fill';
  if (location?.locationType === 'AIRPORT') return 'plane-takeoff-regular';
  return 'circle-bold';
}

export const formatBladeLabel = (location?: BladeLocation | null) =>
  location ? { label: location.name ?? '', description: location.city ?? '' } : undefined;

/** New York (JFK) */
export const formatAirportString = (airport?: { city: string; iataCode: string } | null): string =>
  airport ? `${airport.city} (${airport.iataCode})` : '';

/** New York (JFK - John F. Kennedy International) */
export const formatAirportName = ({ city, iataCode, name }: { city: string; iataCode: string; name: string }) =>
  `${city} (${iataCode} - ${name})`;

export const stripAddressNamePrefix = (address: string, name?: string | null): string =>
  name && address.startsWith(name) ? address.slice(name.length).replace(/^[,\s]+/, '') : address;

/** "Newark, Newark, NJ" becomes "Newark, NJ". */
export function stripDuplicateAddressSegment(address: string): string {
  const separator = address.indexOf(', ');
  if (separator <= 0) return address;
  const first = address.slice(0, separator);
  const rest = address.slice(separator + 2);
  return rest === first || rest.startsWith(`${first}, `) ? rest : address;
}
