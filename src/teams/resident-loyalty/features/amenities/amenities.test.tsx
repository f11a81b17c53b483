import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import { saveFormDraft, selectFormDrafts } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { WaitingForYou } from '../my-home/parts/WaitingForYou';
import AmenitiesListScreen from './AmenitiesListScreen';
import AmenityCheckoutScreen from './AmenityCheckoutScreen';
import AmenityDetailScreen from './AmenityDetailScreen';
import { keyOfChoices } from './state';

const DAY_MS = 86_400_000;
const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString();

/** Noon in New York, where the lounge opens at five. */
beforeEach(() => jest.useFakeTimers({ now: new Date().setUTCHours(17, 0, 0, 0), advanceTimers: true }));
afterEach(() => jest.useRealTimers());

const home = { uuid: 'unit', inNetwork: true, propertyUuid: 'alder', residentUuid: 'ada' };

function open(
  component: ComponentType<never>,
  amenities: object[],
  bookings: object[] = [],
  post?: object,
  readHome = () => home,
) {
  const get = async ({ url }: { url: string }) => {
    if (url === '/resident/unit') return { data: readHome() };
    return { data: url.endsWith('/amenities') ? amenities : bookings };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  renderScreen(
    store,
    { HomeTabs: null, AmenityDetail: component, AmenityCheckout: AmenityCheckoutScreen, AmenitiesList: null },
    { routes: [{ name: 'HomeTabs' }, { name: 'AmenityDetail', params: { amenityId: 'lounge' } }] },
  );
}

const hours = { id: 'evening', startTime: '17:00:00', endTime: '22:00:00', intervalMinutes: 60 };
const lounge = { id: 'lounge', title: 'Lounge', availabilities: [{ ...hours, timezone: 'America/New_York' }] };

test.each([
  ['no pictures', { ...lounge, media: { imagesAndVideos: null } }],
  ['hours in a zone that the device doesn’t know', { ...lounge, availabilities: [{ ...hours, timezone: 'US/Alder' }] }],
  [
    'an event without tickets',
    { ...lounge, occurrences: [{ occurrence: { occurrenceId: 'film', startsAt: inDays(2) } }] },
  ],
])('an amenity with %s can be booked', async (_, amenity) => {
  open(AmenityDetailScreen, [amenity]);
  expect(await screen.findByText('5:00 PM')).toBeTruthy();
});

test('a property whose events are full says that there is nothing to book', async () => {
  open(AmenitiesListScreen, [{ id: 'yoga', title: 'Yoga', availabilities: null }]);
  expect(await screen.findByText('No amenities to book yet')).toBeTruthy();
});

test('reservations are listed in the order in which they happen, and an unknown status isn’t called pending', async () => {
  const booking = (title: string, status: string, days: number) => ({
    id: title,
    status,
    startsAt: inDays(days),
    endsAt: inDays(days),
    experience: { id: title, title },
  });
  const bookings = [booking('Later', 'WAITLISTED', 9), booking('Next', 'APPROVED', 1)];
  open(
    AmenitiesListScreen,
    [lounge],
    [...bookings, booking('Older', 'APPROVED', -9), booking('Latest', 'APPROVED', -1)],
  );
  await screen.findByText('Older');
  const titles = screen.getAllByText(/^(Later|Next|Older|Latest)$/).map(({ textContent }) => textContent);
  expect(titles).toEqual(['Next', 'Later', 'Latest', 'Older']);
  expect(screen.queryByText('Pending')).toBeNull();
});

const time = { startsAt: inDays(2), endsAt: inDays(2), experience: lounge };

test.each([
  ['declined', 'REJECTED', /Lounge.*Declined/],
  ['canceled', 'CANCELLED', /Lounge.*Canceled/],
])('My Home says that the property %s a reservation, until the resident has opened it', async (_, status, row) => {
  const sooner = {
    status: 'APPROVED',
    startsAt: inDays(1),
    endsAt: inDays(1),
    experience: { id: 'gym', title: 'Gym' },
  };
  open(
    WaitingForYou,
    [],
    [
      { id: 'monday', ...sooner },
      { id: 'tuesday', ...sooner },
      { id: status, status, ...time },
    ],
  );
  fireEvent.click(await screen.findByRole('button', { name: row }));
  expect(navigationRef.getCurrentRoute()?.name).toBe('AmenitiesList');
  await act(async () => navigationRef.goBack());
  expect(screen.queryByText('Lounge')).toBeNull();
});

const HomeAndAmenities = () => (
  <>
    <WaitingForYou />
    <AmenitiesListScreen />
  </>
);

test('My Home says nothing of a reservation that the resident has canceled, which its list shows at once', async () => {
  const booking = { id: 'given-up', status: 'APPROVED', ...time };
  // The list can't be read any more.
  const post = async () => ({ data: Object.assign(booking, { startsAt: 'soon' }) });
  open(HomeAndAmenities, [], [booking], post);
  await screen.findByText('Happening at home');
  fireEvent.click(await screen.findByRole('button', { name: /Lounge.*Approved/ }));
  fireEvent.click(await screen.findByText('Cancel reservation'));
  await act(async () => fireEvent.click(screen.getByText('Yes, cancel it')));
  expect(await screen.findByRole('button', { name: /Lounge.*Canceled/ })).toBeTruthy();
  expect(screen.queryByText('Happening at home')).toBeNull();
});

test('a past reservation says in which year it was, also once it is opened', async () => {
  const past = { startsAt: '2024-12-03T22:00:00Z', endsAt: '2024-12-03T23:00:00Z' };
  open(AmenitiesListScreen, [], [{ id: 'past', status: 'APPROVED', ...past, experience: lounge }]);
  fireEvent.click(await screen.findByRole('button', { name: /Tue, Dec 3, 2024/ }));
  expect(await screen.findAllByText(/^Tue, Dec 3, 2024/)).toHaveLength(2);
});

test('a reservation says which spot it is for', async () => {
  const time = { startsAt: inDays(2), endsAt: inDays(2) };
  const ticketOptions = [
    { id: 'floor', title: 'Open seating', availability: 9 },
    { id: 'sofa', title: 'Front-row sofa', availability: 0 },
  ];
  const film = { id: 'film', title: 'Movie night' };
  const scheduled = { ...film, occurrences: [{ occurrence: { occurrenceId: 'friday', ...time }, ticketOptions }] };
  open(
    AmenitiesListScreen,
    [scheduled],
    [{ id: 'own', status: 'APPROVED', ...time, guests: 2, ticketOptionId: 'sofa', experience: film }],
  );
  await screen.findByText('My Reservations');
  fireEvent.click(screen.getAllByText('Movie night')[0] as HTMLElement);
  expect(await screen.findByText('Front-row sofa')).toBeTruthy();
  expect(screen.queryByText('Open seating')).toBeNull();
});

test('Back from a receipt leads to no form that would book the same amenity again', async () => {
  const post = async ({ body }: { body: object }) => ({ data: { ...body, id: 'new', status: 'APPROVED' } });
  open(AmenityDetailScreen, [lounge], [], post);
  await screen.findByText('5:00 PM');
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  const complete = await screen.findByText('Complete booking');
  await act(async () => fireEvent.click(complete));
  expect(await screen.findByText('You’re booked')).toBeTruthy();
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'AmenityCheckout']);
  await act(async () => fireEvent.click(screen.getByText('Done')));
  expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs');
});

test('nothing is booked once the resident has switched homes on another device, and they read why', async () => {
  subscribeToPrompts(() => {});
  const post = jest.fn();
  let uuid = home.uuid;
  open(AmenityDetailScreen, [lounge], [], post, () => ({ ...home, uuid }));
  await screen.findByText('5:00 PM');
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  const complete = await screen.findByText('Complete booking');
  uuid = 'other';
  await act(async () => fireEvent.click(complete));
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringContaining('another home') }));
  expect(post).not.toHaveBeenCalled();
});

test('whoever goes back while a booking is sent reads that they have booked that time', async () => {
  const amenities = [lounge];
  const answer = Promise.withResolvers<void>();
  const post = async ({ body }: { body: { startsAt: string; endsAt: string } }) => {
    await answer.promise;
    amenities[0] = { ...lounge, taken: [{ ...body, bookingId: 'new' }] } as typeof lounge;
    return { data: { ...body, id: 'new', status: 'APPROVED' } };
  };
  open(AmenityDetailScreen, amenities, [], post);
  await screen.findByText('5:00 PM');
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  const complete = await screen.findByText('Complete booking');
  await act(async () => fireEvent.click(complete));
  await act(async () => navigationRef.goBack());
  answer.resolve();
  expect(await screen.findByText('You’ve already booked this time.')).toBeTruthy();
});

test('a time for larger parties can’t be booked for a smaller one', async () => {
  const banquet = {
    ...hours,
    id: 'banquet',
    startTime: '20:00:00',
    purchaseOptionTemplate: { minPurchaseQuantity: 2 },
  };
  const evening = { ...lounge.availabilities[0], endTime: '20:00:00' };
  open(AmenityDetailScreen, [{ ...lounge, availabilities: [evening, banquet] }]);
  fireEvent.click(await screen.findByText('8:00 PM'));
  expect(screen.getByText('This time is for parties of 2 or more.')).toBeTruthy();
  fireEvent.click(screen.getByLabelText('Increment'));
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(await screen.findByText('2 people')).toBeTruthy();
});

test('a time that leaves no room for the shortest booking can’t be chosen', async () => {
  const taken = [{ startsAt: '2027-01-11T00:00:00Z', endsAt: '2027-01-11T01:00:00Z' }];
  jest.setSystemTime(new Date('2027-01-10T17:00:00Z'));
  open(AmenityDetailScreen, [
    { ...lounge, taken, availabilities: [{ ...lounge.availabilities[0], minBookingIntervals: 2 }] },
  ]);
  const isOff = async (time: string) =>
    (await screen.findByRole('button', { name: time })).getAttribute('aria-disabled');
  expect(await isOff('5:00 PM')).toBeNull();
  expect([await isOff('6:00 PM'), await isOff('9:00 PM')]).toEqual(['true', 'true']);
});

test('choosing a date keeps the size of the party', async () => {
  open(AmenityDetailScreen, [lounge]);
  await screen.findByText('5:00 PM');
  fireEvent.click(screen.getByLabelText('Increment'));
  fireEvent.click(screen.getByText('Date'));
  const today = await screen.findByText(/, today/);
  await act(async () => fireEvent.click(today));
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(await screen.findByText('2 people')).toBeTruthy();
});

test('a chosen date or time that is chosen once more keeps the rest of the booking', async () => {
  open(AmenityDetailScreen, [lounge]);
  fireEvent.click(await screen.findByText('6:00 PM'));
  fireEvent.click(screen.getByText('2 hrs'));
  fireEvent.click(screen.getByText('6:00 PM'));
  fireEvent.click(screen.getByText('Date'));
  const today = await screen.findByText(/, today/);
  await act(async () => fireEvent.click(today));
  // On the page, and as a screen reader says it.
  expect(screen.getAllByText(/6:00 PM.* – 8:00 PM/)).toHaveLength(2);
});

test('another time keeps the chosen length, another date keeps both, and a look at another amenity all of it', async () => {
  jest.setSystemTime(new Date('2027-01-10T17:00:00Z'));
  open(AmenityDetailScreen, [lounge]);
  fireEvent.click(await screen.findByText('6:00 PM'));
  fireEvent.click(screen.getByText('2 hrs'));
  fireEvent.click(screen.getByText('7:00 PM'));
  expect(screen.getAllByText(/Jan 10.* 7:00 PM.* – 9:00 PM/)).toHaveLength(2);
  fireEvent.click(screen.getByText('Date'));
  const tuesday = await screen.findByText(/January 12/);
  await act(async () => fireEvent.click(tuesday));
  expect(screen.getAllByText(/Jan 12.* 7:00 PM.* – 9:00 PM/)).toHaveLength(2);

  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.dispatch(StackActions.push('AmenityDetail', { amenityId: 'lounge' })));
  screen.getByText(/Jan 12.* 7:00 PM.* – 9:00 PM/);
});

test('the chosen time and length are back after a look at a time or a date without room for them', async () => {
  jest.setSystemTime(new Date('2027-01-10T17:00:00Z'));
  const taken = [{ startsAt: '2027-01-13T00:00:00Z', endsAt: '2027-01-13T03:00:00Z' }];
  open(AmenityDetailScreen, [{ ...lounge, taken }]);
  fireEvent.click(await screen.findByText('7:00 PM'));
  fireEvent.click(screen.getByText('2 hrs'));
  fireEvent.click(screen.getByText('9:00 PM'));
  expect(screen.getAllByText(/9:00 PM.* – 10:00 PM/)).toHaveLength(2);
  fireEvent.click(screen.getByText('7:00 PM'));
  expect(screen.getAllByText(/7:00 PM.* – 9:00 PM/)).toHaveLength(2);
  for (const [day, time] of [
    [/January 12/, /Jan 12.* 5:00 PM/],
    [/January 13/, /Jan 13.* 7:00 PM.* – 9:00 PM/],
  ] as const) {
    fireEvent.click(screen.getByText('Date'));
    const cell = await screen.findByText(day);
    await act(async () => fireEvent.click(cell));
    expect(screen.getAllByText(time)).toHaveLength(2);
  }
});

test('a reservation that replaces another starts as long and for as many', async () => {
  open(AmenityDetailScreen, [lounge]);
  await screen.findByText('5:00 PM');
  const params = { amenityId: 'lounge', replacesBookingId: 'former', former: { guests: 3, minutes: 120 } };
  await act(async () => navigationRef.dispatch(StackActions.replace('AmenityDetail', params)));
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(await screen.findByText('3 people')).toBeTruthy();
  expect(screen.getAllByText(/5:00 PM.* – 7:00 PM/).length).toBeGreaterThan(0);
});

test('an amenity that a link opens over another one has its own times, and leaves the other one as it was', async () => {
  const late = { ...lounge.availabilities[0], id: 'late', startTime: '20:00:00' };
  open(AmenityDetailScreen, [lounge, { id: 'pool', title: 'Pool', availabilities: [late] }]);
  fireEvent.click(await screen.findByText('6:00 PM'));
  const review = async () => {
    await act(async () => fireEvent.click(screen.getAllByText('Continue').at(-1) as HTMLElement));
    return screen.getAllByText(/–.* (AM|PM)/).at(-1)?.textContent;
  };
  await act(async () => navigationRef.dispatch(StackActions.push('AmenityDetail', { amenityId: 'pool' })));
  expect(await review()).toContain('8:00');
  await act(async () => navigationRef.dispatch(StackActions.pop(2)));
  expect(await review()).toContain('6:00');
});

test('a booking that turns out to have worked leaves its time and party to no other', async () => {
  const now = Date.now();
  const lost = { idempotencyKey: 'lost', contentHash: '', openedAt: now, lastSentAt: now };
  saveAttempt({ name: 'amenity-booking:alder', ...lost, pinned: { startsAt: time.startsAt } });
  open(AmenitiesListScreen, [lounge], [{ id: 'late', status: 'APPROVED', idempotencyKey: 'lost', ...time }]);
  const { dispatch, getState } = getStore();
  const formKeys = ['lounge', 'rooftop'].map(keyOfChoices);
  for (const formKey of formKeys) dispatch(saveFormDraft({ formKey, values: { choice: { selectedGuests: 3 } } }));
  await screen.findByText('Your booking went through');
  expect(Object.keys(selectFormDrafts(getState()))).toEqual([keyOfChoices('rooftop')]);
});
