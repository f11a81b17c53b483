import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createPaymentStore } from '../../parts/test-support';
import { getAutopayNotice, useAutopayNotice } from './use-autopay-notice';
import type { BillPayCheckout } from './use-bill-pay-checkout';
import { useSendBillPayment } from './use-send-bill-payment';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo() {}, navigation: { isFocused: () => true, getState() {} } }),
}));
jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => ({}) }));

test('a refusal that the screen explains itself doesn’t hide that the points are rent credit now', async () => {
  const store = createAppStore({} as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const checkout = {
    quote: { method: { id: 31 }, amount: 100, points: 5000, pointsCashValue: 27.5 },
    submitPayment: async (_: unknown, { onError }: { onError: (error: unknown) => boolean }) =>
      void onError({ code: 'LEASE_VERIFICATION_NEEDED' }),
  } as unknown as BillPayCheckout;
  const options = { onRefused: () => true, buildBody() {}, send: async () => ({}) } as never;
  const { result } = renderHook(() => useSendBillPayment(checkout, options), { wrapper });
  await act(() => result.current.pay());
  expect(JSON.stringify(presentedToasts())).toContain('Your 5,000 points are now a credit of $27.50.');
});

test('points stay points until the member has said that they want to send the same amount again', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const onItsWay = { id: '1', status: 'Processing', amountCents: 100_00 };
  const credit = { totalValue: 0 };
  const answers = {
    '/resident/unit': home,
    '/payment/history/v2': { payments: [onItsWay] },
    '/loyalty/user': { availablePoints: 12_000, currentTierName: 'Blue' },
    '/loyalty/points/conversion': { pointsValue: 27.5 },
    '/loyalty/credits/rent': credit,
    '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  };
  const post = jest.fn(async () => ({ data: Object.assign(credit, { totalValue: 27.5 }) }));
  const store = createPaymentStore({ home, answers, post });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const price = { points: 5000, pointsCashValue: 27.5, netPaymentAmount: 72.5, feeAmount: 0, rentCreditAmount: 0 };
  const method = { id: 31, name: 'Checking', achAccount: '4321' };
  const checkout = {
    quote: { ...price, amount: 100, method, unitUuid: 'home' },
    submitPayment: (pay: (consent: object) => Promise<void>, { onError }: { onError: (error: unknown) => boolean }) =>
      pay({}).catch(onError),
    showReceipt() {},
  } as unknown as BillPayCheckout;
  const send = jest.fn(async () => ({}));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useSendBillPayment(checkout, { buildBody() {}, send } as never), { wrapper });
  await act(() => result.current.pay());
  expect(result.current.duplicateSheet.message).toMatch(/^You have a pending payment/);
  expect([post, send].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  await act(async () => result.current.duplicateSheet.confirm());
  await waitFor(() => expect(send).toHaveBeenCalledTimes(1));
  expect(post).toHaveBeenCalledTimes(1);
});

test.each([
  [{ isOn: false, hasFailed: false }, 1],
  [{ isOn: true, hasFailed: false }, 0],
  [{ isOn: false, hasFailed: true }, 0],
])('with an autopay that is %j, a press pays %i times before the notice', (autopay, payments) => {
  const pay = jest.fn();
  const { result } = renderHook(() => useAutopayNotice(getAutopayNotice(autopay), pay));
  act(() => result.current.payAfterNotice());
  expect(pay).toHaveBeenCalledTimes(payments);
});
