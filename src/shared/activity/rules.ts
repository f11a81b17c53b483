import { ActivitySource, type RewardsActivityEntry } from '@core/features/loyalty/types';
import { getDateString } from '@core/features/member-day/rules';
import { formatPointsChange } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';

export enum ActivityTypeFilter {
  REWARDS_ACTIVITY = 'REWARDS_ACTIVITY',
  ZELK_CASH_ACTIVITY = 'ZELK_CASH_ACTIVITY',
}

export const ALL_ACTIVITY_VALUE = 'ALL';
export const ALL_ACTIVITY_LABEL = 'All activity';
export const ACTIVITY_TYPE_LABELS: Record<ActivityTypeFilter, string> = {
  REWARDS_ACTIVITY: 'Rewards activity',
  ZELK_CASH_ACTIVITY: 'Zelk Cash activity',
};

export type ActivityFilter = ActivityTypeFilter | typeof ALL_ACTIVITY_VALUE;

export const SOURCES: Record<ActivityFilter, ActivitySource[]> = {
  ALL: [ActivitySource.POINTS, ActivitySource.CARD_TRANSACTIONS, ActivitySource.CREDITS],
  REWARDS_ACTIVITY: [ActivitySource.POINTS],
  ZELK_CASH_ACTIVITY: [ActivitySource.CREDITS],
};

export interface Period {
  /** The selection key: a range's id, or "3-2025" for a month. */
  id: string;
  name: string;
}

export const ALL_TIME: Period = { id: 'all-time', name: 'All time' };
const RANGE_DAYS: Record<string, number> = { 'last-14-days': 14, 'last-30-days': 30 };

/** The rolling ranges, then each month from this one back to that of `since`. */
export function listPeriods(since: Date, now: Date): Period[] {
  const monthCount = (now.getFullYear() - since.getFullYear()) * 12 + now.getMonth() - since.getMonth() + 1;
  const months = Array.from({ length: monthCount }, (_, back) => new Date(now.getFullYear(), now.getMonth() - back, 1));
  return [
    ALL_TIME,
    ...Object.entries(RANGE_DAYS).map(([id, days]) => ({ id, name: `Last ${days} days` })),
    ...months.map((month) => ({ id: formatDate(month, 'M-YYYY'), name: formatDate(month, 'MMMM, YYYY') })),
  ];
}

/** Instants at the device's midnights; `to` is not included. */
export function rangeOf({ id }: Period, now: Date): { from?: string; to?: string } {
  const days = RANGE_DAYS[id];
  if (days) return { from: new Date(now.getFullYear(), now.getMonth(), now.getDate() - days + 1).toISOString() };
  const [month, year] = id.split('-').map(Number);
  if (!month || !year) return {};
  return { from: new Date(year, month - 1, 1).toISOString(), to: new Date(year, month, 1).toISOString() };
}

/** The entries with a month's name before the first of each month. */
export function withMonthHeadings(entries: RewardsActivityEntry[]): (string | RewardsActivityEntry)[] {
  let current = '';
  return entries.flatMap((entry) => {
    const month = formatDate(new Date(entry.datetime), 'MMMM YYYY');
    if (month === current) return [entry];
    current = month;
    return [month, entry];
  });
}

export const signedDollars = (dollars: number) => `${dollars > 0 ? '+' : ''}${toCurrencyString(dollars)}`;

/** "Dec 28", "Dec 28, 2025" outside the current year, or "Dec 28 · Pending" for what isn't final yet. */
export const describeDay = ({ datetime, viewState }: RewardsActivityEntry) =>
  [getDateString(datetime), viewState === 'PENDING' && 'Pending'].filter(Boolean).join(' · ');

/** The credits to show with an entry, each in dollars. One without an amount says nothing. */
export const listedBenefitsOf = ({ benefits, displayBenefits }: RewardsActivityEntry) =>
  displayBenefits === false ? [] : (benefits ?? []).flatMap(({ name, amount }) => (amount ? { name, amount } : []));

/** What moved, most important first: money, then points, then credits. */
export const amountsOf = (entry: RewardsActivityEntry): string[] => [
  ...(entry.transactionAmount ? [toCurrencyString(entry.transactionAmount)] : []),
  ...(entry.totalPoints ? [formatPointsChange(entry.totalPoints)] : []),
  ...listedBenefitsOf(entry).map(({ amount }) => signedDollars(amount)),
];

/** The credits that come after the two amounts a row has room for: "−$20.00 Zelk Cash". */
export function unlistedBenefitsOf(entry: RewardsActivityEntry): string[] {
  const room = [entry.transactionAmount, entry.totalPoints].filter((amount) => !amount).length;
  return listedBenefitsOf(entry)
    .map(({ name, amount }) => `${signedDollars(amount)} ${name}`)
    .slice(room);
}
