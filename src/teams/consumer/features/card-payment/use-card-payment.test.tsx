import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { AxiosError } from 'axios';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { cardPaymentApi } from './requests';
import { type PaymentOrder, useCardPayment } from './use-card-payment';

const NEXT_MONTH = '2030-03-12T12:00:00.000Z';
const order: PaymentOrder = { option: { id: 'FIXED_AMOUNT', amount: 7 }, bankAccountId: '1' };

/** The first key belongs to a payment that has ended as `status`. */
function openFlow(status: string, answerFirst: (record: object) => Promise<unknown>) {
  const record = { paymentId: '1', scheduledAt: NEXT_MONTH, status };
  const keys: string[] = [];
  const post = async ({ body }: { body: { idempotencyKey: string } }) => {
    keys.push(body.idempotencyKey);
    return body.idempotencyKey === keys[0] ? answerFirst(record) : { data: { ...record, status: 'SCHEDULED' } };
  };
  const get = async ({ params }: { params: { idempotencyKey: string } }) => ({
    data: params.idempotencyKey === keys[0] ? [record] : [],
  });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useCardPayment('card', async () => undefined), { wrapper });
  return async (scheduledAt?: string) => (await act(() => result.current.submit({ ...order, scheduledAt }))).kind;
}

test.each([
  ['scheduled again', NEXT_MONTH],
  ['made now instead', undefined],
])('a payment that was canceled after a lost response can be %s', async (_, scheduledAt) => {
  const submit = openFlow('CANCELED', async () => {
    throw new AxiosError('Network Error', 'ERR_NETWORK');
  });
  expect(await submit(NEXT_MONTH)).toBe('unknown');
  // Both tell the member that the earlier one was canceled.
  expect([await submit(scheduledAt), await submit(scheduledAt)]).toEqual(['stopped', 'stopped']);
  expect(await submit(scheduledAt)).toBe('accepted');
});

test('a payment can be tried again after one that the service accepted and then failed', async () => {
  const submit = openFlow('FAILED', async (record) => ({ data: record }));
  expect([await submit(), await submit(), await submit()]).toEqual(['refused', 'stopped', 'accepted']);
});

test('a payment for a later day is in the card’s schedule at once, also when that can’t be read again', async () => {
  const get = jest.fn().mockRejectedValue(new Error('No connection'));
  get.mockResolvedValueOnce({ data: { scheduledPayments: [] } }).mockResolvedValueOnce({ data: [] });
  const post = async () => ({ data: { paymentId: '1', scheduledAt: NEXT_MONTH, status: 'SCHEDULED' } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { getCardScheduledPayments } = cardPaymentApi.endpoints;
  await store.dispatch(getCardScheduledPayments.initiate({ cardId: 'card' }));
  const { result } = renderHook(() => useCardPayment('card', async () => undefined), { wrapper });
  await act(() => result.current.submit({ ...order, scheduledAt: NEXT_MONTH }));
  const { data } = getCardScheduledPayments.select({ cardId: 'card' })(store.getState() as never);
  expect(data?.scheduledPayments).toMatchObject([{ paymentId: '1', paymentType: 'ONE_TIME', amount: 7 }]);
});
