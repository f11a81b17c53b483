import { getNextPaymentDateString } from '@core/features/payment-history/next-payment-date';
import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { timeService } from '@core/services/time/time-service';
import { AUTOPAY_SCHEDULING_TIMEZONE } from './texts';

export const EVERY_DAY_OF_MONTH = Array.from({ length: 31 }, (_, index) => index + 1);

/** The day of the month that a property's setting names, as a number or as text; nothing if it names none. */
export function readDayOfMonth(value: unknown): number | undefined {
  const day = Number.parseInt(String(value), 10);
  return EVERY_DAY_OF_MONTH.includes(day) ? day : undefined;
}

/** Today's date where autopay is scheduled, which may not be the device's. */
export function schedulingToday(timestamp = timeService.unixTimestamp): Date {
  const now = parseInTimezone(new Date(timestamp), AUTOPAY_SCHEDULING_TIMEZONE);
  return new Date(now.getFullYear(), now.getMonth(), now.getDate());
}

/** YYYY-MM-DD. Today counts as next month's, and so does any day of a month that autopay has already paid. */
export function nextRunDate(day: number, lastPaymentDate?: string | null, today = schedulingToday()) {
  if (!lastPaymentDate?.startsWith(formatDate(today, 'YYYY-MM'))) {
    return getNextPaymentDateString(day, 'YYYY-MM-DD', today);
  }
  const endOfNextMonth = new Date(today.getFullYear(), today.getMonth() + 2, 0);
  return formatDate(new Date(endOfNextMonth.setDate(Math.min(day, endOfNextMonth.getDate()))), 'YYYY-MM-DD');
}

export function formatPaymentDay(day?: number | null) {
  const ordinal = day ? getNumberWithOrdinal(day) : '';
  return ordinal && `${ordinal} of each month`;
}
