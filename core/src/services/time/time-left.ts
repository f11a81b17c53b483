/*
 * Turns a target and a starting moment into the days, hours, minutes and seconds between them,
 * with a short label. The trusted clock is not read here: a caller who wants its time passes it as
 * the start.
 */
import { type DateInput, toInstant } from './date-time';
import { type CountdownParts, splitMilliseconds } from './event-countdown';

export interface TimeLeftResult extends CountdownParts {
  /** The target lies ahead. */
  hasCountdown: boolean;
  /** 2d 3h 15m; empty without a countdown. */
  formattedCountdown: string;
}

interface TimeLeftRequest {
  target?: DateInput | null;
  /** The moment to count from; the device's current time when absent. */
  startTime?: DateInput | null;
  showMinutes?: boolean;
  showSeconds?: boolean;
}

export const NO_TIME_LEFT: CountdownParts = { days: 0, hours: 0, minutes: 0, seconds: 0 };

function label({ days, hours, minutes, seconds }: CountdownParts, showMinutes: boolean, showSeconds: boolean) {
  // Hiding the minutes works only beside a larger unit: 5 minutes alone still read 5m.
  const hasLargerUnit = days > 0 || hours > 0;
  const text = [
    days > 0 && `${days}d `,
    hours > 0 && `${hours}h `,
    minutes > 0 && (showMinutes || !hasLargerUnit) && `${minutes}m`,
  ]
    .filter(Boolean)
    .join('');
  // Reached when less than a minute is left. 45 seconds read 45s, or 1m when seconds are hidden,
  // so a running countdown has a label.
  return text || (showSeconds ? `${seconds}s` : '1m');
}

export function calculateTimeLeft({
  target,
  startTime,
  showMinutes = true,
  showSeconds = true,
}: TimeLeftRequest): TimeLeftResult {
  const from = startTime ? toInstant(startTime) : Date.now();
  const remaining = target ? toInstant(target) - from : 0;
  // Put as a negation because NaN, which an unreadable date leads to, fails every comparison and
  // must end here too.
  if (!(remaining > 0)) return { ...NO_TIME_LEFT, hasCountdown: false, formattedCountdown: '' };
  const parts = splitMilliseconds(remaining);
  return { ...parts, hasCountdown: true, formattedCountdown: label(parts, showMinutes, showSeconds) };
}
