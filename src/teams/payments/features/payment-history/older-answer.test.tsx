import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import FailedPaymentsScreen from '../failed-payments/screens/FailedPaymentsScreen';
import RetryPaymentOptionScreen from '../failed-payments/screens/RetryPaymentOptionScreen';
import PaymentHistoryScreen from './screens/PaymentHistoryScreen';
import PaymentInformationScreen from './screens/PaymentInformationScreen';
import { usePaymentsQuery } from './use-payments-query';

Object.assign(globalThis, { TextDecoder });

const DUES = { id: 'dues', status: 'Sent', description: 'Dues', amountCents: 200_00 };
const DECLINED = { ...DUES, status: 'Action Required', rawPaymentStatus: 'vaccount2_payment_pending_retry' };
const route = { params: { paymentId: 'dues' } } as never;

async function show(page: ReactNode, store: ReturnType<typeof createAppStore>) {
  renderScreen(store, { Screen: page }, { wrapper: WalletProvider });
  await act(async () => {});
}

/** A notification opens these while the app still holds an answer from before. */
test.each<[string, object[], ReactNode, RegExp, RegExp]>([
  ['a new payment', [], <PaymentInformationScreen key="one" route={route} />, /couldn’t find/, /Dues/],
  ['declined payments', [DUES], <FailedPaymentsScreen key="all" />, /Nothing to resolve/, /^Action required/],
  [
    'a declined payment',
    [DUES],
    <RetryPaymentOptionScreen key="try" route={route} />,
    /Nothing to resolve/,
    /declined/,
  ],
])('the page of %s waits for a newer answer than one without it', async (_, older, page, denial, shown) => {
  let answer: (payments: object[]) => void = () => {};
  let fail: (error: object) => void = () => {};
  const history = jest.fn(
    () =>
      new Promise<object[]>((resolve, reject) => {
        answer = resolve;
        fail = reject;
      }),
  );
  const get = async ({ url }: FetcherRequest) =>
    url.startsWith('/payment/history')
      ? { data: { payments: await history() } }
      : { data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - 60_000);
  const first = store.dispatch(paymentHistoryApi.endpoints.getPaymentHistory.initiate({}));
  answer(older);
  await first;
  now.mockRestore();

  await show(page, store);
  expect(history).toHaveBeenCalledTimes(2);
  expect(screen.queryByText(denial)).toBeNull();
  await act(async () => fail({ status: 500, code: 'DOWN' }));
  expect(screen.queryByText(denial)).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await act(async () => answer([DECLINED]));
  expect(await screen.findAllByText(shown)).not.toEqual([]);
});

test.each([
  ['ledger', { inNetwork: true }, 'Resident ledger'],
  ['mortgage payments', { inNetwork: false, isMortgage: true, loanUuid: 'loan' }, 'Mortgage payments'],
])('a history that a link opens offers the home’s %s, also after a check for a former home', async (_, home, row) => {
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/payment/history')) return { data: { payments: [{ ...DUES, paymentMethod: 'CHECK' }] } };
    return { data: { uuid: 'unit', ...home, creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } };
  };
  await show(<PaymentHistoryScreen />, createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra));
  await screen.findByText(row);
});

test.each([
  [['unit', 'cabin'], 1],
  [['unit', 'unit'], 0],
])('a member of the homes %j finds %i ways from this one’s payments to another’s', async (uuids, ways) => {
  const get = async () => ({
    data: {
      uuid: 'unit',
      payments: [DUES],
      units: uuids.map((uuid) => ({ uuid })),
      maskedUnits: [{ unitUuid: 'found', maskedAddress: '•••' }],
      creditCards: [],
      bankAccounts: [],
      preFetchedCreditCards: [],
    },
  });
  await show(<PaymentHistoryScreen />, createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra));
  await screen.findAllByText('Dues');
  expect(screen.queryAllByText('Payments for another home')).toHaveLength(ways);
});

test.each([
  [DUES, true],
  [DECLINED, true],
  [{ ...DUES, status: 'Failed' }, false],
])('a check with the payment %j can be tracked: %s', async (payment, canTrack) => {
  const check = { ...payment, paymentFlowType: 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK' };
  const get = async () => ({
    data: { payments: [check], creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  await show(<PaymentInformationScreen route={route} />, store);
  await screen.findByText('Dues');
  expect(screen.queryByRole('button', { name: 'Track check' }) !== null).toBe(canTrack);
});

test('a payment that the bank has returned leads to its invoice', async () => {
  const invoices = [{ id: 'late', status: 'open', amountRemainingCents: 225_00 }];
  const get = async () => ({
    data: { payments: [{ ...DUES, status: 'Returned' }], invoices, creditCards: [], bankAccounts: [] },
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  await show(<PaymentInformationScreen route={route} />, store);
  await screen.findByText('You have $225.00 to settle');
  expect(screen.getByRole('button', { name: 'Settle now' })).toBeTruthy();
});

test('a payment can be canceled within seconds although its timeline doesn’t load', async () => {
  jest.useFakeTimers();
  const payment = { ...DUES, status: 'Pending', paymentFlowType: 'OUT_OF_NETWORK_CARDLESS_VENMO' };
  const get = ({ url }: FetcherRequest) =>
    url.endsWith('/venmo-detail')
      ? new Promise(() => {})
      : Promise.resolve({
          data: { payments: [payment], creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
        });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  await show(<PaymentInformationScreen route={route} />, store);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(screen.getByRole('button', { name: 'Cancel payment' })).toBeTruthy();
  jest.useRealTimers();
});

test('payments that couldn’t be read are unknown, not none', async () => {
  const get = () => Promise.reject({ isAxiosError: true, response: { status: 500 } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => usePaymentsQuery(), { wrapper });
  await waitFor(() => expect(result.current.isError).toBe(true));
  expect(result.current.currentData).toBeUndefined();
});

const hang = () => new Promise<never>(() => {});
const fail = () => Promise.reject({ isAxiosError: true, response: { status: 500 } });

test.each([
  ['IN_NETWORK_ACH', 'takes long', hang],
  ['OUT_OF_NETWORK_VENMO', 'takes long', hang],
  ['OUT_OF_NETWORK_VENMO', 'fails', fail],
])(
  'a canceled payment by %s says so, and can’t be canceled again, while reading it again %s',
  async (paymentFlowType, _, readAgain) => {
    const payment = { ...DUES, status: 'Pending', allowedActions: ['CANCEL', 'REPORT'], paymentFlowType };
    const answer = {
      data: { ...payment, payments: [payment], creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
    };
    let isCanceled = false;
    const get = () => (isCanceled ? readAgain() : Promise.resolve(answer));
    async function post() {
      isCanceled = true;
      return { data: {} };
    }
    const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
    setStore(store);
    await show(<PaymentInformationScreen route={route} />, store);
    fireEvent.click(await screen.findByRole('button', { name: 'Cancel payment' }));
    fireEvent.click(await screen.findByText('Yes, cancel payment'));
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    screen.getByText('Canceled');
    expect(screen.queryByRole('button', { name: 'Cancel payment' })).toBeNull();
  },
);
