/*
 * Checks the row builders for cards, classes and results, along with the booking links and
 * availability badges they sit beside. The clock is fixed before each test and link opening is
 * mocked, so labels that depend on the time are repeatable and presses can be followed to the URL
 * they would open. Most tables give an input that overrides shared defaults, and compare only the
 * texts and flags a user would notice.
 */
import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { openExternalLink } from '@core/services/links/open-link';
import { HOUR_MS } from '@core/services/time/durations';
import { buildAvailabilityBadges } from '../availability-badges';
import { buildDiningSlotDeepLink, openBookingPage } from '../booking-providers';
import {
  buildPlxDiningRowActionItems,
  buildPlxExperienceCompactRowActionItems,
  buildPlxFitnessStudioSpotlightRowActionItems,
} from './card-actions';
import { buildPlxFitnessRowAction, type FitnessRowInput, getEquinoxRowAction } from './class-actions';
import * as results from './result-actions';
import type { RowAction } from './types';

// Jest lifts this above the imports, so `booking-providers` gets the mocked openers too. No link
// is really opened, and its URL can be checked.
jest.mock('@core/services/links/open-link', () => ({ openExternalLink: jest.fn(), openLink: jest.fn() }));

/**
 * Noon in New York, which is five hours behind UTC on this date. The expected drop and class times
 * below are counted from here.
 */
const NOW = Date.parse('2025-03-05T17:00:00Z');

beforeEach(() => {
  // Installed again for each test, because some tests change the clock or restore the real one.
  jest.useFakeTimers({ now: NOW });
  // Clears recorded calls; otherwise a link opened in one test would break another that expects
  // none.
  jest.clearAllMocks();
});
afterAll(() => jest.useRealTimers());

// Without an offset, so that their labels are the same in every zone.
const slot = (clock: string, available = true) => ({ time: `2025-03-05T${clock}:00`, available });
const press = () => {};
/**
 * Flattens an action to one string, skipping absent parts. A missing action stays undefined, so
 * "no row" can be told from a row without labels.
 */
const labelsOf = (action?: RowAction) =>
  action &&
  [action.variant, action.header, action.bookLabel, ...(action.timeSlots ?? []).map(({ label }) => label)]
    .filter(Boolean)
    .join(' | ');

describe('booking links', () => {
  // 01:30 on May 2 in UTC, so a link built from the UTC date would be off by a day.
  const evening = '2024-05-01T21:30:00-04:00';
  // The third column is what gets added to the URL. The rows cover a host in capitals with an
  // existing query, a time that clocks in New York skip on March 10, a time that can't be read,
  // and a host that gets no parameters.
  test.each([
    ['https://OPENTABLE.com/r?id=1', evening, '&sd=2024-05-01T21%3A30%3A00-04%3A00&p=4'],
    // In UTC this is already the next day.
    ['https://sevenrooms.com/r', evening, '?default-date=2024-05-01&default-time=21:30&default-party-size=4'],
    [
      'https://sevenrooms.com/r',
      '2024-03-10T02:30',
      '?default-date=2024-03-10&default-time=02:30&default-party-size=4',
    ],
    ['https://sevenrooms.com/r', 'tonight', ''],
    ['https://resy.com/r', evening, ''],
  ])('%s at %s', (url, time, added) => {
    expect(buildDiningSlotDeepLink(url, time, 4)).toBe(url + added);
  });

  test('only web pages are opened', () => {
    // The first URL contains "opentable." but has an app scheme, so matching the provider's name
    // alone must not be enough to open it.
    for (const url of ['zelkrewards://rent?opentable.', 'javascript:alert(1)', 'tel:911']) openBookingPage(url);
    expect(openExternalLink).not.toHaveBeenCalled();
  });
});

describe('a restaurant', () => {
  const bookingUrl = 'https://opentable.com/r';
  // The closed slot comes first, so a builder that forgot to filter would show 7:00 PM.
  const timeSlots = [slot('19:00', false), slot('19:30')];
  const benefits = [{ label: '3X' }];

  test.each<[object, string | undefined]>([
    [{ isResyProvider: true }, 'double | View availability'],
    [{ compactLayout: true }, 'highlight | 7:30 PM'],
    [{ compactLayout: true, benefits }, 'double | Book 7:30 PM'],
    [{ bookingUrl: undefined, spotlightLayout: true, onPress: press }, 'double | View merchant'],
    [{ timeSlots: [], onConciergePress: press }, 'split-cta | No availability'],
    [{ timeSlots: [] }, undefined],
  ])('on a card, with %j', (input, labels) => {
    // The row's input is spread last, so `bookingUrl: undefined` really removes the default link.
    expect(labelsOf(buildPlxDiningRowActionItems({ timeSlots, bookingUrl, ...input }))).toBe(labels);
  });

  test('a card’s slot opens its own time, for two', () => {
    // Index 0 is the 19:30 slot, as the closed one gets no button.
    buildPlxDiningRowActionItems({ timeSlots, bookingUrl })?.timeSlots?.[0]?.onPress();
    expect(openExternalLink).toHaveBeenCalledWith(`${bookingUrl}?sd=2025-03-05T19%3A30%3A00&p=2`);
  });

  test('a reservation offers the first open slot', () => {
    const onBookPress = jest.fn();
    const action = results.buildPlxReservationRowActionItems({ timeSlots: [...timeSlots, slot('20:00')], onBookPress });
    action?.onBookPress?.();
    expect(action?.bookLabel).toBe('7:30 PM, Mar 5 for 2');
    // The closed 19:00 is skipped and the later 20:00 is not offered, which leaves the second
    // slot.
    expect(onBookPress).toHaveBeenCalledWith(timeSlots[1]);
  });

  test('“today” is the place’s own day, unless the device has another one', () => {
    // Early enough in UTC that the place's date depends on its offset: 05:00 on June 2 at -07:00,
    // but 02:00 on June 3 at +14:00.
    jest.useFakeTimers({ now: Date.parse('2030-06-02T12:00:00Z') });
    const read = (time: string) => {
      const { prefix, badges } = buildAvailabilityBadges([time], true, {});
      return `${prefix} ${badges[0]?.content}`;
    };
    // In UTC this is already June 3, yet at the place both now and the slot fall on June 2.
    expect(read('2030-06-02T23:45:00-07:00')).toBe('Today: 11:45 PM');
    expect(read('2030-06-02T22:15:00+09:00')).toBe('Today: 10:15 PM');
    expect(read('2030-06-03T18:15:00-07:00')).toBe('Jun 3: 6:15 PM');
    // It is already June 3 at the place, so its own day alone would give "Today". The device's
    // date, still June 2, is what keeps the date in the prefix.
    expect(read('2030-06-03T18:15:00+14:00')).toBe('Jun 3: 6:15 PM');
    jest.useRealTimers();
  });

  test('badges are sorted, and keep to the first day under a prefix', () => {
    // Out of order on purpose, with 7:00 PM on both days.
    const times = ['2030-06-02T18:00:00', '2030-06-01T20:00:00', '2030-06-01T19:00:00', '2030-06-02T19:00:00'];
    const read = (hasPrefix: boolean) => {
      const { prefix, badges } = buildAvailabilityBadges(times, hasPrefix, {}, 9);
      return [prefix, ...badges.map(({ content }) => content)];
    };
    // The prefix names a single day, so the times of June 2 are left out.
    expect(read(true)).toEqual(['Jun 1:', '7:00 PM', '8:00 PM']);
    // Without a prefix both days count, sorted by date and then time, which puts 6:00 PM last. The
    // second 7:00 PM is missing because a repeated label is shown once.
    expect(read(false)).toEqual([undefined, '7:00 PM', '8:00 PM', '6:00 PM']);
  });
});

test('a studio with one open class books that class', () => {
  const handleFitnessStudioSlotPress = jest.fn();
  const open = { ...slot('07:30'), zelkClassId: 'b', brand: 'y7' };
  const input = { timeSlots: [slot('06:30', false), open], handleFitnessStudioSlotPress };
  const action = buildPlxFitnessStudioSpotlightRowActionItems(input);
  action.onBookPress?.();
  expect(action.bookLabel).toBe('Book 7:30 AM');
  // The match is on the whole object, so passing `available` along would fail here.
  expect(handleFitnessStudioSlotPress).toHaveBeenCalledWith({ time: open.time, zelkClassId: 'b', brand: 'y7' });
  // An empty list leads to the fallback label, which `isEquinox` turns into "View Club".
  const full = buildPlxFitnessStudioSpotlightRowActionItems({ ...input, timeSlots: [], isEquinox: true });
  expect(full.bookLabel).toBe('View Club');
});

// In order: sold out beats a coming drop; 02:00 UTC is still the same evening in New York; in
// London it is the next day; an unknown zone falls back to New York; and a start equal to the
// current time counts as open. The last row expects undefined because an ordinary book button
// doesn't set `bookDisabled`.
test.each<[object, string, boolean | undefined]>([
  [{ availabilityStatus: 'SOLD_OUT', enrollmentStartTime: '2025-04-01T00:00:00Z' }, 'Sold out', true],
  [{ enrollmentStartTime: '2025-03-06T02:00:00Z' }, 'Drops at 9:00 PM', true],
  [{ enrollmentStartTime: '2025-03-06T02:00:00Z', timezone: 'Europe/London' }, 'Drops on March 6', true],
  [{ enrollmentStartTime: '2025-03-06T02:00:00Z', timezone: 'Nowhere' }, 'Drops at 9:00 PM', true],
  [{ enrollmentStartTime: '2025-03-05T17:00:00Z', experienceBookLabel: 'Reserve' }, 'Reserve', undefined],
])('an experience with %j reads "%s"', (input, label, isDisabled) => {
  const { bookLabel, bookDisabled } = buildPlxExperienceCompactRowActionItems(input);
  expect([bookLabel, bookDisabled]).toEqual([label, isDisabled]);
});

// The expected objects are partial, as `toMatchObject` ignores other fields. The last two rows
// differ only in the opening date, one after and one before the fixed clock.
test.each<[keyof typeof FitnessClassStateV2, Partial<FitnessRowInput>, object]>([
  ['BOOKED', {}, { actionVariant: 'double', buttonText: 'View booking' }],
  ['REGULAR_SEAT_BOOKABLE', {}, { actionVariant: 'double', buttonText: 'Book 6:30 AM' }],
  ['NO_SPOTS_AVAILABLE', {}, { actionVariant: 'sold-out', isButtonDisabled: true, heading: 'Unavailable' }],
  ['NO_SPOTS_AVAILABLE', { availableSpots: 0 }, { heading: 'Class is full' }],
  ['VELLORA_SEAT_BOOKABLE', { availableVelloraSpots: 1 }, { actionVariant: 'vellora', heading: '1 free spot left' }],
  ['VELLORA_CLASS_REGULAR_SEAT_BOOKABLE', {}, { isButtonDisabled: false, colorContext: 'vellora' }],
  ['VELLORA_CLASS_NOT_BOOKABLE', { velloraOpensAt: '2025-04-01T12:00:00' }, { heading: 'Drops on April 1' }],
  ['VELLORA_CLASS_NOT_BOOKABLE', { velloraOpensAt: '2025-03-01T12:00:00' }, { heading: 'Unavailable' }],
])('a class that is %s', (status, input, action) => {
  // 12:30 UTC is 6:30 AM in Chicago, the time that the bookable row expects.
  const start = { startDateTime: '2025-03-07T12:30:00Z', locationTimezone: 'America/Chicago', isVelloraClass: true };
  const bookingStatus = FitnessClassStateV2[status];
  expect(buildPlxFitnessRowAction({ ...start, ...input, bookingStatus })).toMatchObject(action);
});

// The class's registration opens 26 hours before it starts. 75 hours ahead leaves 49, shown as 2
// days; 27 leaves 1 hour; 30 seconds are raised to 1 minute; and at exactly 26 hours booking is
// open.
test.each([
  [75 * HOUR_MS, '3:00 PM, Mar 8', 'Drops in 2 days', 'Add to cal'],
  [27 * HOUR_MS, '3:00 PM, Mar 6', 'Drops in 1 hour', 'Add to cal'],
  [26 * HOUR_MS + 30_000, '2:00 PM, Mar 6', 'Drops in 1 min', 'Add to cal'],
  [26 * HOUR_MS, 'Available now', 'Book on EQX+', 'Book 2:00 PM'],
])('a gym class that starts in %i ms', (ahead, heading, subheading, buttonText) => {
  const startDateTime = new Date(NOW + ahead).toISOString();
  const row = getEquinoxRowAction({ brand: 'equinox', startDateTime, locationTimezone: 'America/New_York' });
  expect(row).toEqual({ heading, subheading, buttonText, isAvailable: buttonText !== 'Add to cal' });
});
