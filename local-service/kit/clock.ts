import type { CalendarDate } from '@core/services/time/calendar-date';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';
import { DAY_MS, SECOND_MS } from '@core/services/time/durations';

export { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from '@core/services/time/durations';

/** One day after "2026-02-28" is "2026-03-01". */
export const addDays = (date: string, days: number) =>
  new Date(Date.parse(date) + days * DAY_MS).toISOString().slice(0, 10) as CalendarDate;

const EASTERN_DATE = new Intl.DateTimeFormat('en-CA', { timeZone: EASTERN_TIMEZONE });

/** YYYY-MM-DD in New York, where the program's day begins. */
export const easternDayOf = (moment: Date) => EASTERN_DATE.format(moment);

const EASTERN_HOUR = new Intl.DateTimeFormat('en-US', {
  timeZone: EASTERN_TIMEZONE,
  hour: 'numeric',
  hourCycle: 'h23',
});

/** 05:00 UTC is midnight in New York in winter, and an hour past it in summer. */
export function easternMidnight(year: number, month: number, day: number): Date {
  const hoursPast = Number(EASTERN_HOUR.format(Date.UTC(year, month, day, 5)));
  return new Date(Date.UTC(year, month, day, 5 - hoursPast));
}

/** The last second of a moment's day in New York. */
export function easternDayEnd(moment: Date): Date {
  const [year = 0, month = 0, day = 0] = easternDayOf(moment).split('-').map(Number);
  return new Date(easternMidnight(year, month - 1, day + 1).getTime() - SECOND_MS);
}

/** When the program's month began, or a later one begins. */
export function easternMonthStart(now: Date, monthsLater = 0): Date {
  const [year = 0, month = 0] = easternDayOf(now).split('-').map(Number);
  return easternMidnight(year, month - 1 + monthsLater, 1);
}

/** Whether something happened in the month in which the program is now. */
export const isThisMonth = (now: Date, at: string) =>
  easternDayOf(new Date(at)).slice(0, 7) === easternDayOf(now).slice(0, 7);

/** The service's time. A test sets it to a moment, from where it runs on, or stops it there. */
export class Clock {
  private ahead = 0;
  private stoppedAt?: Date;

  now(): Date {
    return new Date(this.stoppedAt ?? Date.now() + this.ahead);
  }

  set(moment: Date) {
    this.ahead = moment.getTime() - Date.now();
    this.stoppedAt = undefined;
  }

  stopAt(moment: Date) {
    this.stoppedAt = moment;
  }

  reset() {
    this.ahead = 0;
    this.stoppedAt = undefined;
  }
}
