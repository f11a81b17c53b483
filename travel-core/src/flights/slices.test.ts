import { formatDate } from '@core/services/time/date-pattern';
import { type AirportOrAreaItem, extractItineraryAirports, getItineraryAirportLabel, isSamePlace } from './airports';
import { getAllOverallCabinClasses, getFormattedMixedCabinSegments, getOverallCabinClass } from './cabins';
import { carrier, nonstop, place, segment, slice } from './fixtures';
import {
  getDayAfterLastDepartureDate,
  getFlightBookingDetails,
  getFlightSummary,
  getLastDepartureDate,
} from './itinerary';
import { extractSliceInfo, getCarrierTextForSegment, getNumStopsText, getPitStopTextForSegment } from './slice-texts';
import { formatSliceData, formattedSliceToSlice, getSegmentDetailsForSlice, parseISODuration } from './slices';
import type { Slice } from './types';

const infoOf = (flight: Slice) => extractSliceInfo(formatSliceData(flight));

test.each([
  ['P1DT2H30M', [1, 2, 30], 'P1DT2H30M', '1d 2h 30m'],
  ['PT45M', [0, 0, 45], 'PT0H45M', '45m'],
  ['PT5H', [0, 5, 0], 'PT5H0M', '5h '],
  [undefined, [0, 0, 0], 'PT0H0M', ''],
])('the duration %s is read, written back and shown', (duration, [days, hours, minutes], written, shown) => {
  const flight = slice([segment('JFK-LAX')], { duration });
  expect(parseISODuration(duration)).toEqual({ days, hours, minutes });
  expect(formattedSliceToSlice(formatSliceData(flight)).duration).toBe(written);
  expect(infoOf(flight).durationText).toBe(shown);
});

test('pit stops count as stops and are listed in travel order', () => {
  const withPitStop = segment('ORD-SEA', { stops: [{ airport: place('DEN'), duration: 'PT1H5M' }] });
  const formatted = formatSliceData(slice([segment('JFK-ORD'), withPitStop, segment('SEA-LAX')]));
  expect(formatted).toMatchObject({ numberOfStops: 2, numberOfPitStops: 1, flightStopsType: 'multistop' });
  expect(getNumStopsText({ slice: formatted, numberOfStops: 0, showTransitStops: true })).toBe(
    '3 stops (ORD, DEN, SEA)',
  );
  expect(getNumStopsText({ slice: slice([withPitStop]), numberOfPitStops: 1 })).toBe('1 stop');
  expect(infoOf(slice([segment('JFK-LAX')])).stopsText).toBe('Nonstop');
  expect(getPitStopTextForSegment(withPitStop)).toEqual(['1h 5m stop • DEN City (DEN)']);
  expect(getPitStopTextForSegment({ stops: [] })).toBeNull();
});

test('a layover notes a change of airport only when there is one', () => {
  const { layovers } = getSegmentDetailsForSlice(slice([segment('LAX-ORD'), segment('ORD-LGA'), segment('JFK-HND')]));
  expect(layovers.map(({ airportCode, airportChange }) => [airportCode, airportChange?.departureAirportCode])).toEqual([
    ['ORD', undefined],
    ['LGA', 'JFK'],
  ]);
});

test('a codeshare names its operator', () => {
  const flight = slice([
    segment('JFK-LAX', {
      operatingCarrier: carrier('KL'),
      aircraft: { name: 'A321' },
      passengers: [{ cabinClassMarketingName: 'Main' }],
    }),
  ]);
  expect(infoOf(flight)).toMatchObject({
    carrierLabel: 'DL Air (Operated by KL Air)',
    carrierName: 'DL Air • Operated by KL Air',
  });
  const [formatted = {}] = getSegmentDetailsForSlice(flight).segments;
  expect(getCarrierTextForSegment(formatted)).toBe('DL Air DL 123 • Operated by KL Air • Main • A321');
  expect(getCarrierTextForSegment(formatted, true)).toBe('DL Air DL 123 • Operated by KL Air • A321');
});

test('a booked flight without an airline or an arrival shows what is known', () => {
  const unknown = { marketingCarrier: undefined, marketingCarrierFlightNumber: undefined, arrivingAt: undefined };
  const flight = slice([segment('JFK-ORD', unknown), segment('ORD-LAX', unknown)]);
  expect(infoOf(flight)).toMatchObject({ carrierName: 'DL Air', departureTimeCaps: '9:05 AM', arrivalTimeCaps: '' });
  expect(infoOf(flight).additionalDays).toBeNull();
  expect(getFlightBookingDetails({ slices: [flight] })).toMatchObject({ flightNumberText: '', carrierLogo: undefined });
  const { segments, layovers } = getSegmentDetailsForSlice(flight);
  expect(getCarrierTextForSegment(segments[0] ?? {})).toBe('DL Air DL 9123');
  expect(layovers).toMatchObject([{ airportCode: 'ORD', arrivalTime: undefined }]);
});

describe('times', () => {
  test.each([
    ['JFK', '2026-03-05T09:05:00', '9:05 AM (EST)'],
    ['JFK', '2026-07-05T13:05:00Z', '9:05 AM (EDT)'],
    ['HND', '2026-03-05T09:05:00', '9:05 AM (GMT+9)'],
    ['DSS', '2026-03-05T09:05:00', '9:05 AM'],
  ])("a departure from %s at %s is shown in the airport's zone, or in none", (code, time, text) => {
    expect(infoOf(nonstop(`${code}-LAX`, time)).departureTimeWithTimezone).toBe(text);
  });

  test('a zone that the device does not know is left out', () => {
    const flight = slice([segment('JFK-LAX', { origin: { ...place('JFK'), timeZone: 'Mars/Olympus' } })]);
    expect(infoOf(flight).departureTimeWithTimezone).toBe('9:05 AM');
  });

  test('a clock time stays as written, even in the hour that US zones skip', () => {
    expect(infoOf(nonstop('HND-LAX', '2026-03-08T02:30:00'))).toMatchObject({
      departureTime: '2:30 am',
      departureDate: 'Sun, Mar 8',
    });
  });

  test("a time with an offset is shown on the device's clock", () => {
    const time = '2026-03-05T23:30:00-05:00';
    expect(infoOf(nonstop('JFK-LAX', time)).departureTimeCaps).toBe(formatDate(new Date(time), 'h:mm A'));
  });

  test.each([
    ['2026-03-07T23:50:00', '2026-03-08T00:40:00', '+1'],
    ['2026-03-05T00:05:00', '2026-03-05T23:55:00', null],
    ['2026-03-05T00:30:00', '2026-03-04T17:30:00', '-1'],
  ])('from %s to %s the day mark is %s', (departure, arrival, mark) => {
    expect(infoOf(nonstop('HND-LAX', departure, arrival)).additionalDays).toBe(mark);
  });

  test.each([
    ['2026-03-12T23:30:00', '5 - 12 Mar'],
    ['2026-04-04T00:30:00+09:00', '5 Mar - 4 Apr'],
    ['2027-03-02T09:00:00', '5 - 2 Mar'],
    [undefined, '5 Mar'],
  ])('a booked trip returning at %s spans %s', (returning, dateRangeText) => {
    const slices = [nonstop('JFK-HND', '2026-03-05T09:05:00'), ...(returning ? [nonstop('HND-JFK', returning)] : [])];
    expect(getFlightBookingDetails({ slices })).toEqual({
      itineraryText: 'JFK - HND',
      carrierLogo: 'DL.svg',
      flightNumberText: 'DL 123',
      departureText: '9:05 AM',
      dateRangeText,
    });
  });

  test("a round trip's summary ends with its last arrival, and its last departure is the latest of any segment", () => {
    const inbound = slice([
      segment('LAX-ORD', { departingAt: '2026-03-06T22:00:00' }),
      segment('ORD-JFK', { departingAt: '2026-03-07T22:15:00', arrivingAt: '2026-03-08T01:00:00' }),
    ]);
    const slices = [nonstop('JFK-LAX', '2026-03-05T09:05:00'), inbound];
    expect(getFlightSummary(slices)).toMatchObject({
      title: 'Trip to Los Angeles',
      roundTripText: 'Round trip',
      timelineText: 'Thu, Mar 5 - Sun, Mar 8',
    });
    expect(getLastDepartureDate({ slices: [...slices].reverse() })).toBe('2026-03-07T22:15:00');
    expect(getDayAfterLastDepartureDate({ slices })).toEqual(new Date(2026, 2, 8, 22, 15));
    expect(getLastDepartureDate({ slices: [] })).toBeNull();
    const undated = [nonstop('JFK-ORD', 'TBD'), nonstop('ORD-LAX', '')];
    expect(getLastDepartureDate({ slices: [...undated, ...slices] })).toBe('2026-03-07T22:15:00');
  });
});

test('an itinerary lists each airport once and numbers connections within a slice', () => {
  const airports = extractItineraryAirports([
    slice([segment('JFK-ORD'), segment('ORD-DEN'), segment('DEN-LAX')]),
    slice([segment('LAX-ORD'), segment('ORD-ATL'), segment('ATL-MIA')]),
    slice([segment('MIA-CLT'), segment('CLT-BOS')]),
  ]);
  expect(airports.map((airport) => `${airport.iataCode} ${getItineraryAirportLabel(airport)}`)).toEqual([
    'JFK Departure',
    'ORD 1st connection',
    'DEN 2nd connection',
    'LAX Return',
    'ATL 1st connection',
    'MIA 1st connection',
    'CLT 2nd connection',
  ]);
});

test('different cabins are mixed, and different fares only where the fare is shown', () => {
  const economy = (fareBrandName?: string) => slice([segment('JFK-LAX')], { fareBrandName });
  const mixed = slice([segment('JFK-ORD'), segment('ORD-LAX', { passengers: [{ cabinClass: 'business' }] })]);
  expect(getFormattedMixedCabinSegments(mixed.segments)).toEqual(['JFK to ORD • Economy', 'ORD to LAX • Business']);
  expect(getFormattedMixedCabinSegments(economy().segments)).toBeNull();
  expect(getOverallCabinClass([mixed])).toBe('Mixed cabin');
  expect(getOverallCabinClass([economy('Basic'), economy('Main')])).toBe('Economy');
  expect(getAllOverallCabinClasses([economy('Basic'), economy('Main')])).toEqual(['Mixed cabin', '']);
  expect(getAllOverallCabinClasses([economy('Main'), economy()])).toEqual(['Economy', 'Main']);
  expect(getAllOverallCabinClasses([slice([segment('JFK-LAX', { passengers: [] })])])).toEqual(['', '']);
});

test.each([
  [{ iataCode: 'NYC', city: 'New York', type: 'metroArea' }, { iataCode: 'JFK', city: 'New York' }, true],
  [{ iataCode: 'NYC', city: 'New York', type: 'metroArea' }, { iataCode: 'BOS', city: 'Boston' }, false],
  // The service may not say where they are.
  [{ iataCode: 'NYC', type: 'metroArea' }, { iataCode: 'CHI', type: 'metroArea' }, false],
  [{ iataCode: 'PWM', city: 'Portland' }, { iataCode: 'PDX', city: 'Portland' }, false],
])('%j and %j are one place: %s', (one, other, isOne) => {
  const [from, to] = [one, other].map((item) => ({ type: 'airport', country: 'US', ...item }) as AirportOrAreaItem);
  expect(isSamePlace(from as AirportOrAreaItem, to as AirportOrAreaItem)).toBe(isOne);
});
