import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { keepInvitedRide } from '@core/features/rides/invited-rides';
import { ridesApi } from '@core/features/rides/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { act, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { INITIAL_VALUES } from '../forms/values';
import { RideInvitation } from '../RideInvitation';
import { LyftInvitationRideStatus } from './BookedRide';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
jest.mock('@app/shared/maps/ride-maps', () => ({ MapPreview: () => null, MapPreviewLoader: () => null }));
jest.mock('../MemberRideInvitation', () => ({
  MemberRideInvitation: ({ children }: { children: ReactNode }) => <>{children}Book your ride</>,
}));

const handle = { bookingId: 'b', bookingToken: 't' };

/** Follows a planned ride whose status on the service may change. */
function followRide(ride: { status: string; pickupTimeMs: number }) {
  const get = async ({ url }: { url: string }) => {
    const { status, pickupTimeMs } = ride;
    if (url.endsWith('/rides/r')) return { data: { status } };
    if (url.endsWith('/bookings/b') && status === 'failed') return { data: { status } };
    if (url.endsWith('/bookings/b')) return { data: { status: 'booked', rideId: 'r' } };
    const paymentStatus = ['canceled', 'failed'].includes(status) ? 'REFUNDED' : 'PAID';
    const listed = { ...handle, paymentStatus, lyftRideStatus: status, bookingType: 'scheduled', priceCents: 2000 };
    return { data: { bookings: [{ ...listed, pickupTimeMs }] } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const cents = asCents(2000);
  const payment = {
    ...INITIAL_VALUES,
    cost: { priceCents: cents },
    card: { cardUuid: '', isZelkCard: false, amountCents: cents },
  };
  const { unmount } = renderScreen(store, {
    LyftInvitationRideStatus: <LyftInvitationRideStatus bookingHandle={handle} payment={payment} />,
  });
  const leave = () => {
    unmount();
    store.dispatch(ridesApi.util.resetApiState());
  };
  return { store, leave };
}

test('a planned ride that the driver cancels is neither announced nor charged any longer', async () => {
  const planned = { status: 'scheduled', pickupTimeMs: Date.now() + 3_600_000 };
  const { store, leave } = followRide(planned);
  await screen.findByText(/^Zelk Car Service will pick you up/);
  await screen.findByText('Charged to your card');

  planned.status = 'canceled';
  const ride = { rideId: 'r', bookingToken: 't' };
  await act(() =>
    store.dispatch(ridesApi.endpoints.getLyftConciergeRideByIdPublic.initiate(ride, { forceRefetch: true })),
  );
  await screen.findByText('Ride was canceled');
  await screen.findByText(/^Refunded/);
  expect(screen.queryByText(/^Zelk Car Service will pick you up/)).toBeNull();
  leave();
});

test('a ride whose booking fails isn’t charged any longer', async () => {
  const ride = { status: 'pending', pickupTimeMs: 0 };
  const { store, leave } = followRide(ride);
  await screen.findByText('Ride requested');
  await screen.findByText('Charged to your card');

  ride.status = 'failed';
  const { initiate } = ridesApi.endpoints.getLyftConciergeBookingStatusByIdPublic;
  await act(() => store.dispatch(initiate(handle, { forceRefetch: true })));
  await screen.findByText('Booking Failed');
  await screen.findByText(/^Refunded/);
  leave();
});

const HOUR = 3_600_000;

test.each([
  ['lyft', 'active', HOUR, /Book your ride/],
  ['lyft', 'active', -2 * HOUR, /Book your ride/],
  ['lyft', 'expired', HOUR, 'This invitation has expired'],
  ['blacklane', 'active', HOUR, /Book your ride/],
  ['blacklane', 'active', -2 * HOUR, /Book your ride/],
])(
  'an invitation whose %s driver canceled says so, and what came back, until an hour after the pickup: %s, %d ms',
  async (provider, status, msToPickup, next) => {
    const pickupTimeMs = Date.now() + msToPickup;
    const scheduledPickupTime = new Date(pickupTimeMs).toISOString();
    const refund = { paymentStatus: 'REFUNDED', lyftRideStatus: 'canceled', priceCents: 2000 };
    const bookingDetails = { rideType: 'business_class', priceCents: 2000, scheduledPickupTime };
    const rideDetails = { blacklaneRideStatus: 'driver_emergency_cancel' };
    const get = async ({ url }: { url: string }) => {
      if (url.includes('offer')) return { data: { provider, status, rideshareOfferCode: 'LINA' } };
      if (url.endsWith('/rides/r')) return { data: { status: 'canceled', canceledBy: 'driver' } };
      if (url.includes('/blacklane/')) return { data: { status: 'booked', bookingDetails, rideDetails } };
      if (url.endsWith('/bookings/b')) return { data: { status: 'booked', rideId: 'r' } };
      return { data: { bookings: [{ ...handle, ...refund, pickupTimeMs }] } };
    };
    const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    keepInvitedRide('LINA', handle);
    const { unmount } = renderScreen(store, { RideInvitation: <RideInvitation rideshareOfferCode="LINA" /> });
    await screen.findByText(next);
    if (msToPickup > 0) {
      await screen.findByText('Ride was canceled');
      await screen.findByText('Refunded the way you paid');
      expect(screen.getByRole('button', { name: /support/i })).toBeTruthy();
    } else {
      await act(() => new Promise((resolve) => setTimeout(resolve, 200)));
      expect(screen.queryByText('Ride was canceled')).toBeNull();
    }
    expect(screen.getByText(next)).toBeTruthy();
    unmount();
    store.dispatch(ridesApi.util.resetApiState());
  },
);

test('tomorrow’s pickup is today’s after midnight, also on a screen that stays open', async () => {
  jest.useFakeTimers({ now: new Date(2027, 2, 3, 23) });
  const { leave } = followRide({ status: 'scheduled', pickupTimeMs: new Date(2027, 2, 4, 15, 5).getTime() });
  for (const [day, text] of [
    [3, /tomorrow at 3:05 PM$/],
    [4, /today at 3:05 PM$/],
  ] as const) {
    jest.setSystemTime(new Date(2027, 2, day, 23));
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(screen.getByText(text)).toBeTruthy();
  }
  leave();
  jest.useRealTimers();
});
