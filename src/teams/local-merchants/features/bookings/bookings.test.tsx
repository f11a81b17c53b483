import { renderScreen } from '@app/navigation/test-support';
import { logoutUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { HOUR_MS } from '@core/services/time/durations';
import { fireEvent, render, screen } from '@testing-library/react';
import BookingsSection from './BookingsSection';
import { GenericBookingCard } from './GenericBookingCard';
import { getAllBookings } from './requests';
import { describeBooking, isCurrentBooking } from './rules';
import { bookingsSelector } from './state';
import type { GenericBooking } from './types';

jest.mock('@core/services/navigation/navigation-ref', () => ({
  ...jest.requireActual('@core/services/navigation/navigation-ref'),
  navigate: jest.fn(),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: jest.requireMock('@core/services/navigation/navigation-ref').navigate }),
}));

const BOOKINGS = {
  fitness: [
    {
      id: 'pilates',
      isVelloraSeat: true,
      studioName: 'Form Pilates',
      class: {
        zelkClassId: 'form=1',
        title: 'Reformer',
        startDateTime: '2027-01-03T13:00:00Z',
        locationTimezone: 'America/Chicago',
      },
    },
  ],
  experience: [{ id: 'waiting', status: 'SUBSCRIBED', startsAt: '2027-01-01T19:00:00Z', merchant: {} }],
  dining: [
    { id: 'late', merchantId: 7, startsAt: '2027-01-02T20:00:00-06:00', partySize: 2 },
    { id: 'early', merchantId: 7, startsAt: '2027-01-01T19:30:00-06:00', partySize: 4 },
    { id: 'unknown', merchantId: 'closed', startsAt: '2027-01-01T19:00:00-06:00', partySize: 1 },
  ],
};

function open(bookings: object = BOOKINGS) {
  const get = jest.fn(async ({ url }: FetcherRequest): Promise<{ data: unknown }> => {
    if (url === '/merchants/bookings') return { data: bookings };
    if (url.endsWith('/7')) return { data: { id: 7, name: 'Sora Table' } };
    throw { isAxiosError: true, response: { status: 404 } };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  return { get, store, current: () => bookingsSelector(store.getState()) };
}

test('bookings are one list by time, with one request per merchant, and outlast a failed reload but not a logout', async () => {
  const { get, store, current } = open();
  await store.dispatch(getAllBookings());
  expect(current().data.map(({ data }) => ('visit' in data ? data.visit.id : data.id))).toEqual([
    'early',
    'late',
    'pilates',
  ]);
  expect(get).toHaveBeenCalledTimes(3);

  get.mockRejectedValueOnce(new Error('offline'));
  await store.dispatch(getAllBookings());
  expect(current()).toMatchObject({ loading: false, error: true, data: { length: 3 } });

  store.dispatch(logoutUser.fulfilled(undefined as never, ''));
  expect(current()).toEqual({ loading: false, error: false, data: [] });
});

test('a booking that was canceled stays off the list when an earlier answer comes late', async () => {
  const { get, store, current } = open({});
  let answerLate = (_: { data: unknown }) => {};
  get.mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve;
    }),
  );
  const earlier = store.dispatch(getAllBookings());
  await store.dispatch(getAllBookings());
  answerLate({ data: BOOKINGS });
  await earlier;
  expect(current()).toMatchObject({ loading: false, data: [] });
});

test('times stand on the merchant’s clock', async () => {
  const { store, current } = open();
  await store.dispatch(getAllBookings());
  const now = Date.parse('2027-01-01T12:00:00Z');
  expect(current().data.map((booking) => describeBooking(booking, now).when)).toEqual([
    'Today, 7:30 PM · 4 guests',
    'Tomorrow, 8:00 PM · 2 guests',
    'Sun, Jan 3, 7:00 AM',
  ]);
});

test('what is over or canceled isn’t a booking anymore, though the service lists it', async () => {
  const { store, current } = open({
    ...BOOKINGS,
    experience: [{ id: 'show', startsAt: '2027-01-01T19:00:00Z', endsAt: '2027-01-01T21:00:00Z' }],
    dining: [
      ...BOOKINGS.dining,
      { id: 'paid', merchantId: 7, startsAt: '2027-01-02T17:00:00-06:00', status: 'COMPLETED' },
      { id: 'canceled', merchantId: 7, startsAt: '2027-01-03T17:00:00-06:00', status: 'CANCELED' },
    ],
  });
  await store.dispatch(getAllBookings());
  const now = Date.parse('2027-01-03T02:30:00Z');
  const left = current().data.filter((booking) => isCurrentBooking(booking, now));
  expect(left.map(({ data }) => ('visit' in data ? data.visit.id : data.id))).toEqual(['late', 'pilates']);
});

test('a show that its host canceled says so until the member has opened it, and not once they have booked it again', async () => {
  const startsAt = new Date(Date.now() + HOUR_MS).toISOString();
  const show = { experienceId: 'jazz', title: 'Jazz night', status: 'CANCELLED', startsAt };
  const again = { ...show, experienceId: 'comedy', title: 'Comedy night', startsAt: new Date().toISOString() };
  const { store } = open({
    experience: [
      { ...show, id: 'lost' },
      { ...again, id: 'first' },
      { ...again, id: 'second', status: 'PURCHASED' },
    ],
  });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { Nearby: BookingsSection });
  const lost = await screen.findByRole('button', { name: /Canceled · .*Jazz night/ });
  const [first, ...others] = screen.getAllByTestId('booking-experience');
  expect(first?.textContent).toContain('Jazz night');
  expect(others).toHaveLength(1);
  fireEvent.click(lost);
  expect(navigate).toHaveBeenCalledWith('ExperienceDetail', { id: 'jazz' });
  expect(screen.getByTestId('booking-experience').textContent).toContain('Comedy night');
});

test('a booking whose time, zone or merchant can’t be read is listed all the same', async () => {
  const startDateTime = '2027-01-03T13:00:00Z';
  const { store, current } = open({
    fitness: [{ id: 'zone', class: { zelkClassId: 'a', startDateTime, locationTimezone: 'Mars/Base' } }],
    soulcycle: [{ id: 'time', class: { zelkClassId: 'b', startDateTime: 'soon' } }],
    experience: [{ id: 'show', startsAt: startDateTime, timeZone: 'Mars/Base' }],
  });
  await store.dispatch(getAllBookings());
  expect(current().data.map((booking) => describeBooking(booking, Date.parse(startDateTime)))).toMatchObject([
    { title: 'Your class', when: 'Today, 8:00 AM' },
    { title: 'Your experience', when: expect.stringMatching(/^Today/) },
    { title: 'Your class', when: '' },
  ]);
});

test('a class opens as the kind of seat that was booked; a table opens nothing', async () => {
  const { store, current } = open();
  await store.dispatch(getAllBookings());
  const [table, , fitness] = current().data as [GenericBooking, GenericBooking, GenericBooking];
  const { rerender } = render(<GenericBookingCard booking={fitness} cardMarginLeft={16} />);
  fireEvent.click(screen.getByRole('button', { name: /Reformer/ }));
  expect(navigate).toHaveBeenCalledWith('FitnessClassV2', { zelkClassId: 'form=1', isForVellora: true });

  rerender(<GenericBookingCard booking={table} cardMarginLeft={16} />);
  expect(screen.queryByRole('button', { name: /Sora Table/ })).toBeNull();
});
