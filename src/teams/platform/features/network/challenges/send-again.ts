import { httpClient, plainHttpClient } from '@app/teams/platform/features/network/http-client';
import { idempotencyKeyOf } from '@app/teams/platform/features/network/idempotency-key';
import { requireHomeOnScreen } from '@core/features/residence/recheck-home';
import type { RequestConfigLike } from '@core/services/errors/http-failure';
import { isTransient, pauseBeforeRetry } from '@core/services/network/retry';
import { confirmReview, noteIdentityCheck, noteSent } from '@core/services/submission/sent-requests';
import type { AxiosRequestConfig } from 'axios';
import type { RetrySettings } from './types';

/** Reads, and writes that the service knows again by their key. */
export const isSafeToRepeat = (config: RequestConfigLike): boolean =>
  config.method?.toLowerCase() === 'get' || idempotencyKeyOf(config) !== undefined;

/** The member may have taken minutes to answer the challenge, and switched homes meanwhile. */
async function confirmUnchanged(config: RequestConfigLike) {
  noteIdentityCheck();
  await confirmReview(idempotencyKeyOf(config));
  if (config.forHomeOnScreen) await requireHomeOnScreen();
}

/** Sends once, by the ordinary road: the answer may hold another kind of challenge. */
export async function sendAgain(config: RequestConfigLike): Promise<unknown> {
  await confirmUnchanged(config);
  noteSent(idempotencyKeyOf(config));
  return httpClient.request(config as AxiosRequestConfig);
}

/** Sends beside the ordinary road, so that a step-up can't ask for a step-up for ever. */
export async function sendAgainRepeating(config: RequestConfigLike, { retries = 0 }: RetrySettings): Promise<unknown> {
  await confirmUnchanged(config);
  for (let attempt = 0; ; attempt += 1) {
    try {
      noteSent(idempotencyKeyOf(config));
      return await plainHttpClient.request(config as AxiosRequestConfig);
    } catch (error) {
      if (attempt >= retries || !isTransient(error)) throw error;
      await pauseBeforeRetry(attempt);
    }
  }
}
