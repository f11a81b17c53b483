import { HTTP_CONFIG } from '../config/network-config';
import { isRecord } from '../errors/http-failure';
import type { FetcherRequest } from './types';

/** The service failed or couldn't be reached, so the same request may succeed later. */
export function isTransient(error: unknown): boolean {
  const response = isRecord(error) ? error.response : undefined;
  return !isRecord(response) || Number(response.status ?? 0) >= 500;
}

/** For reads, and writes that are safe to repeat. */
export const retryOptions: Pick<FetcherRequest, 'retryCount' | 'retryCondition'> = {
  retryCount: HTTP_CONFIG.RETRY_COUNT,
  retryCondition: isTransient,
};
