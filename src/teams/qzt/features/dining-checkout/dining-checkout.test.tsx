/*
 * Tests the rules of the dining checkout below the level of whole screens: flags, confirmations,
 * tips, points, ratings and the split of a table. Pure functions are called directly, while hooks
 * run in a small component, with a real store and a stubbed fetcher where they need them. The
 * store keeps tip and points by check, and the hooks fit those choices to the current share. Many
 * tests therefore change the share or the check and then come back, to see that the diner's choice
 * was kept.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { diningApi } from '@core/features/dining/requests';
import type { PaymentBreakdown, TipOption } from '@core/features/dining/rules';
import {
  appliedPointsSelector,
  FIRST_TIP,
  resetDiningCheckout,
  selectDiningCheckout,
  setAppliedPoints,
  setTip,
  startDiningCheckout,
} from '@core/features/dining/state';
import {
  CardNetwork,
  CheckStatus,
  type DiningCheck,
  type DiningPaymentResult,
  SplitType,
  VisitStatus,
} from '@core/features/dining/types';
import { refreshPointsRates } from '@core/features/loyalty/conversion';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { asCents, asPoints } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { Provider } from 'react-redux';
import { toAlreadyPaidConfirmation, toPaidConfirmation } from './confirmation';
import { createSafeUpdatePayload, safeParseFirebaseItem, sanitizeForFirestore } from './live/documents';
import { checkMerchantFeatureFlag } from './merchant-flag';
import { countPaidShares } from './parts/EvenSplitBar';
import { TipSelector } from './parts/tips';
import { StarButton } from './rating';
import { useFittingDiningPoints } from './use-points-calculation';
import { useSplitPaymentValues } from './use-split-payment-values';
import { useTip } from './use-tip';

// A list or a single id limits the flag to the restaurants it names. JSON that names none, such as
// 5, leaves it on, whereas text that can't be parsed turns it off.
test.each([
  ['a list', '["lina","sora"]', true],
  ['a list without it', '["sora"]', false],
  ['a record', '{"first":"lina"}', true],
  ['one id', '"sora"', false],
  ['a number', '5', true],
  ['no JSON', '[lina', false],
])('a flag for some restaurants, named by %s', (_, value, isOn) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  expect(checkMerchantFeatureFlag({ enabled: true, payload: { type: 'json', value } }, 'lina', 'flag')).toBe(isOn);
});

// An enabled flag still needs a restaurant id, even without a payload. A payload that isn't JSON
// doesn't limit it.
test('a flag never holds without a restaurant or a variant, and a plain one holds for all', () => {
  expect(checkMerchantFeatureFlag({ enabled: true }, undefined, 'flag')).toBe(false);
  expect(checkMerchantFeatureFlag({ enabled: false }, 'lina', 'flag')).toBe(false);
  expect(checkMerchantFeatureFlag({ enabled: true, payload: { type: 'string', value: 'x' } }, 'lina', 'flag')).toBe(
    true,
  );
});

describe('the confirmation', () => {
  // The amounts fit together: a share of 50.00 and a tip of 9.00 make 59.00, and 5.00 of credit
  // leaves 54.00 for the card. Of the 100.00 due, 50.00 remains for the others.
  const paid = {
    visit: {
      id: 'visit',
      reservationId: 'reservation',
      merchantId: 'lina',
      merchantName: 'Osteria Lina',
      orderId: 'order',
      status: VisitStatus.InProgress,
      startsAt: '2026-12-26T20:00:00Z',
      partySize: 2,
    },
    check: {
      id: 'check',
      checkState: CheckStatus.OPEN,
      checkAmounts: { subtotalAmountCents: asCents(90_00), requiredTotalAmountCents: asCents(100_00) },
      dueAmountCents: asCents(100_00),
      taxAmountCents: asCents(10_00),
      items: [],
    },
    breakdown: {
      shareCents: asCents(50_00),
      totalCents: asCents(59_00),
      tipCents: asCents(9_00),
      creditCents: asCents(5_00),
      cardCents: asCents(54_00),
    } as PaymentBreakdown,
    points: asPoints(0),
    cards: [],
  };
  // Holds the fields of both kinds of split at once, so each case shows that only those of its own
  // type are copied.
  const split = { itemIds: ['soup'], sharesSelected: 1, numberOfShares: 2 };

  test.each([
    [SplitType.EVEN_SPLIT, { isSplitCheck: true, splitType: 'EVEN_SPLIT', sharesSelected: 1, numOfSplitters: 2 }],
    [SplitType.BY_ITEM, { isSplitCheck: true, splitType: 'BY_ITEM', itemIds: ['soup'] }],
    [SplitType.CUSTOM_AMOUNTS, { isSplitCheck: false }],
  ])('of a payment under %s whose answer has no details states what the screen did', (splitType, expected) => {
    // Without an answer, each amount falls back to the breakdown on the screen. The credit alone
    // is in dollars, hence 5 beside amounts in cents.
    const confirmation = toPaidConfirmation({ ...paid, split: { ...split, splitType } }, undefined);
    expect(confirmation).toMatchObject({ ...expected, total: 59_00, credit: 5, amountPaid: 54_00, amountDue: 50_00 });
    // This is what tells it from a bill that someone else paid.
    expect(confirmation.pointsUsed).toBe(0);
    // `toMatchObject` ignores surplus keys, so the absence of the items needs its own check.
    expect('itemIds' in confirmation).toBe(splitType === SplitType.BY_ITEM);
  });

  test('calls the card that was charged what the checkout called it', () => {
    // The charged card is deliberately not the first, which is the place of the chosen one. It is
    // found by the last four digits in the answer.
    const cards = [
      { issuer: 'thirdparty', cardNumberLastFour: '4242' },
      { issuer: 'cardless', cardNumberLastFour: '0087', isZelkCard: true },
    ] as WalletCreditCard[];
    const result = { methodDetails: { cardPaymentDetails: { network: CardNetwork.MASTERCARD, lastFour: '0087' } } };
    const { cardName } = toPaidConfirmation(
      { ...paid, cards, split: { ...split, splitType: SplitType.NONE } },
      result as DiningPaymentResult,
    );
    expect(cardName).toMatch(/^Zelk Card .*0087$/);
  });

  test('of a bill that someone else paid charges nothing', () => {
    // An even split goes in, yet the result isn't a split check: this confirmation never reads the
    // split.
    const confirmation = toAlreadyPaidConfirmation({ ...paid, split: { ...split, splitType: SplitType.EVEN_SPLIT } });
    expect(confirmation).toMatchObject({ amountDue: 0, amountPaid: 0, estimatedPointsEarned: 0, isSplitCheck: false });
    expect(confirmation).not.toHaveProperty('pointsUsed');
  });
});

test('documents are read with defaults and written without absent values', () => {
  expect(safeParseFirebaseItem({ id: 'soup' })).toMatchObject({ id: 'soup', quantity: 1, selectedBy: null });
  expect(safeParseFirebaseItem(undefined)).toEqual({});
  // An absent property is dropped, but an absent list entry becomes null so that the 2 keeps its
  // position.
  expect(sanitizeForFirestore({ a: 1, b: undefined, c: [undefined, 2] })).toEqual({ a: 1, c: [null, 2] });
  // Null is a value and is written, which clears the selection. No argument means no change, so
  // nothing is written.
  expect([createSafeUpdatePayload(null), createSafeUpdatePayload()]).toEqual([{ selectedBy: null }, {}]);
});

// Paid shares are all shares less the remaining ones: 4 with 1 remaining gives 3. Without a split,
// or under another type, the remaining number is ignored and the result is 0.
test('only an even split has paid shares', () => {
  expect(countPaidShares(4, undefined)).toBe(0);
  expect(countPaidShares(4, { splitType: SplitType.BY_ITEM, numberOfSharesRemaining: 1 })).toBe(0);
  expect(countPaidShares(4, { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 1 })).toBe(3);
});

test('a tip is chosen by its chip, or typed', () => {
  const tipOptions: TipOption[] = [
    { displayName: '18%', tipAmountCents: asCents(18_00) },
    { displayName: '20%', tipAmountCents: asCents(20_00) },
  ];
  const [setSelectedTip, openCustomTipSheet] = [jest.fn(), jest.fn()];
  const selectedTip = tipOptions[1] as TipOption;
  render(<TipSelector {...{ tipOptions, selectedTip, setSelectedTip, openCustomTipSheet }} />);
  // Pressing the chip that is already selected reports nothing.
  fireEvent.click(screen.getByText('20%'));
  expect(setSelectedTip).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('18%'));
  // The chip passes on the whole option, name and amount, not just its label.
  expect(setSelectedTip).toHaveBeenCalledWith(tipOptions[0]);
  fireEvent.click(screen.getByText('Custom'));
  expect(openCustomTipSheet).toHaveBeenCalledTimes(1);
});

// Only the star that equals the rating counts as pressed; star 2 doesn't, although it lies below
// 4. Pressing star 4 reports 0, the cleared rating. The mock changes no state, so star 2 is still
// pressed against a rating of 4 and reports itself.
test('the star of the current rating says so, and clears it when it is pressed', () => {
  const setSelectedNum = jest.fn();
  render([4, 2].map((num) => <StarButton key={num} {...{ num, selectedNum: 4, setSelectedNum }} />));
  expect(screen.getAllByRole('button').map((star) => star.ariaPressed)).toEqual(['true', 'false']);
  for (const star of screen.getAllByRole('button')) fireEvent.click(star);
  expect(setSelectedNum.mock.calls).toEqual([[0], [2]]);
});

test('a tip of one’s own counts until the share is too small for it', () => {
  const check = { checkAmounts: { subtotalAmountCents: 100_00, requiredTotalAmountCents: 100_00 } } as DiningCheck;
  // The state and its setter fill the last two parameters of `useTip`. As the state lives in the
  // rendered component, the typed tip survives the change of share.
  const { result, rerender } = renderHook(({ share }) => useTip(check, asCents(share), ...useState(FIRST_TIP)), {
    initialProps: { share: 100_00 },
  });
  act(() => result.current.setCustomTip(asCents(90_00)));
  expect([result.current.selectedTip.tipAmountCents, result.current.notice]).toEqual([90_00, undefined]);
  // The 90.00 tip now exceeds the share of 50.00, so 20% of the share applies instead, which is
  // 10.00.
  rerender({ share: 50_00 });
  expect(result.current.selectedTip).toEqual({ displayName: '20%', tipAmountCents: 10_00 });
  expect(result.current.notice).toBe('A $90.00 tip is more than your share now, so we set it to 20%.');
});

describe('points on a check', () => {
  // Renders the points hook for a share of 100.00 in a signed-in store. The returned `world` is
  // read at each request, so a test can change the rate or cut the connection midway.
  function openCheck(centsPerPoint: number) {
    const world = { centsPerPoint, isDown: false };
    const get = async ({ url, params = {} }: FetcherRequest) => {
      const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
      // Answered before the connection is checked: the balance of 9000 stays known while the rates
      // are out of reach.
      if (url === '/loyalty/user') return { data: { availablePoints: 9000, currentTierName: 'BLUE' } };
      if (world.isDown) throw { code: 'ERR_NETWORK' };
      // Converts in both directions, with dollars on the service's side and points rounded up. At
      // 2 cents a point, 50.01 becomes 5001 / 2 = 2500.5 and so 2501 points, worth 50.02. The
      // inner rounding removes the fraction that multiplying dollars by 100 can leave.
      return {
        data: {
          pointsValue: (pointAmount * world.centsPerPoint) / 100,
          pointsAmount: Math.ceil(Math.round(dollarAmount * 100) / world.centsPerPoint),
        },
      };
    };
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const { result, rerender } = renderHook((cents: number) => useFittingDiningPoints(asCents(cents)), {
      wrapper,
      initialProps: 100_00,
    });
    return {
      world,
      store,
      check: result,
      apply: (points: number) => act(() => void store.dispatch(setAppliedPoints(asPoints(points)))),
      // Changes the share, waits until the hook has settled on the expected points, then compares
      // their value with the current rate.
      async expectPoints(cents: number, points: number) {
        rerender(cents);
        await waitFor(() => expect(result.current).toMatchObject({ isSettled: true, points }));
        expect(result.current.pointsCents).toBe(points * world.centsPerPoint);
      },
    };
  }

  test('are never worth more than it, however the service rounds', async () => {
    const { apply, expectPoints } = openCheck(2);
    apply(4000);
    // The 2501 points that the service names would be worth a cent more than the share, so one
    // fewer is expected.
    await expectPoints(50_01, 2500);
  });

  test('pay again for the whole one after a smaller share, until the diner chooses others', async () => {
    const { apply, expectPoints } = openCheck(1);
    // The 8000 stay in the store while smaller shares use fewer: 5000 for 50.00, 2500 for 25.00.
    // If the fitted number were stored instead, the whole check could not get its 8000 back.
    apply(8000);
    await expectPoints(50_00, 5000);
    await expectPoints(25_00, 2500);
    await expectPoints(50_00, 5000);
    await expectPoints(100_00, 8000);
    await expectPoints(25_00, 2500);
    // A new choice replaces the 8000 even though it is made at a small share, so the whole check
    // then takes 1000.
    apply(1000);
    await expectPoints(100_00, 1000);

    // Too little for any, and then the diner takes them off by themselves.
    await expectPoints(1_00, 0);
    // Falling to 0 because of the share is not a choice, so the 1000 return. The 0 applied next is
    // one, and stays.
    await expectPoints(100_00, 1000);
    apply(0);
    await expectPoints(100_00, 0);
  });

  test('are valued again once their rate turns out to have changed', async () => {
    const { apply, expectPoints, world, store } = openCheck(1);
    apply(5000);
    await expectPoints(100_00, 5000);
    // At half a cent, 5000 points are worth 25.00 and still fit the check. The number stays the
    // same, so only the comparison of their value in `expectPoints` can notice a stale rate.
    world.centsPerPoint = 0.5;
    // Has to follow the change of rate, since the points are then valued by what the service
    // answers at that moment.
    act(() => void store.dispatch(refreshPointsRates()));
    await expectPoints(100_00, 5000);
  });

  test('stay with the diner while nobody can value them, and pay once they are chosen again', async () => {
    const { apply, check, expectPoints, world } = openCheck(1);
    world.isDown = true;
    apply(5000);
    await waitFor(() => expect(check.current.retry).toBeDefined());
    // Failure counts as settled with no points, so the checkout isn't left waiting and nothing is
    // deducted at an unknown value.
    expect(check.current).toMatchObject({ isSettled: true, points: 0, pointsCents: 0 });
    world.isDown = false;
    // The points are not applied a second time: the 5000 are still in the store, and a successful
    // retry is enough to bring them back.
    await act(async () => void (await check.current.retry?.()));
    await expectPoints(100_00, 5000);
  });
});

test('the tip stays with its check when the diner leaves the checkout and returns, and ends with the payment', () => {
  const store = createAppStore({} as ThunkExtra);
  // Starting a checkout makes that check the current one, so reading a tip also decides which
  // check the next `setTip` belongs to.
  const tipOf = (checkId: string) => {
    store.dispatch(startDiningCheckout(checkId));
    return selectDiningCheckout(store.getState()).tip;
  };
  expect(tipOf('lunch')).toBe(FIRST_TIP);
  // Goes to lunch, which was started last. No tip is a choice of its own and must not be mistaken
  // for the first tip on return.
  store.dispatch(setTip({ name: 'No tip', customCents: asCents(0) }));
  expect(tipOf('dinner')).toBe(FIRST_TIP);
  expect(tipOf('lunch').name).toBe('No tip');
  store.dispatch(resetDiningCheckout('lunch'));
  expect(tipOf('lunch')).toBe(FIRST_TIP);
});

test('a check that is opened over another one leaves it its points, also when that one’s payment is answered late', () => {
  const store = createAppStore({} as ThunkExtra);
  // Like `tipOf` above, this switches the current check before it reads.
  const pointsOf = (checkId: string) => {
    store.dispatch(startDiningCheckout(checkId));
    return appliedPointsSelector(store.getState());
  };
  expect(pointsOf('lunch')).toBe(0);
  store.dispatch(setAppliedPoints(asPoints(5000)));
  expect(pointsOf('dinner')).toBe(0);
  store.dispatch(setAppliedPoints(asPoints(2000)));
  // The entries are evaluated from left to right, so dinner is the current check afterwards.
  expect([pointsOf('lunch'), pointsOf('dinner')]).toEqual([5000, 2000]);
  // Names lunch while dinner is open, as a late answer would. The reset must go by the given id
  // and not by the current check.
  store.dispatch(resetDiningCheckout('lunch'));
  expect([pointsOf('dinner'), pointsOf('lunch')]).toEqual([2000, 0]);
});

test('nobody is asked for the whole check while the table’s split can’t be read', async () => {
  // Every read fails at first, the one of the split included.
  const answer = jest.fn().mockRejectedValue({ code: 'ERR_NETWORK' });
  const store = createAppStore({
    fetcher: { get: answer, put: async () => ({}) },
    handleError() {},
  } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const check = {
    id: 'check',
    checkState: CheckStatus.OPEN,
    checkAmounts: { requiredTotalAmountCents: 100_00 },
    dueAmountCents: 100_00,
    items: [],
  } as unknown as DiningCheck;
  const { result } = renderHook(() => useSplitPaymentValues('order', check), { wrapper });
  // A share of 0 together with the failure means that no price is known, not that nothing is due.
  await waitFor(() => expect(result.current).toMatchObject({ hasFailed: true, shareCents: 0 }));

  // Null is a successful answer that says there is no split, so one diner's share is the whole
  // 100.00.
  answer.mockResolvedValue({ data: null });
  await act(async () => void (await result.current.refetch()));
  await waitFor(() => expect(result.current).toMatchObject({ hasFailed: false, shareCents: 100_00 }));

  // An accepted split that can't be read again isn't refused, and the former one states no price.
  answer.mockRejectedValue({ code: 'ERR_NETWORK' });
  const body = { splitType: SplitType.EVEN_SPLIT, numberOfShares: 2 };
  const change = diningApi.endpoints.setSplitPayment.initiate({ orderId: 'order', checkId: 'check', body });
  // The change itself is accepted by `put`, and only reading the split again fails. That must not
  // surface as an error of the change, or the diner would take an accepted split for a refused
  // one.
  await act(async () => expect(await store.dispatch(change)).not.toHaveProperty('error'));
  // The share of 100.00 from before the change is dropped, because the table is now split in two.
  await waitFor(() => expect(result.current).toMatchObject({ hasFailed: true, shareCents: 0 }));
});
