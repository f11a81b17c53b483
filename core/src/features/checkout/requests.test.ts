import { setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { checkoutApi } from './requests';
import type { CheckoutSession } from './types';

const session = (fields: Partial<CheckoutSession> = {}): CheckoutSession => ({
  id: 'a/b',
  status: 'OPEN',
  version: 1,
  data: { total: 10 },
  uiComponents: [],
  ...fields,
});

function open(answer: (request: FetcherRequest) => unknown, read = () => session()) {
  const sent: FetcherRequest[] = [];
  const send = async (request: FetcherRequest) => {
    sent.push(request);
    return { data: await answer(request) };
  };
  const fetcher = { get: async () => ({ data: read() }), patch: send, post: send };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { getCheckoutSession, patchCheckoutSessionPaymentMethod } = checkoutApi.endpoints;
  return {
    store,
    sent,
    load: () => store.dispatch(getCheckoutSession.initiate({ sessionId: 'a/b' }, { forceRefetch: true })),
    choose: () =>
      store.dispatch(
        patchCheckoutSessionPaymentMethod.initiate({ sessionId: 'a/b', version: 1, selectedPaymentMethodId: '7' }),
      ),
    cached: () => getCheckoutSession.select({ sessionId: 'a/b' })(store.getState()).data,
  };
}

const refusal = (status: number, data: unknown) => ({ isAxiosError: true, response: { status, data } });

test('the answer to a change becomes the session that everybody sees', async () => {
  const { load, choose, cached, sent } = open(() => session({ version: 2 }));
  await load();
  await choose();
  expect(cached()?.version).toBe(2);
  // An older answer that comes late changes nothing.
  await load();
  expect(cached()?.version).toBe(2);
  expect(sent[0]).toMatchObject({
    url: '/v1/checkout/sessions/a%2Fb/payment-method',
    auth: true,
    body: { version: 1, selectedPaymentMethodId: '7' },
  });
});

test.each([
  ['expired', 410, { error: { code: 'SESSION_EXPIRED' } }, { status: 'EXPIRED', version: 1 }],
  ['paid elsewhere', 410, { error: { code: 'SESSION_ALREADY_CAPTURED' } }, { status: 'CAPTURED' }],
  ['gone for another reason', 410, { error: { code: 'OTHER' } }, { status: 'OPEN' }],
  [
    'overtaken',
    409,
    { error: { code: 'ALLOCATION_CHANGED' }, version: 5, data: { total: 12 } },
    { version: 5, data: { total: 12 } },
  ],
  ['overtaken, without the new data', 409, { error: { code: 'ALLOCATION_CHANGED' }, version: 5 }, { version: 1 }],
  ['refused in plain text', 409, 'ALLOCATION_CHANGED', { version: 1, status: 'OPEN' }],
])('a session that is %s', async (_, status, body, expected) => {
  const { load, choose, cached } = open(() => Promise.reject(refusal(status, body)));
  await load();
  await choose();
  expect(cached()).toMatchObject(expected);
});

const priced = (version: number, data: object, bondTo?: Record<string, string>) =>
  session({ version, data: { ...data }, uiComponents: [{ type: 'PAYMENT_SUMMARY', config: { bondTo } }] });

test('an open order whose summary has no total is not shown', async () => {
  const { load, cached } = open(
    () => session(),
    () => priced(1, { totals: { totalCents: 900 } }),
  );
  expect(await load()).toMatchObject({ isError: true });
  expect(cached()).toBeUndefined();
});

test('an overtaken order without a total is read again', async () => {
  const reads = [priced(1, { totals: { totalCents: 900 } }, { totals: 'totals' })];
  const latest = priced(5, { totals: { totalCents: 1200 } }, { totals: 'totals' });
  const changed = { error: { code: 'ALLOCATION_CHANGED' }, version: 5, data: { totals: {} } };
  const { load, choose, cached } = open(
    () => Promise.reject(refusal(409, changed)),
    () => reads.shift() ?? latest,
  );
  await load();
  await choose();
  expect(cached()?.data).toEqual({ totals: { totalCents: 900 } });
  await new Promise((resolve) => setTimeout(resolve));
  expect(cached()).toMatchObject({ version: 5, data: { totals: { totalCents: 1200 } } });
});

test('an order that has ended needs no content', async () => {
  const { load, choose, cached } = open(() => ({ id: 'a/b', status: 'EXPIRED', version: 2 }));
  await load();
  await choose();
  expect(cached()).toMatchObject({ status: 'EXPIRED', uiComponents: [] });
});

test('a guest changes the order on the public path with its secret', async () => {
  const { store, choose, sent } = open(() => session());
  store.dispatch(setCheckoutAuthContext({ isGuest: true, clientSecret: 's3' }));
  await choose();
  expect(sent[0]).toMatchObject({
    url: '/public/v1/checkout/sessions/a%2Fb/payment-method',
    auth: false,
    extraHeaders: { Authorization: 'Bearer s3' },
  });
});
