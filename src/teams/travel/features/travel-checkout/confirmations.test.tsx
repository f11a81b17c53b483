import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { useGetFlightBookingQuery } from '@travel/flights/booking-requests';
import { useFlightBookingLookUp } from '@travel/flights/checkout/use-flight-booking-look-up';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useGetChauffeurBookingQuery } from '../chauffeur/requests';
import { useChauffeurLookUp } from '../chauffeur/use-book-chauffeur';
import { useGetBladeBookingQuery } from '../helicopter/requests';
import { useBladeBookingLookUp } from '../helicopter/use-book-blade';
import { useGetHotelBookingQuery } from '../hotel-booking/requests';
import { useStayLookUp } from '../hotel-checkout/use-stay-look-up';
import { KEEPS_UP } from './parts/BookingView';

type UseLookUp = () => { onAccepted?: (answer: never) => unknown };

async function showBooked<Shown>(useLookUp: UseLookUp, useBooking: () => Shown, answer: object) {
  const get = async () => {
    throw new Error('No connection');
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result: lookUp } = renderHook(() => useLookUp(), { wrapper });
  await act(async () => void lookUp.current.onAccepted?.(answer as never));
  const { result: shown } = renderHook(() => useBooking(), { wrapper });
  await act(async () => {});
  return shown.current;
}

const useFlight = () => useGetFlightBookingQuery('1', KEEPS_UP);

test.each([
  ['flight', useFlightBookingLookUp, useFlight, { id: '1' }],
  ['ride', useChauffeurLookUp, () => useGetChauffeurBookingQuery('1', KEEPS_UP), { bookingId: '1' }],
  ['transfer', useBladeBookingLookUp, () => useGetBladeBookingQuery('1', KEEPS_UP), { bladeOrderId: '1' }],
  ['stay', useStayLookUp, () => useGetHotelBookingQuery({ id: '1' }, KEEPS_UP), { quoteId: '1' }],
])('a booked %s shows although it can’t be read again', async (_, useLookUp, useBooking, booking) => {
  const shown = await showBooked<unknown>(useLookUp, useBooking, booking);
  expect(shown).toMatchObject({ currentData: booking, isError: true });
});

test('a booked flight has no reference before the airline confirms it', async () => {
  const answer = { id: '1', status: 'IN_PROGRESS', bookingReference: 'QX7PLM' };
  const { currentData } = await showBooked(useFlightBookingLookUp, useFlight, answer);
  expect(currentData).toEqual({ ...answer, bookingReference: null });
});
