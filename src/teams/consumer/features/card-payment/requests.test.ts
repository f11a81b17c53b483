import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { cardPaymentApi } from './requests';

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
