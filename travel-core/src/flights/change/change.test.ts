import { createAirportOrAreaItemFromCode } from '../airports';
import type { CabinClass } from '../enums';
import { carrier, nonstop, segment, slice } from '../fixtures';
import type { SlicePriceDetails } from '../grouped-offers';
import type { Slice } from '../types';
import {
  formatFlightChangeOffer,
  getFlightChangePriceDiffUI,
  groupChangeOffers,
  groupChangeOffersForReturn,
  populateSliceDetails,
} from './offers';
import { formatFlightChangeRequest, getDatesFromBooking, getInitialFormValues } from './request';

const outbound = nonstop('JFK-HND', '2026-03-05T23:30:00');
// The morning of March 12 in Tokyo.
const inbound = nonstop('HND-JFK', '2026-03-11T16:30:00Z');

test('the form starts with the days of departure at the airports', () => {
  const slices = [outbound, inbound];
  expect(getDatesFromBooking({ slices })).toEqual({ departureDate: '2026-03-05', returnDate: '2026-03-12' });
  expect(getInitialFormValues('BOTH', slices)).toMatchObject({
    from: { city: 'New York' },
    departureDate: '2026-03-05',
    returnDate: '2026-03-12',
  });
  expect(getInitialFormValues('RETURN', slices)).toMatchObject({
    from: { iataCode: 'HND' },
    departureDate: '2026-03-12',
    returnDate: undefined,
  });
  expect(getInitialFormValues('RETURN', [outbound])).toBeNull();
});

test.each([
  ['BOTH', 2, ['sli_JFK EWR NRT 2026-04-01', 'sli_HND NRT EWR 2026-04-09']],
  ['DEPARTURE', 2, ['sli_JFK EWR NRT 2026-04-01']],
  ['RETURN', 2, ['sli_HND EWR NRT 2026-04-09']],
  ['BOTH', 1, ['sli_JFK EWR NRT 2026-04-01']],
  ['RETURN', 1, []],
] as const)('a %s change of %d slices asks for %j', (changeType, count, expected) => {
  const { slices } = formatFlightChangeRequest({
    bookingId: 'b1',
    booking: { slices: [outbound, inbound].slice(0, count) },
    formData: {
      from: createAirportOrAreaItemFromCode('EWR'),
      to: createAirportOrAreaItemFromCode('NRT'),
      departureDate: '2026-04-01',
      returnDate: '2026-04-09',
    },
    changeType,
  });
  expect(
    slices.map(
      ({ sliceId, origin, destination, departureDate }) => `${sliceId} ${origin} ${destination} ${departureDate}`,
    ),
  ).toEqual(expected);
});

const flight = (comparisonKey: string, cabinClass: CabinClass | null = 'economy', overrides?: Partial<Slice>) =>
  slice([segment('JFK-LAX', { passengers: [{ cabinClass }], operatingCarrier: carrier('KL') })], {
    comparisonKey,
    ...overrides,
  });

const change = (offerId: string, changeTotalAmount: string, ...slices: [Slice, ...Slice[]]) => ({
  offerId,
  changeTotalAmount,
  changeTotalCurrency: 'USD',
  newTotalAmount: '500.00',
  newTotalCurrency: 'USD',
  expiresAt: '',
  slices,
});

test('a change offer costs its new total and is sold under the operating carrier', () => {
  const offer = change('a', '20.00', flight('early'));
  expect(formatFlightChangeOffer(offer, offer.slices, [])).toMatchObject({
    cost: { totalAmount: 500 },
    airline: { name: 'KL Air' },
    outboundAirline: { name: 'DL Air' },
    changeDetails: { changeTotalAmount: '20.00' },
  });
  expect(formatFlightChangeOffer({ ...offer, newTotalAmount: 'n/a' }, offer.slices, []).cost.totalAmount).toBe(0);
});

test('each cabin and shelf keeps its lowest total, and the first of equal ones', () => {
  const details: SlicePriceDetails = { classesAndPrices: {}, classesAndPricesByNgsShelf: {} };
  const offers = [
    change('dear', '120.00', flight('a')),
    change('cheap', '80.00', flight('a')),
    change('tie', '80', flight('a')),
    change('shelved', '90.00', flight('a', 'economy', { ngsShelf: 0 })),
    change('bare', '5.00', flight('a', null)),
  ];
  for (const offer of offers) {
    populateSliceDetails({
      ...offer,
      details,
      slice: offer.slices[0],
      priceData: { totalAmount: offer.changeTotalAmount, totalCurrency: 'USD' },
      conditions: { refundBeforeDeparture: { allowed: offer.offerId === 'bare' } },
      formattedOffer: formatFlightChangeOffer(offer, offer.slices, []),
    });
  }
  expect(details.classesAndPrices).toMatchObject({ economy: { offerId: 'cheap' }, bare: { offerId: 'bare' } });
  expect(details.classesAndPricesByNgsShelf).toMatchObject({
    'change-economy-nonrefundable': { offerId: 'cheap' },
    '0-none-economy-nonrefundable': { offerId: 'shelved' },
    'change-bare-refundable': { offerId: 'bare' },
  });
});

test('results are grouped by itinerary, and return flights go with the chosen outbound fare', () => {
  const results = {
    passengers: [],
    offers: [
      change('a', '50', flight('early'), flight('noon')),
      change('b', '20', flight('early'), flight('night')),
      change('c', '400', flight('early', 'business'), flight('noon', 'business')),
      change('d', '-30', flight('late'), flight('noon')),
      { ...change('unpriced', '0', flight('dawn'), flight('noon')), newTotalAmount: 'n/a' },
    ],
  };
  expect(groupChangeOffers(results)).toMatchObject([
    { groupId: 'd' },
    {
      groupId: 'b',
      outboundDetails: {
        classesAndPrices: { economy: { priceData: { totalAmount: 20 } }, business: { offerId: 'c' } },
      },
    },
  ]);
  const returns = groupChangeOffersForReturn(results, 'b');
  expect(
    returns.map(({ returnDetails }) => Object.values(returnDetails.classesAndPrices).map(({ offerId }) => offerId)),
  ).toEqual([['b'], ['a']]);
});

test.each([
  [-45.5, '-$45.50'],
  [12, '+$12.00'],
  [0.3, '$0.30'],
  [0.5, '+$0.50'],
  [-0.5, '$0.50'],
])('a difference of %d reads %s', (amount, text) => {
  expect(getFlightChangePriceDiffUI(amount, 'USD').formattedPrice).toBe(text);
});
