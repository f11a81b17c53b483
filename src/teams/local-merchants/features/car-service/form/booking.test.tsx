import { type CheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import { renderHook } from '@testing-library/react';
import { useRideSubmission } from './booking';

jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: jest.fn() }));
jest.mock('@core/features/rides/requests', () => ({
  ...jest.requireActual<object>('@core/features/rides/requests'),
  useCreateLyftBookingMutation: () => [jest.fn()],
}));

const rideOf = (bookingId: string) => ({ bookingHandle: { bookingId, bookingToken: 'token' } }) as CheckRide;

test.each([
  ['none, while another window has booked one', undefined, 'stopped'],
  ['the one that another window has replaced', rideOf('former'), 'stopped'],
  ['the booked one, to change it', rideOf('booked'), 'sent'],
])('a diner who sees %s', async (_, ride, expected) => {
  storeCheckRide('order-1', rideOf('booked'));
  const { result } = renderHook(() => useRideSubmission({ orderId: 'order-1', ride, onBooked: jest.fn() }));
  const change = await result.current.recheck?.({} as never);
  expect(change ? 'stopped' : 'sent').toBe(expected);
});
