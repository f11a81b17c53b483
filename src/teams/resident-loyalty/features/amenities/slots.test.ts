import type { Amenity, AmenityAvailability } from '@core/features/amenities/types';
import type { UnknownAction } from '@reduxjs/toolkit';
import {
  getBookableDates,
  getBookingDraft,
  getFirstTicketChoice,
  getUpcomingSlots,
  occurrencesOf,
  pickStartTime,
  prefillForDate,
} from './choices';
import { formatBookingDateTime, formatStart } from './format';
import {
  generateSlotsForAvailability,
  getAvailableDates,
  getDurationOptionsForDate,
  getTimeSlotsForDate,
} from './slots';
import { amenityBookingSlice, setSelectedDate } from './state';

const timezone = 'America/New_York';
const DAY = '2027-01-10';
const between = (startTime: string, endTime: string, more?: Partial<AmenityAvailability>) => ({
  id: startTime,
  timezone,
  startTime,
  endTime,
  intervalMinutes: 60,
  ...more,
});
const night = between('22:00:00', '04:00:00');
const event = (startsAt: string, availability: number, endsAt?: string) => ({
  occurrence: { occurrenceId: startsAt, startsAt, endsAt },
  ticketOptions: [{ id: `seat ${startsAt}`, title: 'Seat', availability }],
});
const labels = (...args: Parameters<typeof getDurationOptionsForDate>) =>
  getDurationOptionsForDate(...args).map(({ label }) => label);

test.each([
  ['drops a remainder', between('08:00:00', '09:45:00', { intervalMinutes: undefined }), 3],
  ['rounds 21:59:59 up', between('20:00:00', '21:59:59'), 2],
  ['runs around the clock', between('06:00:00', '06:00:00'), 24],
  ['is closed by half an override', { ...night, exceptions: { overrides: { [DAY]: { startTime: '10:00:00' } } } }, 0],
  ['has no slots without a step', { ...night, intervalMinutes: 0 }, 0],
])('a window %s', (_, window, count) => {
  expect(generateSlotsForAvailability(window, DAY)).toHaveLength(count);
});

test('lengths stay within the window that the start time belongs to', () => {
  const windows = [between('08:00:00', '12:00:00'), between('17:00:00', '22:00:00', { maxBookingIntervals: 3 })];
  expect(labels(windows, DAY, '11:00:00')).toEqual(['1 hr']);
  expect(labels(windows, DAY)).toEqual(['1 hr', '2 hrs', '3 hrs']);
  expect(labels([night], DAY, '03:00:00')).toEqual(['1 hr']);
});

test('an event blocks the slots it overlaps, unless it is the slot itself and has places', () => {
  const events = [event('2027-01-11T03:00:00Z', 2), event('2027-01-11T05:30:00Z', 2), event('2027-01-11T08:00:00Z', 0)];
  const free = getTimeSlotsForDate([night], DAY, events).filter(({ isAvailable }) => isAvailable);
  expect(free.map(({ startTime }) => startTime)).toEqual(['02:00:00', '22:00:00', '23:00:00']);
  expect(labels([night], DAY, '23:00:00', events)).toEqual(['1 hr']);
});

test('an evening event sent in UTC is listed on its local day', () => {
  const closed = [{ ...night, daysOfWeek: [] }];
  const film = [event('2027-01-11T01:00:00Z', 3, '2027-01-11T02:30:00Z')];
  expect(getAvailableDates(closed, Date.parse('2027-01-01T12:00:00Z'), film)).toEqual([DAY]);
  expect(labels(closed, DAY, '20:00:00', film)).toEqual(['1.5 hrs']);
});

test('the start of an event names the building’s zone to a member who is in another one', () => {
  expect(formatStart(Date.parse('2027-01-11T01:00:00Z'), 'Pacific/Honolulu')).toBe('Sun, Jan 10 · 3:00 PM HST');
});

test('after midnight, what is left of the night can still be booked', () => {
  expect(getBookableDates([night], [], Date.parse('2027-01-11T05:30:00Z'))[0]).toBe(DAY);
  expect(getBookableDates([night], [], Date.parse('2027-01-11T08:30:00Z'))[0]).toBe('2027-01-11');
});

test('a day whose gaps are all too short can’t be chosen', () => {
  const evening = between('17:00:00', '20:00:00', { minBookingIntervals: 2 });
  const taken = [event('2027-01-10T23:00:00Z', 0)];
  expect(getBookableDates([evening], taken, Date.parse('2027-01-09T12:00:00Z')).slice(0, 2)).toEqual([
    '2027-01-09',
    '2027-01-11',
  ]);
});

describe('choosing a time', () => {
  const now = Date.parse('2027-01-01T12:00:00Z');
  const lounge: Amenity = {
    id: 'lounge',
    title: '',
    shortDescription: '',
    maxGuests: 8,
    timezone,
    metadata: {},
    availabilities: [night],
  };

  function choose(amenity: Amenity, date: string, startTime?: string) {
    let state = amenityBookingSlice.getInitialState();
    const dispatch = (action: UnknownAction) => {
      state = amenityBookingSlice.reducer(state, action);
    };
    const [windows, occurrences] = [amenity.availabilities, occurrencesOf(amenity)];
    dispatch(setSelectedDate(date));
    prefillForDate(dispatch, windows, date, occurrences, now);
    const slots = getUpcomingSlots(windows, date, occurrences, now);
    if (startTime) pickStartTime(dispatch, startTime, { slots, windows, date, occurrences });
    return state;
  }

  test.each([
    [DAY, '00:00:00', '2027-01-11T05:00:00.000Z', 'Mon, Jan 11 · 12:00 AM – 1:00 AM'],
    ['2027-03-13', '01:00:00', '2027-03-14T06:00:00.000Z', 'Sun, Mar 14 · 1:00 AM EST – 3:00 AM EDT'],
    ['2027-03-13', '02:00:00', undefined, ''],
    ['2027-03-13', '03:00:00', '2027-03-14T07:00:00.000Z', 'Sun, Mar 14 · 3:00 AM – 4:00 AM'],
    ['2027-11-06', '01:00:00', '2027-11-07T05:00:00.000Z', 'Sun, Nov 7 · 1:00 AM EDT – 1:00 AM EST'],
    ['2027-11-06', '03:00:00', '2027-11-07T08:00:00.000Z', 'Sun, Nov 7 · 3:00 AM – 4:00 AM'],
  ])('the night of %s at %s follows the building’s clock', (date, time, startsAt, text) => {
    const request = getBookingDraft(lounge, choose(lounge, date, time), now)?.request;
    expect(request?.startsAt).toBe(startsAt);
    expect(request ? formatBookingDateTime(request.startsAt, request.endsAt, timezone) : '').toContain(text);
  });

  test('the first free time of the evening is preselected, and a taken choice is never swapped', () => {
    const taken = [{ startsAt: '2027-01-11T03:00:00Z', endsAt: '2027-01-11T04:00:00Z', bookingId: 'own' }];
    const busy = {
      ...lounge,
      taken,
      availabilities: [{ ...night, purchaseOptionTemplate: { minPurchaseQuantity: 2 } }],
    };
    expect(choose(busy, DAY)).toMatchObject({ selectedTimeSlot: '23:00:00', selectedDuration: 60, selectedGuests: 2 });
    expect(getBookingDraft(busy, choose(lounge, DAY), now)).toBeUndefined();
    expect(getBookingDraft(busy, choose(lounge, DAY), now, { replacesBookingId: 'own' })).toBeDefined();
  });

  test('the ticket view starts on the event it was opened for, or else the first with places', () => {
    const [full, open] = ['2027-01-11T01:00:00Z', '2027-01-18T01:00:00Z'];
    const events = [event(full, 0), event(open, 4)];
    expect(getFirstTicketChoice(events, timezone)).toEqual({ date: '2027-01-17', ticketOptionId: `seat ${open}` });
    expect(getFirstTicketChoice(events, timezone, full)).toEqual({ date: DAY });
  });
});
