import { setAuthTokens } from '@core/features/auth/state';
import { act, cleanup, renderHook, screen } from '@testing-library/react';
import { createPaymentStore, providersFor, showPayment, ZELK_CARD } from '../../parts/test-support';
import VenmoPaymentSuccessScreen from '../bill-pay-venmo/screens/VenmoPaymentSuccessScreen';
import { billPaid } from './state';
import type { BillPayCheckout } from './use-bill-pay-checkout';
import { useSendBillPayment } from './use-send-bill-payment';

const BANK = { id: 31, name: 'Checking', achAccount: '4321' };

test.each([
  ['from a bank account', BANK, true],
  ['by card without Zelk Cash', ZELK_CARD, false],
])('the receipt of a payment %s promises points only if it earns some', async (_, method, earnsPoints) => {
  const home = { uuid: 'home', inNetwork: false };
  const answers = {
    '/resident/unit': home,
    '/loyalty/credits/rent': { totalValue: 0 },
    '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  };
  const store = createPaymentStore({ home, answers });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const price = { amount: 1000, netPaymentAmount: 1000, feeAmount: 0, points: 0, rentCreditAmount: 0 };
  const checkout = {
    quote: { ...price, method, unitUuid: 'home' },
    submitPayment: (pay: (consent: object) => Promise<void>) => pay({}),
    showReceipt: (receipt: Parameters<typeof billPaid>[0]) => store.dispatch(billPaid(receipt)),
  } as unknown as BillPayCheckout;
  const options = { receiptScreen: 'VenmoPaymentSuccess', recipient: 'Ada', buildBody() {}, send: async () => ({}) };
  const { result } = renderHook(() => useSendBillPayment(checkout, options as never), { wrapper: providersFor(store) });
  await act(() => result.current.pay());
  cleanup();
  showPayment(store, VenmoPaymentSuccessScreen);
  await screen.findByText(/Please allow 24-48 hours/);
  expect(screen.queryByText(/points to be deposited/) !== null).toBe(earnsPoints);
});
