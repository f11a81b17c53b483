import { setCookiesFromHeader } from '@app/teams/platform/features/session/auth-cookie-manager';
import { resolveFullUrl } from '@core/services/config/hosts';
import { serviceError, textOr } from '@core/services/errors/http-failure';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { noteRefused } from '@core/services/submission/sent-requests';
import type { AxiosError, AxiosResponse } from 'axios';
import { runChallengePipeline } from './challenges/pipeline';
import type { RetrySettings } from './challenges/types';
import { takesCredentials } from './configured-hosts';
import { hasSessionEnded } from './ended-session';
import { httpClient } from './http-client';
import { idempotencyKeyOf } from './idempotency-key';
import {
  handleErrorPerformanceMonitoring,
  handleResponsePerformanceMonitoring,
  setupRequestPerformanceMonitoring,
} from './request-spans';

type SentConfig = AxiosError['config'] & { retryConfig?: RetrySettings; session?: number };

/** A member who gives up a challenge leaves a submission that the service has refused, not one that was lost. */
function noteIfRefused(error: AxiosError) {
  const { config, response } = error;
  if (!config || !isPlainRefusal(response?.status, textOr(serviceError(error)?.code, undefined))) return;
  noteRefused(idempotencyKeyOf(config));
}

/** Who asks for a document gets the refusal as a file too; the record in it says what the member has to do. */
async function unpackRefusal({ response }: AxiosError) {
  if (!response) return;
  const { data } = response;
  try {
    if (typeof Blob !== 'undefined' && data instanceof Blob)
      response.data = JSON.parse(await new Response(data).text());
    if (data instanceof ArrayBuffer) response.data = JSON.parse(new TextDecoder().decode(new Uint8Array(data)));
  } catch {
    // No record of the service's.
  }
}

/** Only the program's own hosts may hold a request for the member, sign them out or ask for an update. */
async function meetChallenge(error: AxiosError): Promise<AxiosResponse> {
  const config = error.config as SentConfig | undefined;
  if (!config || !takesCredentials(resolveFullUrl(config.baseURL, config.url) ?? '')) throw error;

  await unpackRefusal(error);
  noteIfRefused(error);
  // Nothing of a member who has left may ask the next one to prove it, or sign them out.
  if (hasSessionEnded(config.session)) throw error;
  // The fraud check starts its own session with the cookies of the answer that asks for it.
  await setCookiesFromHeader(error.response?.headers);
  const result = await runChallengePipeline({ error, retryConfig: config.retryConfig ?? {} });
  if (result.kind === 'resolve') return result.response as AxiosResponse;
  throw result.kind === 'fail' ? result.error : error;
}

let isSetUp = false;

/** Gives the HTTP client its cross-cutting steps; called once at start-up, before the first request. */
export function setupHttpInterceptors(): void {
  if (isSetUp) return;
  isSetUp = true;
  httpClient.interceptors.request.use(setupRequestPerformanceMonitoring);
  httpClient.interceptors.response.use(
    (response) => {
      handleResponsePerformanceMonitoring(response);
      return response;
    },
    (error: AxiosError) => {
      handleErrorPerformanceMonitoring(error);
      return meetChallenge(error);
    },
  );
}
