export { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from '@core/services/time/durations';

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
