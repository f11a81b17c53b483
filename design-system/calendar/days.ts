/** A calendar date, "YYYY-MM-DD". It belongs to no time zone and sorts as text. */
export type Day = string;
/** "YYYY-MM". */
export type Month = string;

export interface DayRange {
  start?: Day;
  end?: Day;
}

export const monthOf = (day: Day): Month => day.slice(0, 7);

/** UTC has no daylight saving time, which makes it a safe place for date arithmetic. */
const toUtc = (day: Day) => new Date(`${day}T00:00:00Z`);

export function addMonths(month: Month, count: number): Month {
  const first = toUtc(`${month}-01`);
  first.setUTCMonth(first.getUTCMonth() + count);
  return monthOf(first.toISOString());
}

/** Weeks from Sunday to Saturday, with null for the days of neighboring months. */
export function weeksOf(month: Month): (Day | null)[][] {
  const leading = toUtc(`${month}-01`).getUTCDay();
  const length = new Date(toUtc(`${addMonths(month, 1)}-01`).getTime() - 1).getUTCDate();
  return Array.from({ length: Math.ceil((leading + length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const number = week * 7 + weekday - leading + 1;
      return number >= 1 && number <= length ? `${month}-${String(number).padStart(2, '0')}` : null;
    }),
  );
}

const dayFormat = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeZone: 'UTC' });
const monthFormat = new Intl.DateTimeFormat('en-US', { month: 'long', year: 'numeric', timeZone: 'UTC' });

export const formatFullDay = (day: Day) => dayFormat.format(toUtc(day));
export const formatMonth = (month: Month) => monthFormat.format(toUtc(`${month}-01`));

/** The range after a press: a later day completes an open range, and any other day starts a new one. */
export function extendRange({ start, end }: DayRange, day: Day, { allowSameDay = false } = {}): DayRange {
  if (start && !end && (day > start || (allowSameDay && day === start))) return { start, end: day };
  return { start: day };
}
