import { formatDate } from './date-pattern';
import { type DateInput, toInstant } from './date-time';
import { timeService } from './time-service';

export const DEFAULT_TIME_PATTERN = 'h:mm:ss A';

export const getCurrentTimestamp = () => timeService.unixTimestamp;
export const getCurrentIsoTime = () => timeService.isoTime;
export const getCurrentEasternTime = () => timeService.getEasternDateTimeString();

/** The trusted time on the device's own clock face. */
export const formatCurrentTime = (pattern = DEFAULT_TIME_PATTERN) =>
  formatDate(new Date(timeService.unixTimestamp), pattern);

export interface TimeComparison {
  isAfter: boolean;
  isBefore: boolean;
  isSame: boolean;
}

/** How a moment stands to a target: `isAfter` when the target has passed. */
export function compareMoment(now: number, target: DateInput | null | undefined): TimeComparison {
  const instant = target === null || target === undefined ? Number.NaN : toInstant(target);
  return { isAfter: now > instant, isBefore: now < instant, isSame: now === instant };
}

export const compareTime = (target?: DateInput | null) => compareMoment(timeService.unixTimestamp, target);

/** These two take the date's side: true when the date lies after, or before, the trusted now. */
export const isAfterCurrentTime = (date?: DateInput | null) => compareTime(date).isBefore;
export const isBeforeCurrentTime = (date?: DateInput | null) => compareTime(date).isAfter;
