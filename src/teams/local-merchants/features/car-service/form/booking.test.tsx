import { type CheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import type { OpenAttempt } from '@core/services/submission/types';
import { renderHook } from '@testing-library/react';
import { useRideSubmission } from './booking';

const mockFindBookedRide = jest.fn();
jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => (action: unknown) => action }));
jest.mock('@core/features/rides/check-ride', () => ({
  ...jest.requireActual<object>('@core/features/rides/check-ride'),
  findBookedRide: () => mockFindBookedRide(),
}));
jest.mock('@core/features/rides/requests', () => ({
  ...jest.requireActual<object>('@core/features/rides/requests'),
  useCreateLyftBookingMutation: () => [() => ({ unwrap: async () => undefined })],
}));

const rideOf = (bookingId: string) => ({ bookingHandle: { bookingId, bookingToken: 'token' } }) as CheckRide;

test.each([
  ['none, while another window has booked one', undefined, undefined, 'stopped'],
  ['the one that another window has replaced', rideOf('former'), undefined, 'stopped'],
  ['the booked one, to change it', rideOf('booked'), rideOf('booked'), 'sent'],
  ['the one that another phone has replaced', rideOf('booked'), rideOf('elsewhere'), 'stopped'],
])('a diner who sees %s', async (_, ride, onService, expected) => {
  storeCheckRide('order-1', rideOf('booked'));
  mockFindBookedRide.mockResolvedValue(onService);
  const { result } = renderHook(() => useRideSubmission({ orderId: 'order-1', ride, onBooked: jest.fn() }));
  const change = await result.current.recheck?.({} as never);
  expect(change ? 'stopped' : 'sent').toBe(expected);
});

test('a ride that is told of twice is kept once: the diner may have canceled it meanwhile', async () => {
  const onBooked = jest.fn();
  const { result } = renderHook(() => useRideSubmission({ orderId: 'order-1', onBooked }));
  const { bookingHandle } = rideOf('lost');
  await result.current.send({ request: {}, details: { cost: {} } } as never, { headers: {} } as never);
  for (const wasAnnounced of [undefined, true]) {
    const answer = { ...bookingHandle, createdAt: 1 };
    await result.current.onAccepted?.(answer, { idempotencyKey: 'key', wasAnnounced } as OpenAttempt);
  }
  expect(onBooked.mock.calls).toEqual([[expect.objectContaining({ bookingHandle })]]);
});

test('a guest’s ride that is found on a page which knows of no guest isn’t paid', async () => {
  const onBooked = jest.fn();
  const open = (isGuest?: boolean) =>
    renderHook(() => useRideSubmission({ orderId: 'order-1', isGuest, onBooked })).result.current;
  const sent = { request: {}, details: { cost: { priceCents: 1240 } } };
  await open(true).send(sent as never, { headers: {}, idempotencyKey: 'guest' } as never);
  await open().onAccepted?.(rideOf('lost').bookingHandle, { idempotencyKey: 'guest' } as OpenAttempt);
  expect(onBooked).toHaveBeenCalledWith(expect.objectContaining({ isPaid: false }));
});
