import type { CalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { BladeFlightDirection } from './enums';
import type { BladeLocation, BladeRegionSearch } from './types';

type Region = Pick<BladeRegionSearch, 'regionName' | 'airport' | 'direction'>;

/** The region is the end without an airport, and the direction the side that the flight leaves from. */
export function deriveBladeRegionSearchParams(from: BladeLocation, to: BladeLocation): Region {
  if (!from.locationType || !to.locationType) {
    return { regionName: '', airport: '', direction: BladeFlightDirection.CITY };
  }
  const [region, airport, direction] =
    to.locationType === 'AIRPORT' ? [from, to, BladeFlightDirection.CITY] : [to, from, BladeFlightDirection.AIRPORT];
  return { regionName: region.name ?? '', airport: airport.airportCode ?? '', direction };
}

/** The search for flights between two locations; undefined unless both are complete. Of `time` only the clock counts. */
export function buildBladeRegionNavParams(
  from: BladeLocation,
  to: BladeLocation,
  date: CalendarDate,
  time: Date,
  passengers: number,
): BladeRegionSearch | undefined {
  if (![from, to].every(({ name, locationType }) => name && locationType)) return undefined;
  return { ...deriveBladeRegionSearchParams(from, to), date, time: formatDate(time, 'H:mm'), passengers };
}
