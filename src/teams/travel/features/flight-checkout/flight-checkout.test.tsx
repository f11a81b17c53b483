import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { SeatMap } from '@travel/flights/seat-maps';
import { Provider } from 'react-redux';
import { getExtrasCents, getOrderPrice, hasExtras, withoutSoldServices } from './rules';
import { type FlightOrderContent, useBookFlight } from './use-book-flight';

const seatMap = (type: string, services: number): SeatMap => {
  const availableServices = Array.from({ length: services }, (_, index) => ({
    id: `seat_${index}`,
    passengerId: 'p1',
    totalAmount: '28.10',
    totalCurrency: 'USD',
  }));
  return { id: 'm', segmentId: 's', cabins: [{ rows: [{ sections: [{ elements: [{ type, availableServices }] }] }] }] };
};

test('an offer has extras when a bag or a free seat can be added', () => {
  const bag = (maximumQuantity: number) => ({
    availableServices: [{ id: 'bag', maximumQuantity, totalAmount: '35.00' }],
  });
  expect(hasExtras(undefined, [seatMap('seat', 1)])).toBe(false);
  expect(hasExtras({ availableServices: null }, [])).toBe(false);
  expect(hasExtras(bag(0), [seatMap('seat', 0), seatMap('lavatory', 1)])).toBe(false);
  expect(hasExtras(bag(1))).toBe(true);
  expect(hasExtras(bag(0), [seatMap('seat', 1)])).toBe(true);
  const services = [
    { id: 'bag', quantity: 2 },
    { id: 'seat_0', quantity: 1 },
  ];
  expect(getExtrasCents(bag(2), [seatMap('seat', 1)], services)).toBe(98_10);
  expect(withoutSoldServices(bag(2), [seatMap('seat', 0)], services)).toEqual([{ id: 'bag', quantity: 2 }]);
});

test('an airline credit pays for no more than the trip', () => {
  const credit = { amount: '86.20' } as never;
  expect(getOrderPrice('300.10', 35_00, [credit])).toMatchObject({ airlineCreditCents: 86_20, payableCents: 248_90 });
  expect(getOrderPrice('50.00', 0, [credit]).payableCents).toBe(0);
});

test.each([
  ['is as it was', [seatMap('seat', 1)], 28_10, 1],
  ['costs more', [seatMap('seat', 1)], 20_00, 0],
  ['was sold', [seatMap('seat', 0)], 28_10, 0],
])('a flight whose seat %s is booked only at the price on the review', async (_, seatMaps, extrasCents, bookings) => {
  const offer = {
    id: 'o',
    slices: [],
    totalAmount: '300.00',
    totalCurrency: 'USD',
    totalPointsRequired: 0,
    expiresAt: '2030-01-01T00:00:00Z',
  };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/seat-maps') ? { data: seatMaps } : offer,
  });
  const post = jest.fn().mockResolvedValue({ data: { id: 'b', status: 'IN_PROGRESS' } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useBookFlight({ onOfferGone: () => {}, recheckPayment: async () => undefined }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const order = { offerId: 'o', services: [{ id: 'seat_0', quantity: 1 }] };
  const content = { order, fare: '300.00', extrasCents } as FlightOrderContent;
  await act(() => result.current.submit(content));
  expect(post).toHaveBeenCalledTimes(bookings);
});
