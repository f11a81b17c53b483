export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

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
