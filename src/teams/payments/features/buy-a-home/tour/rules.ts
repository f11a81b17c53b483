import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import { getDeviceZone } from '@core/services/time/zone-offset';

export const MINUTE_INTERVAL = 15;
const INTERVAL_MS = MINUTE_INTERVAL * MINUTE_MS;

/** Agents need this much notice. */
const NOTICE_MS = 2 * HOUR_MS;
const FIRST_TOUR = '09:00:00';
const TOURS_PER_DAY = (9 * 60) / MINUTE_INTERVAL + 1;
const DAYS_OFFERED = 7;

/** An income this low is usually a monthly figure typed as a yearly one. */
const LOW_INCOME = 15_000;

export const needsIncomeConfirmation = (annualIncome: number | null | undefined, timesAsked: number) =>
  Boolean(annualIncome && annualIncome < LOW_INCOME && timesAsked < 1);

export function ceilToInterval(time: Date): Date {
  const wholeMinute = Math.floor(time.getTime() / MINUTE_MS) * MINUTE_MS;
  return new Date(Math.ceil(wholeMinute / INTERVAL_MS) * INTERVAL_MS);
}

/** On the home's own clock, or the device's where the home's time zone isn't known. */
export const formatTourTime = (tourAt: string, timeZone = getDeviceZone()) =>
  parseInTimezone(new Date(tourAt), timeZone).format(DAY_AND_TIME);

export interface TourDay {
  id: string;
  label: string;
  /** An id is the UTC time to request. */
  times: { id: string; label: string }[];
}

/** The first time until the member chooses one. Nothing once theirs has passed: no other may be requested for them. */
export function tourTimeOf(days: TourDay[], chosen?: string): string | undefined {
  if (chosen === undefined) return days[0]?.times[0]?.id;
  return days.some(({ times }) => times.some(({ id }) => id === chosen)) ? chosen : undefined;
}

/** The coming days' tour times, from 9 AM to 6 PM on the home's own clock. */
export function getTourDays(now: number, timeZone = getDeviceZone()): TourDay[] {
  const earliest = ceilToInterval(new Date(now + NOTICE_MS)).getTime();
  const today = Date.parse(parseInTimezone(new Date(now), timeZone).format('YYYY-MM-DD'));
  return Array.from({ length: DAYS_OFFERED }, (_, offset) => {
    const id = new Date(today + offset * DAY_MS).toISOString().slice(0, 10);
    const opening = parseInTimezone(`${id}T${FIRST_TOUR}`, timeZone);
    const times = Array.from({ length: TOURS_PER_DAY }, (__, index) => new Date(+opening + index * INTERVAL_MS))
      .filter((time) => time.getTime() >= earliest)
      .map((time) => ({ id: time.toISOString(), label: parseInTimezone(time, timeZone).format('h:mm A') }));
    return { id, label: opening.format('ddd M/D'), times };
  }).filter(({ times }) => times.length > 0);
}
