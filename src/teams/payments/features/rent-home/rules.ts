import { schedulingToday } from '@core/features/autopay/schedule';
import type { LedgerCharge } from '@core/features/pay-rent/types';
import { toLocalDay } from '@core/services/time/calendar-date';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';

export interface DueNote {
  text: string;
  tone: 'calm' | 'soon' | 'late';
}

const SOON_DAYS = 7;

const inDays = (days: number) => (days === 1 ? 'Due tomorrow' : `Due in ${days} days`);

/** When the oldest open charge is due, counted from today's date where payments are scheduled, not the device's. */
export function dueNote(charges: Pick<LedgerCharge, 'date'>[], now: number): DueNote | undefined {
  const [first] = charges.flatMap(({ date }) => (date ? [date.slice(0, 10)] : [])).sort();
  if (!first) return undefined;
  const days = differenceInCalendarDays(toLocalDay(first), schedulingToday(now));
  if (days < 0) return { text: days === -1 ? 'Due yesterday' : `${-days} days late`, tone: 'late' };
  if (days === 0) return { text: 'Due today', tone: 'soon' };
  return { text: inDays(days), tone: days <= SOON_DAYS ? 'soon' : 'calm' };
}
