import { setAuthTokens } from '@core/features/auth/state';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import type { FetcherRequest } from '@core/services/network/types';
import type { Attempt } from '@core/services/submission/types';
import { DAY_MS } from '@core/services/time/durations';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { useSubmitBill } from './use-submit-bill';

const HOME = { uuid: 'home', inNetwork: false };
const bank: WalletBankAccount = {
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  bankAccountSource: 'PLAID',
  verificationStatus: 'VERIFIED',
};

const zelkCard = { id: 3, uuid: 'card', brand: 'MASTERCARD', issuer: 'cardless', isZelkCard: true } as WalletAccount;
const fixedAnswers = {
  '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus: 'FROZEN' },
  '/resident/unit': HOME,
  '/loyalty/user': { availablePoints: 12_000, currentTierName: 'Blue' },
  '/loyalty/points/conversion': { pointsValue: 27.5 },
  '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
};

function open(method: WalletAccount = bank) {
  const payments: object[] = [];
  const credit = { totalValue: 0 };
  const answers = { ...fixedAnswers, '/loyalty/credits/rent': credit, '/payment/history/v2': { payments } };
  const purchases = new Set<unknown>();
  let done: string[] = [];
  let lost: string[] = [];

  /** Carries it out, also when nobody gets the response. */
  function carryOut(what: string) {
    done.push(what);
    if (lost[0] === what) {
      lost.shift();
      throw { code: 'ERR_NETWORK' };
    }
  }
  async function post({ extraHeaders }: FetcherRequest) {
    const key = extraHeaders?.['Idempotency-Key'];
    if (!purchases.has(key)) credit.totalValue += 27.5;
    purchases.add(key);
    carryOut('credit');
    return { data: credit };
  }
  const store = createPaymentStore({ home: HOME, answers, post });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useSubmitBill({ screen: 'venmo-checkout' }), { wrapper: providersFor(store) });

  async function press(amount: number, points: number, ...lostResponses: string[]) {
    done = [];
    lost = lostResponses;
    async function send(_: unknown, { idempotencyKey: requestId }: Attempt) {
      payments.push({ id: requestId, requestId, status: 'Processing' });
      carryOut('payment');
      return {};
    }
    const pointsCashValue = points * 0.0055;
    const netPaymentAmount = amount - pointsCashValue;
    const quote = { amount, points, pointsCashValue, netPaymentAmount, feeAmount: 0, rentCreditAmount: 0 };
    const submission = { ...quote, method, unitUuid: 'home' } as RentPaymentQuote;
    await act(() => result.current(submission, { send }, { amount }).catch(() => {}));
    return done;
  }
  return { press, credit, answers };
}

test('points become credit only once nothing speaks against the payment', async () => {
  const { press, credit } = open();
  expect(await press(100, 0, 'payment')).toEqual(['payment']);
  // It turns out that the first one went through.
  expect(await press(90, 5000)).toEqual([]);
  // Credit that was given elsewhere changes the total.
  credit.totalValue = 10;
  expect(await press(90, 5000)).toEqual([]);
  expect(presentedToasts()).toEqual([]);
  credit.totalValue = 0;
  expect(await press(90, 5000)).toEqual(['credit', 'payment']);
});

test('a payment goes on when its points may have become credit by a press whose response was lost', async () => {
  const { press, credit } = open();
  expect(await press(80, 5000, 'credit', 'credit')).toEqual(['credit', 'credit']);
  expect(await press(80, 5000)).toEqual(['credit', 'payment']);
  expect(credit.totalValue).toBe(27.5);
});

test('a payment goes on by itself when only the first response about its points was lost', async () => {
  const { press, credit } = open();
  expect(await press(80, 5000, 'credit')).toEqual(['credit', 'credit', 'payment']);
  expect(credit.totalValue).toBe(27.5);
});

test('points stay points when the Zelk Card is frozen, unless they pay for everything', async () => {
  const { press, credit } = open(zelkCard);
  expect(await press(80, 5000)).toEqual([]);
  expect(credit.totalValue).toBe(0);
  expect(await press(27.5, 5000)).toEqual(['credit', 'payment']);
});

test('points stay points when the phone falls asleep before they become credit', async () => {
  const { press, answers } = open(zelkCard);
  const now = Date.now();
  function wakeUp() {
    jest.spyOn(Date, 'now').mockReturnValue(now + DAY_MS / 3);
    return { ...fixedAnswers['/zelk-card/cards/card'], cardStatus: 'ACTIVE' };
  }
  Object.defineProperty(answers, '/zelk-card/cards/card', { get: wakeUp });
  expect(await press(80, 5000)).toEqual([]);
  jest.restoreAllMocks();
});
