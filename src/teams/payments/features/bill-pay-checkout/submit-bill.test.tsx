import { setAuthTokens } from '@core/features/auth/state';
import type { WalletBankAccount } from '@core/features/wallet/types';
import type { Attempt } from '@core/services/submission/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { useSubmitBill } from './use-submit-bill';

const HOME = { uuid: 'home', inNetwork: false };
const method: WalletBankAccount = {
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  bankAccountSource: 'PLAID',
  verificationStatus: 'VERIFIED',
};

test('points become credit only once nothing speaks against the payment', async () => {
  const payments: object[] = [];
  const credit = { totalValue: 0 };
  const answers = {
    '/resident/unit': HOME,
    '/loyalty/user': { availablePoints: 5000, currentTierName: 'Blue' },
    '/loyalty/points/conversion': { pointsValue: 27.5 },
    '/loyalty/credits/rent': credit,
    '/payment/history/v2': { payments },
    '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  };
  let done: string[] = [];
  async function post() {
    done.push('credit');
    credit.totalValue += 27.5;
    return { data: credit };
  }
  const store = createPaymentStore({ home: HOME, answers, post });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useSubmitBill({ screen: 'venmo-checkout' }), { wrapper: providersFor(store) });

  async function press(amount: number, points: number, failure?: object) {
    done = [];
    async function send(_: unknown, { idempotencyKey: requestId }: Attempt) {
      done.push('payment');
      payments.push({ id: requestId, requestId, status: 'Processing' });
      if (failure) throw failure;
      return {};
    }
    const pointsCashValue = points * 0.0055;
    const netPaymentAmount = amount - pointsCashValue;
    const quote = { amount, points, pointsCashValue, netPaymentAmount, feeAmount: 0, rentCreditAmount: 0 };
    const submission = { ...quote, method, unitUuid: 'home' } as RentPaymentQuote;
    await act(() => result.current(submission, { send }, { amount }).catch(() => {}));
    return done;
  }

  expect(await press(100, 0, { code: 'ERR_NETWORK' })).toEqual(['payment']);
  // It turns out that the first one went through.
  expect(await press(90, 5000)).toEqual([]);
  // Credit that was given elsewhere changes the total.
  credit.totalValue = 10;
  expect(await press(90, 5000)).toEqual([]);
  expect(presentedToasts()).toEqual([]);
  credit.totalValue = 0;
  expect(await press(90, 5000)).toEqual(['credit', 'payment']);
});
