/*
 * Checks how Zelk Cash follows the member's choices in the housing checkout, and that no quote
 * carries a stale amount meanwhile. `openCheckout` builds a real store over a fake fetcher, with a
 * rent of $1,000 and $50 of usable cash. Tests then mount hooks or components in separate trees
 * that share this store, change it by dispatch or click, and compare the net payment or the text
 * on screen. Most sums rest on one rule: cash pays 3% of the rent, up to $50 and up to what is
 * left to pay.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { pointsApplied, setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { selectNetPayment, selectPaymentZelkCashEnabled } from '@core/features/payment-checkout/selectors';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { asCents, asDollars, asPoints, ZERO_CENTS } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { ZELK_CARD as card } from '../../parts/test-support';
import { RewardsContent } from '../pay-rent/parts/earned-rewards';
import { PaymentCheckoutInfo, ZelkCardReminder } from '../payment-method/parts/PaymentCheckoutInfo';
import { HousingCashProvider } from './HousingCashProvider';
import { useRentPaymentQuote } from './submission/use-rent-payment-quote';
import { useIsRentZelkCashAwaited } from './use-rent-zelk-cash';

const bank: WalletAccount = {
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  verificationStatus: 'VERIFIED',
  defaultAccount: true,
};

/**
 * Differs from the other card in its ids, by which the fake fetcher knows to answer that none of
 * the cash can be used.
 */
const CARD_WITHOUT_CASH: WalletAccount = { ...card, id: 22, uuid: 'c22' };

/** A checkout whose review the member leaves and comes back to. */
async function openCheckout(
  cardStatus = 'ACTIVE',
  earnOption: string | null = 'FLEXIBLE',
  untilCashIsReady = async () => {},
) {
  const answers: Record<string, unknown> = {
    '/zelk-card/cards/c21': { cardId: 'c21', accountId: 'account', cardStatus },
    '/zelk-card/cards/c21/account/settings': earnOption && [{ key: 'rewards.earn_option', value: earnOption }],
    '/loyalty/credits/rent': { totalValue: 0 },
    '/wallet': { bankAccounts: [bank], creditCards: [card], preFetchedCreditCards: [] },
  };
  const get = async ({ url, params }: FetcherRequest) => {
    // A null entry counts as no answer. With `earnOption` null the settings request therefore
    // falls through to the cash answer below, which is not a list of settings.
    if (answers[url]) return { data: answers[url] };
    // Holds back the cash answer alone, so a test can delay it or make it fail while card, credit
    // and wallet answer at once.
    await untilCashIsReady();
    const eligibleToUseAmountCents = params?.creditCardId === CARD_WITHOUT_CASH.id ? 0 : 5000;
    return { data: { zelkCashBalanceCents: 5000, eligibleToUseAmountCents } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'a', accessToken: 'b' }));
  // The wallet is loaded before anything is rendered, so both payment methods are in the store
  // from the start.
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  store.dispatch(setPaymentAmountInCents(asCents(100_000)));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <HousingCashProvider>{children}</HousingCashProvider>
    </Provider>
  );
  // Keeps one provider mounted for the whole test while reviews, each in a tree of its own, come
  // and go.
  renderHook(() => null, { wrapper });
  const review = (method: WalletAccount) => {
    store.dispatch(setPaymentMethod(method));
    const { result, unmount } = renderHook(
      () => {
        useIsRentZelkCashAwaited();
        return { ...useZelkCheckoutContext().zelkCash, ...useZelkCheckoutActions() };
      },
      { wrapper },
    );
    // Waits 20 ms of real time for requests and effects to finish. It serves checks that something
    // stayed off or absent, where `waitFor` could pass at once, before a late answer had its
    // chance to change it.
    const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    // `cash` is a function because `result.current` is replaced on each render; a value taken once
    // would go stale.
    return { cash: () => result.current, settle, goBack: unmount };
  };
  return { store, review, wrapper };
}

test('Zelk Cash is on until the member switches it off, which outlasts a look at the other methods', async () => {
  const { store, review } = await openCheckout();
  const first = review(card);
  // 3% of 100,000 cents is 3000, below the 5000 that the card may use.
  await waitFor(() => expect(first.cash()).toMatchObject({ isEnabled: true, amount: 3000 }));
  first.goBack();

  const withBank = review(bank);
  await withBank.settle();
  // The bank account turns cash off in the store, but that must not count as the member's choice:
  // the card below gets it back.
  expect(selectPaymentZelkCashEnabled(store.getState())).toBe(false);
  withBank.goBack();

  const again = review(card);
  await waitFor(() => expect(again.cash().isEnabled).toBe(true));
  act(() => again.cash().setZelkCash({ isEnabled: false, amount: ZERO_CENTS }));
  again.goBack();

  const last = review(card);
  await last.settle();
  expect(last.cash().isEnabled).toBe(false);
});

test('Zelk Cash pays again once the member is back from another method that they tried on the review', async () => {
  const { store, review } = await openCheckout();
  const { cash, settle } = review(card);
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  // The method changes while the same review stays mounted, unlike in the test above, where the
  // member leaves it each time.
  act(() => void store.dispatch(setPaymentMethod(bank)));
  await settle();
  expect(selectNetPayment(store.getState()).netPaymentAmountInCents).toBe(100_000);
  act(() => void store.dispatch(setPaymentMethod(card)));
  await waitFor(() => expect(selectNetPayment(store.getState()).netPaymentAmountInCents).toBe(97_000));
});

test.each([true, false])(
  'nobody pays before Zelk Cash that is switched on by itself has come (it comes: %p)',
  async (comes) => {
    let end = () => {};
    // A promise runs its executor at once, so `end` is the real resolve or reject before anything
    // can call it.
    const isCashReady = new Promise<void>(
      (resolve, reject) => (end = comes ? resolve : () => reject(new Error('down'))),
    );
    const { review, wrapper } = await openCheckout('ACTIVE', 'FLEXIBLE', () => isCashReady);
    const { settle } = review(card);
    const { result } = renderHook(useRentPaymentQuote, { wrapper });
    await settle();
    expect(result.current.quote).toBeUndefined();
    end();
    // When cash fails to load the quote still comes, at the full 1000, so a failed request doesn't
    // block the payment for good.
    await waitFor(() => expect(result.current.quote?.netPaymentAmount).toBe(comes ? 970 : 1000));
  },
);

// For 200,000 cents 3% would be 6000, so the cap of 5000 applies and 195,000 cents are left, which
// is 1950 dollars.
test.each([
  ['a higher amount', setPaymentAmountInCents(asCents(200_000)), 1950],
  ['a card that can’t use any', setPaymentMethod(CARD_WITHOUT_CASH), 1000],
])('nobody can pay before Zelk Cash has followed %s', async (_, change, expected) => {
  const { store, review, wrapper } = await openCheckout();
  review(card);
  const payable = new Set<number | undefined>();
  // Records the net amount on every render, so a wrong quote that shows for one render is caught
  // as well.
  renderHook(() => payable.add(useRentPaymentQuote().quote?.netPaymentAmount), { wrapper });
  await waitFor(() => expect(payable).toContain(970));
  payable.clear();
  act(() => void store.dispatch(change));
  await waitFor(() => expect(payable).toContain(expected));
  // Undefined means that payment had to wait, which is allowed. Another number is not: 1970, the
  // new rent less the old cash of 30, would fail the test.
  payable.delete(undefined);
  expect([...payable]).toEqual([expected]);
});

test.each([1, 2])('the Zelk Card is charged what the member’s last choices leave of the rent (%i)', async (seed) => {
  let state = seed * 7919;
  // Gives a number from 0 to `most`, both included, from a stream fixed by the seed. Seed 1 starts
  // at 7919, and its first step makes the state 382,258,049, from which `upTo(4)` gives 4. The
  // products stay far below the largest exact integer.
  const upTo = (most: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % (most + 1);
  };
  // Draws a delay of 0 to 4 ms, so cash answers can arrive between or after later changes.
  const untilCashIsReady = () => new Promise<void>((resolve) => setTimeout(resolve, upTo(4)));
  const { store, wrapper } = await openCheckout('ACTIVE', 'FLEXIBLE', untilCashIsReady);
  // The test's own record of the choices, from which `charge` works out the expected sum without
  // asking the store.
  const chosen = { cents: 1000_00, method: card as WalletAccount, pointsCents: 0, isCashOn: true };
  store.dispatch(setPaymentMethod(card));
  const { result } = renderHook(() => ({ ...useRentPaymentQuote(), ...useZelkCheckoutActions() }), { wrapper });
  const moves = [
    () => {
      chosen.cents = 500_00 + upTo(2000_00);
      // Points worth more than the new rent are expected to be dropped whole, not cut down: $900
      // of points on a rent of $600 become 0.
      if (chosen.pointsCents > chosen.cents) chosen.pointsCents = 0;
      store.dispatch(setPaymentAmountInCents(asCents(chosen.cents)));
    },
    () => {
      chosen.method = chosen.method === card ? CARD_WITHOUT_CASH : card;
      store.dispatch(setPaymentMethod(chosen.method));
    },
    () => {
      // The first factor is 0 or 1, so a draw may also take the points away.
      chosen.pointsCents = upTo(1) * upTo(chosen.cents);
      const cashValue = asDollars(chosen.pointsCents / 100);
      store.dispatch(pointsApplied({ points: asPoints(chosen.pointsCents * 2), cashValue }));
    },
    () => {
      chosen.isCashOn = !chosen.isCashOn;
      // The amount is zero even when cash is switched on, so the checkout has to work out the real
      // amount by itself.
      result.current.setZelkCash({ isEnabled: chosen.isCashOn, amount: ZERO_CENTS });
    },
  ];
  // The 3% is taken of the whole rent, not of what points leave. With $1,000 of rent and $500 in
  // points, 500 is left, cash pays 30 and the card is charged 470. With $990 in points just 10 is
  // left, so cash pays 10 and the charge is 0.
  function charge() {
    const left = Math.max(0, chosen.cents - chosen.pointsCents);
    const canUseCash = chosen.isCashOn && chosen.method === card;
    return (left - (canUseCash ? Math.min(left, Math.round(chosen.cents * 0.03), 50_00) : 0)) / 100;
  }
  for (let turn = 0; turn < 30; turn += 1) {
    // Makes one to three changes in a turn without waiting for answers between them, so requests
    // can overlap.
    for (let changes = upTo(2); changes >= 0; changes -= 1) {
      await act(async () => void moves[upTo(moves.length - 1)]?.());
      // After a change the quote is either withheld or already right; the `waitFor` after the loop
      // then demands that it does come.
      expect([undefined, charge()]).toContain(result.current.quote?.netPaymentAmount);
    }
    await waitFor(() => expect(result.current.quote?.netPaymentAmount).toBe(charge()));
  }
});

test.each([false, true])('the switch is offered (card that earns on housing alone: %p)', async (isTierCard) => {
  const { review, wrapper } = await openCheckout();
  const { cash } = review(card);
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  render(<RewardsContent summary={{ points: 500 }} isTierCard={isTierCard} cardProductId="Zelk Card" />, { wrapper });
  await act(async () => void fireEvent.click(screen.getByRole('switch')));
  // The switch was clicked in one tree and `cash` reads from another, so the choice has to reach
  // both.
  expect(cash().isEnabled).toBe(false);
});

test('Zelk Cash isn’t sent with a card that can’t use any, and pays again with one that can', async () => {
  const { store, review, wrapper } = await openCheckout();
  const { cash } = review(card);
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  render(<RewardsContent summary={{ points: 0 }} />, { wrapper });
  // Reads the store rather than a hook, as a submission from the store would see it.
  const sent = () => {
    const state = store.getState();
    return [selectPaymentZelkCashEnabled(state), selectNetPayment(state).netPaymentAmountInCents];
  };
  await screen.findByText('$30.00 of your Zelk Cash');
  expect(sent()).toEqual([true, 97_000]);
  act(() => void store.dispatch(setPaymentMethod(CARD_WITHOUT_CASH)));
  await waitFor(() => expect(sent()).toEqual([false, 100_000]));
  expect(screen.queryByText('$30.00 of your Zelk Cash')).toBeNull();
  act(() => void store.dispatch(setPaymentMethod(card)));
  await screen.findByText('$30.00 of your Zelk Cash');
  expect(sent()).toEqual([true, 97_000]);
});

test('Zelk Cash promises no points while points pay everything, and pays again once they don’t', async () => {
  const { store, review, wrapper } = await openCheckout();
  const { cash } = review(card);
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  render(<RewardsContent summary={{ points: 0 }} />, { wrapper });
  // The number of points stays the same throughout; the cash value alone decides what is left to
  // pay.
  const applyPoints = (cashValue: number) =>
    act(async () => void store.dispatch(pointsApplied({ points: asPoints(90_000), cashValue: asDollars(cashValue) })));
  await applyPoints(1000);
  await screen.findByText('Your points and credit cover it all');
  expect(screen.queryByText(/of your Zelk Cash/)).toBeNull();
  // Leaves $10 of the rent, less than the 30 that 3% would allow, so cash is held to 10. With 500
  // applied it is back at 30.
  await applyPoints(990);
  await screen.findByText('$10.00 of your Zelk Cash');
  await applyPoints(500);
  await screen.findByText('$30.00 of your Zelk Cash');
});

test('the ways to pay promise no points from Zelk Cash that the member has switched off', async () => {
  const { review, wrapper } = await openCheckout();
  const { cash } = review(card);
  render(<PaymentCheckoutInfo zelkCard={card} />, { wrapper });
  await screen.findByText('Earn 1,000 points on this payment with $30.00 of your Zelk Cash.');
  // Waits until cash has come on by itself, so that switching it off is a real change.
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  act(() => cash().setZelkCash({ isEnabled: false, amount: ZERO_CENTS }));
  await screen.findByText(/^Zelk Cash is off, so this payment earns nothing\./);
});

// A null option stands for a card whose way of earning isn't known, and the text may not claim
// that such a card earns nothing.
test.each([
  ['earns', 'HOUSING_ONLY'],
  ['may earn', null],
])('a card that %s on housing by itself isn’t said to earn nothing without Zelk Cash', async (_, earnOption) => {
  const { review, wrapper } = await openCheckout('ACTIVE', earnOption);
  const { cash } = review(card);
  render(<PaymentCheckoutInfo zelkCard={card} />, { wrapper });
  await screen.findByText('Earn 1,000 points on this payment with $30.00 of your Zelk Cash.');
  await waitFor(() => expect(cash().isEnabled).toBe(true));
  act(() => cash().setZelkCash({ isEnabled: false, amount: ZERO_CENTS }));
  await screen.findByText('Zelk Cash is off. You can turn it on before you pay.');
});

test('a frozen Zelk Card is not advertised, and says why it can’t pay while there is something to charge', async () => {
  const { store, wrapper } = await openCheckout('FROZEN');
  // The bank account is the chosen method, so the message about the frozen card appears without
  // that card being selected.
  store.dispatch(setPaymentMethod(bank));
  render(<ZelkCardReminder zelkCard={card} />, { wrapper });
  render(<PaymentCheckoutInfo zelkCard={card} />, { wrapper });
  await screen.findByText('Your Zelk Card can’t pay while it’s frozen.');
  await waitFor(() => expect(screen.queryByText(/^Your Zelk Card earns/)).toBeNull());
  // Points worth $1,000 cover the whole rent, so nothing is left to charge and the text about
  // points takes the place of the one about the frozen card.
  act(() => void store.dispatch(pointsApplied({ points: asPoints(90_000), cashValue: asDollars(1000) })));
  await screen.findByText('Your points and credit cover it all, so this payment earns nothing.');
});
