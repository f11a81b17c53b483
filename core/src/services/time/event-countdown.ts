import { pluralizeUnit } from '../text/words';
import { type DateInput, toInstant } from './date-time';
import { DAY_MS, HOUR_MS, MINUTE_MS } from './durations';
import { timeService } from './time-service';

export interface CountdownParts {
  days: number;
  /** 0 to 23. */
  hours: number;
  /** 0 to 59. */
  minutes: number;
  /** 0 to 59. */
  seconds: number;
}

export interface TimeLeft extends CountdownParts {
  totalMilliseconds: number;
  isActive: true;
}

export interface EventCountdown<Target = DateInput> {
  targetDateTime: Target | null;
  countdownType: 'start' | 'end' | null;
  timeLeft: TimeLeft | null;
  isActive: boolean;
}

export const splitMilliseconds = (ms: number): CountdownParts => ({
  days: Math.floor(ms / DAY_MS),
  hours: Math.floor(ms / HOUR_MS) % 24,
  minutes: Math.floor(ms / MINUTE_MS) % 60,
  seconds: Math.floor(ms / 1000) % 60,
});

/** For screen readers, which stumble over "01 : 02 : 03": "1 day, 2 hours, 3 minutes". */
export const spellOutCountdown = (left: Omit<CountdownParts, 'seconds'>): string =>
  (['day', 'hour', 'minute'] as const)
    .map((unit) => pluralizeUnit({ count: left[`${unit}s`], singularUnitName: unit, showCount: true }))
    .join(', ');

export const trustedNow = () => toInstant(timeService.getCurrentDateTime().datetimeStr);

/** What is left until the target; nothing once it has passed. */
export function calculateTimeUntil(target: DateInput, now = trustedNow()): TimeLeft | null {
  const totalMilliseconds = toInstant(target) - now;
  // Also false for a target that is no date.
  if (!(totalMilliseconds >= 0)) return null;
  return { ...splitMilliseconds(totalMilliseconds), totalMilliseconds, isActive: true };
}

const NO_COUNTDOWN = { targetDateTime: null, countdownType: null, timeLeft: null, isActive: false } as const;

function countDownTo<Target extends DateInput>(
  targetDateTime: Target,
  countdownType: 'start' | 'end',
  now: number,
): EventCountdown<Target> {
  const timeLeft = calculateTimeUntil(targetDateTime, now);
  return { targetDateTime, countdownType, timeLeft, isActive: timeLeft !== null };
}

/** Counts down to an event's start, then to its end. */
export function getEventCountdownData<Target extends DateInput>(
  start: Target,
  end: Target,
  now = trustedNow(),
): EventCountdown<Target> {
  if (now < toInstant(start)) return countDownTo(start, 'start', now);
  if (now < toInstant(end)) return countDownTo(end, 'end', now);
  return NO_COUNTDOWN;
}

/** The same for an event of which perhaps only one end is known. */
export function getPartialEventCountdown<Target extends DateInput>(
  start: Target | null | undefined,
  end: Target | null | undefined,
  now: number,
): EventCountdown<Target> {
  if (start && end) return getEventCountdownData(start, end, now);
  if (start) return countDownTo(start, 'start', now);
  if (end) return countDownTo(end, 'end', now);
  return NO_COUNTDOWN;
}
