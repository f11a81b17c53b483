import { formatCalendarDate, isCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { parseAsWritten } from '@core/services/time/date-time';

/** How the flight look-up reads a day. */
export const FLIGHT_IMPORT_DATE_FORMAT = 'YYYY-MM-DD';

/** Two letters, or a letter and a digit as in "B6", then up to four digits. A pasted one may say first what it is. */
const FLIGHT_NUMBER = /^(?:FLIGHT\W+(?:(?:NUMBER|NO)\W+)?)?([A-Z]{2}|[A-Z]\d|\d[A-Z])[\s-]*0*([1-9]\d{0,3})$/;

/** Splits "UA 1234", "ua1234", "B6-0915" or "Flight UA 1234". */
export function parseFlightNumber(text: string): { airline: string; flightNumber: string } | undefined {
  const [, airline, flightNumber] = FLIGHT_NUMBER.exec(text.trim().toUpperCase()) ?? [];
  return airline && flightNumber ? { airline, flightNumber } : undefined;
}

/** The flight of a chauffeur's booking, from what was typed. Empty unless it can be read. */
export function toBookedFlight(text?: string | null): { airlineCode?: string; flightNumber?: string } {
  const parsed = parseFlightNumber(text ?? '');
  return parsed ? { airlineCode: parsed.airline, flightNumber: parsed.flightNumber } : {};
}

/** "Friday" over "Mar 6" */
export const formatDateForDisplay = (day: string) => ({
  day: formatCalendarDate(day, 'dddd'),
  date: formatCalendarDate(day, 'MMM D'),
});

/** "9:05 AM" on the airport's clock. */
export function formatScheduledTime(time?: string | null): string | undefined {
  if (!time || !isCalendarDate(time.slice(0, 10)) || time.length < 16) return undefined;
  return formatDate(parseAsWritten(time), 'h:mm A');
}

const LOGOS = process.env.EXPO_PUBLIC_AIRLINE_LOGOS_URL || '/-/pictures/airline';

export const getAirlineLogoUrl = (airline?: string | null): string | undefined =>
  airline ? `${LOGOS}/${encodeURIComponent(airline)}` : undefined;
