/*
 * Checks that a lost answer to a change of flight is settled by reading the booking again: the
 * look-up gives the booking back only when it is on the flight that the change pinned, and nothing
 * otherwise.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { getFlightKey, useBladeChangeLookUp } from './use-look-ups';

const booked = { originStationCode: 'TSS', departureDatetime: '2027-03-03T15:00:00Z' };

test.each([
  ['the new flight', booked, 'order'],
  ['a flight at another time', { ...booked, departureDatetime: '2027-03-03T16:00:00Z' }, undefined],
])('a change to %s that got no answer was made if the booking is on it', async (_, wanted, bladeOrderId) => {
  // The faked booking leaves at 15:00 in both cases. A change that wanted 16:00 gives another key,
  // so the look-up resolves to undefined.
  const get = jest.fn().mockResolvedValue({ data: { bladeOrderId: 'order', status: 'CONFIRMED', ...booked } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useBladeChangeLookUp('order'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const found = await result.current.lookUp?.({
    idempotencyKey: 'key',
    pinned: { flight: getFlightKey(wanted) },
  } as never);
  expect(found?.bladeOrderId).toBe(bladeOrderId);
});
