/*
 * Compares one date, bound to its own time zone, with the present. The date is parsed once in the
 * constructor, while the present is read again at each use, so answers change as time passes.
 * Calendar questions compare days in that zone; waiting times subtract instants, where the zone
 * plays no part.
 */
import { addDays } from 'date-fns/addDays';
import { differenceInMonths } from 'date-fns/differenceInMonths';
import { differenceInYears } from 'date-fns/differenceInYears';
import { isSameWeek } from 'date-fns/isSameWeek';
import { toCalendarDate } from './calendar-date';
import { type DateTime, parseInTimezone } from './date-time';
import { DAY_MS, HOUR_MS, MINUTE_MS } from './durations';

export interface ZonedDateInput {
  dateTime: string;
  /** IANA name. */
  timezone: string;
}

export interface RelativeTime {
  isPast: boolean;
  /** Negative when past; the others are distances. */
  ms: number;
  seconds: number;
  minutes: number;
  hours: number;
  days: number;
  months: number;
  years: number;
}

/** A date in its own time zone, compared with the device's clock as people there would see it. */
export class TimezoneAwareDateUtils {
  readonly dateTime: DateTime;

  constructor(readonly input: ZonedDateInput) {
    this.dateTime = parseInTimezone(input.dateTime, input.timezone);
  }

  get now(): DateTime {
    return parseInTimezone(new Date(), this.input.timezone);
  }

  /**
   * A calendar day later, which is not 24 hours when the clocks change in between.
   */
  get tomorrow(): DateTime {
    return addDays(this.now, 1);
  }

  /**
   * The present is read once, so that all units describe the same moment. Each unit holds the
   * whole distance, not a remainder: 25 hours ahead give 1 day, 25 hours and 1500 minutes. Months
   * and years follow the calendar instead of a fixed length.
   */
  get relativeTime(): RelativeTime {
    const { dateTime, now } = this;
    const ms = dateTime.getTime() - now.getTime();
    const distance = Math.abs(ms);
    return {
      isPast: ms < 0,
      ms,
      seconds: Math.floor(distance / 1000),
      minutes: Math.floor(distance / MINUTE_MS),
      hours: Math.floor(distance / HOUR_MS),
      days: Math.floor(distance / DAY_MS),
      months: Math.abs(differenceInMonths(dateTime, now)),
      years: Math.abs(differenceInYears(dateTime, now)),
    };
  }

  isToday(): boolean {
    return toCalendarDate(this.dateTime) === toCalendarDate(this.now);
  }

  isTomorrow(): boolean {
    return toCalendarDate(this.dateTime) === toCalendarDate(this.tomorrow);
  }

  /** Weeks begin on Sunday. */
  isSameWeek(): boolean {
    // A calendar week, not the next seven days: seen from a Saturday, the following Sunday is
    // already outside.
    return isSameWeek(this.dateTime, this.now);
  }

  /**
   * A negative number allows for a date just past: -60,000 holds until one minute after it.
   */
  isAtLeastMsFromNow(ms: number): boolean {
    return this.dateTime.getTime() - Date.now() >= ms;
  }

  msUntilDate(): number {
    return Math.max(this.dateTime.getTime() - Date.now(), 0);
  }
}
