import { addDays, MINUTE_MS } from '../../../kit/clock.ts';
import type { Merchant } from '../../town/merchants.ts';
import { clockToInstant, onClockOf } from '../../town/open-days.ts';

const EVENING = 17;
const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
const SUNDAY = 0;
const SATURDAY = 6;

type Span = [from: string, until: string];
const WHOLE_DAY: Span = ['00:00', '23:59'];
const PARTS_OF_DAY: [words: RegExp, span: Span][] = [
  [/\b(morning|breakfast)\b/, ['00:00', '11:59']],
  [/\b(brunch|lunch|noon)\b/, ['11:00', '14:59']],
  [/\bafternoon\b/, ['12:00', '16:59']],
  [/\b(evening|after work)\b/, ['17:00', '23:59']],
  [/\b(tonight|dinner)\b/, ['18:00', '23:59']],
];

export const CLOCK_TIME = /\b(?:(?:at|around|by) (\d{1,2})(?::(\d\d))?(?: ?([ap])m)?|(\d{1,2})(?::(\d\d))? ?([ap])m)\b/;

/** "at 7" and "7:30 pm" as minutes of the day. Without "am", the evening is meant. */
function minuteIn(text: string): number | undefined {
  const [, hourAt, minuteAt, halfAt, hour = hourAt, minute = minuteAt, half = halfAt] = CLOCK_TIME.exec(text) ?? [];
  if (!hour || Number(hour) > 23) return undefined;
  const isMorning = half === 'a';
  return ((Number(hour) % 12) + (isMorning ? 0 : 12)) * 60 + Number(minute ?? 0);
}

const weekdayOf = (date: string) => new Date(date).getUTCDay();
const asksForWeekend = (text: string) => /\bweekend\b/.test(text) && !WEEKDAYS.some((name) => text.includes(name));

/** Today on the place's clock, unless the question names another day. A weekend begins on Saturday. */
function dateIn(text: string, place: Merchant, now: Date): string {
  const today = onClockOf(place, now).slice(0, 10);
  if (asksForWeekend(text) && weekdayOf(today) === SUNDAY) return today;
  const weekday = asksForWeekend(text) ? SATURDAY : WEEKDAYS.findIndex((name) => text.includes(name));
  const daysAhead =
    weekday < 0 ? Number(/\btomorrow\b/.test(text)) : (weekday - weekdayOf(today) + WEEKDAYS.length) % 7;
  return addDays(today, daysAhead);
}

const instantOf = (place: Merchant, date: string, minute: number) =>
  clockToInstant(place, `${date}T00:00:00`).getTime() + minute * MINUTE_MS;

/** The instant that a question names, as "at 7" does. */
export function instantIn(text: string, place: Merchant, now: Date): number | undefined {
  const minute = minuteIn(text);
  return minute === undefined ? undefined : instantOf(place, dateIn(text, place, now), minute);
}

/** The stretch of time that a question asks about, on the place's clock; undefined when it names none. */
export function periodIn(text: string, place: Merchant, now: Date, usualSpan = WHOLE_DAY) {
  const weekday = WEEKDAYS.findIndex((name) => text.includes(name));
  const part = PARTS_OF_DAY.find(([words]) => words.test(text))?.[1];
  const minute = minuteIn(text);
  if (weekday < 0 && !part && minute === undefined && !/\b(today|tomorrow|weekend)\b/.test(text)) return undefined;

  const date = dateIn(text, place, now);
  const lastDate = asksForWeekend(text) && weekdayOf(date) === SATURDAY ? addDays(date, 1) : date;
  const instantAt = (day: string, clock: string) => clockToInstant(place, `${day}T${clock}:00`).getTime();
  const [opens, closes] = part ?? usualSpan;
  const [from, until] =
    minute === undefined
      ? [instantAt(date, opens), instantAt(lastDate, closes)]
      : [minute - 30, minute + 60].map((at) => instantOf(place, date, at));
  return { startDateTime: new Date(from ?? 0).toISOString(), endDateTime: new Date(until ?? 0).toISOString() };
}

/** "Tonight at 7:30 PM" or "Saturday, Mar 14 at 9:00 AM", on the place's clock. */
export function describeStart(startsAt: string, timeZone: string, now: Date): string {
  const start = new Date(startsAt);
  const dateOf = (instant: Date) => instant.toLocaleDateString('en-CA', { timeZone });
  const time = start.toLocaleTimeString('en-US', { hour: 'numeric', minute: '2-digit', timeZone });
  const hour = Number(start.toLocaleTimeString('en-GB', { hour: '2-digit', timeZone }));
  const nameOf = new Map([
    [dateOf(now), hour >= EVENING ? 'Tonight' : 'Today'],
    [addDays(dateOf(now), 1), 'Tomorrow'],
  ]);
  const date = start.toLocaleDateString('en-US', { weekday: 'long', month: 'short', day: 'numeric', timeZone });
  return `${nameOf.get(dateOf(start)) ?? date} at ${time}`;
}
