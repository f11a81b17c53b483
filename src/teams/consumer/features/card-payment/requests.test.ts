import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { DAY_MS } from '@core/services/time/durations';
import { cardPaymentApi } from './requests';
import type { CardScheduledPayment } from './types';

test('a payment’s bank account is found in the wallet although the service writes its id as a number', async () => {
  const autopay = { amountType: 'STATEMENT_BALANCE', bankAccountId: 3101 };
  const payment = { paymentId: 'p', scheduledAt: '2027-01-25T12:00:00.000Z', bankAccountId: 3101 };
  const get = async () => ({ data: { scheduledPayments: [payment, { ...payment, bankAccountId: null }], autopay } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { getCardScheduledPayments } = cardPaymentApi.endpoints;
  const { data } = await store.dispatch(getCardScheduledPayments.initiate({ cardId: '7' }));
  expect(data?.autopay?.bankAccountId).toBe('3101');
  expect(data?.scheduledPayments?.map(({ bankAccountId }) => bankAccountId)).toEqual(['3101', undefined]);
});

const canceledElsewhere = { isAxiosError: true, response: { status: 404, data: {} } };

test.each([
  ['is gone from the list', canceledElsewhere, 9, [], false],
  ['is gone since a request whose response was lost', new Error('Network Error'), 9, [], false],
  ['is still in the list', new Error('Network Error'), 9, ['p'], true],
  ['may have been made today', new Error('Network Error'), 0, [], true],
])('a payment that %s counts as canceled or not', async (_, failure, daysAhead, listed, hasFailed) => {
  const scheduledAt = new Date(Date.now() + daysAhead * DAY_MS).toISOString();
  const fetcher = {
    get: async () => ({ data: { scheduledPayments: listed.map((paymentId) => ({ paymentId, scheduledAt })) } }),
    delete: () => Promise.reject(failure),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const payment = { cardId: '7', paymentId: 'p', scheduledAt } as CardScheduledPayment;
  const { error } = await store.dispatch(cardPaymentApi.endpoints.cancelCardScheduledPayment.initiate(payment));
  expect(error !== undefined).toBe(hasFailed);
});
