import { experiencesApi } from '@core/features/experiences/requests';
import type { ExperienceBooking } from '@core/features/experiences/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useBookingLookUp } from './booking-submission';

test('a booking is among the member’s own at once, also when those can’t be read again', async () => {
  const get = jest.fn().mockRejectedValue(new Error('No connection')).mockResolvedValueOnce({ data: [] });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { getExperienceBookings } = experiencesApi.endpoints;
  await store.dispatch(getExperienceBookings.initiate());
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useBookingLookUp('supper'), { wrapper });
  const booking = { id: '1', experienceId: 'supper', startsAt: '2999-01-01T20:00:00Z' } as ExperienceBooking;
  await act(async () => void result.current.onAccepted?.(booking));
  expect(getExperienceBookings.select()(store.getState() as never).data).toEqual([booking]);
});
