import { formatCents } from '@core/services/format/money';
import { formatCalendarDate, isCalendarDate } from '@core/services/time/calendar-date';
import type { ScheduledPayment } from './types';

/** "Zelk Card payment", and "$50.00 on January 5", "Next on January 1" or "$205.00 due January 6". */
export function describeScheduledPayment({ title, payee, amountCents, date = '', isOwed }: ScheduledPayment) {
  const amount = amountCents === undefined ? undefined : formatCents(amountCents);
  const day = isCalendarDate(date) ? formatCalendarDate(date, 'MMMM D') : undefined;
  return {
    what: payee ? `${title} to ${payee}` : title,
    details: day ? `${amount ?? 'Next'} ${isOwed ? 'due' : 'on'} ${day}` : amount,
  };
}

export function summarizeScheduledPayment(payment: ScheduledPayment) {
  const { what, details } = describeScheduledPayment(payment);
  return [what, details].filter(Boolean).join(' · ');
}

/** Whether it ends with the home or account that it belongs to. */
export const canStop = ({ isOutside, isAlreadyMade, isOwed }: ScheduledPayment) =>
  !isOutside && !isAlreadyMade && !isOwed;

/**
 * Whether it is paid again and again until the member ends it, unlike a single payment for a later day. What a landlord
 * draws from account numbers has no date.
 */
export const isOngoing = (payment: ScheduledPayment) =>
  canStop(payment) && (payment.isAutopay === true || !payment.date);
