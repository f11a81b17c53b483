/*
 * Runs the travel checkout against a small in-memory service and checks what credits, points and
 * the card each pay. `signIn` builds a store whose fetcher calls `answer`, `openCheckout` renders
 * a screen in it, and the screen publishes its latest state in module variables for the tests to
 * read and act on. Tests steer the service through shared variables such as `held`, `unpriced` and
 * `hasCredits`, changing them while the checkout is open. The last test makes random changes over
 * slow, failing requests and compares each settled result with its own calculation.
 */
import { TextDecoder } from 'node:util';
import { setAuthTokens } from '@core/features/auth/state';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { createAppStore } from '@core/features/store/create-store';
import { retryFailedQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, asPoints } from '@core/services/format/money';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { type ComponentType, useState } from 'react';
import { Provider } from 'react-redux';
import { useBladeCredits } from '../helicopter/blade-credits';
import { PointsEntry } from './parts/PointsEntry';
import { useCreditTiles } from './parts/tiles';
import { calculateAdjustedCreditAmounts, getCreditKey, sumCredits } from './rules';
import { TravelCreditsProvider, type TravelCreditsValue, useTravelCreditsContext } from './TravelCreditsProvider';
import { useTravelPayment } from './use-travel-payment';

// Imports are evaluated before this line, so it serves code that looks up the global later, when
// it runs.
Object.assign(globalThis, { TextDecoder });

const bookingType = CheckoutBookingTypes.FLIGHT;

/** What the member has, and what a point is worth. */
const held = { points: 20_000, centsPerPoint: 1, zelkCash: 15 };
/** A total, or points, that the service can't price now. */
let unpriced: number | undefined;
/** Whether the next conversion fails. */
let isFailing = () => false;
/**
 * While false, the request for credits fails. Like the other switches here it outlives a test, so
 * a test that changes it sets it back to true.
 */
let hasCredits = true;
/** The credits are answered once it resolves. */
let creditsReady = Promise.resolve();
/** How long the next answer takes. */
let getDelay = () => 0;

/**
 * Throwing here rejects the request, because the fetcher calls this inside an async function. A
 * URL other than the two named ones is answered as a conversion between points and dollars.
 */
function answer(url: string, params: Record<string, number> = {}) {
  if (url === '/travel/credits') {
    if (!hasCredits) throw new Error('offline');
    // Both flight credits share this type and id, so only amount and expiry tell them apart.
    const flightCredit = { type: 'FLIGHT_CREDIT', typeId: 'delay' };
    return {
      credits: [
        { type: 'ZELK_CASH', typeId: '', amount: held.zelkCash },
        { ...flightCredit, amount: 25, expirationDate: '2027-03-01' },
        { ...flightCredit, amount: 80, expirationDate: '2027-06-01' },
      ],
    };
  }
  if (url === '/loyalty/user') {
    return {
      availablePoints: held.points,
      currentTierName: 'Blue',
      nextTierName: null,
      nextTierPointThreshold: null,
      nextTierSpendThreshold: null,
    };
  }
  // A conversion goes one way at a time, and the amount that wasn't sent counts as 0. That also
  // keeps an undefined `unpriced` from matching it. At one cent per point, 10,000 points give $100
  // and $185 gives 18,500 points.
  const { pointAmount = 0, dollarAmount = 0 } = params;
  if (isFailing() || dollarAmount === unpriced || pointAmount === unpriced) throw new Error('offline');
  return {
    pointsValue: (pointAmount * held.centsPerPoint) / 100,
    pointsAmount: (dollarAmount * 100) / held.centsPerPoint,
  };
}

/**
 * These are assigned again at each render. Read them after `act` or inside `waitFor`, since a copy
 * taken earlier keeps the old amounts and callbacks.
 */
let credits: TravelCreditsValue;
let price: number;
let setPrice: (price: number) => void;
let payment: ReturnType<typeof useTravelPayment>;
/**
 * The order of the steps matters: credits are fitted to the price first, and the points entry gets
 * only what they leave. With $15 of credits on a $200 price, points can pay up to $185.
 */
function Checkout() {
  [price, setPrice] = useState(200);
  credits = useTravelCreditsContext();
  const payable = asDollars(price);
  const used = calculateAdjustedCreditAmounts(payable, credits.enabledCredits);
  payment = useTravelPayment({ bookingType, payable, credits: used });
  return (
    <>
      {useCreditTiles({ bookingType, total: payable })}
      {payable > 0 && <PointsEntry bookingType={bookingType} total={payment.afterCredits} />}
    </>
  );
}

/**
 * No credits are passed to the payment here, so this screen serves to test how credits that can't
 * be loaded are reported, not how they lower the price.
 */
function HelicopterCheckout() {
  payment = useTravelPayment({ bookingType, payable: asDollars(200), credits: [] });
  return useBladeCredits({ freeFlightIds: ['free'], seatPrice: asDollars(195) }).creditTiles;
}

/**
 * The caller gets the store, so that it can open a second checkout with the same state or request
 * the balance itself.
 */
function signIn() {
  const get = async ({ url, params }: { url: string; params?: Record<string, number> }) => {
    if (url === '/travel/credits') await creditsReady;
    // Taken once per request, so requests that overlap can finish in another order than they
    // began. The answer is worked out after the delay, from what `held` contains by then.
    const delay = getDelay();
    if (delay > 0) await new Promise((resolve) => setTimeout(resolve, delay));
    return { data: answer(url, params) };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return store;
}

async function openCheckout(Screen: ComponentType = Checkout, store = signIn(), freeFlightId?: string) {
  // Undoes what an earlier test did to the balance, so changes to `held` have to come after the
  // checkout has opened.
  Object.assign(held, { points: 20_000, centsPerPoint: 1, zelkCash: 15 });
  const { unmount } = render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <TravelCreditsProvider bookingType={bookingType} skip={false} initialCreditId={freeFlightId}>
            <Screen />
          </TravelCreditsProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // Settling also ends when the amounts can't be settled and there is a reason for it. Tests with
  // a failing service therefore get past this line too.
  await waitFor(() => expect(payment.isSettling).toBe(false));
  return { store, leave: unmount };
}

// At first $15 of Zelk Cash and $100 in points leave $85 of $200 for the card. With $5 of Zelk
// Cash left it is 200 - 5 - 100 = 95, and with points at half their value 200 - 15 - 50 = 135.
test.each([
  ['Zelk Cash was spent', { zelkCash: 5 }, 'Zelk Cash can now pay up to $5.00. Please review the new total.', 95],
  ['points lost value', { centsPerPoint: 0.5 }, '10,000 points are now worth $50.00.', 135],
])('once %s elsewhere, the checkout says so, shows it and can be paid', async (_, changes, message, due) => {
  await openCheckout();
  await act(async () => {
    for (const credit of credits.credits.slice(0, 1)) credits.toggleCredit(credit);
    credits.setEnabledPoints(asPoints(10_000), asDollars(100));
  });
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, 85]));
  // The points are priced once the member has stopped changing them.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));

  // The service changes without the screen asking, so the difference comes to light in `recheck`.
  Object.assign(held, changes);
  await act(async () => expect(await payment.recheck()).toBe(message));
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, due]));
  // The first check also refreshed the amounts on the screen, so a second one finds nothing to
  // report.
  await act(async () => expect(await payment.recheck()).toBeUndefined());
});

test('"Use points" shows once the switches of the credits above do, which would take its place under the finger', async () => {
  let sendCredits = () => {};
  creditsReady = new Promise((resolve) => {
    sendCredits = resolve;
  });
  // Not awaited yet, because opening ends when the amounts have settled, and that takes the
  // credits that are held back until `sendCredits`.
  const opening = openCheckout();
  await screen.findByRole('progressbar');
  expect(screen.queryByText('Use points')).toBeNull();
  sendCredits();
  await opening;
  expect(screen.getAllByRole('switch')).not.toHaveLength(0);
  screen.getByRole('button', { name: /^Use points/ });
});

// Turning on $15 of Zelk Cash leaves $185, which caps the chosen 20,000 points at 18,500. The
// first case fails the conversion of dollars into points, the second that of the capped points
// into dollars.
test.each([
  ['a total', 185],
  ['the points that pay it', 18_500],
])('%s that can’t be priced: the button says so, and "Use points" tries again', async (_, amount) => {
  await openCheckout();
  await act(async () => credits.setEnabledPoints(asPoints(20_000), asDollars(200)));
  await waitFor(() => expect(payment.isSettled).toBe(true));
  unpriced = amount;
  await act(async () => {
    for (const credit of credits.credits.slice(0, 1)) credits.toggleCredit(credit);
  });
  await waitFor(() => expect(payment.offReason).toMatch(/^We couldn’t price your points/));
  expect(payment.isSettled).toBe(false);

  unpriced = undefined;
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await waitFor(() => expect([payment.offReason, payment.isSettled, payment.due]).toEqual([undefined, true, 0]));
  await screen.findByText('Use maximum (18,500)');
});

// A total of 0 takes no points and needs no price, so it settles at once while the choice of
// 10,000 is kept. At $150 those points pay $100 again, which leaves 50.
test('a booking that costs nothing any more gives the chosen points back, and can be confirmed', async () => {
  await openCheckout();
  await act(async () => credits.setEnabledPoints(asPoints(10_000), asDollars(100)));
  act(() => setPrice(0));
  await waitFor(() => expect([payment.isSettled, payment.due, payment.points]).toEqual([true, 0, 0]));

  // It costs something again, and the points that are to come back can't be priced at first.
  unpriced = 150;
  act(() => setPrice(150));
  await waitFor(() => expect(payment.offReason).toBeDefined());
  unpriced = undefined;
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, 50]));
});

// The pause lets the 10,000 points be priced before the order shrinks to $50 and takes 5000. When
// the order grows again their price can't be requested, yet they must still pay $100 of the $200.
test('points that a cheaper order didn’t take come back at the price that they had, also when it can’t be asked for', async () => {
  await openCheckout();
  await act(async () => credits.setEnabledPoints(asPoints(10_000), asDollars(100)));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  act(() => setPrice(50));
  await waitFor(() => expect([payment.isSettled, payment.due, payment.points]).toEqual([true, 0, 5000]));
  unpriced = 10_000;
  act(() => setPrice(200));
  await waitFor(() => expect([payment.isSettled, payment.due, payment.points]).toEqual([true, 100, 10_000]));
  unpriced = undefined;
});

test('what is typed takes the place of the points that a booking uses already', async () => {
  await openCheckout();
  await act(async () => credits.setEnabledPoints(asPoints(10_000), asDollars(100)));
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  const field = await screen.findByLabelText<HTMLInputElement>('Points to use');
  fireEvent.mouseDown(field);
  // The selection spans the whole number, so the first key typed replaces it.
  expect([field.selectionStart, field.selectionEnd]).toEqual([0, '10,000'.length]);
});

// The total itself has no price in points here. The checkout still opens, because an order without
// chosen points counts as priced, and clearing the field returns it to that state with the full
// $200 due.
test('points that can’t be priced can be taken off', async () => {
  unpriced = 200;
  await openCheckout();
  await act(async () => credits.setEnabledPoints(asPoints(10_000), asDollars(100)));
  await waitFor(() => expect(payment.offReason).toBeDefined());
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  fireEvent.change(await screen.findByLabelText('Points to use'), { target: { value: '' } });
  fireEvent.click(await screen.findByRole('button', { name: 'Don’t use points' }));
  await waitFor(() => expect([payment.offReason, payment.due]).toEqual([undefined, 200]));
  unpriced = undefined;
});

test.each([
  ['a flight', Checkout],
  ['a helicopter', HelicopterCheckout],
])('credits for %s that couldn’t be loaded are asked for again, not passed over', async (_, Screen) => {
  hasCredits = false;
  await openCheckout(Screen);
  await screen.findByText('We couldn’t check your credits.');
  hasCredits = true;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findAllByRole('switch');
});

// The second checkout gets the store of the first, and the Zelk Cash chosen there still counts.
// Until it can be checked, the payment stays unsettled: a successful retry brings back 185, and
// turning credits off makes the card pay 200.
test.each([
  ['Try again', 185],
  ['Turn off Travel credits', 200],
])('no card pays what chosen Zelk Cash would before the member presses “%s”', async (way, due) => {
  const { store, leave } = await openCheckout();
  act(() => credits.credits.slice(0, 1).forEach(credits.toggleCredit));
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, 185]));
  leave();
  // The credits leave the cache with the page.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  hasCredits = false;
  await openCheckout(Checkout, store);
  expect([payment.isSettled, payment.offReason]).toEqual([
    false,
    expect.stringMatching(/^We couldn’t check your credits/),
  ]);
  hasCredits = way === 'Try again';
  fireEvent.click(screen.getByRole('button', { name: way }));
  await waitFor(() => expect([payment.isSettled, payment.due, payment.offReason]).toEqual([true, due, undefined]));
  hasCredits = true;
});

// The free flight is preselected by its id, but the credits fail to load, so the seat's payment
// waits for the member's decision.
test('a member whose free flight can’t be checked pays for their seat only once they turn it off', async () => {
  hasCredits = false;
  await openCheckout(HelicopterCheckout, signIn(), 'free');
  expect([payment.isSettled, payment.offReason]).toEqual([false, expect.stringMatching(/^We couldn’t check/)]);
  fireEvent.click(screen.getByRole('button', { name: 'Turn off Free flight and credits' }));
  expect([payment.isSettled, payment.offReason]).toEqual([true, undefined]);
  hasCredits = true;
});

// Only the $25 credit is turned on, yet each tile has to show its own amount. Matching them by
// type and id alone would mix them up.
test('two credits that differ only in their expiry show what each of them pays', async () => {
  await openCheckout();
  await act(async () => credits.credits.slice(1, 2).forEach(credits.toggleCredit));
  expect(screen.getAllByText(/^\$\d+\.00 off$/).map(({ textContent }) => textContent)).toEqual([
    '$25.00 off',
    '$80.00 off',
  ]);
});

/** Numbers below a limit, which a seed repeats. */
function createRandom(seed: number) {
  let state = seed;
  return (limit: number) => {
    // The product stays far below 2^53, so the arithmetic is exact. A seed of 0 would yield 0
    // forever. Seed 7919 gives 382,258,049 first, so a limit of 5 returns 4.
    state = (state * 48_271) % 2_147_483_647;
    return state % limit;
  };
}

test.each([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12])(
  'an order takes what the member chose, as far as it can, whatever they change and however slow or bad the connection is (sequence %i)',
  async (seed) => {
    const { store } = await openCheckout();
    // Opening relies on `waitFor` with real timers and no delay. From here on time moves only
    // through `pass`.
    jest.useFakeTimers();
    const random = createRandom(seed * 7919);
    const pick = <Value,>(...values: Value[]) => values[random(values.length)] as Value;
    // Requests take from 100 to 1999 ms, and about one conversion in five fails. The credits and
    // the balance are slow but don't fail.
    getDelay = () => 100 + random(1900);
    isFailing = () => random(5) === 0;
    const { initiate, select } = loyaltyUserApi.endpoints.loyaltyUser;
    const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
    let chosen = 0;
    const usedCredits = new Set<string>();

    // Four kinds of change: the chosen points, one of the three credits, the price and the
    // balance. `chosen` and `usedCredits` record the member's choices apart from the checkout, so
    // the expected result doesn't depend on the code under test.
    const changes = [
      () => {
        chosen = pick(0, 4000, 12_000, 20_000);
        credits.setEnabledPoints(asPoints(chosen), asDollars(chosen / 100));
      },
      () => {
        for (const credit of credits.credits.slice(random(3)).slice(0, 1)) {
          const key = getCreditKey(credit);
          // `delete` returns false for a key that wasn't there, which makes this line a toggle
          // like the one below it.
          if (!usedCredits.delete(key)) usedCredits.add(key);
          credits.toggleCredit(credit);
        }
      },
      () => setPrice(pick(0, 8, 90, 120, 200)),
      () => {
        // A balance of 500 is below the smallest number of points that an order takes, so it must
        // lead to none being used.
        held.points = pick(500, 9000, 14_000, 20_000);
        void store.dispatch(initiate(undefined, { forceRefetch: true }));
      },
    ];
    // Works the order out afresh. For a price of 200, credits of $95, 12,000 chosen points and a
    // balance of 9000, credits leave 105, points pay 90 and the card 15.
    function checkOrder() {
      const creditsApplied = Math.min(
        price,
        sumCredits(credits.credits.filter((one) => usedCredits.has(getCreditKey(one)))),
      );
      const afterCredits = price - creditsApplied;
      // The balance comes from the store, not from `held`, because the screen can't know a new one
      // before its request is answered.
      const balance = select()(store.getState()).data?.availablePoints ?? 0;
      const most = Math.min(chosen, balance, afterCredits * 100);
      // Fewer than 1000 points aren't taken at all: a price of $8 would need 800, so the card pays
      // it.
      const points = most < 1000 ? 0 : most;
      const due = afterCredits - points / 100;
      // Amounts that haven't settled may still be estimates, so they aren't compared.
      if (payment.isSettled) expect(payment).toMatchObject({ creditsApplied, points, pointsValue: points / 100, due });
    }
    for (let step = 0; step < 25; step++) {
      await act(async () => pick(...changes)());
      checkOrder();
      // The wait is anywhere from 0 to 3999 ms, so the next change may arrive while requests are
      // still under way.
      await pass(random(4000));
      checkOrder();
    }

    // With failures off, each round repeats the failed queries and then waits 2000 ms, longer than
    // the slowest answer.
    isFailing = () => false;
    // React renders at the end of each pass, and may then ask for more.
    for (let round = 0; round < 6; round++) {
      await act(async () => retryFailedQueries(store, Date.now()));
      await pass(2000);
    }
    // Without this the final check could pass without comparing anything, since `checkOrder` skips
    // an unsettled payment.
    expect(payment.isSettled).toBe(true);
    checkOrder();
    getDelay = () => 0;
    jest.useRealTimers();
  },
);
