import { checkoutGuestModeReducer, setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import * as s from '@core/services/network/schema';
import type { FetcherRequest } from '@core/services/network/types';
import { configureStore } from '@reduxjs/toolkit';
import { createApi } from '@reduxjs/toolkit/query';
import { baseQuery } from './base-query';
import { createRailwayEndpoints } from './endpoint-factories';
import { createServiceAction } from './service-action';
import { Svc } from './svc';

const failure = {
  isAxiosError: true,
  message: 'Request failed',
  response: { status: 409, data: { error: { code: 'NO' } } },
};

const balanceSchema = s.object({ points: s.number });

const api = createApi({
  baseQuery,
  endpoints: (build) => {
    const railway = createRailwayEndpoints(build, { baseUrl: '/members', apiHost: 'https://brand.test' });
    return {
      session: build.query<unknown, void>({
        query: () => ({ method: 'get', url: '/v1/checkout/sessions/7?a=b', auth: true, svc: Svc.Checkout }),
      }),
      trips: build.query<unknown, void>({ query: () => ({ method: 'get', url: '/travel/trips', svc: Svc.Travel }) }),
      balance: railway.query<{ points: number }>('getBalance', { url: '/balance', schema: balanceSchema }),
      offers: railway.query<unknown, { page: number } | undefined>('getOffers', { url: '/offers' }),
      claim: railway.mutation<unknown, { id: string }>('claimOffer', {
        url: ({ id }) => `/offers/${id}`,
        body: () => ({ claimed: true }),
      }),
    };
  },
});

function setUp(answer: (request: FetcherRequest) => unknown = () => ({})) {
  const sent: [string, FetcherRequest][] = [];
  const send = (method: string) => async (request: FetcherRequest) => {
    sent.push([method, request]);
    return { data: await answer(request) } as { data: never };
  };
  const handleError = jest.fn();
  const fetcher = {
    get: send('get'),
    post: send('post'),
    put: send('put'),
    patch: send('patch'),
    delete: send('delete'),
  };
  const store = configureStore({
    reducer: { checkoutGuestMode: checkoutGuestModeReducer, [api.reducerPath]: api.reducer },
    middleware: (defaults) =>
      defaults({ thunk: { extraArgument: { fetcher, handleError } as unknown as ThunkExtra } }).concat(api.middleware),
  });
  return { store, sent, handleError };
}

test('a guest pays on the public path with the secret of the session; a member with their own credentials', async () => {
  const { store, sent } = setUp();
  const ask = () => store.dispatch(api.endpoints.session.initiate(undefined, { forceRefetch: true }));
  await ask();
  store.dispatch(setCheckoutAuthContext({ isGuest: true, clientSecret: 's3' }));
  await ask();
  store.dispatch(setCheckoutAuthContext({ isGuest: true }));
  await ask();

  const url = '/public/v1/checkout/sessions/7?a=b';
  expect(sent.map(([, request]) => request)).toEqual([
    { url: '/v1/checkout/sessions/7?a=b', auth: true },
    { url, auth: false, extraHeaders: { Authorization: 'Bearer s3' } },
    { url, auth: false, extraHeaders: {} },
  ]);
});

test('a travel read is sent again after a lost connection, but not after the member waited for its time-out', async () => {
  const { store, sent } = setUp();
  await store.dispatch(api.endpoints.trips.initiate());
  const { retryCondition } = sent[0]?.[1] ?? {};
  expect(['ERR_NETWORK', 'ECONNABORTED'].map((code) => retryCondition?.({ code }))).toEqual([true, false]);
});

test('a failure is reported once, with the path that was asked, and comes back as the error record', async () => {
  const { store, handleError } = setUp(() => Promise.reject(failure));
  store.dispatch(setCheckoutAuthContext({ isGuest: true }));
  const { error } = await store.dispatch(api.endpoints.session.initiate());
  expect(error).toMatchObject({ code: 'NO', status: 409 });
  expect(handleError).toHaveBeenCalledTimes(1);
  expect(handleError.mock.calls[0][0]).toMatchObject({
    err: failure,
    tags: { operationId: 'session', path: '/public/v1/checkout/sessions/7?a=b', svc: Svc.Checkout },
  });
});

test('made endpoints share their defaults and send no parameters without an argument', async () => {
  const { store, sent } = setUp();
  await store.dispatch(api.endpoints.offers.initiate(undefined));
  await store.dispatch(api.endpoints.offers.initiate({ page: 2 }));
  await store.dispatch(api.endpoints.claim.initiate({ id: 'x' }));
  const common = { auth: true, apiHost: 'https://brand.test' };
  expect(sent).toEqual([
    ['get', { ...common, url: '/members/offers' }],
    ['get', { ...common, url: '/members/offers', params: { page: 2 } }],
    ['post', { ...common, url: '/members/offers/x', body: { claimed: true } }],
  ]);
});

test('an action of one request resolves with what it reads and rejects with the error record', async () => {
  const rename = createServiceAction<string, string>(
    'user/rename',
    (name) => ({ method: 'put', url: '/name', body: { name }, operationId: 'rename' }),
    (data) => (data as { name: string }).name,
  );
  const { store } = setUp(({ body }) => body);
  await expect(store.dispatch(rename('Ada')).unwrap()).resolves.toBe('Ada');

  const failing = setUp(() => Promise.reject(failure));
  await expect(failing.store.dispatch(rename('Ada')).unwrap()).rejects.toMatchObject({ code: 'NO' });
});

test('a response that fails its schema is reported and takes the error path, in a query and in an action', async () => {
  const getBalance = createServiceAction('getBalance', () => ({ method: 'get', url: '/b', schema: balanceSchema }));
  const { store, handleError } = setUp(() => ({ points: null }));

  const { data, error } = await store.dispatch(api.endpoints.balance.initiate());
  expect(data).toBeUndefined();
  expect(error).toEqual({ code: 'INVALID_RESPONSE', message: expect.not.stringContaining('points') });
  await expect(store.dispatch(getBalance()).unwrap()).rejects.toEqual(error);

  expect(handleError).toHaveBeenCalledTimes(2);
  expect(handleError.mock.calls[0][0]).toMatchObject({
    err: { message: 'Expected a number at response.points, got null' },
    tags: { operationId: 'getBalance' },
  });
});
