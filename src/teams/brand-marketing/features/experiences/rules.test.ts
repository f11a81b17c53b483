import type { Experience, TicketOption } from '@core/features/experiences/types';
import { asCents, asPoints } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import {
  createCostFormatter,
  getCardStatus,
  getCheckoutTotals,
  getGuestCounts,
  getMuxThumbnailUrl,
  getOfferedFilters,
  getOptionsForGuests,
  getPaymentType,
  getTimeChip,
  sortByDistance,
} from './rules';

const option = (fields: Partial<TicketOption> = {}): TicketOption => ({
  ticketOptionId: 'seat',
  occurrenceId: 'tonight',
  availability: 6,
  minQuantity: 1,
  maxQuantity: 6,
  ...fields,
});

const at = (id: string, latitude?: number): Experience => ({
  id,
  title: id,
  merchant: { name: id, latitude, longitude: 0 },
  occurrences: [],
});

test('the nearest comes first, and those without a place last', () => {
  const list = [at('nowhere'), at('far', 0.05), at('near', 0.02)];
  expect(sortByDistance(list, { latitude: 0, longitude: 0 }).map(({ id }) => id)).toEqual(['near', 'far', 'nowhere']);
  expect(sortByDistance(list, undefined)).toEqual(list);
});

test('only filters with texts to choose from are offered', () => {
  const values = [{ filterValue: 'DINING', displayValue: 'Dining' }];
  const define = (filterType: string, filtersValues = values) => ({
    key: 'k',
    displayName: 'K',
    filterType,
    filtersValues,
  });
  expect(getOfferedFilters([define('range'), define('string', []), define('string')])).toEqual([
    { key: 'k', displayName: 'K', options: [{ id: 'DINING', title: 'Dining' }] },
  ]);
});

test.each([
  [[], ''],
  [[option()], 'Free'],
  [[option({ costPoints: asPoints(0), costCents: asCents(0) })], 'Free'],
  [[option({ costPoints: asPoints(1500) }), option()], '1,500pts'],
  [[option({ costPoints: asPoints(1500), costCents: asCents(2500) })], '1,500pts or $25'],
  [[option({ costCents: asCents(2725) })], '$27.25'],
])('the price of %j reads "%s"', (options, text) => {
  expect(createCostFormatter(toCurrencyString)(options)).toBe(text);
});

test.each<[string, string | undefined, Partial<TicketOption>, string, boolean]>([
  ['a time with spots', undefined, {}, 'Free', false],
  ['a full time', undefined, { availability: 0 }, 'Sold Out', true],
  ['a time with room for the group', '4', {}, 'Free', false],
  ['a full time for a group', '4', { availability: 0 }, 'Sold Out', true],
  ['a time with too few spots', '4', { availability: 2 }, 'Not Available', true],
  ['a time for smaller groups', '4', { maxQuantity: 2, availability: 0 }, 'Not Available', true],
  ['an unreadable guest count', 'many', {}, 'Not Available', true],
])('%s with %s guests', (_, guestCount, fields, note, isDisabled) => {
  const ticketOption = option(fields);
  const chip = getTimeChip(
    { ...ticketOption, ticketOption, time: '2026-03-01T00:30:00Z' },
    {
      guestCount,
      optionsForGuests: getOptionsForGuests([ticketOption], guestCount ?? ''),
      allOptions: [ticketOption],
      timeZones: { tonight: 'America/New_York' },
    },
  );
  expect(chip).toEqual({ label: '7:30pm', note, isDisabled, isSelected: false });
});

test.each([
  ['free spots', 3, [true, true, false]],
  ['spots to wait for', 0, [true, true, true]],
])('a member chooses between numbers of guests with %s', (_, availability, offered) => {
  const occurrence = { occurrenceId: 'tonight', startsAt: '', endsAt: '', ticketOptions: [option({ availability })] };
  const quantities = Object.fromEntries([2, 3, 4].map((count) => [count, { isAvailable: count <= availability }]));
  const counts = getGuestCounts({ id: 'supper', quantities, occurrences: [occurrence] });
  expect(counts.map(({ isOffered }) => isOffered)).toEqual(offered);
});

describe('a card', () => {
  beforeEach(() => void jest.useFakeTimers({ now: new Date('2026-03-01T12:00:00') }));
  afterEach(() => void jest.useRealTimers());
  const opened = '2026-02-01T10:30:00';

  test.each<[string, Experience['metadata'], number, string | undefined]>([
    ['has closed', { bookingStartTime: opened, bookingEndTime: '2026-02-28T10:30:00' }, 2, 'Booking closed'],
    ['opens later', { bookingStartTime: '2026-03-10T10:30:00' }, 2, 'Opens Mar 10, 10:30 AM'],
    ['has no date yet', {}, 2, 'Coming soon'],
    ['is open with few spots', { bookingStartTime: opened }, 2, 'Almost full'],
    ['is open with many spots', { bookingStartTime: opened }, 20, undefined],
    ['is open without spots', { bookingStartTime: opened }, 0, 'Sold out'],
  ])('whose booking %s says so', (_, metadata, availability, status) => {
    const occurrence = { occurrenceId: 'tonight', startsAt: '', endsAt: '', ticketOptions: [option({ availability })] };
    const experience = { ...at('supper'), metadata, quantities: { any: { isAvailable: true } } };
    expect(getCardStatus({ ...experience, occurrences: [occurrence] })?.content).toBe(status);
  });
});

test('every guest pays for the spot and the add-ons, in money or in points', () => {
  const experience: Experience = {
    ...at('supper'),
    occurrences: [
      {
        occurrenceId: 'tonight',
        startsAt: '',
        endsAt: '',
        timeZone: '',
        ticketOptions: [option({ costCents: asCents(5000), costPoints: asPoints(6000) })],
      },
    ],
    addOns: [
      { id: 'wine', name: 'Wine', costCents: asCents(1250), costPoints: asPoints(1500) },
      { id: 'cake', name: 'Cake', costCents: asCents(900) },
    ],
  };
  const choice = { ticketOptionId: 'seat', quantity: 3, selectedAddOnIds: ['wine', 'gone'] };
  expect(getCheckoutTotals(experience, choice)).toEqual({
    totalCostCents: 18_750,
    totalCostPoints: 22_500,
    isFree: false,
  });
  // Otherwise points would buy the cake for nothing.
  expect(getCheckoutTotals(experience, { ...choice, selectedAddOnIds: ['cake'] })).toMatchObject({
    totalCostCents: 17_700,
    totalCostPoints: 0,
  });
  expect(getCheckoutTotals(experience, { ticketOptionId: 'gone' })).toBeUndefined();
});

test('a card is recorded by its issuer', () => {
  expect(['cardless', 'duderovera', 'thirdparty', 'other'].map(getPaymentType)).toEqual([
    'CARDLESS',
    'ZELK_CARD',
    'THIRD_PARTY_CARD',
    'THIRD_PARTY_CARD',
  ]);
});

test.each([
  ['https://stream.mux.com/a1B2.m3u8', 'https://image.mux.com/a1B2/thumbnail.webp?width=640'],
  ['https://stream.mux.com/a1B2/high.mp4', 'https://image.mux.com/a1B2/thumbnail.webp?width=640'],
  ['https://stream.mux.com/', null],
  ['https://videos.example/a1B2.m3u8', null],
])('the thumbnail of %s is %s', (url, thumbnail) => {
  expect(getMuxThumbnailUrl(url, { width: 640, height: 0 })).toBe(thumbnail);
});
