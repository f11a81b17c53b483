import { setCookiesFromHeader } from '@app/teams/platform/features/session/auth-cookie-manager';
import { resolveFullUrl } from '@core/services/config/hosts';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { IDEMPOTENCY_KEY, noteRefused } from '@core/services/submission/sent-requests';
import type { AxiosError, AxiosResponse } from 'axios';
import { runChallengePipeline } from './challenges/pipeline';
import type { RetrySettings } from './challenges/types';
import { takesCredentials } from './configured-hosts';
import { httpClient } from './http-client';
import {
  handleErrorPerformanceMonitoring,
  handleResponsePerformanceMonitoring,
  setupRequestPerformanceMonitoring,
} from './request-spans';

type SentConfig = AxiosError['config'] & { retryConfig?: RetrySettings };

/** A member who gives up a challenge leaves a submission that the service has refused, not one that was lost. */
function noteIfRefused({ config, response }: AxiosError) {
  if (!config || !isPlainRefusal(response?.status)) return;
  const inBody = typeof config.data === 'string' ? /"idempotencyKey":"([^"]+)"/.exec(config.data)?.[1] : undefined;
  noteRefused(config.headers.get(IDEMPOTENCY_KEY) ?? inBody);
}

/** Only the program's own hosts may hold a request for the member, sign them out or ask for an update. */
async function meetChallenge(error: AxiosError): Promise<AxiosResponse> {
  const config = error.config as SentConfig | undefined;
  if (!config || !takesCredentials(resolveFullUrl(config.baseURL, config.url) ?? '')) throw error;

  noteIfRefused(error);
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
