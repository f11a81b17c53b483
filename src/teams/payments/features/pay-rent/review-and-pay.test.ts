import { readPointsChange } from '@app/shared/loyalty/points-field';
import { earningConfigOf } from '@app/teams/payments/features/payment-method/rewards-config';
import type { WalletAccount } from '@core/features/wallet/types';
import { MIN_STEP_MS, waitAtLeastMinTimeDelay } from '../housing-checkout/progress';
import { earnedPoints, earnsRewards, expectedPoints } from '../payment-method/use-earning-points';

describe('a step of the payment', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    ['an early answer', 300, MIN_STEP_MS],
    ['a late one', 4000, 4000],
  ])('%s is shown after %d ms as after %d', async (_, workMs, shownAfter) => {
    const done = jest.fn();
    const work = new Promise<string>((resolve) => setTimeout(() => resolve('paid'), workMs));
    void waitAtLeastMinTimeDelay(work).then(done);
    await jest.advanceTimersByTimeAsync(shownAfter - 1);
    expect(done).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(done).toHaveBeenCalledWith('paid');
  });

  test('an early failure waits as well, and reaches the caller as it was', async () => {
    const refusal = new Error('refused');
    const unhandled = jest.fn();
    process.on('unhandledRejection', unhandled);
    const failed = jest.fn();
    waitAtLeastMinTimeDelay(Promise.reject(refusal)).catch(failed);
    await jest.advanceTimersByTimeAsync(MIN_STEP_MS - 1);
    expect(failed).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(failed).toHaveBeenCalledWith(refusal);
    expect(unhandled).not.toHaveBeenCalled();
    process.off('unhandledRejection', unhandled);
  });
});

test.each([
  [{ multiplier: 0.5, unit: 'points' }, 200.75, 6.02, 100],
  [{ multiplier: 3, unit: 'Alaska miles', calculateIncludeFee: true }, 200.75, 6.02, 620],
  [{ multiplier: 1, unit: 'points' }, 999.99, 0, 999],
  [{ multiplier: 100, unit: 'miles' }, 1.15, 0, 115],
  [{ multiplier: 1, unit: 'points', feeValue: 0 }, 5000, 0, 0],
])('%j earns on $%d and a fee of $%d: %d', (configuration, net, fee, points) => {
  expect(earnedPoints(configuration, net, fee)).toBe(points);
});

test('the program’s card earns through its cash, and miles are nobody’s points', () => {
  const card = { id: 1, issuer: 'cardless', isZelkCard: true } as WalletAccount;
  expect(expectedPoints({ method: card, netPaymentAmount: 2000, zelkCashAmount: 30 })).toBe(1000);
  for (const cardProduct of ['UNITED_CARD', 'QATAR_AIRWAYS_CARD']) {
    const miles = { id: 2, issuer: 'thirdparty', cardProduct } as WalletAccount;
    expect(expectedPoints({ method: miles, netPaymentAmount: 2000 })).toBe(0);
    expect(earningConfigOf(miles)).toMatchObject({ calculateIncludeFee: true });
  }
});

test.each([
  ['the program’s card with its cash', { issuer: 'cardless', isZelkCard: true }, { zelkCashAmount: 30 }, true],
  ['the program’s card alone', { issuer: 'cardless', isZelkCard: true }, {}, false],
  ['a card that earns miles', { issuer: 'thirdparty', cardProduct: 'UNITED_CARD' }, {}, true],
  ['a bank account', { achAccount: '4321' }, {}, true],
  ['a bank account that rewards leave nothing to pay', { achAccount: '4321' }, { netPaymentAmount: 0 }, false],
])('a payment with %s says that a reward is issued only if one is', (_, account, terms, isRewarded) => {
  const method = { id: 1, ...account } as WalletAccount;
  expect(earnsRewards({ method, netPaymentAmount: 2000, ...terms })).toBe(isRewarded);
});

test.each([
  ['12,345', '1,234', { points: 12_345, isDeleting: false }],
  ['1,23', '1,234', { points: 123, isDeleting: true }],
  ['', '5', { points: 0, isDeleting: true }],
  ['1,250.00', '0', { points: 1250, isDeleting: false }],
])('a points field with "%s" after "%s"', (typed, shown, expected) => {
  expect(readPointsChange(typed, shown)).toEqual(expected);
});
