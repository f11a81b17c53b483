import type { DateInput } from './date-time';
import { calculateTimeLeft, type TimeLeftResult } from './time-left';
import { useTimestamp } from './use-time';

/** What is left until a date on the trusted clock, with its label. */
export const useDateCountDown = (target?: DateInput | null): TimeLeftResult =>
  calculateTimeLeft({ target, startTime: useTimestamp() });
