import { paymentDayOf, shiftDay } from '@app/teams/consumer/features/card-payment/rules';
import type { CardAutopay } from '@app/teams/consumer/features/card-payment/types';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { addMonths } from 'date-fns/addMonths';

export const CardAutopayRoutes = {
  Active: 'Active',
  Amount: 'Amount',
  PayFrom: 'PayFrom',
  Confirm: 'Confirm',
  Success: 'Success',
} as const;

export const MAX_AUTOPAY_DAYS_BEFORE_DUE = 10;

export const AUTOPAY_AMOUNT_SECTIONS = [
  { id: 'MINIMUM_PAYMENT_DUE', name: 'Minimum payment' },
  { id: 'STATEMENT_BALANCE', name: 'Statement balance' },
  { id: 'FIXED_AMOUNT', name: 'Other amount' },
] as const;

export function describeTiming(daysBeforeDue?: number): string {
  if (daysBeforeDue === undefined) return 'By the due date';
  if (daysBeforeDue === 0) return 'On the due date';
  return `${daysBeforeDue} ${daysBeforeDue === 1 ? 'day' : 'days'} before the due date`;
}

/** The due date of the bill that the running autopay pays next, or else of the latest bill; none before the first bill. */
export function nextDueDateOf({ autopay, paymentDueDate }: { autopay?: CardAutopay; paymentDueDate?: string }) {
  if (!autopay?.nextPaymentAt || autopay.daysBeforeDue === undefined) return paymentDueDate?.slice(0, 10);
  return shiftDay(paymentDayOf(autopay.nextPaymentAt), autopay.daysBeforeDue);
}

/** The first bill that autopay pays: the next one, unless its day for that bill is today or has passed. */
export function firstAutopayOf(nextDueDate: string, daysBeforeDue: number, today: string) {
  for (let months = 0; ; months += 1) {
    // Counted from the known bill: one due on the 31st moves to the end of a shorter month and back again.
    const dueDate = toCalendarDate(addMonths(toLocalDay(nextDueDate), months));
    const day = shiftDay(dueDate, -daysBeforeDue);
    if (day > today) return { dueDate, day };
  }
}
