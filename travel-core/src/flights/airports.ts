import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';
import { AirportItemType } from './enums';
import type { FlightPlace, Slice } from './types';

/** An item of an airport picker. */
export interface AirportOrAreaItem {
  id: string;
  iataCode: string;
  name: string;
  city: string;
  /** A country code. */
  country: string;
  type: AirportItemType;
}

export interface ItineraryAirport extends AirportOrAreaItem {
  airportType: 'outbound' | 'inbound' | 'connection';
  /** Counted from 1 within each slice. */
  connectionNumber?: number;
}

export const toAirportItem = (place: FlightPlace): AirportOrAreaItem => ({
  id: place.id,
  iataCode: place.iataCode,
  name: place.name,
  city: place.cityName || place.city?.name || '',
  country: place.iataCountryCode,
  type: AirportItemType.airport,
});

export const createAirportOrAreaItemFromCode = (code: string): AirportOrAreaItem => ({
  id: code,
  iataCode: code,
  name: code,
  city: code,
  country: '',
  type: AirportItemType.airport,
});

/** A metro area stands for all airports of its city. Two airports alone may be those of two cities with one name. */
export const isSamePlace = (one: AirportOrAreaItem, other: AirportOrAreaItem): boolean =>
  one.iataCode === other.iataCode ||
  (Boolean(one.city) &&
    one.city === other.city &&
    one.country === other.country &&
    [one, other].some(({ type }) => type === AirportItemType.metroArea));

/** The airports that a trip departs from or connects at, each once. */
export function extractItineraryAirports(slices?: Slice[] | null): ItineraryAirport[] {
  const airports: ItineraryAirport[] = [];
  const isListed = (place: FlightPlace) => airports.some(({ iataCode }) => iataCode === place.iataCode);

  for (const [index, { origin, segments }] of (slices ?? []).entries()) {
    if (!segments?.length) continue;
    const connections = segments.slice(0, -1).map(({ destination }) => destination);
    if (index > 1) connections.unshift(origin);
    else if (!isListed(origin))
      airports.push({ ...toAirportItem(origin), airportType: index === 0 ? 'outbound' : 'inbound' });

    let connectionNumber = 0;
    for (const place of connections) {
      if (isListed(place)) continue;
      connectionNumber += 1;
      airports.push({ ...toAirportItem(place), airportType: 'connection', connectionNumber });
    }
  }
  return airports;
}

export function getItineraryAirportLabel({
  airportType,
  connectionNumber,
}: Pick<ItineraryAirport, 'airportType' | 'connectionNumber'>): string {
  if (airportType === 'outbound') return 'Departure';
  if (airportType === 'inbound') return 'Return';
  return connectionNumber ? `${getNumberWithOrdinal(connectionNumber)} connection` : 'Connection';
}
