import { type CountdownParts, splitMilliseconds } from '@core/services/time/event-countdown';
import { timeService } from '@core/services/time/time-service';
import { useCountdownWithTargetTime } from '@core/services/time/use-countdown';
import { useTimestamp } from '@core/services/time/use-time';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';

/** A countdown ends within its last second, and the bank then needs a moment. */
const RETRY_TAKES_MS = 2000;

const DEFAULT_PREFIX = 'Re-trying payment in';

export function calculateRetryTimeLeft(retryAt?: string, now = timeService.unixTimestamp): CountdownParts | undefined {
  const remaining = Date.parse(retryAt ?? '') - now;
  return remaining >= 0 ? splitMilliseconds(remaining) : undefined;
}

/** "01 : 02 : 03 : 04"; days are left out once there are none. */
export function formatRetryCountdown(retryAt?: string, now = timeService.unixTimestamp): string | undefined {
  const left = calculateRetryTimeLeft(retryAt, now);
  if (!left) return undefined;
  const fields = [...(left.days > 0 ? [left.days] : []), left.hours, left.minutes, left.seconds];
  return fields.map((field) => String(field).padStart(2, '0')).join(' : ');
}

const withPrefix = (prefix: string, countdown?: string) => countdown && `${prefix} ${countdown}`;

export const getRetryCountdownLabel = (retryAt?: string, prefix = DEFAULT_PREFIX, now = timeService.unixTimestamp) =>
  withPrefix(prefix, formatRetryCountdown(retryAt, now));

/** Renders its caller every second, so it belongs in a leaf component. */
export const useRetryCountdown = (retryAt?: string) => formatRetryCountdown(retryAt, useTimestamp());

export const useRetryCountdownLabel = (retryAt?: string, prefix = DEFAULT_PREFIX) =>
  withPrefix(prefix, useRetryCountdown(retryAt));

/** The debit is retried by itself when the countdown ends; this reads what became of it. */
export function useRefreshAfterRetry(retryAt?: string) {
  const targetDateTime = retryAt ? new Date(Date.parse(retryAt) + RETRY_TAKES_MS) : undefined;
  useCountdownWithTargetTime({ targetDateTime, onCountdownEnd: refreshBalances });
}
