import type { ParamsOf } from '@core/services/navigation/route-params';
import { type CalendarDate, isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import type { BladeFlightDirection } from '@travel/blade/enums';
import type { BladeLocation, BladeOrigin, BladeRegionSearch, BladeReservation } from '@travel/blade/types';
import { findBladeLocationByStationCode, matchesStationCode } from '@travel/search/locations';

/** The first day that a flight can be chosen for. Where the helicopters fly, it can still be yesterday. */
export function getFirstDay(timeZone = EASTERN_TIMEZONE): CalendarDate {
  const there = parseInTimezone(new Date(), timeZone).format('YYYY-MM-DD') as CalendarDate;
  const here = toCalendarDate(new Date());
  if (there < here) return there;
  return here;
}

type Ends = Pick<BladeReservation, 'originStationCode' | 'destinationStationCode'>;

/** As many as the largest helicopter seats. */
export const MAX_PASSENGERS = 6;

export const readPassengers = (count: number | string | undefined): number =>
  Math.min(MAX_PASSENGERS, Math.max(1, Math.floor(Number(count) || 1)));

/** Reads the parameters of the search form and those of a link; undefined when they name no whole search. */
export function readBladeSearch(params: ParamsOf<'BladeResults'>): BladeRegionSearch | undefined {
  const { regionName, airport, direction, date = '', time = '', passengers } = params ?? {};
  if (!regionName || !airport || !direction || !isCalendarDate(date) || !/^\d{1,2}:\d{2}$/.test(time)) return undefined;
  return { regionName, airport, direction, date, time, passengers: readPassengers(passengers) };
}

const findLocation = <Location extends BladeLocation>(
  locations: readonly Location[],
  { stationCode, name }: BladeLocation,
): Location | undefined => findBladeLocationByStationCode(locations, stationCode, name);

interface Defaults {
  origin?: BladeLocation;
  destination?: BladeLocation;
}

/** The locations that a search form starts with. A destination counts only beside its origin. */
export function findDefaultLocations(locations: readonly BladeOrigin[], { origin, destination }: Defaults) {
  const from = origin && findLocation(locations, origin);
  return { from, to: from && destination && findLocation(from.destinations, destination) };
}

/** The region, airport and direction that a booking flies. */
export function getRegionOfBooking(
  locations: readonly BladeLocation[],
  { originStationCode, destinationStationCode }: Ends,
): Pick<BladeRegionSearch, 'regionName' | 'airport' | 'direction'> | undefined {
  const regionOf = (code?: string) =>
    locations.find((location) => location.locationType === 'CITY' && matchesStationCode(location.stationCode, code))
      ?.name;
  const from = regionOf(originStationCode);
  const regionName = from ?? regionOf(destinationStationCode);
  const airport = from ? destinationStationCode : originStationCode;
  const direction: BladeFlightDirection = from ? 'CITY' : 'AIRPORT';
  return regionName && airport ? { regionName, airport, direction } : undefined;
}

/** The same for every flight between a city and an airport: the next one may leave from another of the city's heliports. */
export const getRoute = (locations: readonly BladeLocation[], flight: Ends): string =>
  JSON.stringify(getRegionOfBooking(locations, flight) ?? [flight.originStationCode, flight.destinationStationCode]);

/** The end of a flight where the member's airline leaves or lands. */
export const getAirportCode = (
  locations: readonly BladeLocation[],
  { originStationCode, destinationStationCode }: Ends,
) =>
  locations.find(({ airportCode }) => airportCode && airportCode === originStationCode)?.airportCode ??
  destinationStationCode ??
  '';

/** What asks for the car's address: after a flight from the airport, it drops the member off. */
export const getCarAddressPrompt = (locations: readonly BladeLocation[], flight: Ends): string | undefined =>
  getAirportCode(locations, flight) === flight.originStationCode ? 'Choose a drop-off address' : undefined;
