import { TextDecoder } from 'node:util';
import { setFlags } from '@core/features/flags/state';
import { getPaymentHistory } from '@core/features/pay-rent/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { paymentHistoryApi } from './requests';
import { alignStatus, isPendingRetry } from './status';

Object.assign(globalThis, { TextDecoder });

const check = {
  id: 'check-1',
  status: 'Submitted',
  paymentFlowType: 'OUT_OF_NETWORK_PHYSICAL_CHECK',
  amountCents: 96050,
};
let asked: FetcherRequest[];
let cancel: { resolve: (answer: unknown) => void; reject: (error: Error) => void };

function open(fields = {}) {
  asked = [];
  const { dispatch, getState } = createAppStore({
    fetcher: {
      async get(request: FetcherRequest) {
        asked.push(request);
        return { data: { payments: [{ ...check, ...fields }] } };
      },
      post: () => new Promise((resolve, reject) => Object.assign(cancel, { resolve, reject })),
    },
    handleError: () => {},
  } as unknown as ThunkExtra);
  const { getPaymentHistory: history, cancelCheckPayment } = paymentHistoryApi.endpoints;
  const shown = () => {
    const [payment] = history.select({})(getState() as never).data?.payments ?? [];
    return payment && alignStatus(payment.status ?? '', payment.paymentFlowType, payment.paymentProgress);
  };
  return { dispatch, getState, history, cancelCheckPayment, shown };
}

beforeEach(() => {
  cancel = { resolve: () => {}, reject: () => {} };
});

test('a canceled check leaves no declined debit to resolve', async () => {
  const { dispatch, getState, history, cancelCheckPayment } = open({
    rawPaymentStatus: 'vaccount2_payment_pending_retry',
  });
  await dispatch(history.initiate({}));
  const toResolve = () =>
    history
      .select({})(getState() as never)
      .data?.payments.filter(isPendingRetry).length;
  expect(toResolve()).toBe(1);
  void dispatch(cancelCheckPayment.initiate('check-1'));
  expect(toResolve()).toBe(0);
});

test('a canceled check shows at once, and as it was when the service refuses', async () => {
  const { dispatch, getState, history, cancelCheckPayment, shown } = open();
  await dispatch(history.initiate({}));
  expect(history.select({})(getState() as never).data?.payments[0]).toMatchObject({
    amountCents: 96050,
    amount: 960.5,
  });
  expect(shown()).toBe('Submitted');

  const refused = dispatch(cancelCheckPayment.initiate('check-1'));
  expect(shown()).toBe('Canceled');
  cancel.reject(new Error('out of reach'));
  await refused;
  expect(shown()).toBe('Submitted');

  const done = dispatch(cancelCheckPayment.initiate('check-1'));
  cancel.resolve({ data: {} });
  await done;
  expect(shown()).toBe('Canceled');
});

test('the flag chooses the version at each request', async () => {
  const { dispatch, history } = open();
  await dispatch(history.initiate({}));
  dispatch(setFlags({ webPaymentHistoryV3: true }));
  await dispatch(history.initiate({}, { forceRefetch: true }));
  const { payload } = await dispatch(getPaymentHistory({ startDate: '2026-01-01' }));
  expect(payload).toMatchObject([{ amount: 960.5 }]);
  expect(asked.map(({ url, params }) => [url, params])).toEqual([
    ['/payment/history/v2', {}],
    ['/payment/history/v3', {}],
    ['/payment/history/v3', { startDate: '2026-01-01' }],
  ]);
});
