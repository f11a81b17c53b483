import type { AutopayConfig } from '@core/features/autopay/types';
import { getNumberWithOrdinal, toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate, isCalendarDate } from '@core/services/time/calendar-date';
import type { ReportedLease } from './types';

const joined = (parts: (string | undefined)[], separator: string) => parts.filter(Boolean).join(separator);

const readable = (date = '') => (isCalendarDate(date) ? formatCalendarDate(date, 'MMM D, YYYY') : date);

/** The lines of a reported lease under its street; one without content is left out. */
export const describeLease = (lease: ReportedLease) => ({
  place: joined([lease.streetAddress2, lease.city, lease.state, lease.zipCode], ', '),
  rent: joined(
    [
      lease.monthlyRent === undefined ? undefined : toCurrencyString(lease.monthlyRent),
      lease.dueDate === undefined ? undefined : `Due on ${getNumberWithOrdinal(lease.dueDate)}`,
    ],
    ' • ',
  ),
  term: joined([readable(lease.leaseStartDate), readable(lease.leaseEndDate)], ' - '),
});

/** Only these go on drawing money. */
export const activeAutopays = (autopays: AutopayConfig[]) => autopays.filter(({ status }) => status === 'ACTIVE');

export function describeAutopay({ payInFull, percentageOfBalance, amount, paymentDayOfMonth }: AutopayConfig) {
  const day = paymentDayOfMonth ? `On the ${getNumberWithOrdinal(paymentDayOfMonth)} of each month` : undefined;
  if (payInFull) return { what: 'Full balance', day };
  if (percentageOfBalance) return { what: `${percentageOfBalance}% of the balance`, day };
  return { what: amount === undefined ? 'Monthly rent' : toCurrencyString(amount), day };
}
