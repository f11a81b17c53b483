import { schedulingToday } from '@core/features/autopay/schedule';
import type { AutopayConfig } from '@core/features/autopay/types';
import type { LedgerCharge } from '@core/features/pay-rent/types';
import { toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate, isCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { autopayAmount } from '../autopay/rules';

export interface DueNote {
  text: string;
  tone: 'calm' | 'soon' | 'late';
}

const SOON_DAYS = 7;

const inDays = (days: number) => (days === 1 ? 'Due tomorrow' : `Due in ${days} days`);

type DatedCharge = Pick<LedgerCharge, 'date' | 'amount'>;

const dayOf = ({ date = '' }: DatedCharge) => date.slice(0, 10);

/** When the oldest charge is due that is part of the balance. What is on its way pays the oldest ones first. */
function firstDueDate(charges: DatedCharge[], balance?: number): Date | undefined {
  const centsAfter = (day: string) =>
    charges.reduce((sum, charge) => sum + (dayOf(charge) > day ? toCents(charge.amount ?? 0) : 0), 0);
  const first = charges
    .map(dayOf)
    .filter(isCalendarDate)
    .sort()
    .find((day) => balance === undefined || centsAfter(day) < toCents(balance));
  return first && toLocalDay(first);
}

/**
 * The day of the month on which rent is due; unknown while none is. Late fees and the like have days of their own, and so
 * do credits and the rent of a first month that began with the move.
 */
export const rentDueDay = (charges: Pick<LedgerCharge, 'date' | 'description' | 'amount'>[]) =>
  firstDueDate(
    charges.filter(
      ({ description = 'Rent', amount = 1 }) =>
        amount > 0 && /\brent\b/i.test(description) && !/\bpro-?rat/i.test(description),
    ),
  )?.getDate();

/** Counted from today's date where payments are scheduled, not the device's. */
export function dueNote(charges: DatedCharge[], now: number, balance?: number): DueNote | undefined {
  const dueDate = firstDueDate(charges, balance);
  if (!dueDate) return undefined;
  const days = differenceInCalendarDays(dueDate, schedulingToday(now));
  if (days < 0) return { text: days === -1 ? 'Due yesterday' : `${-days} days late`, tone: 'late' };
  if (days === 0) return { text: 'Due today', tone: 'soon' };
  return { text: inDays(days), tone: days <= SOON_DAYS ? 'soon' : 'calm' };
}

interface AutopayRun {
  config?: Partial<Pick<AutopayConfig, 'status' | 'payInFull' | 'percentageOfBalance' | 'amount' | 'lastFailure'>>;
  /** What is left to pay, in dollars. */
  balance: number;
  charges: DatedCharge[];
  /** YYYY-MM-DD */
  nextRun: string;
  /** A run that is due today may come before `nextRun`. */
  mayRunToday?: boolean;
  /** Set if nothing can be paid as things stand: "while payments are paused". */
  obstacle?: string;
}

const formatDay = (date: string) => formatCalendarDate(date, 'MMM D');

function describePayment({ config = {}, balance, nextRun }: AutopayRun): string | undefined {
  const { percentageOfBalance: percent } = config;
  const day = formatDay(nextRun);
  if (percent && percent < 100) return `Autopay pays ${percent}% of your balance on ${day}`;
  const paid = autopayAmount(config, balance);
  if (paid <= 0) return undefined;
  // A fixed amount stays the same when the rent goes up.
  return `Autopay pays ${toCurrencyString(paid)}${paid < balance ? ' of this' : ''} on ${day}`;
}

/** What autopay does about the balance, or that it won't pay before the balance is due. */
export function autopayNote(run: AutopayRun): DueNote | undefined {
  const { config, balance, charges, nextRun } = run;
  if (balance <= 0) return undefined;
  // It may have paid until a roommate turned theirs off.
  if (config?.status === 'PENDING') {
    return { text: 'Autopay can’t pay until your household’s shares add up to 100%', tone: 'soon' };
  }
  if (config?.status !== 'ACTIVE') return undefined;
  if (run.obstacle) return { text: `Autopay can’t pay ${run.obstacle}`, tone: 'soon' };
  const dueDate = firstDueDate(charges, balance);
  if (!dueDate || dueDate >= toLocalDay(nextRun)) {
    const text = describePayment(run);
    return text ? { text, tone: 'calm' } : undefined;
  }
  if (run.mayRunToday) {
    return { text: `Autopay runs today if it was on before, or else on ${formatDay(nextRun)}`, tone: 'calm' };
  }
  const { lastFailure, percentageOfBalance } = config;
  if (lastFailure) {
    // The member may have paid that month since, and this balance is the next one's.
    const failure = `Your ${formatDay(lastFailure.date)} autopay didn’t go through. ${lastFailure.reason}`;
    return { text: `${failure} The next one isn’t until ${formatDay(nextRun)}.`, tone: 'soon' };
  }
  const paid = autopayAmount(config, balance);
  const isPart = !percentageOfBalance && paid > 0 && paid < balance;
  const share = isPart ? `, and pays ${toCurrencyString(paid)} of this` : '';
  return { text: `Your next autopay isn’t until ${formatDay(nextRun)}${share}`, tone: 'soon' };
}

/** What autopay will still take of the balance that a payment by hand leaves; nothing if it takes none. */
export function autopayAfterPayment(run: Omit<AutopayRun, 'charges'>): string | undefined {
  const { config, balance, nextRun, mayRunToday, obstacle } = run;
  const paid = config?.status === 'ACTIVE' && balance > 0 && !obstacle ? autopayAmount(config, balance) : 0;
  if (paid <= 0) return undefined;
  const share = paid < balance ? `${toCurrencyString(paid)} of ` : '';
  const left = `${toCurrencyString(balance)} that this payment leaves`;
  const on = mayRunToday ? 'Today if it was on before, or else on' : 'On';
  return `${on} ${formatDay(nextRun)}, autopay will still take ${share}the ${left}.`;
}
