import { type CheckRide, formerRidesKey } from '@core/features/rides/check-ride';
import { useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { useCancelFormerRide } from './former-rides';

jest.mock('@core/features/rides/requests', () => ({
  ...jest.requireActual<object>('@core/features/rides/requests'),
  useDeleteLyftConciergeBookingsPublicMutation: jest.fn(),
}));

const rideOf = (bookingId: string) => ({ bookingHandle: { bookingId, bookingToken: 'token' } }) as CheckRide;

test('a ride that is changed again before the first one was canceled leaves neither of them booked', async () => {
  const answers: (() => void)[] = [];
  const remove = jest.fn((_: object) => ({ unwrap: () => new Promise<void>((resolve) => answers.push(resolve)) }));
  (useDeleteLyftConciergeBookingsPublicMutation as jest.Mock).mockReturnValue([remove]);
  const { result } = renderHook(() => useCancelFormerRide('order-1'));
  const known = () =>
    zelkStorage.getObject<CheckRide[]>(formerRidesKey('order-1'))?.map(({ bookingHandle }) => bookingHandle.bookingId);

  await act(async () => {
    void result.current(rideOf('first'));
    void result.current(rideOf('second'));
  });
  expect(remove).toHaveBeenCalledTimes(2);
  expect(known()).toEqual(['first', 'second']);
  await act(async () => answers[0]?.());
  expect(known()).toEqual(['second']);
  await act(async () => answers[1]?.());
  expect(known()).toEqual([]);
});
