/*
 * Checks that canceling any of four kinds of booking updates the cached trips and bookings without
 * a new read. Each case fills the store while the fake service answers, makes it fail from then
 * on, and calls the kind's onAccepted. What the selectors return afterwards can therefore come
 * only from changes to the cache.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { getPlannedItems } from '@travel/itinerary/days';
import { tripsApi } from '@travel/trips/requests';
import { getBookingsSummary } from '@travel/trips/rules';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useChauffeurCancellationLookUp } from '../chauffeur/use-cancel-chauffeur';
import { useFlightCancellationLookUp } from '../flight-booking/use-look-ups';
import { useBladeCancellationLookUp } from '../helicopter/use-look-ups';
import { hotelBookingApi } from '../hotel-booking/requests';
import { useHotelCancellationLookUp } from '../hotel-booking/use-cancellation-look-up';

const days = { departureDate: '2030-03-05', returnDate: '2030-03-07' };
const flight = { id: 'flight', status: 'CONFIRMED', slices: [] };
const stay = {
  quoteId: 'stay',
  hotelName: 'The Alder',
  checkInDate: days.departureDate,
  checkOutDate: days.returnDate,
  status: 'CONFIRMED',
};
/**
 * Its own id differs from its order id; the test cancels it by the order id, "transfer".
 */
const transfer = { id: 't', bladeOrderId: 'transfer', status: 'CONFIRMED', departureDatetime: '2030-03-05T12:00:00Z' };
const ride = {
  bookingId: 'ride',
  bookingStatus: 'booked',
  scheduledPickupTime: '2030-03-05T18:00:00Z',
  pickupLocation: {},
};
/**
 * Each booking appears twice, in the list of its kind and as an itinerary item, so a cancellation
 * has to take effect in both places.
 */
const trip = {
  id: 'trip',
  ...days,
  flightBookings: [flight],
  hotelBookings: [stay],
  bladeBookings: [transfer],
  blacklaneBookings: [ride],
  itinerary: {
    items: [
      { id: '1', type: 'FLIGHT', flightBooking: flight },
      { id: '2', type: 'HOTEL', hotelBooking: stay },
      { id: '3', type: 'BLADE', bladeBooking: transfer },
      { id: '4', type: 'BLACKLANE', blacklaneBooking: ride },
    ],
  },
};

// The last two columns are what remains. The transfer and the ride both count as rides, so
// canceling one leaves "1 ride". The final number counts confirmed stays and flights only: 1 after
// canceling either of those, 2 otherwise.
test.each([
  ['flight', useFlightCancellationLookUp, '1 stay • 2 rides', 1],
  ['stay', useHotelCancellationLookUp, '1 flight • 2 rides', 1],
  ['transfer', useBladeCancellationLookUp, '1 flight • 1 stay • 1 ride', 2],
  ['ride', useChauffeurCancellationLookUp, '1 flight • 1 stay • 1 ride', 2],
])(
  'a canceled %s leaves its trip at once, also when the trips can’t be read again',
  async (id, useLookUp, left, booked) => {
    let isOffline = false;
    // Reads the flag at each call, so flipping it later makes the same store go offline.
    const get = async ({ url }: { url: string }) => {
      if (isOffline) throw new Error('No connection');
      return { data: url === '/travel/trips' ? { trips: [trip] } : { hotels: [stay], flights: [flight] } };
    };
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    const { getTrips } = tripsApi.endpoints;
    const { getBookingsRequest } = hotelBookingApi.endpoints;
    // Both reads must finish before the connection goes, as there would be no cached data to
    // change otherwise.
    await Promise.all([store.dispatch(getTrips.initiate()), store.dispatch(getBookingsRequest.initiate({}))]);
    isOffline = true;
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const { result } = renderHook(() => useLookUp(id), { wrapper });
    // Stands in for the moment when the service accepts the cancellation, here without response
    // data. The act call waits for the updates that follow.
    await act(async () => void result.current.onAccepted?.(undefined));
    // The empty default lets a missing trip fail at the expectation below instead of throwing
    // here.
    const [shown] = getTrips.select()(store.getState() as never).data?.trips ?? [];
    expect(shown && getBookingsSummary(shown)).toBe(left);
    // Four itinerary items less the canceled one.
    expect(getPlannedItems(shown ?? {})).toHaveLength(3);
    const { hotels = [], flights = [] } = getBookingsRequest.select({})(store.getState() as never).data ?? {};
    // Filtering by status accepts a canceled booking that is gone as well as one that stays with
    // another status.
    expect([...hotels, ...flights].filter(({ status }) => status === 'CONFIRMED')).toHaveLength(booked);
  },
);
