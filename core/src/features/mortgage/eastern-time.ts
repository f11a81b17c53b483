import { toCalendarDate } from '@core/services/time/calendar-date';
import { type DateTime, EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { timeService } from '@core/services/time/time-service';
import { useClock } from '@core/services/time/use-time';
import { addDays } from 'date-fns/addDays';
import { isValid } from 'date-fns/isValid';
import { startOfDay } from 'date-fns/startOfDay';

/** Now, on an Eastern clock. The servicer schedules by the Eastern day, wherever the member is. */
export const getTodayDateInET = (): DateTime => parseInTimezone(new Date(timeService.unixTimestamp), EASTERN_TIMEZONE);

export const startOfTodayInET = (): DateTime => startOfDay(getTodayDateInET());

/** The start of the Eastern day of a calendar date or an instant. */
export const toEasternDay = (date: string): DateTime => startOfDay(parseInTimezone(date, EASTERN_TIMEZONE));

const readToday = () => toCalendarDate(startOfTodayInET());

/** The start of the Eastern today, in a component that may stay open past midnight. */
export const useTodayInET = (): DateTime => toEasternDay(useClock(readToday));

/** The empty text for a missing or unreadable date. */
export function formatMortgageApiDateEtLabel(date: string | undefined, format: string): string {
  if (!date || Number.isNaN(Date.parse(date))) return '';
  const day = parseInTimezone(date, EASTERN_TIMEZONE);
  return isValid(day) ? day.format(format) : '';
}

/** From the start of one Eastern day to the start of another, each counted in days from today. */
export function paymentWindow(fromDays: number, toDays: number, today = startOfTodayInET()) {
  return { startDate: addDays(today, fromDays).toISOString(), endDate: addDays(today, toDays).toISOString() };
}
