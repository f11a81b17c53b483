import { addDays } from 'date-fns/addDays';
import { addMilliseconds } from 'date-fns/addMilliseconds';
import { addMinutes } from 'date-fns/addMinutes';
import { endOfYear } from 'date-fns/endOfYear';
import { isSameDay } from 'date-fns/isSameDay';
import { isWeekend } from 'date-fns/isWeekend';
import { startOfDay } from 'date-fns/startOfDay';
import { startOfYear } from 'date-fns/startOfYear';
import { subMonths } from 'date-fns/subMonths';
import { toLocalDay } from './calendar-date';
import { formatDate } from './date-pattern';

export interface TimeSlot {
  /** 9:30 AM */
  label: string;
  /** 9:30, and 14:0 for two in the afternoon. */
  value: string;
}

const SLOT_MINUTES = 30;
/** Outside these hours nobody looks for a table right now. */
const [FIRST_MEAL_HOUR, LAST_MEAL_HOUR] = [8, 21];

/**
 * The next half hour. A full hour stays; from 23:30 on it is the next midnight. Reached by adding time: a clock face
 * set by hand could be one that the clocks skip in spring, or the first of the two that they show alike in autumn.
 */
function nextHalfHour(now: Date): Date {
  const later = addMinutes(now, SLOT_MINUTES);
  if (!isSameDay(later, now)) return startOfDay(later);
  const minutes = now.getMinutes();
  const fullMinute = addMilliseconds(now, -(now.getTime() % 60_000));
  return addMinutes(fullMinute, minutes === 0 ? 0 : SLOT_MINUTES - (minutes % SLOT_MINUTES));
}

function firstSlot(date: Date | undefined, now: Date): Date {
  if (!date) return startOfDay(now);
  return isSameDay(date, now) ? nextHalfHour(now) : startOfDay(date);
}

/** The half hours of a day; what is left of them when a date is given that is today. */
export function getTimeSlots(date?: Date, now = new Date()): TimeSlot[] {
  const first = firstSlot(date, now);
  const slots = new Map<string, TimeSlot>();
  for (let slot = first; isSameDay(slot, first); slot = addMinutes(slot, SLOT_MINUTES)) {
    const value = formatDate(slot, 'H:m');
    // The hour that clocks pass twice in autumn is offered once.
    if (!slots.has(value)) slots.set(value, { label: formatDate(slot, 'h:mm A'), value });
  }
  return [...slots.values()];
}

/** The date so many business days after the start, or before it. From a weekend the count begins at the next weekday. */
export function getBusinessDaysAway(count: number, start = new Date(), isBackwards = false): Date {
  const step = isBackwards ? -1 : 1;
  let date = start;
  while (isWeekend(date)) date = addDays(date, step);
  for (let left = count; left > 0; ) {
    date = addDays(date, step);
    if (!isWeekend(date)) left -= 1;
  }
  return date;
}

/** One date for each month of a year, newest first; of the current year only the months up to now. */
export function constructMonths(year: string, now = new Date()): Date[] {
  const isCurrentYear = Number(year) === now.getFullYear();
  const last = isCurrentYear ? now : endOfYear(new Date(Number(year), 0));
  const months: Date[] = [];
  for (let month = last; month >= startOfYear(last); month = subMonths(month, 1)) months.push(month);
  return months;
}

/** The default date and time of a restaurant search: the next half hour, or at night the next dinner. */
export function getSearchParamDate(now = new Date()): string {
  let visit = nextHalfHour(now);
  const hour = visit.getHours();
  if (hour < FIRST_MEAL_HOUR || hour > LAST_MEAL_HOUR) {
    visit = addDays(visit, hour > LAST_MEAL_HOUR ? 1 : 0);
    visit.setHours(18, 30);
  }
  return formatDate(visit, 'YYYY-MM-DDTHH:mmZ');
}

/** The days from the start to the end, both included; as texts such as 2025-03-10 when asked. */
export function getDaysBetweenDates(start: Date | string, end: Date | string, asText: true): string[];
export function getDaysBetweenDates(start: Date | string, end: Date | string, asText?: false): Date[];
export function getDaysBetweenDates(start: Date | string, end: Date | string, asText = false): Date[] | string[] {
  const days: Date[] = [];
  const last = toLocalDay(end);
  // Some places change their clocks at midnight: a day that begins at one must not make the next ones do so.
  for (let day = toLocalDay(start); day <= last; day = toLocalDay(addDays(day, 1))) days.push(day);
  return asText ? days.map((day) => formatDate(day, 'YYYY-MM-DD')) : days;
}
