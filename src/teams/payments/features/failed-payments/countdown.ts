import { type CountdownParts, spellOutCountdown, splitMilliseconds } from '@core/services/time/event-countdown';
import { timeService } from '@core/services/time/time-service';
import { useClock, useTimestamp } from '@core/services/time/use-time';
import { useEffect, useRef } from 'react';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';

/** The bank needs a moment. */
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

/** What a screen reader says in place of the figures. */
export const useSpokenRetryCountdown = (retryAt?: string) =>
  useClock(() => {
    const left = calculateRetryTimeLeft(retryAt);
    return left && `${DEFAULT_PREFIX} ${spellOutCountdown(left)}`;
  });

/** The debit is retried by itself when the countdown ends; this reads what became of it. */
export function useRefreshAfterRetry(retryAt?: string) {
  const isOver = useClock(() => timeService.unixTimestamp >= Date.parse(retryAt ?? '') + RETRY_TAKES_MS);
  const wasOver = useRef(isOver);
  useEffect(() => {
    if (isOver && !wasOver.current) refreshBalances();
    wasOver.current = isOver;
  }, [isOver]);
}
