import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { forgetZelkCash, KeptCashProvider } from '@core/features/checkout/KeptCashProvider';
import { checkSchema } from '@core/features/dining/schemas';
import {
  setAppliedCredits,
  setAppliedPoints,
  setCustomAmountCents,
  setSplitType,
  setTip,
  startDiningCheckout,
} from '@core/features/dining/state';
import { type DiningVisit, SplitType, VisitStatus } from '@core/features/dining/types';
import { availablePointsSelector } from '@core/features/loyalty/selectors';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, asDollars, asPoints, formatCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { keepPaidByNumber } from '../paid-by-number';
import { keepTabCard } from '../tab-card';
import { Checkout } from './Checkout';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useFocusEffect: () => {},
  useIsFocused: () => true,
}));
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => () => {},
  useRefusalNotice: () => () => {},
}));
jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: Record<string, ReactNode>) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
jest.mock('../merchant-flag', () => ({ useFeatureFlagForMerchant: () => true }));
jest.mock('../pos-requests', () => ({ postGetBonusPoints: async () => ({ data: { points: 60 } }) }));
jest.mock('./RideHome', () => ({ RideHome: () => <p>The form for a ride</p>, RideAfterMeal: () => null }));
jest.mock('./SplitSheet', () => ({ SplitSheet: () => null }));

const visit: DiningVisit = {
  id: 'visit',
  merchantId: 'lina',
  merchantName: 'Osteria Lina',
  orderId: 'order',
  status: VisitStatus.InProgress,
};

const toCheck = (cents: number) =>
  checkSchema(
    {
      id: 'check',
      checkState: 'open',
      checkAmounts: { subtotalAmountCents: cents, requiredTotalAmountCents: cents },
      dueAmountCents: cents,
      taxAmountCents: 0,
    },
    '',
  );

function setUp(cents: number, answers: Record<string, unknown> = {}, own: Partial<DiningVisit> = {}) {
  const get = async ({ url, params }: FetcherRequest) => {
    const answer = answers[url];
    return { data: (await (typeof answer === 'function' ? answer(params) : answer)) ?? null };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const openCheck = () => {
    const check = (
      <KeptCashProvider usecase={ZelkCashUseCase.DINING} purchaseId="check">
        <Checkout visit={{ ...visit, ...own }} check={toCheck(cents)} />
      </KeptCashProvider>
    );
    return renderScreen(store, { check }, { wrapper: WalletProvider });
  };
  return { store, openCheck };
}

test('a check without anything on it asks nobody for a share', async () => {
  setUp(0).openCheck();
  await screen.findByText('There’s nothing to pay right now');
  expect(screen.queryByText('Choose your share')).toBeNull();
});

const card = {
  id: 7,
  uuid: 'c7',
  alias: 'Everyday',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '4242',
  issuer: 'thirdparty',
  thirdPartyCardType: 'CREDIT_CARD',
};

test('a dining credit that couldn’t be read doesn’t count as $0.00', async () => {
  const user = { availablePoints: 0, currentTierName: 'BLUE' };
  const { store, openCheck } = setUp(50_00, { '/loyalty/user': user });
  const { unmount } = openCheck();
  await waitFor(() => expect(availablePointsSelector(store.getState())).toBe(0));
  await screen.findByText('Choose what to use on this check');
  unmount();
  setUp(50_00, { '/loyalty/user': user, '/neighborhood/user/credits': [{ value: 10 }] }).openCheck();
  await screen.findByText('$10.00 available');
});

test('a check can’t be paid before the member sees the card and what the restaurant gives them', async () => {
  let answerRewards = (_: unknown) => {};
  setUp(50_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/merchant/lina/loyalty/rewards': new Promise((resolve) => (answerRewards = resolve)),
  }).openCheck();
  const button = await screen.findByRole('button', { name: 'Pay $60.00' });
  expect(button.getAttribute('aria-busy')).toBe('true');
  answerRewards({ rewards: [{ walletCode: 'a', rewardName: 'Free dessert' }] });
  await screen.findByText('1 to use on this check');
  expect(button.getAttribute('aria-busy')).not.toBe('true');
});

test('a share can’t be paid while the app finds out how many are left', async () => {
  const SPLIT = '/public/pos/orders/order/checks/check/split-payment';
  const splitWith = (numberOfSharesRemaining: number) => ({ splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining });
  const answers: Record<string, unknown> = {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    [SPLIT]: splitWith(2),
  };
  const { openCheck } = setUp(50_00, answers);
  const { unmount } = openCheck();
  const isBusy = (name: string) => screen.getByRole('button', { name }).getAttribute('aria-busy') === 'true';
  await waitFor(() => expect(isBusy('Pay $30.00')).toBe(false));
  unmount();
  const split = Promise.withResolvers<object>();
  answers[SPLIT] = split.promise;
  openCheck();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(isBusy('Pay $30.00')).toBe(true);
  split.resolve(splitWith(1));
  await waitFor(() => expect(isBusy('Pay $60.00')).toBe(false));
});

test('whoever looks elsewhere in the app still pays with Zelk Cash, until the check is paid', async () => {
  const { store, openCheck } = setUp(50_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/v1/checkout/zelk-cash': { zelkCashBalanceCents: 30_00, eligibleToUseAmountCents: 30_00 },
  });
  const { unmount } = openCheck();
  await screen.findByText('$30.00 available');
  fireEvent.click(screen.getByRole('switch', { name: 'Use Zelk Cash' }));
  await screen.findByText('$30.00 of your Zelk Cash');
  unmount();

  openCheck();
  await act(async () => {});
  screen.getByText('$30.00 of your Zelk Cash');
  act(() => void store.dispatch(forgetZelkCash('check')));
  await screen.findByText('$30.00 available');
});

test('a bar tab is paid with the card that opened it, and not with the first one', async () => {
  const other = { ...card, id: 8, uuid: 'c8', alias: 'Nights out', cardNumberLastFour: '1881' };
  keepTabCard({ orderId: 'order', cardId: 8 });
  // At the next bar, before this tab is closed.
  keepTabCard({ orderId: 'next-order', cardId: card.id });
  setUp(50_00, { '/wallet': { creditCards: [card, other], bankAccounts: [], preFetchedCreditCards: [] } }).openCheck();
  await screen.findAllByText(/Nights out/);
  expect(screen.queryByText(/Everyday/)).toBeNull();
});

test('a member is told what their card earns, and nothing of one that they don’t have', async () => {
  const earned = 'For paying at Osteria Lina with this card';
  const wallet = (creditCards: object[]) => ({
    '/wallet': { creditCards, bankAccounts: [], preFetchedCreditCards: [] },
  });
  const { unmount } = setUp(50_00, wallet([card])).openCheck();
  await screen.findByText(earned);
  unmount();
  setUp(50_00, wallet([])).openCheck();
  await screen.findAllByText('Add a card');
  await expect(screen.findByText(earned, undefined, { timeout: 600 })).rejects.toThrow();
});

test('points stay on a check while nobody knows the member’s share', async () => {
  const { store, openCheck } = setUp(50_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/public/pos/orders/order/checks/check/split-payment': { splitType: SplitType.CUSTOM_AMOUNTS },
    '/loyalty/points/conversion': { pointsValue: 10, pointsAmount: 0 },
  });
  store.dispatch(startDiningCheckout('check'));
  store.dispatch(setAppliedPoints(asPoints(1000)));
  openCheck();
  fireEvent.click(await screen.findByText('Choose your share'));
  act(() => void store.dispatch(setCustomAmountCents(asCents(20_00))));
  // With the usual tip.
  await screen.findByText('Pay $14.00');
});

test('a diner who takes a credit off gets no more points than they applied with it', async () => {
  const { store, openCheck } = setUp(50_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/loyalty/user': { availablePoints: 8000, currentTierName: 'BLUE' },
    '/neighborhood/user/credits': [{ value: 60 }],
    '/loyalty/points/conversion': { pointsValue: 10, pointsAmount: 0 },
  });
  store.dispatch(startDiningCheckout('check'));
  store.dispatch(setAppliedPoints(asPoints(1000)));
  openCheck();
  await screen.findByText('Pay $50.00');
  // The credit pays for everything.
  act(() => void store.dispatch(setAppliedCredits(asDollars(60))));
  await screen.findByText('$60.00 credit');
  fireEvent.click(screen.getByText('Points and credit'));
  fireEvent.click(await screen.findByText('$60.00 dining credit'));
  expect(screen.getByRole('switch', { name: 'Pay with points' }).getAttribute('aria-checked')).toBe('false');
  fireEvent.click(screen.getByText('Apply'));
  await screen.findByText('Pay $60.00');
  await act(async () => {});
  screen.getByText('Pay $60.00');
});

test('points that couldn’t be valued pay once the diner applies them again', async () => {
  let isDown = true;
  const { store, openCheck } = setUp(50_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/loyalty/user': { availablePoints: 8000, currentTierName: 'BLUE' },
    '/loyalty/points/conversion'() {
      if (isDown) throw { code: 'ERR_NETWORK' };
      return { pointsValue: 10, pointsAmount: 6000 };
    },
  });
  store.dispatch(startDiningCheckout('check'));
  store.dispatch(setAppliedPoints(asPoints(1000)));
  openCheck();
  await screen.findByText('We couldn’t use your points. Please choose them again.');
  // Until then the card can’t pay in their place.
  screen.getByText('Choose your points again');
  isDown = false;
  fireEvent.click(screen.getByText('Points and credit'));
  // They are still on, so that whoever changes something else here doesn’t lose them.
  await screen.findByText('1,000 points · $10.00 off');
  fireEvent.click(screen.getByText('Apply'));
  await screen.findByText('Pay $50.00');
});

test.each([1, 2])('a check takes what the diner last chose for it, as far as it goes (%i)', async (seed) => {
  let state = seed * 7919;
  const upTo = (most: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % (most + 1);
  };
  const wait = () => new Promise((resolve) => setTimeout(resolve, upTo(4)));
  const { store, openCheck } = setUp(100_00, {
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
    '/public/pos/orders/order/checks/check/split-payment': { splitType: SplitType.CUSTOM_AMOUNTS },
    '/loyalty/user': { availablePoints: 8000, currentTierName: 'BLUE' },
    '/neighborhood/user/credits': [{ value: 15 }],
    async '/v1/checkout/zelk-cash'() {
      await wait();
      return { zelkCashBalanceCents: 5_00, eligibleToUseAmountCents: 5_00 };
    },
    async '/loyalty/points/conversion'({ pointAmount = 0, dollarAmount = 0 }: Record<string, number>) {
      await wait();
      return { pointsValue: pointAmount / 100, pointsAmount: Math.round(dollarAmount * 100) };
    },
  });
  const chosen = { share: 60_00, points: 0, credit: 0, isCashOn: false };
  store.dispatch(startDiningCheckout('check'));
  store.dispatch(setTip({ name: 'No tip', customCents: asCents(0) }));
  store.dispatch(setCustomAmountCents(asCents(chosen.share)));
  let page = openCheck();
  await screen.findByText('$5.00 available');

  const moves = [
    () => {
      chosen.share = 1_00 + upTo(99_00);
      store.dispatch(setCustomAmountCents(asCents(chosen.share)));
    },
    () => {
      chosen.points = upTo(2) === 0 ? 0 : 150 + upTo(7000);
      store.dispatch(setAppliedPoints(asPoints(chosen.points)));
    },
    () => {
      chosen.credit = 15_00 - chosen.credit;
      store.dispatch(setAppliedCredits(asDollars(chosen.credit / 100)));
    },
    () => {
      page.unmount();
      store.dispatch(startDiningCheckout('another check'));
      store.dispatch(setAppliedPoints(asPoints(upTo(5000))));
      page = openCheck();
    },
  ];
  const cashSwitch = () => screen.getByLabelText('Use Zelk Cash');
  const isCashOn = () => cashSwitch().getAttribute('aria-checked') === 'true';
  function nameAction() {
    const afterCredit = Math.max(0, chosen.share - chosen.credit);
    const points = Math.min(chosen.points, afterCredit);
    const afterPoints = afterCredit - (points < 150 ? 0 : points);
    const due = afterPoints - (chosen.isCashOn ? Math.min(5_00, afterPoints) : 0);
    return due > 0 ? `Pay ${formatCents(asCents(due))}` : 'Confirm payment';
  }
  /** The button while it can be pressed. */
  const readAction = () => {
    const button = screen.getByText(/^(Pay \$|Confirm payment)/).closest('button');
    return button?.getAttribute('aria-busy') === 'true' ? undefined : button?.textContent;
  };
  for (let turn = 0; turn < 20; turn += 1) {
    for (let changes = upTo(2); changes >= 0; changes -= 1) {
      await act(async () => moves[upTo(moves.length - 1)]?.());
      expect([undefined, nameAction()]).toContain(readAction());
    }
    expect(isCashOn()).toBe(chosen.isCashOn);
    if (upTo(3) === 0) fireEvent.click(cashSwitch());
    chosen.isCashOn = isCashOn();
    await waitFor(() => expect(readAction()).toBe(nameAction()));
  }
});

test.each([
  ['who hasn’t paid yet is offered a ride', 0, true],
  ['who pays another share is offered none that would wait for it', 20_00, false],
])('a member %s', async (_, cents, isOffered) => {
  const { store, openCheck } = setUp(50_00, {}, { paidAmountCents: asCents(cents) });
  store.dispatch(startDiningCheckout('check'));
  openCheck();
  act(() => void store.dispatch(setSplitType(SplitType.REMAINING_BALANCE)));
  await screen.findByText(/^Pay \$/);
  expect(screen.queryByText('The form for a ride') !== null).toBe(isOffered);
});

test('whoever has paid their share by the check’s number, and signed in since, isn’t asked for another one', async () => {
  keepPaidByNumber('check');
  setUp(50_00).openCheck();
  await screen.findByText('Pay another share');
  screen.getByText('You’ve paid your share. Left for your table');
  expect(screen.queryByText('The form for a ride')).toBeNull();
});
