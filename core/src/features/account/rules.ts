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
      // An incomplete record comes with zeros.
      lease.monthlyRent ? toCurrencyString(lease.monthlyRent) : undefined,
      lease.dueDate ? `Due on ${getNumberWithOrdinal(lease.dueDate)}` : undefined,
    ],
    ' • ',
  ),
  term: joined([readable(lease.leaseStartDate), readable(lease.leaseEndDate)], ' - '),
});
