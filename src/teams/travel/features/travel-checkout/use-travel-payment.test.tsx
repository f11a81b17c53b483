import { TextDecoder } from 'node:util';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, asPoints } from '@core/services/format/money';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { Provider } from 'react-redux';
import { useBladeCredits } from '../helicopter/blade-credits';
import { PointsEntry } from './parts/PointsEntry';
import { useCreditTiles } from './parts/tiles';
import { calculateAdjustedCreditAmounts } from './rules';
import { TravelCreditsProvider, type TravelCreditsValue, useTravelCreditsContext } from './TravelCreditsProvider';
import { useTravelPayment } from './use-travel-payment';

Object.assign(globalThis, { TextDecoder });

const bookingType = CheckoutBookingTypes.FLIGHT;

/** What the member has, and what a point is worth. */
const held = { points: 20_000, centsPerPoint: 1, zelkCash: 15 };
/** A total, or points, that the service can't price now. */
let unpriced: number | undefined;
let hasCredits = true;
/** The credits are answered once it resolves. */
let creditsReady = Promise.resolve();

function answer(url: string, params: Record<string, number> = {}) {
  if (url === '/travel/credits') {
    if (!hasCredits) throw new Error('offline');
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
  const { pointAmount = 0, dollarAmount = 0 } = params;
  if (dollarAmount === unpriced || pointAmount === unpriced) throw new Error('offline');
  return {
    pointsValue: (pointAmount * held.centsPerPoint) / 100,
    pointsAmount: (dollarAmount * 100) / held.centsPerPoint,
  };
}

let credits: TravelCreditsValue;
let price: number;
let payment: ReturnType<typeof useTravelPayment>;
function Checkout() {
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

function HelicopterCheckout() {
  payment = useTravelPayment({ bookingType, payable: asDollars(200), credits: [] });
  const { creditTiles, offReason } = useBladeCredits({ freeFlightIds: ['free'], seatPrice: asDollars(195) });
  return (
    <>
      {creditTiles}
      <output>{offReason}</output>
    </>
  );
}

async function openCheckout(Screen = Checkout) {
  price = 200;
  Object.assign(held, { points: 20_000, centsPerPoint: 1, zelkCash: 15 });
  const get = async ({ url, params }: { url: string; params?: Record<string, number> }) => {
    if (url === '/travel/credits') await creditsReady;
    return { data: answer(url, params) };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <TravelCreditsProvider bookingType={bookingType} skip={false}>
            <Screen />
          </TravelCreditsProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await waitFor(() => expect(payment.isSettled).toBe(true));
}

test.each([
  ['Zelk Cash was spent', { zelkCash: 5 }, 'Zelk Cash can now pay up to $5.00. Please review the new total.', 95],
  ['points lost value', { centsPerPoint: 0.5 }, '10,000 points are now worth $50.00.', 135],
])('once %s elsewhere, the checkout says so, shows it and can be paid', async (_, changes, message, due) => {
  await openCheckout();
  await act(async () => {
    for (const credit of credits.credits.slice(0, 1)) credits.toggleCredit(credit);
    credits.choosePoints(asPoints(10_000), asDollars(100));
  });
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, 85]));
  // The points are priced once the member has stopped changing them.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));

  Object.assign(held, changes);
  await act(async () => expect(await payment.recheck()).toBe(message));
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, due]));
  await act(async () => expect(await payment.recheck()).toBeUndefined());
});

test('"Use points" shows once the switches of the credits above do, which would take its place under the finger', async () => {
  let sendCredits = () => {};
  creditsReady = new Promise((resolve) => {
    sendCredits = resolve;
  });
  const opening = openCheckout();
  await screen.findByRole('progressbar');
  expect(screen.queryByText('Use points')).toBeNull();
  sendCredits();
  await opening;
  expect(screen.getAllByRole('switch')).not.toHaveLength(0);
  screen.getByRole('button', { name: /^Use points/ });
});

test('a total that can’t be priced in points says so at the button, and "Use points" tries again', async () => {
  await openCheckout();
  await act(async () => credits.choosePoints(asPoints(10_000), asDollars(100)));
  await waitFor(() => expect(payment.isSettled).toBe(true));
  unpriced = 185;
  await act(async () => {
    for (const credit of credits.credits.slice(0, 1)) credits.toggleCredit(credit);
  });
  await waitFor(() => expect(payment.offReason).toMatch(/^We couldn’t price your points/));
  expect(payment.isSettled).toBe(false);

  unpriced = undefined;
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await waitFor(() => expect([payment.offReason, payment.isSettled, payment.due]).toEqual([undefined, true, 85]));
  await screen.findByText('Use maximum (18,500)');
});

test('a booking that costs nothing any more gives the chosen points back, and can be confirmed', async () => {
  await openCheckout();
  await act(async () => credits.choosePoints(asPoints(10_000), asDollars(100)));
  price = 0;
  await act(async () => credits.refetch());
  await waitFor(() => expect([payment.isSettled, payment.due, credits.enabledPoints]).toEqual([true, 0, 0]));

  // It costs something again, and the points that are to come back can't be priced at first.
  unpriced = price = 150;
  await act(async () => credits.refetch());
  await waitFor(() => expect(payment.offReason).toBeDefined());
  unpriced = undefined;
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await waitFor(() => expect([payment.isSettled, payment.due]).toEqual([true, 50]));
});

test('points that a cheaper order didn’t take come back at the price that they had, also when it can’t be asked for', async () => {
  await openCheckout();
  await act(async () => credits.choosePoints(asPoints(10_000), asDollars(100)));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  price = 50;
  await act(async () => credits.refetch());
  await waitFor(() => expect([payment.isSettled, payment.due, credits.enabledPoints]).toEqual([true, 0, 5000]));
  unpriced = 10_000;
  price = 200;
  await act(async () => credits.refetch());
  await waitFor(() => expect([payment.isSettled, payment.due, credits.enabledPoints]).toEqual([true, 100, 10_000]));
  unpriced = undefined;
});

test('what is typed takes the place of the points that a booking uses already', async () => {
  await openCheckout();
  await act(async () => credits.choosePoints(asPoints(10_000), asDollars(100)));
  fireEvent.click(screen.getByRole('button', { name: /^Use points/ }));
  const field = await screen.findByLabelText<HTMLInputElement>('Points to use');
  fireEvent.mouseDown(field);
  expect([field.selectionStart, field.selectionEnd]).toEqual([0, '10,000'.length]);
});

test('points that can’t be priced can be taken off', async () => {
  unpriced = 200;
  await openCheckout();
  await act(async () => credits.choosePoints(asPoints(10_000), asDollars(100)));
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
  await waitFor(() => expect(screen.getAllByRole('switch')).toHaveLength(3));
});

test('a member with a free helicopter flight can’t pay for it while their credits aren’t known', async () => {
  hasCredits = false;
  await openCheckout(HelicopterCheckout);
  await screen.findByText(/^We couldn’t check your free flight/);
  hasCredits = true;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await waitFor(() => expect(screen.getByRole('status').textContent).toBe(''));
});

test('two credits that differ only in their expiry show what each of them pays', async () => {
  await openCheckout();
  await act(async () => credits.credits.slice(1, 2).forEach(credits.toggleCredit));
  expect(screen.getAllByText(/^\$\d+\.00 off$/).map(({ textContent }) => textContent)).toEqual([
    '$25.00 off',
    '$80.00 off',
  ]);
});
