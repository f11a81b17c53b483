import type { DateTimeOptions } from '@platform/date-time-picker/types';
import type { Day } from './days';

const MINUTE_MS = 60_000;

/** What a clock and a calendar show in one time zone. */
export interface WallClock {
  day: Day;
  /** Since midnight. */
  minutes: number;
}

const formats = new Map<string | undefined, Intl.DateTimeFormat>();

function formatIn(timeZone?: string) {
  const digits = '2-digit';
  const fields = { year: 'numeric', month: digits, day: digits, hour: digits, minute: digits } as const;
  const format = formats.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { ...fields, hourCycle: 'h23', timeZone });
  // The device's own zone can change while the app runs.
  if (timeZone) formats.set(timeZone, format);
  return format;
}

export function toWallClock(instant: Date, timeZone?: string): WallClock {
  const [month, day, year, hour, minute] = formatIn(timeZone).format(instant).match(/\d+/g) ?? [];
  return { day: `${year}-${month}-${day}`, minutes: (Number(hour) % 24) * 60 + Number(minute) };
}

const asUtc = ({ day, minutes }: WallClock) => Date.parse(`${day}T00:00:00Z`) + minutes * MINUTE_MS;

/** A time that daylight saving skips becomes the one an hour later. */
export function fromWallClock(clock: WallClock, timeZone?: string): Date {
  const wanted = asUtc(clock);
  const offsetAt = (time: number) => asUtc(toWallClock(new Date(time), timeZone)) - time;
  const first = wanted - offsetAt(wanted);
  const second = wanted - offsetAt(first);
  return new Date(second + offsetAt(second) === wanted ? second : Math.max(first, second));
}

/** The nearest value that the bounds and the minute step allow. */
export function constrain(date: Date, options: Omit<DateTimeOptions, 'value'>): Date {
  const { mode, minimumDate, maximumDate, minuteStep = 1, timeZone } = options;
  if (mode === 'date') {
    const dayOf = (instant: Date) => toWallClock(instant, timeZone).day;
    if (minimumDate && dayOf(date) < dayOf(minimumDate)) return minimumDate;
    if (maximumDate && dayOf(date) > dayOf(maximumDate)) return maximumDate;
    return date;
  }
  const step = minuteStep * MINUTE_MS;
  const snap = (instant: Date, round: (steps: number) => number) => {
    const pastStep = (toWallClock(instant, timeZone).minutes % minuteStep) * MINUTE_MS + (+instant % MINUTE_MS);
    return +instant - pastStep + round(pastStep / step) * step;
  };
  const earliest = minimumDate ? snap(minimumDate, Math.ceil) : Number.NEGATIVE_INFINITY;
  const latest = maximumDate ? snap(maximumDate, Math.floor) : Number.POSITIVE_INFINITY;
  // Bounds closer together than one step leave no step to land on.
  if (minimumDate && earliest > latest) return minimumDate;
  return new Date(Math.min(latest, Math.max(earliest, snap(date, Math.round))));
}
