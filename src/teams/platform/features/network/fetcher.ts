import { authService } from '@app/teams/platform/features/auth/auth-service';
import { setCookiesFromHeader } from '@app/teams/platform/features/session/auth-cookie-manager';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { TokenError } from '@app/teams/platform/features/session/token-error';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import type { FetcherOperation } from '@core/features/store/thunk-extra';
import { getApiHosts, resolveFullUrl } from '@core/services/config/hosts';
import { HTTP_CONFIG } from '@core/services/config/network-config';
import { isAbortError } from '@core/services/errors/error-checks';
import { type RequestConfigLike, serviceError } from '@core/services/errors/http-failure';
import { pauseBeforeRetry, retryOnce } from '@core/services/network/retry';
import type { FetcherRequest } from '@core/services/network/types';
import { withoutNulls } from '@core/services/network/without-nulls';
import { confirmReview, IDEMPOTENCY_KEY, noteSent } from '@core/services/submission/sent-requests';
import { wait } from '@core/services/utilities/wait';
import { randomUuid } from '@platform/random';
import { AxiosError, type AxiosRequestConfig, type AxiosResponse, isAxiosError } from 'axios';
import { takesCredentials } from './configured-hosts';
import { hasSessionEnded } from './ended-session';
import { httpClient } from './http-client';
import { idempotencyKeyOf } from './idempotency-key';
import { maskSecrets } from './mask-secrets';
import { buildHeaders, isOfMember, memberHeaders } from './request-headers';
import { getServiceTimeout } from './request-policies';
import { createTransportAdapter } from './transport-adapter';

type Method = 'get' | 'post' | 'put' | 'patch' | 'delete';

const hostOf = ({ apiHost, baseApiHost }: FetcherRequest) => apiHost ?? baseApiHost ?? getApiHosts().apiHost;

const keyOf = ({ extraHeaders, body }: FetcherRequest) => idempotencyKeyOf({ headers: extraHeaders, data: body });

/**
 * A PUT or DELETE may safely arrive twice, so a failed one is retried once: its response may be all that was lost. A caller
 * that brings its own idempotency key decides about retries by itself.
 */
const withRetryIfSafe = (method: Method, request: FetcherRequest): FetcherRequest =>
  (method === 'put' || method === 'delete') && !keyOf(request) ? { ...retryOnce, ...request } : request;

/** A write that may be sent again carries one key over all its attempts, or a lost answer would carry it out twice. */
function withKeyForRetries(method: Method, request: FetcherRequest): FetcherRequest {
  if (method === 'get' || !request.retryCount || keyOf(request)) return request;
  return { ...request, extraHeaders: { ...request.extraHeaders, [IDEMPOTENCY_KEY]: randomUuid() } };
}

interface SendingConfig extends AxiosRequestConfig {
  stepUpContext?: string;
  forHomeOnScreen?: boolean;
  retryConfig?: { retries?: number };
  /** The session in which a member began it. */
  session?: number;
}

async function describe(method: Method, request: FetcherRequest, isConfiguredHost: boolean): Promise<SendingConfig> {
  const { url, body, params, paramsSerializer, responseType, signal, stepUpContext, retryCount, transport } = request;
  const config: SendingConfig = {
    method,
    baseURL: hostOf(request) || undefined,
    url,
    timeout: request.timeout ?? getServiceTimeout(url) ?? HTTP_CONFIG.REQUEST_TIMEOUT,
    headers: await buildHeaders(request, isConfiguredHost),
    withCredentials: false,
  };
  if (body !== undefined) config.data = body;
  if (typeof body === 'string') config.transformRequest = (text) => text;
  if (params) config.params = params;
  if (paramsSerializer) config.paramsSerializer = { serialize: paramsSerializer };
  if (responseType) config.responseType = responseType;
  if (signal) config.signal = signal;
  if (stepUpContext) config.stepUpContext = stepUpContext;
  if (request.forHomeOnScreen) config.forHomeOnScreen = true;
  if (transport) config.adapter = createTransportAdapter(transport);
  if (retryCount) config.retryConfig = { retries: retryCount };
  return config;
}

const isRefusedToken = (error: unknown) =>
  isAxiosError(error) && error.response?.status === 401 && serviceError(error)?.code === 'UNAUTHORIZED';

/** A request that a member began must never go on with the credentials of the next one. */
function checkSession({ session }: SendingConfig) {
  if (hasSessionEnded(session)) throw new TokenError('Session ended');
}

/** The service did nothing for a token that it refuses, so one more sending with a renewed one is always safe. */
async function sendOnce(config: SendingConfig, request: FetcherRequest): Promise<AxiosResponse> {
  try {
    noteSent(keyOf(request));
    return await httpClient.request(config);
  } catch (error) {
    const sentToken = String(config.headers?.Authorization ?? '').replace(/^Bearer /, '');
    const isMembersToken = isOfMember(request) && !request.extraHeaders?.Authorization;
    if (!sentToken || !isMembersToken || !isRefusedToken(error)) throw error;
    const accessToken = await authService.renewRefusedToken(sentToken).catch(() => undefined);
    if (!accessToken) throw error;
    sessionManager.invalidate();
    await confirmReview(keyOf(request));
    // The renewal has used up the refresh token that the first sending carried.
    const renewed = { ...config.headers, ...(await memberHeaders(request.url)) };
    checkSession(config);
    noteSent(keyOf(request));
    return httpClient.request({ ...config, headers: renewed as AxiosRequestConfig['headers'] });
  }
}

/** The member has waited long enough to hear of it. Whether a change was carried out is worth another wait. */
const isReadTimeOut = ({ code, config }: AxiosError) => code === AxiosError.ECONNABORTED && config?.method === 'get';

const carriesProof = ({ config }: { config?: RequestConfigLike }) => config?.carriesProof === true;

/**
 * A challenge that the member left, or a request that nobody waits for any more, has not failed on its way. And one that
 * was lost after its challenge would ask the member for another proof.
 */
const isOver = (error: unknown) =>
  !isAxiosError(error) || isAbortError(error) || isReadTimeOut(error) || carriesProof(error);

/** Until a line that dropped is back, neither another attempt nor a look at what was changed would get through. */
const LINE_PAUSE_MS = 1500;

const hasLostLine = ({ method }: SendingConfig, error: unknown) =>
  method !== 'get' && isAxiosError(error) && error.code === AxiosError.ERR_NETWORK;

/** When only the response to a DELETE was lost, the next attempt finds nothing left: it answers like the first. */
function readAsDeleted({ method }: SendingConfig, error: unknown): AxiosResponse | undefined {
  if (method !== 'delete' || !isAxiosError(error) || error.response?.status !== 404) return undefined;
  return { ...error.response, status: 204, data: '' };
}

async function sendWithRetries(config: SendingConfig, request: FetcherRequest): Promise<AxiosResponse> {
  const { retryCount = 0, retryCondition } = request;
  for (let attempt = 0; ; attempt += 1) {
    try {
      return await sendOnce(config, request);
    } catch (error) {
      const deleted = attempt > 0 && readAsDeleted(config, error);
      if (deleted) return deleted;
      if (attempt === 0 && hasLostLine(config, error)) await wait(LINE_PAUSE_MS);
      if (attempt >= retryCount || isOver(error) || !retryCondition?.(error)) throw error;
      await pauseBeforeRetry(attempt);
    }
  }
}

async function send(method: Method, given: FetcherRequest): Promise<AxiosResponse> {
  const request = withKeyForRetries(method, withRetryIfSafe(method, given));
  const isConfiguredHost = takesCredentials(resolveFullUrl(hostOf(request), request.url) ?? '');
  const session = isOfMember(request) ? tokenManager.currentSession() : undefined;
  const config = { ...(await describe(method, request, isConfiguredHost)), session };
  checkSession(config);
  const response = await sendWithRetries(config, request).catch((error: unknown) => {
    // A refusal may carry the same records as an answer, such as the order as it now stands.
    if (isAxiosError(error) && !request.keepsNulls) withoutNulls(error.response?.data);
    throw maskSecrets(error);
  });
  if (isConfiguredHost && !hasSessionEnded(session)) await setCookiesFromHeader(response.headers);
  if (!request.keepsNulls) withoutNulls(response.data);
  return response;
}

const operation =
  (method: Method) =>
  <T = unknown>(request: FetcherRequest): Promise<AxiosResponse<T>> =>
    send(method, request);

/** The one client of the service: each operation takes one request record and resolves with the HTTP answer. */
export const coreFetcher = {
  get: operation('get'),
  post: operation('post'),
  put: operation('put'),
  patch: operation('patch'),
  delete: operation('delete'),
} satisfies Record<Method, FetcherOperation>;

type Options = Omit<FetcherRequest, 'url' | 'body' | 'params'> & { query?: Record<string, unknown> };

/** Member endpoints are called without options and expect the member's credentials; public ones never get them. */
const requestOf = (url: string, { query, ...options }: Options = {}): FetcherRequest => ({
  auth: !url.startsWith('/public/') && sessionManager.isAuthenticated(),
  ...options,
  url,
  ...(query ? { params: query } : {}),
});

type Body = FetcherRequest['body'];

/** The same client with the path first, for services that call it outside an action. */
export const fetcher = {
  get: <T = unknown>(path: string, options?: Options) => coreFetcher.get<T>(requestOf(path, options)),
  delete: <T = unknown>(path: string, options?: Options) => coreFetcher.delete<T>(requestOf(path, options)),
  post: <T = unknown>(path: string, body?: Body, options?: Options) =>
    coreFetcher.post<T>({ ...requestOf(path, options), body }),
  put: <T = unknown>(path: string, body?: Body, options?: Options) =>
    coreFetcher.put<T>({ ...requestOf(path, options), body }),
  patch: <T = unknown>(path: string, body?: Body, options?: Options) =>
    coreFetcher.patch<T>({ ...requestOf(path, options), body }),
};
