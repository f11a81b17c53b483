/*
 * Runs the Zelk Cash row, the points slider and the points-and-credit sheet against a real store
 * whose fetcher is answered by each test. Requests thus pass through the store and hooks as usual,
 * and a test decides when an answer arrives, what it holds and whether it fails. Several tests
 * hold answers back on purpose, to check what is shown and reported in between. Amounts come in
 * two units: names ending in Cents are whole cents, while pointsValue, dollarAmount and the
 * credits are dollars.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { useAppliedZelkCash } from '@core/features/checkout/use-applied-zelk-cash';
import { ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { appliedCreditsSelector, appliedPointsSelector } from '@core/features/dining/state';
import { NO_POINTS } from '@core/features/points-to-cash/rules';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getUserCredits } from '@core/features/user-credits/requests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, asDollars, asPoints, type Cents, ZERO_CENTS } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { recordedReplay } from '@platform/session-replay';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { Fragment, type ReactNode, useState } from 'react';
import { Provider } from 'react-redux';
import { ZelkCashSwitch } from './parts/ZelkCashSwitch';
import { ZelkCashToggleRow } from './parts/ZelkCashToggleRow';
import { usePointsAndCreditSheet } from './use-points-and-credit-sheet';
import { usePointsSelection } from './use-points-selection';

type Answer = (request: FetcherRequest) => unknown;

/**
 * Builds a fresh store for each call, so no balance or credit carries over between tests. The
 * fetcher is async, which turns an error thrown by the answer function into a rejected request,
 * and it wraps whatever is returned as data.
 */
function setUp(answer: Answer) {
  const get = jest.fn(async (request: FetcherRequest) => ({ data: await answer(request) }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'a', accessToken: 'b' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { get, store, wrapper };
}

/**
 * Prints what the checkout around it has applied, as JSON that the tests can parse. It is given
 * the same amount and card as the row beside it, so both speak of one purchase.
 */
function Applied({ amount }: { amount: Cents }) {
  const { isEnabled, appliedCash } = useAppliedZelkCash({ amount, creditCardId: 7 });
  return <>{JSON.stringify({ isEnabled, amount: appliedCash })}</>;
}

describe('Zelk Cash row', () => {
  const applied = () => JSON.parse(screen.getByTestId('applied').textContent ?? '');
  const row = (amount: number, onToggle = jest.fn()) => (
    <ZelkCheckoutProvider usecase={ZelkCashUseCase.DINING}>
      <ZelkCashToggleRow amount={asCents(amount)} creditCardId={7} onToggle={onToggle} />
      <div data-testid="applied">
        <Applied amount={asCents(amount)} />
      </div>
    </ZelkCheckoutProvider>
  );
  const press = () => fireEvent.click(screen.getByRole('switch'));

  test('turns on only once a usable amount is known, and follows the amount due', async () => {
    recordedReplay.clear();
    // Replaced once the request for 1000 cents comes in, so the test can press the switch while
    // that answer is still open.
    let tellBalance = (_: unknown) => {};
    const { wrapper } = setUp(({ params }) => {
      const answer = { zelkCashBalanceCents: 1500, eligibleToUseAmountCents: 1500 };
      // The amount 300 fails on purpose, to show what happens to a switch that is already on when
      // its new amount can't be checked.
      if (params?.amountCents === 300) throw new Error('offline');
      return params?.amountCents === 1000 ? new Promise((resolve) => (tellBalance = () => resolve(answer))) : answer;
    });
    const onToggle = jest.fn();
    const { rerender } = render(row(1000, onToggle), { wrapper });
    // Pressed before the balance is known: nothing turns on, and the list of onToggle calls below
    // has no entry for it.
    press();
    expect(applied()).toMatchObject({ isEnabled: false });

    await act(async () => tellBalance(undefined));
    await screen.findByText('Use $10.00 of $15.00');
    press();
    expect(applied()).toMatchObject({ isEnabled: true, amount: 1000 });
    // No press follows the new amount. With 1500 cents usable, the applied sum drops from 1000 to
    // 400 by itself, and then to 300 although that request fails.
    rerender(row(400, onToggle));
    await waitFor(() => expect(applied()).toMatchObject({ isEnabled: true, amount: 400 }));
    rerender(row(300, onToggle));
    await waitFor(() => expect(applied()).toMatchObject({ isEnabled: true, amount: 300 }));
    press();
    expect(applied()).toMatchObject({ isEnabled: false, amount: 0 });
    expect(onToggle.mock.calls).toEqual([
      [true, 1000],
      [false, 0],
    ]);
    // The event carries the amount due and not the amount applied: switching off logs 300, while
    // onToggle was told 0.
    expect(recordedReplay.events().filter(({ name }) => name === 'Zelk Cash')).toMatchObject([
      { properties: { useCase: 'DINING', amountCents: 1000, toggledTo: 'on' } },
      { properties: { amountCents: 300, toggledTo: 'off' } },
    ]);
  });

  test('is for its own purchase alone, also where another one of the same kind was begun over it', async () => {
    const { wrapper } = setUp(() => ({ zelkCashBalanceCents: 1500, eligibleToUseAmountCents: 1500 }));
    // Both rows have the same use case and card but a provider each. Turning on the second must
    // leave the first off, which would fail if the state were shared by use case.
    render(
      [1000, 800].map((amount) => <Fragment key={amount}>{row(amount)}</Fragment>),
      { wrapper },
    );
    await screen.findByText('Use $8.00 of $15.00');
    fireEvent.click(screen.getAllByRole('switch')[1] as HTMLElement);
    const [beneath, above] = screen.getAllByTestId('applied').map(({ textContent }) => JSON.parse(textContent ?? ''));
    expect([beneath.isEnabled, above.isEnabled]).toEqual([false, true]);
  });

  // Neither case has a card, and the answer names no usable amount. With 1500 cents the row asks
  // for a card; with 0 the empty balance takes precedence, as choosing a card would not help.
  test.each([
    ['asks for a card first, without which nobody knows how much can be used', 1500, 'Choose a card to use it'],
    ['sends nobody to look for a card who has no Zelk Cash', 0, 'You don’t have any Zelk Cash'],
  ])('%s', async (_, zelkCashBalanceCents, text) => {
    const { wrapper } = setUp(() => ({ zelkCashBalanceCents }));
    const checkout = (
      <ZelkCheckoutProvider usecase={ZelkCashUseCase.DINING}>
        <ZelkCashToggleRow amount={asCents(1000)} />
      </ZelkCheckoutProvider>
    );
    render(checkout, { wrapper });
    await screen.findByText(text);
  });

  test('is no switch until the balance could be read', async () => {
    // Read anew on each request, so the same fetcher fails at first and answers once the flag is
    // turned.
    let isDown = true;
    const { wrapper } = setUp(async () => {
      if (isDown) throw new Error('offline');
      return { zelkCashBalanceCents: 1500, eligibleToUseAmountCents: 1500 };
    });
    render(row(1000), { wrapper });
    await screen.findByText('We couldn’t check your balance.');
    expect(screen.queryByRole('switch')).toBeNull();
    isDown = false;
    fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
    await screen.findByText('Use $10.00 of $15.00');
  });

  test('offers another try where it was on and nobody can say what is left', () => {
    // Just the fields this case needs, hence the cast. A switch that is on with nothing available
    // must still offer the retry.
    const cash = { isFetching: false, isError: true, refetch: jest.fn() };
    const { wrapper } = setUp(() => ({}));
    render(
      <ZelkCashSwitch cash={cash as never} isOn available={ZERO_CENTS} applied={ZERO_CENTS} onChange={() => {}} />,
      {
        wrapper,
      },
    );
    fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
    expect(cash.refetch).toHaveBeenCalled();
  });
});

test('points slider: nothing is asked on the way, the last release counts, a failure goes back', async () => {
  // Keeps the open requests by their number of points, so that they can be answered in another
  // order than they were sent. A repeated number replaces the earlier entry.
  const answers = new Map<number, { resolve: (value: unknown) => void; reject: (error: Error) => void }>();
  const { wrapper, get } = setUp(
    ({ params }) => new Promise((resolve, reject) => answers.set(Number(params?.pointAmount), { resolve, reject })),
  );
  const reported = jest.fn();
  const settled = jest.fn();
  const maximum = { points: asPoints(1000), valueCents: asCents(550) };
  const { result, rerender, unmount } = renderHook(
    ({ maximum }) => {
      // The value is held outside the hook, as a page would hold it: what onSlidingComplete hands
      // over comes back in as value, and that is what a failed price falls back to.
      const [value, setValue] = useState(NO_POINTS);
      return usePointsSelection({
        useCase: 'MOBILE_DINING_CHECKOUT',
        maximum,
        value,
        onSlidingComplete(selection) {
          reported(selection);
          setValue(selection);
        },
        onSettledChange: settled,
      });
    },
    { wrapper, initialProps: { maximum } },
  );
  const shown = () => result.current.selection;

  act(() => {
    // The last position lies beyond the maximum and is cut to 1000 points, for which the known 550
    // cents are shown without a request.
    for (const points of [10, 400, 1200]) result.current.slide(points);
  });
  expect(shown()).toEqual(maximum);
  expect(get).not.toHaveBeenCalled();

  act(() => void result.current.release(90));
  // 90 is raised to the minimum of 150. Until the price arrives the value is estimated from the
  // maximum: 150 × 550 / 1000 = 82.5, rounded down to 82 cents.
  expect(shown()).toEqual({ points: 150, valueCents: 82 });
  act(() => void result.current.release(300));
  // The newer release is answered first, and the late answer for 150 must not overwrite it. The
  // estimate for 300 would be 165 cents, so the reported 180 shows that the fetched price of 1.8
  // dollars is used.
  await act(async () => answers.get(300)?.resolve({ pointsValue: 1.8 }));
  await act(async () => answers.get(150)?.resolve({ pointsValue: 0.9 }));
  expect(reported.mock.calls).toEqual([[{ points: 300, valueCents: 180 }]]);

  act(() => void result.current.release(600));
  expect(shown().points).toBe(600);
  await act(async () => answers.get(600)?.reject(new Error('offline')));
  // The failed 600 is dropped for the last priced selection, and nothing new is reported for it.
  expect(result.current).toMatchObject({ selection: { points: 300, valueCents: 180 }, hasFailed: true });
  act(() => result.current.clear());
  expect(reported).toHaveBeenLastCalledWith({ points: 0, valueCents: 0 });
  expect(shown()).toEqual(NO_POINTS);

  // The slider leaves the page before the points are priced: while their maximum is worked out anew, or for good.
  for (const leave of [() => rerender({ maximum: NO_POINTS }), unmount]) {
    rerender({ maximum });
    act(() => void result.current.release(700));
    // False while a price is awaited. It must turn true again on leaving, or a page that waits for
    // it would go on waiting.
    expect(settled).toHaveBeenLastCalledWith(false);
    leave();
    expect(settled).toHaveBeenLastCalledWith(true);
  }
  await act(async () => answers.get(700)?.resolve({ pointsValue: 3.85 }));
  // The two calls are those for 300 points and for clearing. A price that arrives after the slider
  // is gone reports nothing.
  expect(reported).toHaveBeenCalledTimes(2);
});

describe('points and credit for a check', () => {
  // Opens the sheet's hook for a check of 20 dollars and a balance of 5000 points. A request with
  // points gets their worth at 0.55 cents each, rounded down: 200 points give 1.1 dollars. One
  // with dollars alone gets the points needed, rounded up: 5 dollars give 910. A rest of 8 dollars
  // fails, which the credit of 12 below brings about.
  function open(appliedCredit?: number, appliedPoints = 0) {
    const { wrapper, store } = setUp(({ url, params }) => {
      if (url === '/loyalty/user') return { availablePoints: 5000, currentTierName: 'Blue Tier' };
      // The credit worth 0 is left out by the hook, which is why the tests wait for two credits
      // and find the one of 5 at index 1.
      if (url === '/neighborhood/user/credits') return [{ value: 15 }, { value: 0 }, { value: 5 }];
      const { pointAmount, dollarAmount } = params as { pointAmount?: number; dollarAmount: number };
      if (dollarAmount === 8) throw new Error('offline');
      return pointAmount
        ? { pointsValue: Math.floor(pointAmount * 0.55) / 100 }
        : { pointsAmount: Math.ceil(dollarAmount / 0.0055) };
    });
    const [onDone, onPointsValue, onCredit] = [jest.fn(), jest.fn(), jest.fn()];
    const { result } = renderHook(
      () =>
        usePointsAndCreditSheet({
          checkAmount: asDollars(20),
          appliedCredit: appliedCredit === undefined ? undefined : asDollars(appliedCredit),
          appliedPoints: asPoints(appliedPoints),
          onDone,
          onPointsValue,
          onCredit,
        }),
      { wrapper },
    );
    // Points first, then the credit in dollars, as the store holds them after Apply.
    const stored = () => [appliedPointsSelector(store.getState()), appliedCreditsSelector(store.getState())];
    const apply = () => act(async () => void (await result.current.apply()));
    return { sheet: () => result.current, stored, apply, onDone, onPointsValue, onCredit, store };
  }

  // The credit of 15 leaves 5 dollars, so at most 910 points fit. The balance of 5000 would cover
  // the 2,000 typed here, so it is the rest of the check that limits them.
  test('fewer points than the minimum, or more than the rest needs, are not applied', async () => {
    const { sheet, apply, stored, onDone, onPointsValue } = open(15);
    await waitFor(() => expect(sheet().credits).toHaveLength(2));
    act(() => sheet().togglePoints());
    act(() => sheet().typePoints('2,000'));
    await apply();
    // The first try comes before the test has waited for the limit of 910, and it must not go
    // through.
    expect(onDone).not.toHaveBeenCalled();
    await waitFor(() => expect(sheet().mostPoints).toBe(910));

    act(() => sheet().typePoints('149'));
    await apply();
    expect(sheet().error).toBe('The minimum point redemption amount is 150, which is higher than what you entered.');
    act(() => sheet().typePoints('2,000'));
    await apply();
    expect(sheet().error).toBe('You can use up to 910 points here.');
    expect(onDone).not.toHaveBeenCalled();

    act(() => sheet().typePoints('200'));
    await apply();
    expect(stored()).toEqual([200, 15]);
    expect(onPointsValue).toHaveBeenCalledWith(1.1);
  });

  // 20 less 19.5 leaves 0.5 dollars, which takes 91 points. Typing exactly the minimum of 150
  // can't help, so the message names both numbers.
  test('a rest that takes fewer points than the minimum says that none can be used', async () => {
    const { sheet, apply } = open(19.5);
    await waitFor(() => expect(sheet().balance).toBe(5000));
    act(() => sheet().togglePoints());
    await waitFor(() => expect(sheet().mostPoints).toBe(91));
    act(() => sheet().typePoints('150'));
    await apply();
    expect(sheet().error).toBe('You need at least 150 points, and can use only 91 here.');
  });

  // Opens with 400 points and a credit already applied, so the points start switched on. Switching
  // them off stores 0 and leaves the credit at 15 until it is unpicked.
  test('points that are switched off count for nothing, and an applied credit stays until it is taken away', async () => {
    const { sheet, apply, stored } = open(15, 400);
    await waitFor(() => expect(sheet().pickedCredit?.value).toBe(15));
    expect(sheet().shouldApplyPoints).toBe(true);
    act(() => sheet().togglePoints());
    await apply();
    expect(stored()).toEqual([0, 15]);
    act(() => sheet().pickCredit(undefined));
    await apply();
    expect(stored()).toEqual([0, 0]);
  });

  test('a credit off the list still counts, and a picked one stays picked when the credits are read again', async () => {
    const { sheet, apply, stored, onCredit, store } = open(12);
    // The list offers 15 and 5, so the applied 12 matches neither of them and is still handed on
    // by Apply.
    await waitFor(() => expect(sheet().credits).toHaveLength(2));
    await apply();
    expect(onCredit).toHaveBeenLastCalledWith(expect.objectContaining({ value: 12 }));
    act(() => sheet().togglePoints());
    act(() => sheet().typePoints('2,000'));
    await waitFor(() => expect(sheet().canApply).toBe(true));
    await apply();
    // The limit for the remaining 8 dollars can't be fetched, so the worth of the points decides:
    // 2,000 points are 11 dollars, which is more than 8.
    expect(sheet().error).toBe('These points are worth more than your remaining total.');
    act(() => sheet().togglePoints());
    act(() => sheet().pickCredit(sheet().credits[1]));
    await act(async () => void (await store.dispatch(getUserCredits())));
    // Compared by identity, because the sheet marks a row as picked with ===. After a new read,
    // the picked credit has to be the very object in the list.
    expect(sheet().credits[1]).toBe(sheet().pickedCredit);
    await apply();
    expect(stored()).toEqual([0, 5]);
  });
});
