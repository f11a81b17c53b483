import { type DateInput, toInstant } from './date-time';
import { splitMilliseconds } from './event-countdown';

type Moment = DateInput | null | undefined;

/** All zero when the target is less than a minute ahead or has passed. */
export function getTimeDifference(now: DateInput, target: DateInput) {
  const { days, hours, minutes } = splitMilliseconds(Math.max(0, toInstant(target) - toInstant(now)));
  return { dayDiff: days, hourDiff: hours, minDiff: minutes };
}

interface Units {
  day?: boolean;
  hour?: boolean;
  minute?: boolean;
}

/** "1d 5m", "2h 0m". The fallback stands for anything under a minute; nothing for a time that can't be read. */
export function getTimeDifferenceText(now: Moment, target: Moment, units: Units, fallback = ''): string {
  if (!now || !target) return '';
  const { dayDiff, hourDiff, minDiff } = getTimeDifference(now, target);
  if (Number.isNaN(minDiff)) return '';
  if (!(dayDiff > 0 || hourDiff > 0 || minDiff > 0)) return fallback;
  return [
    units.day && dayDiff > 0 && `${dayDiff}d`,
    units.hour && hourDiff > 0 && `${hourDiff}h`,
    units.minute && `${minDiff}m`,
  ]
    .filter(Boolean)
    .join(' ');
}

interface SimpleDifference {
  now: DateInput;
  target: DateInput;
  showHoursWithDays?: boolean;
}

/** "3d 4h", or "4h 12m" on the last day. */
export function getSimpleTimeDifference({ now, target, showHoursWithDays = true }: SimpleDifference): string {
  const hasDays = getTimeDifference(now, target).dayDiff > 0;
  const units = hasDays ? { day: true, hour: showHoursWithDays } : { hour: true, minute: true };
  return getTimeDifferenceText(now, target, units, '<1m');
}
