import { formatDate } from '@core/services/time/date-pattern';
import { timeService } from '@core/services/time/time-service';
import { getAmenityDescription } from './amenities';
import {
  formatNumberRoomsAndGuests,
  getBedsText,
  getLocationLabel,
  groupHotelLocationAutocompleteResults,
} from './labels';
import { getDisplayAmount, getDisplayPoints, getHotelTotalCost, getLowestRate, getMinPrices } from './rates';
import { formatRateTitle, getRefundabilityInfo, getRefundTimeline } from './refunds';
import {
  formatDateInterval,
  formatHotelCheckoutDate,
  getFormattedHotelData,
  getHotelBookingDetails,
  getNumberOfNights,
  getOrderedFormattedHotelBookings,
} from './stays';
import type { CancellationDeadline, HotelBookingRecord, HotelRate, LocationSearchResult } from './types';

test('the key that is present decides the lowest rate', () => {
  const rate = { usdAmounts: { total: 240 } };
  expect(getLowestRate({ lowestRateDetails: rate })).toBe(rate);
  expect(getLowestRate({ lowestRate: null, lowestRateDetails: rate })).toBeUndefined();
});

const place = (id: string, searchType: LocationSearchResult['searchType'], region?: string) =>
  ({
    id,
    searchType,
    locationSuggestion: {
      name: id,
      searchId: id,
      country: { name: 'France', code: 'FR' },
      ...(region && { region: { name: region, code: 'R' } }),
    },
    hotelSuggestion: null,
    geolocation: null,
  }) satisfies LocationSearchResult;

const hotel: LocationSearchResult = {
  id: 'h',
  searchType: 'HOTEL_SEARCH',
  locationSuggestion: null,
  hotelSuggestion: { id: 'h', name: 'H', address: { city: ' Paris ', countryCode: 'FR' } },
  geolocation: null,
};

test('suggestions say where they are and are grouped by kind', () => {
  expect(getLocationLabel(hotel)).toBe('Paris, France');
  expect(getLocationLabel(place('Paris', 'CITY_SEARCH', 'Île-de-France'))).toBe('Île-de-France, France');
  expect(getLocationLabel(place('Provence', 'REGION_SEARCH'))).toBe('France');

  const cities = ['a', 'b', 'c', 'd', 'e'].map((id) => place(id, 'CITY_SEARCH'));
  const places = [place('x', 'LANDMARK_SEARCH'), place('y', 'REGION_SEARCH')];
  const order = (results: LocationSearchResult[]) =>
    groupHotelLocationAutocompleteResults(results)
      .map(({ id }) => id)
      .join('');
  expect(order([hotel, ...cities, ...places])).toBe('abcxyh');
  expect(order([hotel, ...places, ...cities])).toBe('xyabch');
});

test.each([
  [{ numGuestAdults: 2, numRooms: 1 }, '1 room, 2 adults'],
  [{ numGuestAdults: 2, numRooms: 2, childrenAges: [4, 7] }, '2 rooms, 2 adults, 2 children (4y, 7y)'],
  [{ numGuestAdults: 2, numRooms: 1, childrenAges: [0], showGuests: true }, '1 room, 3 guests'],
])('%j reads %s', (search, text) => {
  expect(formatNumberRoomsAndGuests(search)).toBe(text);
});

test('beds and amenities read as words', () => {
  expect(getBedsText([{ type: 'Queen', count: 2 }])).toBe('2 queen beds');
  expect(getBedsText(undefined)).toBe('');
  expect(getAmenityDescription('roof_terrace')).toBe('Roof terrace');
});

test.each([
  ['2026-03-07', '2026-03-09', 'Mar 7 - 9, 2026', 2],
  // The clocks change on these nights in New York and in Berlin.
  ['2026-03-07', '2026-03-08', 'Mar 7 - 8, 2026', 1],
  ['2026-03-28', '2026-04-02', 'Mar 28 - Apr 2, 2026', 5],
  ['2026-12-30', '2027-01-02', 'Dec 30, 2026 - Jan 2, 2027', 3],
])('a stay from %s to %s', (checkIn, checkOut, text, nights) => {
  expect(formatDateInterval(checkIn, checkOut)).toBe(text);
  expect(getNumberOfNights(checkIn, checkOut)).toBe(nights);
});

test('a stay without its year, and a check-out with and without a time', () => {
  expect(getHotelBookingDetails('2026-03-30', '2026-04-02')).toEqual({
    datesText: 'Mar 30 - Apr 2',
    nightsText: '3 nights',
  });
  expect(formatHotelCheckoutDate('2026-03-06')).toBe('Fri, Mar 6, 2026');
  expect(formatHotelCheckoutDate('2026-03-06', '15:00')).toBe('Fri, Mar 6, 3:00 pm');
});

const booking = (quoteId: string, checkInDate: `${number}-${number}-${number}`, status = 'CONFIRMED') =>
  ({ quoteId, status, hotelName: quoteId, checkInDate, checkOutDate: '2026-05-01' }) satisfies HotelBookingRecord;

test('canceled bookings come last, and a missing time is left out', () => {
  const bookings = [
    booking('late', '2026-04-03'),
    booking('gone', '2026-01-01', 'CANCELLED'),
    booking('early', '2026-03-06'),
  ];
  expect(getOrderedFormattedHotelBookings(bookings).map(({ quoteId }) => quoteId)).toEqual(['early', 'late', 'gone']);
  expect(getFormattedHotelData(booking('b', '2026-03-06'))).toMatchObject({
    formattedCheckInDateTime: 'Fri, Mar 6',
    location: '',
  });
});

const rateOf = (total: number, more: Partial<HotelRate> = {}): HotelRate => ({
  id: String(total),
  priceDetails: { currencyCode: 'USD', usdAmounts: { total, taxes: 20, fees: 10 }, points: total * 80 },
  ...more,
});

test('prices with and without taxes and fees', () => {
  const { priceDetails } = rateOf(300);
  expect(getDisplayAmount(priceDetails.usdAmounts, true)).toBe(300);
  expect(getDisplayAmount(priceDetails.usdAmounts)).toBe(270);
  expect(getDisplayPoints(priceDetails, true)).toBe(24_000);
  expect(getDisplayPoints(priceDetails)).toBe(21_600);
  expect(getDisplayPoints({ usdAmounts: { total: 300 } }, true)).toBeUndefined();
  const rooms = [
    { name: 'A', rates: [rateOf(400)] },
    { name: 'B', rates: [rateOf(250), rateOf(260)] },
  ];
  expect(getMinPrices(rooms, true)).toMatchObject({ minPriceCash: 250, minPricePoints: 20_000 });
  expect(getMinPrices([{ name: 'A', rates: [] }])).toEqual({});
});

const euros = { currencyCode: 'EUR', usdAmounts: { total: 500 }, foreignAmounts: { total: 460 } };

test('a total in the currency of the hotel, when it is known', () => {
  expect(getHotelTotalCost({ priceDetails: euros })).toEqual({
    total: 460,
    currencyCode: 'EUR',
    isForeignCurrency: true,
  });
  expect(getHotelTotalCost({ priceDetails: { ...euros, foreignAmounts: null } })).toMatchObject({
    total: 500,
    currencyCode: 'USD',
  });
});

describe('refunds', () => {
  const [past, soon, later] = ['2026-03-01T17:00:00Z', '2026-03-10T17:00:00Z', '2026-03-12T17:00:00Z'] as const;
  beforeEach(() => {
    jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2026-03-05T12:00:00Z'));
  });

  const dollars = { currencyCode: 'USD', usdAmounts: { total: 500 } };
  const until = (before: string, refundAmount: number, currency?: string): CancellationDeadline => ({
    before,
    refundAmount,
    currency,
  });
  test.each([
    ['in full', dollars, [until(soon, 500, 'USD')], 'Fully refundable', 500],
    [
      'in part once the full refund has run out',
      dollars,
      [until(past, 500), until(later, 250)],
      'Partially refundable',
      250,
    ],
    ['not at all after the last deadline', dollars, [until(past, 500)], 'Non-refundable', 0],
    ['not at all when 0 is refunded', dollars, [until(soon, 0)], 'Non-refundable', 0],
    // 460 euros are the whole price, though less than the 500 dollars.
    ['in full in another currency', euros, [until(soon, 460, 'EUR')], 'Fully refundable', 500],
    ['in the currency of the rate', euros, [until(soon, 460)], 'Fully refundable', 500],
    ['in part in another currency', euros, [until(soon, 230, 'EUR')], 'Partially refundable', 230],
  ])('%s', (_name, priceDetails, cancellationTimeline, refundText, amount) => {
    expect(getRefundabilityInfo({ priceDetails, cancellationTimeline })).toMatchObject({ refundText, amount });
  });

  test('a refund until nobody knows when is not promised, and leaves the others as they are', () => {
    const cancellationTimeline = [until('soon', 300), until(later, 150)];
    const rate = { priceDetails: { usdAmounts: { total: 300 } }, cancellationTimeline };
    expect(getRefundabilityInfo(rate)).toMatchObject({ refundText: 'Partially refundable', amount: 150 });
    expect(getRefundTimeline(rate).map(({ type }) => type)).toEqual(['part', 'non', 'check-in']);
  });

  test('on the day of a deadline, its hour tells what is still refunded', () => {
    jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse(soon) - 60_000);
    const rate = { priceDetails: dollars, cancellationTimeline: [until(soon, 500), until(later, 250)] };
    const hour = formatDate(new Date(soon), 'h:mm A');
    expect(getRefundabilityInfo(rate)).toMatchObject({ refundDate: `${hour} today`, refundDateTime: `${hour} today` });
    expect(getRefundTimeline(rate).map(({ label }) => label)).toEqual([
      `Before ${hour} today`,
      `${hour} today`,
      'Thu, Mar 12',
      'Check-in',
    ]);
  });

  test('a rate is named by its deal, its terms and its meals', () => {
    const cancellationTimeline = [until(soon, 300)];
    expect(formatRateTitle(rateOf(300, { cancellationTimeline, boardType: 'BREAKFAST' }))).toBe(
      'Flexible rate with breakfast',
    );
    expect(formatRateTitle(rateOf(300, { cancellationTimeline, dealTypes: ['MEMBER'] }))).toBe('Zelk rate');
    expect(formatRateTitle(rateOf(300))).toBe('Standard rate');
  });

  test('the timeline runs from today to check-in', () => {
    const checkIn = new Date(2026, 2, 14);
    const cancellationTimeline = [until(soon, 460, 'EUR'), until(later, 230, 'EUR')];
    const rows = getRefundTimeline({ priceDetails: euros, cancellationTimeline }, checkIn);
    expect(rows.map(({ type }) => type)).toEqual(['full', 'part', 'non', 'check-in']);
    expect(rows[0]?.label).toMatch(/^Before \w+, Mar 1\d$/);
    expect(rows[1]?.description).toBe('Partial refund • €230.00');
    expect(rows[3]).toEqual({ label: 'Sat, Mar 14', description: 'Check-in', type: 'check-in' });
    expect(getRefundTimeline({ priceDetails: euros }, checkIn)).toHaveLength(2);
    const early = getRefundTimeline({ priceDetails: euros, cancellationTimeline }, new Date(2026, 2, 11));
    expect(early.at(-1)).toEqual({ label: 'Check-in', description: '', type: 'check-in' });
  });
});
