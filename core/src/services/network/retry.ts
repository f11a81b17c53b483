import { isRecord } from '@core/services/utilities/is-record';
import { HTTP_CONFIG } from '../config/network-config';
import type { FetcherRequest } from './types';

/** The service failed or couldn't be reached, so the same request may succeed later. */
export function isTransient(error: unknown): boolean {
  const response = isRecord(error) ? error.response : undefined;
  return !isRecord(response) || Number(response.status ?? 0) >= 500;
}

const LONGEST_PAUSE = 4000;

/** Twice as long after every failure: 250 ms after the first, 4 seconds at most. */
export const pauseBeforeRetry = (failuresBefore: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, Math.min(250 * 2 ** failuresBefore, LONGEST_PAUSE)));

/** For reads, and writes that are safe to repeat. */
export const retryOptions: Pick<FetcherRequest, 'retryCount' | 'retryCondition'> = {
  retryCount: HTTP_CONFIG.RETRY_COUNT,
  retryCondition: isTransient,
};

/** For requests whose outcome the member waits for: more attempts would only delay the news of a failure. */
export const retryOnce: typeof retryOptions = { ...retryOptions, retryCount: 1 };
