import { nonstop, offer } from '../flights/fixtures';
import type { ItineraryItem } from '../trips/types';
import { buildScheduledDatetime, getActivityLocationDetails } from './activities';
import { getPlannedItems, groupItemsByDay, spanEmptyDays } from './days';
import { getFlightTimelineNodeDetails, getHotelTimelineNodeDetails } from './node-texts';

const item = (type: string, datetime: string, rest: Partial<ItineraryItem> = {}) =>
  ({ id: type, type, datetime, ...rest }) as ItineraryItem;

const JUNE = { departureDate: '2024-06-01', returnDate: '2024-06-03' } as const;

test.each([
  ['no dates and no entries', {}, [], []],
  ['a trip without entries', JUNE, [], ['1 2024-06-01', '2 2024-06-02', '3 2024-06-03']],
  [
    'an entry after the return',
    JUNE,
    ['2024-06-05'],
    ['1 2024-06-01', '2 2024-06-02', '3 2024-06-03', '4 2024-06-05 HOTEL'],
  ],
  [
    'an entry before the departure',
    { ...JUNE, returnDate: '2024-06-01' as const },
    ['2024-05-31'],
    ['1 2024-05-31 HOTEL', '2 2024-06-01'],
  ],
  [
    'a return before the departure',
    { ...JUNE, returnDate: '2024-05-01' as const },
    ['2024-06-02'],
    ['1 2024-06-02 HOTEL'],
  ],
  ['an entry without a day', { ...JUNE, returnDate: '2024-06-01' as const }, [''], ['1 2024-06-01 HOTEL']],
])('the days of %s', (_, trip, entries, expected) => {
  const days = groupItemsByDay(
    entries.map((day) => item('HOTEL', day && `${day}T15:00:00`)),
    trip,
  );
  expect(
    days.map(({ date, dayNumber, items }) => [dayNumber, date, ...items.map(({ type }) => type)].join(' ')),
  ).toEqual(expected);
});

test('weeks without anything between merged trips are one span, and a few free days stay single ones', () => {
  const days = groupItemsByDay([item('HOTEL', '2024-06-02T15:00:00'), item('FLIGHT', '2024-06-18T09:00:00')], {
    departureDate: '2024-06-01',
    returnDate: '2024-06-19',
  });
  const toNumbers = (spans: ReturnType<typeof spanEmptyDays>) =>
    spans.map(({ first, last }) => [first.dayNumber, last.dayNumber]);
  expect(toNumbers(spanEmptyDays(days))).toEqual([
    [1, 1],
    [2, 2],
    [3, 17],
    [18, 18],
    [19, 19],
  ]);
  expect(spanEmptyDays(days.slice(3))).toHaveLength(16);
});

test.each([
  ['the return day', '2024-06-03', { FLIGHT: '18:00', HOTEL: '11:00', ACTIVITY: '09:00' }, 'HOTEL ACTIVITY FLIGHT'],
  ['any other day', '2024-06-02', { FLIGHT: '18:00', HOTEL: '11:00', ACTIVITY: '09:00' }, 'FLIGHT HOTEL ACTIVITY'],
  ['a day without a hotel', '2024-06-02', { FLIGHT: '10:00', ACTIVITY: '09:00' }, 'ACTIVITY FLIGHT'],
  ['one moment', '2024-06-02', { BLADE: '10:00', ACTIVITY: '10:00', BLACKLANE: '10:00' }, 'BLACKLANE ACTIVITY BLADE'],
])('the order on %s', (_, day, times, expected) => {
  const items = Object.entries(times).map(([type, time]) =>
    item(type, `${day}T${time}:00`, { activity: { id: '1', title: '', timeZone: 'UTC' } }),
  );
  const found = groupItemsByDay(items, JUNE).find(({ date }) => date === day);
  expect(found?.items.map(({ type }) => type).join(' ')).toBe(expected);
});

test('8 PM stays on the day that the member picked, also after the device changed its zone', () => {
  const picked = buildScheduledDatetime('2024-06-02', new Date(2000, 0, 1, 20, 0));
  const timeZone = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  const activity = (zone?: string) => ({ id: '1', title: 'Dinner', timeZone: zone });
  const inNewYork = item('ACTIVITY', '2024-06-03T00:00:00.000Z', { activity: activity('America/New_York') });
  for (const entry of [
    item('ACTIVITY', picked, { activity: activity(timeZone) }),
    item('ACTIVITY', picked),
    inNewYork,
  ]) {
    expect(groupItemsByDay([entry])).toMatchObject([
      { date: '2024-06-02', items: [{ datetime: '2024-06-02T20:00:00' }] },
    ]);
  }
  expect([buildScheduledDatetime(), buildScheduledDatetime('soon')]).toEqual(['', '']);
});

test('an evening ride is on the day that the clocks at its pickup show', () => {
  const datetime = '2024-06-03T00:30:00Z';
  const ride = { scheduledPickupTime: datetime, pickupTimezone: 'America/New_York' };
  const transfer = { departureDatetime: datetime, originTimeZone: 'America/New_York' };
  const days = groupItemsByDay([
    item('BLACKLANE', datetime, { blacklaneBooking: ride as never }),
    item('BLADE', datetime, { bladeBooking: transfer as never }),
  ]);
  expect(days).toMatchObject([{ date: '2024-06-02', items: [{ type: 'BLACKLANE' }, { type: 'BLADE' }] }]);
});

const segment = (departure: string, arrival: string, duration: string) =>
  ({ departureTime: `2024-06-01T${departure}:00`, arrivalTime: `2024-06-01T${arrival}:00`, duration }) as never;
const flight = (...segments: never[]) => ({
  owner: { name: 'Delta' } as never,
  slices: [{ origin: 'JFK', destination: 'SFO', destinationCityName: 'San Francisco', segments }],
});

test.each([
  [[segment('23:40', '02:40', 'PT5H')], '11:40 PM', 'Delta • Direct • 5h 0m'],
  [[segment('09:05', '10:35', 'PT1H30M'), segment('11:25', '14:10', 'PT2H45M')], '9:05 AM', 'Delta • 1 stop • 5h 5m'],
  [[segment('00:05', '10:00', 'PT20H'), segment('12:10', '15:10', 'PT3H')], '12:05 AM', 'Delta • 1 stop • 1d 1h 10m'],
])('the texts of a flight', (segments, time, details) => {
  expect(getFlightTimelineNodeDetails(flight(...segments))).toEqual({
    title: 'Fly from JFK to San Francisco',
    departureTimeWithTimezone: time,
    flightDetailsString: details,
  });
});

test('a flight without a segment has no texts, and a stay shows what it knows', () => {
  expect(getFlightTimelineNodeDetails(flight())).toBeUndefined();
  expect(getFlightTimelineNodeDetails({ slices: [] })).toBeUndefined();
  const stay = { hotelName: 'Casa Alta', checkInDate: '2024-06-01', checkOutDate: '2024-06-04' } as const;
  expect(getHotelTimelineNodeDetails({ ...stay, checkInTime: '15:00', rating: 4.5 })).toMatchObject({
    title: 'Check in to Casa Alta',
    time: '3:00 PM',
    nightStayText: '3 night stay',
    starRatingText: '4.5 star',
  });
  expect(getHotelTimelineNodeDetails(stay)).toMatchObject({ time: '', starRatingText: undefined });
});

test('an activity’s address is made of what is known', () => {
  const location = { city: 'Lisbon', address: '', state: null, zipCode: '1100' };
  expect(getActivityLocationDetails({ location, activityType: 'OTHER' })).toMatchObject({
    fullAddress: 'Lisbon, 1100',
    activityTypeLabel: 'Activity',
  });
  expect(getActivityLocationDetails({})).toBeUndefined();
  const whole = { address: '8 Hawley Avenue, Brooklyn, NY 11201', city: 'Brooklyn', state: 'NY', zipCode: '11201' };
  expect(getActivityLocationDetails({ location: whole })?.fullAddress).toBe(whole.address);
});

test('an accepted round trip is planned for both of its days, and a proposal isn’t', () => {
  const offerDetails = offer([nonstop('JFK-LAX', '2024-06-01T09:00:00'), nonstop('LAX-JFK', '2024-06-03T18:00:00')]);
  const propose = (state: 'USER_ACCEPTED' | 'USER_REVIEW') =>
    item('FLIGHT', '2024-06-01T00:00:00', {
      status: 'RECOMMENDED',
      flightRecommendation: { id: state, state, offerDetails },
    });
  const items = getPlannedItems({ itinerary: { items: [propose('USER_REVIEW'), propose('USER_ACCEPTED')] } });
  expect(items.map(({ datetime, flightBooking }) => [datetime, flightBooking?.slices?.[0]?.destination])).toEqual([
    ['2024-06-01T09:00:00', 'LAX'],
    ['2024-06-03T18:00:00', 'JFK'],
  ]);
});

test('canceled rides aren’t planned anymore', () => {
  const ride = (bookingStatus: string) =>
    item('BLACKLANE', '2024-06-01T09:00:00', { blacklaneBooking: { bookingStatus } as never });
  const transfer = (status: string) => item('BLADE', '2024-06-01T09:00:00', { bladeBooking: { status } as never });
  const kept = [ride('booked'), transfer('CONFIRMED')];
  expect(getPlannedItems({ itinerary: { items: [...kept, ride('canceled'), transfer('CANCELLED')] } })).toEqual(kept);
});

test('a booked ride stands on the itinerary once, whether or not that has an entry with its booking', () => {
  const ride = { bookingId: 'r', bookingStatus: 'booked', scheduledPickupTime: '2024-06-01T09:00:00Z' };
  const transfer = { id: 't', status: 'CONFIRMED', departureDatetime: '2024-06-01T12:00:00Z' };
  const trip = {
    blacklaneBookings: [ride, { ...ride, bookingStatus: 'canceled' }],
    bladeBookings: [transfer],
  } as never;
  const planned = [{ blacklaneBooking: ride }, { bladeBooking: transfer }];
  const bare = [item('BLACKLANE', '2024-06-01T05:00:00'), item('BLADE', '2024-06-01T08:00:00')];
  const whole = planned.map((booking, index) => ({ ...bare[index], ...booking }) as never);
  for (const items of [undefined, [], bare, whole]) {
    const found = getPlannedItems({ ...(trip as object), itinerary: { items } });
    expect(found).toHaveLength(2);
    expect(found).toMatchObject(planned);
  }
  const other = item('BLACKLANE', '2024-06-02T09:00:00', {
    blacklaneBooking: { ...ride, bookingId: 'other' } as never,
  });
  expect(getPlannedItems({ ...(trip as object), itinerary: { items: [other] } })).toContain(other);
});
