import { useEffect, useState, useSyncExternalStore } from 'react';
import { type CalendarDate, toCalendarDate } from './calendar-date';
import { compareMoment, DEFAULT_TIME_PATTERN, type TimeComparison } from './current-time';
import { formatDate } from './date-pattern';
import { type DateInput, type DateTime, parseInTimezone, toInstant } from './date-time';
import { type EventCountdown, getPartialEventCountdown } from './event-countdown';
import { TIMEZONE_CONFIG } from './time-config';
import { timeService } from './time-service';

export interface TimeOptions {
  /** Draw again only when this many milliseconds have passed; every second when absent. */
  every?: number;
}

/** The trusted time. What calls this draws again as it passes, so it belongs into small elements. */
export function useTimestamp({ every = 1000 }: TimeOptions = {}): number {
  const [now, setNow] = useState(() => timeService.unixTimestamp);

  useEffect(() => {
    const follow = () => {
      const current = timeService.unixTimestamp;
      setNow((shown) => (Math.floor(current / every) === Math.floor(shown / every) ? shown : current));
    };
    follow();
    return timeService.registerTimeUpdateCallback(follow);
  }, [every]);

  return now;
}

const followClock = (onChange: () => void) => timeService.registerTimeUpdateCallback(onChange);

/**
 * What `read` makes of the present time, such as a day. The React compiler keeps the result of a `new Date()` in a
 * component, which would still show yesterday's after midnight.
 */
export const useClock = <Value extends string | number | boolean | undefined>(read: () => Value): Value =>
  useSyncExternalStore(followClock, read);

const readToday = () => toCalendarDate(new Date(timeService.unixTimestamp));

/** Today on the device's calendar. */
export const useToday = (): CalendarDate => useClock(readToday);

const toEastern = (now: number): DateTime => parseInTimezone(new Date(now), TIMEZONE_CONFIG.EASTERN_TIMEZONE);

export function useTime(options?: TimeOptions): { easternTime: DateTime; unixTimestamp: number } {
  const unixTimestamp = useTimestamp(options);
  return { easternTime: toEastern(unixTimestamp), unixTimestamp };
}

export const useEasternTime = (options?: TimeOptions): DateTime => useTime(options).easternTime;

/** The trusted time on the device's own clock face. */
export const useFormattedTime = (pattern = DEFAULT_TIME_PATTERN, options?: TimeOptions): string =>
  formatDate(new Date(useTimestamp(options)), pattern);

export function useTimeComparison(
  targetDate?: DateInput | null,
  options?: TimeOptions,
): TimeComparison & { now: DateTime; target: DateTime | null } {
  const { easternTime, unixTimestamp } = useTime(options);
  const hasTarget = targetDate !== null && targetDate !== undefined;
  return {
    ...compareMoment(unixTimestamp, targetDate),
    now: easternTime,
    target: hasTarget ? toEastern(toInstant(targetDate)) : null,
  };
}

interface EventTimes {
  startDateTime?: DateInput | null;
  endDateTime?: DateInput | null;
}

export const useEventCountdown = ({ startDateTime, endDateTime }: EventTimes): EventCountdown =>
  getPartialEventCountdown(startDateTime, endDateTime, useTimestamp());
