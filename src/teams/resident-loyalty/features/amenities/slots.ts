import type { AmenityAvailability, TicketOccurrence } from '@core/features/amenities/types';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import { getDeviceZone, getZoneOffset } from '@core/services/time/zone-offset';
import { fromWallClock } from '@kit/calendar/wall-clock';

/** `start` and `end` are instants, because a time of day is ambiguous after midnight and when clocks change. */
export interface TimeSlot {
  startTime: string;
  endTime: string;
  start: number;
  end: number;
  availabilityId: string;
  isAvailable: boolean;
  requiresApproval: boolean;
}

export interface DurationOption {
  minutes: number;
  label: string;
  intervals: number;
}

export const addDays = (day: string, days: number) =>
  new Date(Date.parse(day) + days * DAY_MS).toISOString().slice(0, 10);
/** What the zone's clocks show. A month has hundreds of slots, and only offsets are kept from one to the next. */
const clockIn = (instant: number, zone = getDeviceZone()) =>
  new Date(instant + getZoneOffset(zone, instant) * MINUTE_MS).toISOString();
export const dayIn = (instant: number, zone?: string) => clockIn(instant, zone).slice(0, 10);
const timeIn = (instant: number, zone?: string) => `${clockIn(instant, zone).slice(11, 16)}:00`;
/** Seconds round up, so a closing time of 21:59:59 is 22:00. */
const minutesOf = (time: string) => Math.ceil(Date.parse(`1970-01-01T${time}Z`) / MINUTE_MS);

const instantOf = (day: string, time: string, zone?: string) => +fromWallClock({ day, minutes: minutesOf(time) }, zone);
const getOverrideForDate = (date: string, { exceptions }: AmenityAvailability) => exceptions?.overrides?.[date];

function openingHours(window: AmenityAvailability, date: string) {
  const { startTime, endTime } = getOverrideForDate(date, window) ?? window;
  if (!startTime || !endTime) return undefined;
  const [opens, closes] = [minutesOf(startTime), minutesOf(endTime)];
  return {
    start: +fromWallClock({ day: date, minutes: opens }, window.timezone),
    end: +fromWallClock({ day: closes > opens ? date : addDays(date, 1), minutes: closes }, window.timezone),
  };
}

const getMatchingAvailabilities = (windows: AmenityAvailability[], date: string) =>
  windows.filter(({ daysOfWeek }) => daysOfWeek?.includes(new Date(date).getUTCDay()) ?? true);
export const getRemainingCapacity = ({ ticketOptions }: TicketOccurrence) =>
  Math.max(0, ...ticketOptions.map(({ availability }) => availability));

export function rangeOf({ occurrence: { startsAt, endsAt } }: TicketOccurrence) {
  const start = Date.parse(startsAt);
  return { start, end: endsAt ? Date.parse(endsAt) : start + HOUR_MS };
}

export const findOverlappingOccurrences = (occurrences: TicketOccurrence[], start: number, end: number) =>
  occurrences.flatMap((occurrence) => {
    const range = rangeOf(occurrence);
    if (range.start >= end || start >= range.end) return [];
    return { occurrence, exactMatch: range.start === start && range.end === end };
  });

/** A time is blocked by any occurrence it runs into, unless it is that very occurrence and places are left. */
const wouldOverlapOccurrence = (occurrences: TicketOccurrence[], start: number, end: number) =>
  findOverlappingOccurrences(occurrences, start, end).some(
    ({ occurrence, exactMatch }) => !exactMatch || getRemainingCapacity(occurrence) === 0,
  );

export function generateSlotsForAvailability(window: AmenityAvailability, date: string): TimeSlot[] {
  const hours = openingHours(window, date);
  const step = (window.intervalMinutes ?? 30) * MINUTE_MS;
  if (!hours || step <= 0) return [];
  return Array.from({ length: Math.floor((hours.end - hours.start) / step) }, (_, index) => {
    const start = hours.start + index * step;
    const end = start + step;
    return {
      start,
      end,
      startTime: timeIn(start, window.timezone),
      endTime: timeIn(end, window.timezone),
      availabilityId: window.id,
      isAvailable: true,
      requiresApproval: window.requiresApproval ?? false,
    };
  });
}

export function getOccurrenceTimeRange(occurrence: TicketOccurrence, date: string, zone?: string) {
  const { start, end } = rangeOf(occurrence);
  return dayIn(start, zone) === date ? { startTime: timeIn(start, zone), endTime: timeIn(end, zone) } : undefined;
}

export const getSlotsFromOccurrences = (occurrences: TicketOccurrence[], date: string, zone?: string): TimeSlot[] =>
  occurrences.flatMap((one) => {
    const times = getOccurrenceTimeRange(one, date, zone);
    if (!times) return [];
    return {
      ...rangeOf(one),
      ...times,
      availabilityId: one.occurrence.occurrenceId,
      isAvailable: getRemainingCapacity(one) > 0,
      requiresApproval: false,
    };
  });

export function getTimeSlotsForDate(
  windows: AmenityAvailability[],
  date: string,
  occurrences: TicketOccurrence[] = [],
): TimeSlot[] {
  const slots = new Map<string, TimeSlot>();
  const offered = getMatchingAvailabilities(windows, date).flatMap((window) =>
    generateSlotsForAvailability(window, date),
  );
  const opens = Math.min(...offered.map(({ start }) => start));
  const closes = Math.max(...offered.map(({ end }) => end));
  // A building may state the reservations of a whole year, and each slot is compared with those of its day only.
  const nearby = findOverlappingOccurrences(occurrences, opens, closes).map(({ occurrence }) => occurrence);
  for (const slot of offered) {
    const isAvailable = !wouldOverlapOccurrence(nearby, slot.start, slot.end);
    const stored = slots.get(slot.startTime);
    if (!stored || (isAvailable && !stored.isAvailable)) slots.set(slot.startTime, { ...slot, isAvailable });
  }
  if (slots.size === 0)
    for (const slot of getSlotsFromOccurrences(occurrences, date, windows[0]?.timezone))
      slots.set(slot.startTime, slot);
  return [...slots.values()].sort((one, other) => one.startTime.localeCompare(other.startTime));
}

/** Days are counted on the building's calendar, wherever the member is. */
export function getAvailableDates(
  windows: AmenityAvailability[],
  now = Date.now(),
  occurrences: TicketOccurrence[] = [],
): string[] {
  const zone = windows[0]?.timezone;
  const today = dayIn(now, zone);
  const dates = new Set(
    occurrences
      .filter((one) => getRemainingCapacity(one) > 0)
      .map((one) => dayIn(rangeOf(one).start, zone))
      .filter((date) => date >= today),
  );
  const last = Math.max(...windows.map(({ maxAdvanceDays = 30 }) => maxAdvanceDays));
  for (let offset = Math.min(...windows.map(({ minAdvanceDays = 0 }) => minAdvanceDays)); offset <= last; offset++) {
    const date = addDays(today, offset);
    if (getTimeSlotsForDate(windows, date, occurrences).some(({ isAvailable }) => isAvailable)) dates.add(date);
  }
  return [...dates].sort();
}

export function lengthLabel(minutes: number) {
  if (minutes < 60) return `${minutes} min`;
  if (minutes % 60 > 0) return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
  return minutes === 60 ? '1 hr' : `${minutes / 60} hrs`;
}

export const getDurationOptions = ({
  intervalMinutes = 60,
  minBookingIntervals: min = 1,
  maxBookingIntervals: max = 2,
}: AmenityAvailability): DurationOption[] =>
  Array.from({ length: max - min + 1 }, (_, index) => {
    const intervals = min + index;
    return { intervals, minutes: intervals * intervalMinutes, label: lengthLabel(intervals * intervalMinutes) };
  });

export function getDurationFromOccurrence(
  occurrence: TicketOccurrence,
  date: string,
  startTime: string,
  zone?: string,
) {
  if (getOccurrenceTimeRange(occurrence, date, zone)?.startTime !== startTime) return undefined;
  const { start, end } = rangeOf(occurrence);
  const minutes = Math.floor((end - start) / MINUTE_MS);
  return minutes > 0 ? minutes : undefined;
}

function fitsWindow(window: AmenityAvailability, date: string, startTime: string, occurrences: TicketOccurrence[]) {
  const { start: opens = 0, end: closes = 0 } = openingHours(window, date) ?? {};
  const sameDay = instantOf(date, startTime, window.timezone);
  // A time before the opening is one after midnight, or else outside this window.
  const start = sameDay < opens ? instantOf(addDays(date, 1), startTime, window.timezone) : sameDay;
  return ({ minutes }: DurationOption) => {
    const end = start + minutes * MINUTE_MS;
    return end <= closes && !wouldOverlapOccurrence(occurrences, start, end);
  };
}

export function getDurationOptionsForDate(
  windows: AmenityAvailability[],
  date: string,
  startTime?: string,
  occurrences: TicketOccurrence[] = [],
): DurationOption[] {
  const open = getMatchingAvailabilities(windows, date).filter((window) => openingHours(window, date));
  if (open.length === 0 && startTime) {
    const minutes = occurrences
      .map((one) => getDurationFromOccurrence(one, date, startTime, windows[0]?.timezone))
      .find(Boolean);
    if (!minutes) return [];
    return [{ minutes, intervals: 1, label: minutes > 60 ? `${minutes / 60} hrs` : lengthLabel(minutes) }];
  }
  return open
    .flatMap((window) => {
      const options = getDurationOptions(window);
      return startTime ? options.filter(fitsWindow(window, date, startTime, occurrences)) : options;
    })
    .filter((option, index, all) => all.findIndex(({ minutes }) => minutes === option.minutes) === index)
    .sort((one, other) => one.minutes - other.minutes);
}

/** `date` is the day on which the slot starts, which for an overnight window may be the next one. */
export function getMaxGuestsForSlot(
  occurrences: TicketOccurrence[],
  date: string,
  startTime: string,
  minutes: number,
  defaultMax: number,
  zone?: string,
) {
  const start = instantOf(date, startTime, zone);
  const [overlap] = findOverlappingOccurrences(occurrences, start, start + minutes * MINUTE_MS);
  return overlap?.exactMatch ? getRemainingCapacity(overlap.occurrence) : defaultMax;
}

/** Compares instants, so it holds in any zone and for the hours after midnight. */
export const filterPastTimeSlots = (slots: TimeSlot[], now: number) => slots.filter(({ start }) => start > now);
