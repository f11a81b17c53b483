import { getNextPaymentDateString } from '@core/features/payment-history/next-payment-date';
import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';
import { parseInTimezone } from '@core/services/time/date-time';
import { AUTOPAY_SCHEDULING_TIMEZONE } from './texts';

export const EVERY_DAY_OF_MONTH = Array.from({ length: 31 }, (_, index) => index + 1);

/** Today's date where autopay is scheduled, which may not be the device's. */
export function schedulingToday(): Date {
  const now = parseInTimezone(new Date(), AUTOPAY_SCHEDULING_TIMEZONE);
  return new Date(now.getFullYear(), now.getMonth(), now.getDate());
}

export const formatNextRun = (day: number, pattern?: string) =>
  getNextPaymentDateString(day, pattern, schedulingToday());

export const formatPaymentDay = (day?: number | null) => (day ? `${getNumberWithOrdinal(day)} of each month` : '');
