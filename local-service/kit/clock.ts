import type { CalendarDate } from '@core/services/time/calendar-date';
import { DAY_MS } from '@core/services/time/durations';

export { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from '@core/services/time/durations';

/** One day after "2026-02-28" is "2026-03-01". */
export const addDays = (date: string, days: number) =>
  new Date(Date.parse(date) + days * DAY_MS).toISOString().slice(0, 10) as CalendarDate;

/** The service's time. A test sets it to a moment; from there it runs on. */
export class Clock {
  private ahead = 0;

  now(): Date {
    return new Date(Date.now() + this.ahead);
  }

  set(moment: Date) {
    this.ahead = moment.getTime() - Date.now();
  }

  reset() {
    this.ahead = 0;
  }
}
