import { getCurrentTimestamp } from '@core/services/time/current-time';
import { asISOString, type ISOString } from '@core/services/time/date-formats';
import { type DateInput, toInstant } from '@core/services/time/date-time';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';
import { getDeviceZone } from '@core/services/time/zone-offset';
export const DEFAULT_MIN_TIME_TO_SCHEDULE_MS = 30 * MINUTE_MS;
/** 30 days, less a millisecond. */
export const DEFAULT_MAX_TIME_TO_SCHEDULE_MS = 30 * DAY_MS - 1;

/** The earliest time on offer stays valid while the member fills in the form. */
const GRACE_MS = 4 * MINUTE_MS;

const earliest = (windowStart?: number | null) =>
  Math.max(windowStart || 0, getCurrentTimestamp() + DEFAULT_MIN_TIME_TO_SCHEDULE_MS);
const latest = (windowEnd?: number | null) =>
  Math.min(windowEnd || Number.POSITIVE_INFINITY, getCurrentTimestamp() + DEFAULT_MAX_TIME_TO_SCHEDULE_MS);

export const isTooSoonToPlan = (timeMs: number): boolean =>
  timeMs - getCurrentTimestamp() < DEFAULT_MIN_TIME_TO_SCHEDULE_MS - GRACE_MS;

function isBookable(timeMs?: number | null): boolean {
  if (!timeMs || isTooSoonToPlan(timeMs)) return false;
  return timeMs - getCurrentTimestamp() <= DEFAULT_MAX_TIME_TO_SCHEDULE_MS;
}

interface PickupWindow {
  defaultTime?: number | null;
  range?: { min?: number | null; max?: number | null };
}

/** Nothing when the window has closed. */
function clampDefault({ defaultTime, range }: PickupWindow): number | null {
  const [min, max] = [earliest(range?.min), latest(range?.max)];
  return max < min ? null : Math.min(Math.max(defaultTime ?? min, min), max);
}

// Both partners take rides from half an hour to thirty days ahead.
export const enforceLyftMinimumPickupTime = earliest;
export const enforceLyftMaximumPickupTime = latest;
export const enforceBlacklaneMinimumDepartureTime = earliest;
export const enforceBlacklaneMaximumDepartureTime = latest;
export const getLyftClampedDefaultPickupTime = clampDefault;
export const getBlacklaneClampedDefaultPickupTime = clampDefault;
export const isValidLyftPickupTime = isBookable;
export const isValidBlacklaneDepartureTime = isBookable;

export interface PickerOptions {
  min: ISOString;
  max: ISOString;
  timezone: string;
}

const readInstant = (time?: DateInput | null): number | undefined => {
  if (!time) return undefined;
  try {
    return toInstant(time) || undefined;
  } catch {
    return undefined;
  }
};

/** The bounds of a pickup-time picker as of now. Work them out when the picker opens. */
export function getPickerDefaultOptions(
  options: { min?: DateInput | null; max?: DateInput | null; timezone?: string } = {},
): PickerOptions {
  const now = getCurrentTimestamp();
  const min = Math.max(readInstant(options.min) ?? 0, now + DEFAULT_MIN_TIME_TO_SCHEDULE_MS);
  const max = Math.max(readInstant(options.max) ?? now + DEFAULT_MAX_TIME_TO_SCHEDULE_MS, min);
  return {
    min: asISOString(new Date(min).toISOString()),
    max: asISOString(new Date(max).toISOString()),
    timezone: options.timezone ?? getDeviceZone(),
  };
}

/** The divisors of an hour: other steps would skip the full hour. */
const MINUTE_STEPS = [1, 2, 3, 4, 5, 6, 10, 12, 15, 20, 30];

export const closestStepMinutes = (minutes?: number): number =>
  MINUTE_STEPS.find((step) => step >= (minutes || 1)) ?? 30;

/** "4 min", for "Driver arriving in …". */
export function formatTimeFromSeconds(seconds?: number | null): string {
  if (!seconds || seconds < 0) return '';
  const minutes = Math.ceil(seconds / 60);
  if (minutes < 60) return `${minutes} min`;
  const rest = minutes % 60;
  return `${Math.floor(minutes / 60)} hr${rest > 0 ? ` ${rest} min` : ''}`;
}
