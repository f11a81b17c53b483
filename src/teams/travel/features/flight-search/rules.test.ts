import { buildAwardPricingMap } from '@travel/flights/award-prices';
import type { CabinClass } from '@travel/flights/enums';
import { carrier, offer, segment, slice } from '@travel/flights/fixtures';
import type { FlightOffer, Slice } from '@travel/flights/types';
import {
  areArraysEqual,
  filterAndSortOffers,
  filterResultsByStops,
  getAirlinesForResults,
  getAwardPriceForCabinClass,
  getOfferPriceForCabinClass,
  groupOffers,
  type OfferGrouping,
} from './rules';

interface Fare {
  flight: string;
  total: string;
  cabin?: CabinClass;
  brand?: string;
  shelf?: number;
  stops?: number;
  pitStops?: number;
  airline?: string;
  back?: string;
}

const leg = (key: string, { cabin = 'economy', brand = 'Main', shelf = 2, stops = 0, pitStops = 0 }: Fare): Slice => {
  const flight = segment('JFK-LAX', {
    marketingCarrierFlightNumber: key,
    passengers: [{ cabinClass: cabin, cabinClassMarketingName: brand }],
    stops: Array.from({ length: pitStops }, () => ({ airport: segment('ORD-LAX').origin, duration: 'PT1H' })),
  });
  const connections = Array.from({ length: stops }, () => segment('ORD-LAX', { passengers: flight.passengers }));
  return slice([flight, ...connections], { comparisonKey: key, fareBrandName: brand, ngsShelf: shelf });
};

let count = 0;
const toOffer = (fare: Fare): FlightOffer => ({
  ...offer(fare.back ? [leg(fare.flight, fare), leg(fare.back, fare)] : [leg(fare.flight, fare)]),
  id: `off_${++count}`,
  totalAmount: fare.total,
  owner: { ...carrier(fare.airline ?? 'DL'), id: fare.airline ?? 'DL' },
});

const group = (fares: Fare[], options: Partial<OfferGrouping> = {}) =>
  groupOffers({ offers: fares.map(toOffer), tripType: 'one-way', ...options });

const keysOf = (items: ReturnType<typeof groupOffers>) =>
  items.map(({ outboundSlice, returnSlice }) => returnSlice?.comparisonKey ?? outboundSlice.comparisonKey);

const priceOf = (fares: Fare[], cabinClass: CabinClass) => {
  const [item] = group(fares);
  return item && getOfferPriceForCabinClass({ offer: item, cabinClass, isOutbound: true });
};

test('a flight is listed once, with its lowest price in each cabin', () => {
  const fares: Fare[] = [
    { flight: 'A', total: '1000.00' },
    { flight: 'A', total: '95.50', brand: 'Basic', shelf: 1 },
    { flight: 'A', total: '900.00', cabin: 'first' },
    { flight: 'A', total: '1200.00', cabin: 'business' },
  ];
  expect(group(fares)).toHaveLength(1);
  expect(priceOf(fares, 'economy')).toBe(95.5);
  // The tab is called Business/First.
  expect(priceOf(fares, 'business')).toBe(900);
  expect(priceOf(fares.slice(0, 3), 'business')).toBe(900);
  expect(priceOf(fares, 'premium_economy')).toBe(Number.POSITIVE_INFINITY);
  const [withoutBasic] = group(fares, { showBasicFares: false });
  expect(withoutBasic?.outboundDetails.classesAndPrices.economy?.priceData.totalAmount).toBe('1000.00');
});

test('a flight whose cabin isn’t known is listed with economy', () => {
  const unknown: Fare = { flight: 'A', total: '120.00', cabin: 'suite' as CabinClass };
  expect(priceOf([unknown], 'economy')).toBe(120);
  expect(priceOf([unknown], 'business')).toBe(Number.POSITIVE_INFINITY);
  expect(priceOf([unknown, { flight: 'A', total: '900.00', cabin: 'first' }], 'economy')).toBe(
    Number.POSITIVE_INFINITY,
  );
});

test('only returns that continue the chosen flight on its fare are offered', () => {
  const fares: Fare[] = [
    { flight: 'A', back: 'X', total: '300' },
    { flight: 'A', back: 'Y', total: '200' },
    { flight: 'A', back: 'Z', total: '500', brand: 'Flex' },
    { flight: 'A', back: 'W', total: '900', cabin: 'business' },
    { flight: 'B', back: 'X', total: '100' },
  ];
  const chosen = { tripType: 'round-trip', outboundComparisonKey: 'A', outboundFareBrandName: 'Main' } as const;
  const returns = group(fares, { ...chosen, outboundCabinClass: 'economy' });
  expect(keysOf(group(fares, { ...chosen, outboundCabinClass: 'business' }))).toEqual(['W']);
  expect(keysOf(returns)).toEqual(['X', 'Y']);
  const cheapestFirst = filterAndSortOffers(returns, {
    isOutbound: false,
    cabinClass: 'economy',
    filters: { selectedSort: 'price' },
  });
  expect(keysOf(cheapestFirst)).toEqual(['Y', 'X']);
});

test.each([
  [undefined, ['direct', 'landing twice', 'connecting']],
  ['nonstop', ['direct']],
  ['one-or-less', ['direct', 'connecting']],
  ['two-or-less', ['direct', 'landing twice', 'connecting']],
] as const)('stops "%s" leave %j', (stopsFilter, flights) => {
  const offers = group([
    { flight: 'direct', total: '1' },
    { flight: 'landing twice', total: '1', pitStops: 2 },
    { flight: 'connecting', total: '1', stops: 1 },
  ]);
  expect(keysOf(filterResultsByStops({ offers, stopsFilter, isOutbound: true }))).toEqual(flights);
});

test('a list shows the priced flights of the chosen airlines, and unpriced ones last when asked for', () => {
  const offers = [
    { flight: 'dear', total: '1000' },
    { flight: 'cheap', total: '99.5', airline: 'UA' },
    { flight: 'other cabin', total: '50', cabin: 'first' },
  ] satisfies Fare[];
  const show = (options: Partial<Parameters<typeof filterAndSortOffers>[1]>) =>
    keysOf(filterAndSortOffers(group(offers), { isOutbound: true, cabinClass: 'economy', ...options }));
  const selectedSort = 'price';
  expect(show({ filters: { selectedSort } })).toEqual(['cheap', 'dear']);
  expect(show({ filters: { selectedSort }, skipClassFiltering: true })).toEqual(['cheap', 'dear', 'other cabin']);
  expect(show({ filters: { airlines: [carrier('UA')] } })).toEqual(['cheap']);
  expect(show({ filters: { cabinClass: 'first' } })).toEqual(['other cabin']);
});

const result = (outboundFlightNumber: string, code: string, pointsCost: number, cabinClass: CabinClass) => ({
  flightIdentifier: {
    outboundFlightNumber,
    outboundDepartureTime: '2026-03-05T09:05:00',
    outboundArrivalTime: '2026-03-05T12:30:00',
  },
  carrier: { iataCode: code },
  cabinClass,
  priceOptions: [{ pointsCost }],
});

test('award prices find their flight by either of the airline’s own numbers, and 0 points are none', () => {
  const awardOf = (results: Parameters<typeof buildAwardPricingMap>[0], carrierEquivalencyMap = {}) => {
    const awardPricingMap = buildAwardPricingMap(results);
    const offers = group([{ flight: '77', total: '100' }], { awardPricingMap, carrierEquivalencyMap });
    const [item] = offers;
    const shown = filterAndSortOffers(offers, {
      isOutbound: true,
      cabinClass: 'economy',
      filterByAwardAvailability: true,
    });
    const price = item && getAwardPriceForCabinClass({ offer: item, cabinClass: 'economy', isOutbound: true });
    return [price?.pointsCost, shown.length];
  };
  expect(awardOf([result('DL 077', 'DL', 9000, 'economy')])).toEqual([9000, 1]);
  expect(awardOf([result('9123', 'DL', 8000, 'economy')])).toEqual([8000, 1]);
  // Flown by another airline, which asks for points of its own.
  expect(awardOf([result('9123', 'KL', 8000, 'economy')], { DL: 'KL' })).toEqual([undefined, 0]);
  expect(awardOf([result('77', 'DL', 0, 'economy')])).toEqual([0, 0]);
  expect(awardOf([])).toEqual([undefined, 0]);
});

test('a list of one cabin has only flights with award seats in that cabin', () => {
  const offers = group(
    [
      { flight: '77', total: '100' },
      { flight: '77', total: '900', cabin: 'business' },
    ],
    { awardPricingMap: buildAwardPricingMap([result('DL 77', 'DL', 60_000, 'business')]) },
  );
  const show = (cabinClass: CabinClass) =>
    filterAndSortOffers(offers, {
      isOutbound: true,
      cabinClass,
      filters: { cabinClass },
      filterByAwardAvailability: true,
    });
  expect([show('economy').length, show('business').length]).toEqual([0, 1]);
});

test('airlines are listed once, by name', () => {
  const offers = ['UA', 'AA', 'UA'].map((airline) => toOffer({ flight: 'A', total: '1', airline }));
  const airlines = getAirlinesForResults(offers);
  expect(airlines.map(({ id }) => id)).toEqual(['AA', 'UA']);
  expect(areArraysEqual(airlines, [...airlines].reverse())).toBe(true);
  expect(areArraysEqual(airlines, airlines.slice(1))).toBe(false);
});
