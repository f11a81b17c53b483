import type { AmenityAvailability, TicketOccurrence } from '@core/features/amenities/types';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { fromWallClock, toWallClock } from '@kit/calendar/wall-clock';

export const MINUTE_MS = 60_000;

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

const addDays = (day: string, days: number) => new Date(Date.parse(day) + days * 86_400_000).toISOString().slice(0, 10);
export const dayIn = (instant: number, zone?: string) => toWallClock(new Date(instant), zone).day;
const timeIn = (instant: number, zone?: string) =>
  new Date(toWallClock(new Date(instant), zone).minutes * MINUTE_MS).toISOString().slice(11, 19);
/** Seconds round up, so a closing time of 21:59:59 is 22:00. */
const minutesOf = (time: string) => Math.ceil(Date.parse(`1970-01-01T${time}Z`) / MINUTE_MS);

function openingHours(window: AmenityAvailability, date: string) {
  const { startTime, endTime } = window.exceptions?.overrides?.[date] ?? window;
  if (!startTime || !endTime) return undefined;
  const [opens, closes] = [minutesOf(startTime), minutesOf(endTime)];
  return {
    start: +fromWallClock({ day: date, minutes: opens }, window.timezone),
    end: +fromWallClock({ day: closes > opens ? date : addDays(date, 1), minutes: closes }, window.timezone),
  };
}

const getMatchingAvailabilities = (windows: AmenityAvailability[], date: string) =>
  windows.filter(({ daysOfWeek }) => daysOfWeek?.includes(new Date(date).getUTCDay()) ?? true);
const getRemainingCapacity = ({ ticketOptions }: TicketOccurrence) =>
  Math.max(0, ...ticketOptions.map(({ availability }) => availability));

function rangeOf({ occurrence: { startsAt, endsAt } }: TicketOccurrence) {
  const start = Date.parse(startsAt);
  return { start, end: endsAt ? Date.parse(endsAt) : start + 60 * MINUTE_MS };
}

function findOverlappingOccurrence(occurrences: TicketOccurrence[], start: number, end: number) {
  const occurrence = occurrences.find((one) => rangeOf(one).start < end && start < rangeOf(one).end);
  return (
    occurrence && { occurrence, exactMatch: rangeOf(occurrence).start === start && rangeOf(occurrence).end === end }
  );
}

function hasRoom(occurrences: TicketOccurrence[], start: number, end: number) {
  const overlap = findOverlappingOccurrence(occurrences, start, end);
  return !overlap || (overlap.exactMatch && getRemainingCapacity(overlap.occurrence) > 0);
}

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

export const getSlotsFromOccurrences = (occurrences: TicketOccurrence[], date: string, zone?: string): TimeSlot[] =>
  occurrences.flatMap((one) => {
    const { start, end } = rangeOf(one);
    if (dayIn(start, zone) !== date) return [];
    return {
      start,
      end,
      startTime: timeIn(start, zone),
      endTime: timeIn(end, zone),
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
  for (const slot of getMatchingAvailabilities(windows, date).flatMap((window) =>
    generateSlotsForAvailability(window, date),
  )) {
    const isAvailable = hasRoom(occurrences, slot.start, slot.end);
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

function lengthLabel(minutes: number) {
  if (minutes < 60) return `${minutes} min`;
  if (minutes % 60 > 0) return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
  return minutes === 60 ? '1 hr' : `${minutes / 60} hrs`;
}

export const getDurationOptions = ({
  intervalMinutes = 60,
  minBookingIntervals: min = 1,
  maxBookingIntervals: max = 2,
}: AmenityAvailability) =>
  Array.from({ length: max - min + 1 }, (_, index) => {
    const intervals = min + index;
    return { intervals, minutes: intervals * intervalMinutes, label: lengthLabel(intervals * intervalMinutes) };
  });

export function getDurationOptionsForDate(
  windows: AmenityAvailability[],
  date: string,
  { start, end }: TimeSlot,
  occurrences: TicketOccurrence[] = [],
) {
  const matching = getMatchingAvailabilities(windows, date).filter((window) => openingHours(window, date));
  if (matching.length === 0) {
    const minutes = Math.floor((end - start) / MINUTE_MS);
    return [{ minutes, intervals: 1, label: minutes > 60 ? `${minutes / 60} hrs` : lengthLabel(minutes) }];
  }
  return matching
    .flatMap((window) =>
      getDurationOptions(window).filter(({ minutes }) => {
        const until = start + minutes * MINUTE_MS;
        return until <= (openingHours(window, date)?.end ?? 0) && hasRoom(occurrences, start, until);
      }),
    )
    .filter((option, index, all) => all.findIndex(({ minutes }) => minutes === option.minutes) === index)
    .sort((one, other) => one.minutes - other.minutes);
}

export function getMaxGuestsForSlot(
  occurrences: TicketOccurrence[],
  start: number,
  minutes: number,
  defaultMax: number,
) {
  const overlap = findOverlappingOccurrence(occurrences, start, start + minutes * MINUTE_MS);
  return overlap?.exactMatch ? getRemainingCapacity(overlap.occurrence) : defaultMax;
}

export const formatClock = (instant: number, timeZone?: string) =>
  new Date(instant).toLocaleTimeString('en-US', { hour: 'numeric', minute: '2-digit', timeZone }).replace(/\s/g, ' ');

export function formatBookingDateTime(startsAt: string, endsAt: string, zone?: string) {
  const start = Date.parse(startsAt);
  return `${formatCalendarDate(dayIn(start, zone), 'MMM D')} · ${formatClock(start, zone)} – ${formatClock(Date.parse(endsAt), zone)}`;
}
