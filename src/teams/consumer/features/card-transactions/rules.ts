import { formatCardAmount } from '@core/features/zelk-card/format';
import { isPendingTransaction, timeOf } from '@core/features/zelk-card/transactions';
import type { CardTransaction, TransactionBenefit } from '@core/features/zelk-card/types';
import { formatPointsChange } from '@core/services/format/amounts';
import { toCents } from '@core/services/format/money';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { constructMonths } from '@core/services/time/dates';
import { useToday } from '@core/services/time/use-time';

export const categoryTextMap = new Map([
  ['ZELK_MC', 'Zelk Card'],
  ['LYFT', 'Neighborhood Rideshare'],
  ['ZELK', 'Neighborhood Dining'],
  ['SEATED', 'Neighborhood Dining'],
  ['PHARMACY', 'Neighborhood Pharmacy'],
]);

export const fetchPendingCategories = (category = '') => categoryTextMap.get(category) ?? 'Zelk Points';

export function formatBenefitValue({ amount, currencyCode }: TransactionBenefit) {
  if (typeof amount !== 'number') return undefined;
  if (!currencyCode) return formatPointsChange(amount);
  return `${amount > 0 ? '+' : ''}${formatCardAmount(amount)}`;
}

export const PENDING = 'pending';

export interface TransactionSection {
  key: string;
  /** A local day, or `PENDING`. */
  date: string;
  data: CardTransaction[];
}

/** The pending transactions first, then one section a day, newest first. */
export function toSections(transactions: CardTransaction[]): TransactionSection[] {
  const byDate = new Map<string, CardTransaction[]>();
  for (const transaction of transactions) {
    const date = isPendingTransaction(transaction) ? PENDING : toCalendarDate(new Date(timeOf(transaction)));
    const data = byDate.get(date) ?? [];
    data.push(transaction);
    byDate.set(date, data);
  }
  // "pending" sorts after every date, so it comes first in descending order.
  return [...byDate].map(([date, data]) => ({ key: date, date, data })).sort((a, b) => (a.date < b.date ? 1 : -1));
}

export const totalOf = (transactions: CardTransaction[]) =>
  transactions.reduce((cents, { amount }) => cents + toCents(amount.amount), 0) / 100;

export interface MonthEntry {
  /** 1 to 12. */
  number: number;
  name: string;
}

export interface TransactionDateRange {
  month: MonthEntry;
  year: number;
  /** Local clock time followed by a literal "Z", which is how the service wants it. */
  start: string;
  end: string;
  displayName: string;
  type: 'last-30-days' | 'month-year';
}

export const toMonthEntry = (date: Date): MonthEntry => ({
  number: date.getMonth() + 1,
  name: formatDate(date, 'MMMM'),
});

const bounds = (first: Date, last: Date) => ({
  start: `${toCalendarDate(first)}T00:00:00Z`,
  end: `${toCalendarDate(last)}T23:59:59Z`,
});

export function toDateRange(month: MonthEntry, year: number, isLast30Days: boolean, now: Date): TransactionDateRange {
  if (isLast30Days) {
    const first = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 30);
    return { month, year, ...bounds(first, now), displayName: 'Last 30 days', type: 'last-30-days' };
  }
  const days = bounds(new Date(year, month.number - 1, 1), new Date(year, month.number, 0));
  return { month, year, ...days, displayName: `${month.name}, ${year}`, type: 'month-year' };
}

export function useCalendar() {
  const currentMonth = toLocalDay(useToday());
  const currentYear = currentMonth.getFullYear();
  const [lastYear, nextYear] = [String(currentYear - 1), String(currentYear + 1)];
  const currenYearMonthsList = constructMonths(String(currentYear), currentMonth);
  const lastYearMonthsList = constructMonths(lastYear, currentMonth);
  const allMonths = [...currenYearMonthsList, ...lastYearMonthsList];
  return { allMonths, currentMonth, currentYear, lastYear, nextYear, currenYearMonthsList, lastYearMonthsList };
}
