import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { getAutopayNotice, useAutopayNotice } from './use-autopay-notice';
import type { BillPayCheckout } from './use-bill-pay-checkout';
import { useSendBillPayment } from './use-send-bill-payment';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo() {}, navigation: { isFocused: () => true } }),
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
  expect(JSON.stringify(presentedToasts())).toContain('Your 5,000 points are now $27.50 of rent credit.');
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
