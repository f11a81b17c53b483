import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { useInvitedRides } from '@core/features/rides/invited-rides';
import { ridesApi } from '@core/features/rides/requests';
import { hasCalledCarKey } from '@core/features/rides/ride-orders';
import type { RideShareOffer } from '@core/features/rides/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { type ComponentProps, useState as mockState } from 'react';
import type { MemberRideInvitation } from './MemberRideInvitation';
import { RideInvitation } from './RideInvitation';

const BOOKING = { bookingId: 'b', bookingToken: 't' };
jest.mock('./MemberRideInvitation', () => ({
  MemberRideInvitation({ invitation, onBooked }: ComponentProps<typeof MemberRideInvitation>) {
    const [startsWith] = mockState(invitation.data.reservation?.reservationTime);
    return (
      <button type="button" onClick={() => onBooked(BOOKING)}>
        Book {startsWith}
      </button>
    );
  },
}));
jest.mock('./parts/BookedRide', () => ({
  BookedRide: ({ booking }: { booking: object }) => JSON.stringify(booking),
  CanceledRide: () => null,
}));

function openInvitation(offer: Partial<RideShareOffer> | Error) {
  const get = async () => {
    if (offer instanceof Error) throw offer;
    return { data: { provider: 'lyft', status: 'active', rideshareOfferCode: 'code', ...offer } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  setupListeners(store.dispatch);
  const { unmount } = renderScreen(store, { RideInvitation: <RideInvitation rideshareOfferCode="code" /> });
  return function leave() {
    unmount();
    store.dispatch(ridesApi.util.resetApiState());
  };
}

test('an invitation that ends while its form is open says so', async () => {
  const start = Date.parse('2027-03-03T20:00:00Z');
  jest.useFakeTimers({ now: start });
  const leave = openInvitation({ expiresAt: new Date(start + 60_000).toISOString() });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('Book')).toBeTruthy();
  await act(() => jest.advanceTimersByTimeAsync(61_000));
  expect(screen.getByText('This invitation has expired')).toBeTruthy();
  leave();
  jest.useRealTimers();
});

test('an invitation that was withdrawn while the app was away says so on the page that was left open', async () => {
  const offer: Partial<RideShareOffer> = {};
  const leave = openInvitation(offer);
  await screen.findByText('Book');
  offer.status = 'revoked';
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByText('This invitation is no longer available');
  leave();
});

test('the form of an invitation starts over when its reservation is moved', async () => {
  const at = (time: string) => ({ merchantName: 'Lina', reservationTime: `2099-01-05T${time}:00Z` });
  const offer: Partial<RideShareOffer> = { reservation: at('19:30') };
  const leave = openInvitation(offer);
  await screen.findByText(/19:30/);
  offer.reservation = at('21:00');
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByText(/21:00/);
  leave();
});

test('a used invitation leads to the member’s own ride, also if its offer doesn’t name it', async () => {
  const leave = openInvitation({});
  fireEvent.click(await screen.findByText('Book'));
  leave();
  openInvitation({ status: 'redeemed' });
  expect(await screen.findByText(JSON.stringify(BOOKING))).toBeTruthy();
});

test('a ride whose booking got no answer is kept for the home feed as soon as its invitation names it', async () => {
  zelkStorage.clearAll();
  openInvitation({ status: 'redeemed', provider: 'blacklane', booking: BOOKING });
  await screen.findByText(JSON.stringify(BOOKING));
  expect(renderHook(useInvitedRides).result.current).toEqual({ code: { ...BOOKING, isChauffeur: true } });
  expect(zelkStorage.getBoolean(hasCalledCarKey())).toBe(true);
});

test('an invitation that is refused gives the reason that the service wrote for members', async () => {
  const message = 'Rides are paused during the storm.';
  openInvitation(Object.assign(new Error(message), { status: 409, code: 'RIDES_PAUSED', humanReadableMessage: true }));
  expect(await screen.findByText(message)).toBeTruthy();
});
