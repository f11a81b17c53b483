import { formatDate } from './date-pattern';
import { MINUTE_MS } from './durations';
import { getZoneOffset } from './zone-offset';
export const EASTERN_TIMEZONE = 'America/New_York';

/** A text without an offset is a wall-clock time in Eastern time. */
export type DateInput = string | number | Date;

/**
 * An instant together with the offset at which it is presented. Its local fields read as on the clocks of its zone,
 * so date-fns works on it as it stands. (The date library's own zoned date needs engine features that phones lack.)
 */
export class DateTime extends Date {
  constructor(
    instant: number,
    /** Minutes east of UTC. */
    public offset: number,
    /** Absent when the date only carries an offset. */
    readonly zone?: string,
  ) {
    super(instant);
  }

  format(pattern: string): string {
    return formatDate(this, pattern);
  }

  override getTimezoneOffset(): number {
    return -this.offset || 0;
  }

  override setTime(instant: number): number {
    if (this.zone) this.offset = getZoneOffset(this.zone, instant);
    return super.setTime(instant);
  }

  /** The fields of the zone's clock, held in a date's UTC fields. */
  get wallClock(): Date {
    return new Date(this.getTime() + this.offset * MINUTE_MS);
  }

  set wallClock(fields: Date) {
    const { instant, offset } = this.zone
      ? resolveWallClock(fields.getTime(), this.zone)
      : { instant: fields.getTime() - this.offset * MINUTE_MS, offset: this.offset };
    super.setTime(instant);
    this.offset = offset;
  }

  [Symbol.for('constructDateFrom')](value: Date | number | string): DateTime {
    const instant = new Date(value).getTime();
    if (!this.zone || instant === this.getTime()) return new DateTime(instant, this.offset, this.zone);
    return new DateTime(instant, getZoneOffset(this.zone, instant), this.zone);
  }
}

for (const field of ['FullYear', 'Month', 'Date', 'Hours', 'Minutes', 'Seconds', 'Milliseconds'] as const) {
  DateTime.prototype[`get${field}`] = function (this: DateTime) {
    return this.wallClock[`getUTC${field}`]();
  };
  DateTime.prototype[`set${field}`] = function (this: DateTime, ...values: number[]) {
    const fields = this.wallClock;
    (fields[`setUTC${field}`] as (...values: number[]) => number)(...values);
    this.wallClock = fields;
    return this.getTime();
  };
}
DateTime.prototype.getDay = function (this: DateTime) {
  return this.wallClock.getUTCDay();
};

/**
 * Finds the instant at which a zone's clocks show a time. A time that they skip in spring gets the larger offset;
 * one that they pass twice in autumn resolves west of UTC to its first occurrence.
 */
function resolveWallClock(wallClock: number, zone: string): { instant: number; offset: number } {
  const guess = getZoneOffset(zone, wallClock);
  const first = wallClock - guess * MINUTE_MS;
  const offset = getZoneOffset(zone, first);
  if (offset === guess) return { instant: first, offset };
  const second = wallClock - offset * MINUTE_MS;
  const check = getZoneOffset(zone, second);
  if (check === offset) return { instant: second, offset };
  const larger = Math.max(offset, check);
  return { instant: wallClock - larger * MINUTE_MS, offset: larger };
}

const ISO = /^(\d{4})-(\d{1,2})(?:-(\d{1,2}))?(?:[T ](\d{1,2}):(\d{2})(?::(\d{2})(?:[.,](\d{1,9}))?)?)?$/;

function readAsUtc(text: string): number {
  const match = ISO.exec(text);
  if (!match) return Date.parse(`${text} UTC`);
  const [, year, month, day = 1, hours = 0, minutes = 0, seconds = 0, fraction = ''] = match;
  const milliseconds = Number(fraction.padEnd(3, '0').slice(0, 3));
  return Date.UTC(Number(year), Number(month) - 1, +day, +hours, +minutes, +seconds, milliseconds);
}

/** A signed offset stands behind a time of day; "10-12-2025" ends in none. */
const EXPLICIT_OFFSET = /^(?:(.*\d)\s?Z|(.*:\d{2}(?:[.,]\d+)?)\s?([+-])(\d{2}):?(\d{2}))$/i;

/**
 * Reads a date-time text. With an offset of its own it is that instant, presented in the zone or, without one, at its
 * own offset. Without an offset it is a wall-clock time in the zone, Eastern time when none is given.
 * Throws for a zone that the time-zone database does not know.
 */
export function parseInTimezone(input: string | Date, zone?: string): DateTime {
  if (input instanceof Date) return present(input.getTime(), 0, zone);
  const text = String(input ?? '').trim();
  const match = EXPLICIT_OFFSET.exec(text);
  if (!match) {
    const wallClockZone = zone ?? EASTERN_TIMEZONE;
    const { instant, offset } = resolveWallClock(readAsUtc(text), wallClockZone);
    return new DateTime(instant, offset, wallClockZone);
  }
  const [, inUtc, dateTime = inUtc ?? '', sign, hours, minutes] = match;
  const distance = Number(hours ?? 0) * 60 + Number(minutes ?? 0);
  const ownOffset = sign === '-' ? -distance || 0 : distance;
  return present(readAsUtc(dateTime) - ownOffset * MINUTE_MS, ownOffset, zone);
}

export const hasOffset = (text: string): boolean => EXPLICIT_OFFSET.test(text.trim());

/**
 * Reads a text for the clock time it shows, in no zone: even an hour that some zones skip for daylight saving time
 * stays as written. Without an offset in the text, the result is for formatting only and is not a real instant.
 */
export const parseAsWritten = (text: string): DateTime =>
  hasOffset(text) ? parseInTimezone(text) : new DateTime(readAsUtc(text.trim()), 0);

/** Reads the time of a table or a class. Its own offset is the place's clock; in UTC it is shown on the device's. */
export const parsePlaceTime = (text: string): Date =>
  hasOffset(text) && !/Z$/i.test(text.trim()) ? parseInTimezone(text) : new Date(text);

const present = (instant: number, ownOffset: number, zone?: string) =>
  zone ? new DateTime(instant, getZoneOffset(zone, instant), zone) : new DateTime(instant, ownOffset);

export function toInstant(input: DateInput): number {
  if (typeof input === 'number') return input;
  return input instanceof Date ? input.getTime() : parseInTimezone(input).getTime();
}
