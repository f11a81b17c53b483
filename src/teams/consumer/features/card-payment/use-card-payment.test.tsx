import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { AxiosError } from 'axios';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type PaymentOrder, useCardPayment } from './use-card-payment';

test.each([
  ['scheduled again', '2030-03-12T12:00:00.000Z'],
  ['made now instead', undefined],
])('a payment that was canceled after a lost response is %s, under a key of its own', async (_, scheduledAt) => {
  const canceled = { paymentId: '1', scheduledAt: '2030-03-12T12:00:00.000Z', status: 'CANCELED' };
  const keys: string[] = [];
  const post = async ({ body }: { body: { idempotencyKey: string } }) => {
    keys.push(body.idempotencyKey);
    if (keys.length === 1) throw new AxiosError('Network Error', 'ERR_NETWORK');
    return { data: { ...canceled, status: 'SCHEDULED' } };
  };
  const get = async ({ params }: { params: { idempotencyKey: string } }) => ({
    data: params.idempotencyKey === keys[0] ? [canceled] : [],
  });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useCardPayment('card', async () => undefined), { wrapper });
  const order: PaymentOrder = { option: { id: 'FIXED_AMOUNT', amount: 7 }, bankAccountId: '1' };
  const submit = (at?: string) => act(() => result.current.submit({ ...order, scheduledAt: at }));

  expect(await submit(canceled.scheduledAt)).toMatchObject({ kind: 'unknown' });
  // Both tell the member that the earlier one was canceled.
  expect(await submit(scheduledAt)).toMatchObject({ kind: 'stopped' });
  expect(await submit(scheduledAt)).toMatchObject({ kind: 'stopped' });
  expect(await submit(scheduledAt)).toMatchObject({ kind: 'accepted' });
  expect(new Set(keys).size).toBe(2);
});
