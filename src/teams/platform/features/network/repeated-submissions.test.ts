import { authService } from '@app/teams/platform/features/auth/auth-service';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { resolveAuthPromise } from '@core/features/otp/auth-promise';
import { handleOtpCompletion } from '@core/features/otp/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { retryOptions } from '@core/services/network/retry';
import type { Transport } from '@core/services/network/types';
import { submit } from '@core/services/submission/submission';
import type { Attempt } from '@core/services/submission/types';
import { MINUTE_MS } from '@core/services/time/durations';
import { type AxiosAdapter, AxiosError } from 'axios';
import { coreFetcher } from './fetcher';
import { httpClient, plainHttpClient } from './http-client';
import { setupHttpInterceptors } from './setup-http-interceptors';
import { createTransportAdapter } from './transport-adapter';

const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);

/** What the member does once the service has refused the first request. */
const CHECKS = {
  'a step-up': { status: 403, code: 'STEP_UP_REQUIRED', customProperties: { alternativeLoginMethods: ['sms'] } },
  'a one-time code': { status: 403, code: 'REQUEST_TOKEN_REQUIRED', customProperties: { requestHash: 'h' } },
  'a renewed session': { status: 401, code: 'UNAUTHORIZED' },
} as const;

let arrived: unknown[];
let refusal: { status: number };

/** The service: it refuses the first request, then pays. */
const answer: Transport = async ({ body }) => {
  arrived.push(body);
  return arrived.length === 1 ? { status: refusal.status, data: { error: refusal } } : { status: 200, data: 'paid' };
};

beforeAll(() => {
  setStore(store);
  setupHttpInterceptors();
});

beforeEach(() => {
  arrived = [];
  const overHttp: AxiosAdapter = createTransportAdapter(answer);
  httpClient.defaults.adapter = overHttp;
  plainHttpClient.defaults.adapter = overHttp;
  jest.spyOn(sessionManager, 'getValidAccessToken').mockResolvedValue({ accessToken: 'a', success: true } as never);
  jest.spyOn(authService, 'renewRefusedToken').mockResolvedValue('b');
  jest.spyOn(tokenManager, 'storeTokens').mockResolvedValue(undefined as never);
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [{ name: 'HomeTabs' }] } as never);
  jest.spyOn(navigationRef, 'addListener').mockReturnValue(() => {});
  jest.spyOn(navigationRef, 'navigate').mockImplementation(() => {
    // The member takes their time.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10 * MINUTE_MS);
    setTimeout(() => resolveAuthPromise({ accessToken: 'stronger', idToken: 'i' }));
  });
});
afterEach(() => jest.restoreAllMocks());

const cases = Object.keys(CHECKS).flatMap((check) =>
  [false, true].map((isThroughVault) => ({ check: check as keyof typeof CHECKS, isThroughVault })),
);

test.each(cases)(
  'after $check a payment is repeated only at the price on the button (through the card vault: $isThroughVault)',
  async (given) => {
    refusal = CHECKS[given.check];
    const pay = (now: string | undefined) => {
      arrived = [];
      const recheck = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValue(now);
      return submit(
        {
          name: 'payment',
          recheck,
          readAnswer: () => 'accepted',
          async send(body: { cents: number }, { headers }: Attempt) {
            const transport = given.isThroughVault ? answer : undefined;
            const request = coreFetcher.post({ url: '/pay', auth: true, body, extraHeaders: headers, transport });
            // The screen for the code is opened by the store, not by the navigator.
            setTimeout(() => store.dispatch(handleOtpCompletion('code')), 50);
            return request;
          },
        },
        { cents: 94_800 },
      );
    };
    expect((await pay('You now pay $1,003.00.')).kind).toBe('stopped');
    expect(arrived).toHaveLength(1);
    expect((await pay(undefined)).kind).toBe('accepted');
    expect(arrived).toHaveLength(2);
  },
);

test('empty fields are left out of a refusal as of an answer, for it may hold the order as it now stands', async () => {
  const order = { allocations: [{ discounts: null, points: 0 }] };
  const transport: Transport = async () => ({ status: 409, data: { error: { code: 'CHANGED' }, data: order } });
  const change = coreFetcher.patch({ url: '/order', auth: true, body: {}, transport });
  await expect(change).rejects.toHaveProperty('response.data', {
    error: { code: 'CHANGED' },
    data: { allocations: [{ points: 0 }] },
  });
});

test('a failed PUT or DELETE is sent again by itself, and a POST never, which could do its work twice', async () => {
  refusal = { status: 503 };
  const change = { url: '/reminder', auth: true, body: {} };
  for (const method of ['put', 'delete'] as const) {
    arrived = [];
    await expect(coreFetcher[method](change)).resolves.toHaveProperty('data', 'paid');
    expect(arrived).toHaveLength(2);
  }
  arrived = [];
  await expect(coreFetcher.post(change)).rejects.toHaveProperty('response.status', 503);
  expect(arrived).toHaveLength(1);
});

test('a change that met a dropped line is repeated, or looked up by its caller, once the line is back', async () => {
  const droppedAt = performance.now();
  httpClient.defaults.adapter = async (config) => {
    if (performance.now() - droppedAt < 1000) throw new AxiosError('Lost', AxiosError.ERR_NETWORK, config);
    return { config, status: 200, statusText: '', headers: {}, data: 'saved' };
  };
  const change = { url: '/reminder', body: {} };
  const look = () => coreFetcher.get({ url: '/reminder' });
  const changes = [coreFetcher.put(change), coreFetcher.post(change).catch(look)];
  expect((await Promise.all(changes)).map(({ data }) => data)).toEqual(['saved', 'saved']);
});

test.each([
  { code: AxiosError.ERR_NETWORK, count: 4 },
  { code: AxiosError.ECONNABORTED, count: 1 },
])('a read is sent $count times for $code: after a time-out the member has waited long enough', async (given) => {
  const fail = jest.fn((config) => Promise.reject(new AxiosError('Lost', given.code, config)));
  httpClient.defaults.adapter = fail;
  await expect(coreFetcher.get({ url: '/balance', ...retryOptions })).rejects.toHaveProperty('code', given.code);
  expect(fail).toHaveBeenCalledTimes(given.count);
});

test.each([
  [[503, 404], 204],
  [[404], 404],
])('a DELETE whose attempts meet %j ends with status %i', async (statuses, expected) => {
  const transport: Transport = async () => ({ status: statuses.shift() ?? 500, data: { error: { code: 'GONE' } } });
  const ending = coreFetcher.delete({ url: '/reminder', auth: true, body: {}, transport });
  expect(await ending.catch(({ response }) => response)).toHaveProperty('status', expected);
});
