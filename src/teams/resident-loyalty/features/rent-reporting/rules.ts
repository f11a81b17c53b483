import type { RentReportingForm, RentReportingRecord } from '@core/features/rent-reporting/types';
import { INVALID_RESPONSE, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { formatCalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { timeService } from '@core/services/time/time-service';
import { addMonths } from 'date-fns/addMonths';
import { addYears } from 'date-fns/addYears';
import { RENT_REPORTING_ERRORS } from './texts';

const MIN_RENT = 100;
const MAX_RENT = 100_000;
const MAX_LEASE_YEARS = 5;
const MIN_REPORTED_MONTHS = 3;

/** A rent above this is more often a typo than real, so the form asks again. */
export const CONFIRMATION_THRESHOLD = 10_000;

export const getToday = () => toCalendarDate(new Date(timeService.isoTime));

/** The error text, if any. Today itself and the same day in five years are both allowed. */
export function validateLeaseEndDate(end: string | undefined, start: string | undefined, today: string) {
  if (!end) return undefined;
  if (end < today) return 'Lease end date must be in the future';
  if (end > toCalendarDate(addYears(toLocalDay(today), MAX_LEASE_YEARS))) {
    return 'Lease cannot end more than 5 years from today';
  }
  return start && end <= start ? 'End date must be after the start date' : undefined;
}

export function validateMonthlyRent(rent: number) {
  if (!(rent > 0)) return 'Please enter a valid amount';
  if (rent > MAX_RENT) return 'Your monthly rent cannot exceed $100,000';
  return rent <= MIN_RENT ? 'Your monthly rent must be greater than $100' : undefined;
}

/** Whether the bureaus can take it. The property may still list a lease that has ended, and then the member corrects it. */
export const isLeaseReportable = (lease: RentReportingForm, today = getToday()) =>
  Boolean(lease.leaseStartDate && lease.dueDate) &&
  !validateMonthlyRent(lease.monthlyRent) &&
  !validateLeaseEndDate(lease.leaseEndDate, lease.leaseStartDate, today);

/** Whether a lease may yet be read: the service is slow or down, the connection was lost, or there is no result so far. */
export const mayStillRead = ({ status, code }: Pick<ZelkErrorDetails, 'status' | 'code'>) =>
  code !== INVALID_RESPONSE && (status === 404 || !isPlainRefusal(status, code));

type MoveOutLimits = Pick<
  RentReportingRecord,
  'leaseStartDate' | 'leaseEndDate' | 'maxEditableDate' | 'firstPaymentDate'
>;

export function validateMoveOutDate(date: string, limits: MoveOutLimits, today: string) {
  const { leaseStartDate, leaseEndDate, maxEditableDate, firstPaymentDate } = limits;
  if (date < leaseStartDate) return RENT_REPORTING_ERRORS.MOVE_OUT_DATE_BEFORE_LEASE_START_DATE;
  if (leaseEndDate && date > leaseEndDate) return RENT_REPORTING_ERRORS.MOVE_OUT_DATE_AFTER_LEASE_END_DATE;
  if (maxEditableDate && date < maxEditableDate) return RENT_REPORTING_ERRORS.MOVE_OUT_DATE_BEFORE_MAX_EDITABLE_DATE;
  if (firstPaymentDate && date < toCalendarDate(addMonths(toLocalDay(firstPaymentDate), MIN_REPORTED_MONTHS))) {
    return RENT_REPORTING_ERRORS.MOVE_OUT_DATE_WITHIN_THREE_MONTHS;
  }
  // Or a mistyped year would become the end of a lease that has none.
  return date > today ? 'Move out date cannot be in the future.' : undefined;
}

export const formatLeaseAddress = ({ streetAddress, streetAddress2 }: RentReportingForm) =>
  streetAddress ? [streetAddress, streetAddress2].filter(Boolean).join(', ') : 'Your home';

export const formatLeasePlace = ({ city, state, zipCode }: RentReportingForm) =>
  [city, [state, zipCode].filter(Boolean).join(' ')].filter(Boolean).join(', ');

export const formatDay = (date: string) => formatCalendarDate(date, 'MMM D, YYYY');

export const formatDateEntry = (date?: string) => (date ? formatCalendarDate(date, 'MM/DD/YYYY') : '');

export const formatLeaseTerm = ({ leaseStartDate, leaseEndDate }: RentReportingForm) =>
  `${formatDateEntry(leaseStartDate) || 'start not added'} - ${formatDateEntry(leaseEndDate) || 'no end date'}`;

export const formatRentEntry = (rent?: number) =>
  rent ? rent.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 }) : '';

export const parseRent = (text: string) => Number(text.replaceAll(',', ''));
