import { schedulingToday } from '@core/features/autopay/schedule';
import type { AutopayConfig } from '@core/features/autopay/types';
import type { LedgerCharge } from '@core/features/pay-rent/types';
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

/** When the oldest open charge is due. */
function firstDueDate(charges: Pick<LedgerCharge, 'date'>[]): Date | undefined {
  const [first] = charges
    .map(({ date = '' }) => date.slice(0, 10))
    .filter(isCalendarDate)
    .sort();
  return first && toLocalDay(first);
}

/** The day of the month on which rent is due; unknown while nothing is. */
export const rentDueDay = (charges: Pick<LedgerCharge, 'date'>[]) => firstDueDate(charges)?.getDate();

/** Counted from today's date where payments are scheduled, not the device's. */
export function dueNote(charges: Pick<LedgerCharge, 'date'>[], now: number): DueNote | undefined {
  const dueDate = firstDueDate(charges);
  if (!dueDate) return undefined;
  const days = differenceInCalendarDays(dueDate, schedulingToday(now));
  if (days < 0) return { text: days === -1 ? 'Due yesterday' : `${-days} days late`, tone: 'late' };
  if (days === 0) return { text: 'Due today', tone: 'soon' };
  return { text: inDays(days), tone: days <= SOON_DAYS ? 'soon' : 'calm' };
}

export const METHOD_REMOVED = 'until you choose another payment method';

interface AutopayRun {
  config?: Partial<Pick<AutopayConfig, 'status' | 'payInFull' | 'percentageOfBalance' | 'amount' | 'lastFailure'>>;
  /** What is left to pay, in dollars. */
  balance: number;
  charges: Pick<LedgerCharge, 'date'>[];
  /** YYYY-MM-DD */
  nextRun: string;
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
  if (config?.status !== 'ACTIVE' || balance <= 0) return undefined;
  if (run.obstacle) return { text: `Autopay can’t pay ${run.obstacle}`, tone: 'soon' };
  const dueDate = firstDueDate(charges);
  if (!dueDate || dueDate >= toLocalDay(nextRun)) {
    const text = describePayment(run);
    return text ? { text, tone: 'calm' } : undefined;
  }
  const { lastFailure } = config;
  const text = lastFailure
    ? `Your ${formatDay(lastFailure.date)} autopay didn’t go through. ${lastFailure.reason}`
    : `Your next autopay isn’t until ${formatDay(nextRun)}`;
  return { text, tone: 'soon' };
}

/** What autopay will still take of the balance that a payment by hand leaves; nothing if it takes none. */
export function autopayAfterPayment(run: Omit<AutopayRun, 'charges'>): string | undefined {
  const { config, balance, nextRun, obstacle } = run;
  const paid = config?.status === 'ACTIVE' && balance > 0 && !obstacle ? autopayAmount(config, balance) : 0;
  if (paid <= 0) return undefined;
  const left = `${toCurrencyString(balance)} that this payment leaves`;
  return `On ${formatDay(nextRun)}, autopay will still take ${toCurrencyString(paid)} of the ${left}.`;
}
