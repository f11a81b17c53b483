import { shiftDay } from '@app/teams/consumer/features/card-payment/rules';
import { addMonths, monthOf } from '@kit/calendar/days';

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

export function describeTiming(daysBeforeDue: number): string {
  if (daysBeforeDue === 0) return 'On the due date';
  return `${daysBeforeDue} ${daysBeforeDue === 1 ? 'day' : 'days'} before the due date`;
}

/** The first bill that autopay pays: the next one, unless its day for that bill is today or has passed. */
export function firstAutopayOf(nextDueDate: string, daysBeforeDue: number, today: string) {
  const isInTime = shiftDay(nextDueDate, -daysBeforeDue) > today;
  const dueDate = isInTime ? nextDueDate : addMonths(monthOf(nextDueDate), 1) + nextDueDate.slice(7);
  return { dueDate, day: shiftDay(dueDate, -daysBeforeDue) };
}
