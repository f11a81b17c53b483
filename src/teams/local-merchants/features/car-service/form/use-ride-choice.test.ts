import type { CheckRide } from '@core/features/rides/check-ride';
import { act, renderHook } from '@testing-library/react';
import { useRideChoice } from './use-ride-choice';

const place = (mainText: string, lat = 40.7) => ({
  mainText,
  secondaryText: '',
  address: mainText,
  lat,
  lng: lat && -74,
});
const restaurant = place('Osteria Lina');

test('the earliest pickup time is that of when the form opens, until the diner chooses one', () => {
  let earliest = 900;
  const { result, rerender } = renderHook(
    (isOpen: boolean) =>
      useRideChoice({ isOpen, places: { origin: restaurant }, getDefaultPickupTime: () => earliest }),
    { initialProps: false },
  );
  earliest = 1000;
  rerender(true);
  expect(result.current.choice).toMatchObject({ origin: restaurant, pickupTimeMs: 1000 });
  act(() => result.current.change({ pickupTimeMs: null }));
  rerender(false);
  rerender(true);
  expect(result.current.choice.pickupTimeMs).toBeNull();
});

test('a booked ride whose places the service doesn’t tell starts at the restaurant, and asks where to', () => {
  const nowhere = place('Your destination', 0);
  const ride = { rideDetails: { origin: nowhere, destination: nowhere, rideType: 'lyft' } } as unknown as CheckRide;
  const { result } = renderHook(() =>
    useRideChoice({ isOpen: true, ride, places: { origin: restaurant }, getDefaultPickupTime: () => 900 }),
  );
  expect(result.current.choice).toEqual({
    origin: restaurant,
    destination: undefined,
    rideType: 'lyft',
    pickupTimeMs: null,
  });
});
