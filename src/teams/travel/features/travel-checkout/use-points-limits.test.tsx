/*
 * Checks how the points held by `TravelCreditsProvider` follow an order whose total changes.
 * `Order` reports its total and publishes the context value in `credits`, which the tests read
 * after each rerender. The balance and both conversions are mocked, so the expected numbers follow
 * from 20,000 available points and a price of 80 points per dollar.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, asPoints } from '@core/services/format/money';
import { act, render } from '@testing-library/react';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { Provider } from 'react-redux';
import { TravelCreditsProvider, type TravelCreditsValue, useTravelCreditsContext } from './TravelCreditsProvider';
import { usePointsBounds } from './use-points-limits';

/**
 * Jest lifts `jest.mock` above the imports and lets a factory refer to outer variables whose names
 * start with `mock`. The reply is looked up at each call, so a test can set it before rendering.
 */
let mockReply: () => Promise<{ pointsValue?: number }>;
jest.mock('./requests', () => ({ useGetTravelCreditsQuery: () => ({}) }));
jest.mock('@core/features/loyalty/requests', () => ({
  useLoyaltyUser: () => ({ loyaltyUser: {}, availablePoints: 20_000 }),
}));
jest.mock('@core/features/loyalty/conversion', () => ({
  useLazyGetConversionRateQuery: () => [() => ({ unwrap: () => mockReply() })],
}));
// A $200 order needs 16,000 points and a $100 one 8000, both within the balance.
jest.mock('@core/features/points-to-cash/use-points-to-cash', () => ({
  useCashToPoints: ({ cash }: { cash: number }) => ({ neededPoints: cash * 80, isLoading: false }),
}));

let credits: TravelCreditsValue;
function Order({ total }: { total: number }) {
  credits = useTravelCreditsContext();
  usePointsBounds({ bookingType: CheckoutBookingTypes.FLIGHT, total: asDollars(total) });
  return null;
}
const order = (total: number) => (
  <TravelCreditsProvider bookingType={CheckoutBookingTypes.FLIGHT}>
    <Order total={total} />
  </TravelCreditsProvider>
);

// The member first covers $200 with 16,000 points. At $100 the order takes 8000, and these count
// only if the conversion says what they are worth: without a value, or after a failure, both
// points and dollars drop to 0.
test.each([
  ['a value', async () => ({ pointsValue: 100 }), [8000, 100]],
  ['no value', async () => ({}), [0, 0]],
  ['a failure', () => Promise.reject(new Error('Offline')), [0, 0]],
])('when an order gets cheaper than its points and the conversion gives %s', async (_, reply, applied) => {
  mockReply = reply;
  const store = createAppStore({} as ThunkExtra);
  const { rerender } = render(order(200), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(async () => credits.choosePoints(asPoints(16_000), asDollars(200)));
  expect(credits.enabledPoints).toBe(16_000);
  await act(async () => rerender(order(100)));
  expect([credits.enabledPoints, credits.enabledPointsInDollars]).toEqual(applied);
});

// The choice of 12,000 outlives smaller orders: $100 takes 8000, a free order takes none, and $200
// could take 16,000, so all 12,000 apply again.
test('the chosen points pay again once the order takes them, also after one that was free', async () => {
  mockReply = async () => ({ pointsValue: 150 });
  const store = createAppStore({} as ThunkExtra);
  const { rerender } = render(order(200), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(async () => credits.choosePoints(asPoints(12_000), asDollars(150)));
  const pointsFor = async (total: number) => {
    await act(async () => rerender(order(total)));
    return credits.enabledPoints;
  };
  expect([await pointsFor(100), await pointsFor(0), await pointsFor(200)]).toEqual([8000, 0, 12_000]);
});
