import {
  type AwardPricingResult,
  buildAwardPricingFlightKey,
  buildAwardPricingMap,
  getAwardClassData,
  normalizeFlightNumber,
} from './award-prices';
import { offer, segment, slice } from './fixtures';
import {
  formatFlightPaymentSummary,
  getAggregatePaymentTotals,
  getFlightBookingPaymentMethods,
  getFormattedPointsAndCashPrice,
  getModificationTransactions,
} from './payments';

describe('prices and payments', () => {
  const priceData = offer([slice([segment('JFK-LAX')])]);

  test.each([
    ['USD', 50, undefined, '$0.00', '$0'],
    ['EUR', 50, undefined, '€40.00', '€40'],
    ['USD', 50, 0, '$0.00', '$0'],
    // 64.35 - 0.85 is 63.49999999999999 in floating point.
    ['USD', 0.85, 64.35, '$63.50', '$64'],
  ])(
    '40 %s less points worth %d, with a total of %s for extras, is %s',
    (totalCurrency, value, totalWithServices, priceText, priceTextNoCents) => {
      const texts = getFormattedPointsAndCashPrice({
        priceData: { ...priceData, totalCurrency },
        pointsAppliedDollarValue: value,
        totalWithServices,
      });
      expect(texts).toMatchObject({
        priceText,
        priceTextNoCents,
        priceTextWithCurrency: `${priceText} ${totalCurrency}`,
      });
    },
  );

  test('points are written with their value', () => {
    expect(
      getFormattedPointsAndCashPrice({ priceData, pointsApplied: 1000, pointsAppliedDollarValue: 12.5 }),
    ).toMatchObject({
      payWithPointsText: '-$12.50 (1,000 pts)',
      ptsText: '3,200 pts',
      taxText: '$10.00',
      priceTextBaseAmount: '$30.00',
    });
  });

  test.each([
    [{ cashCharged: '0.00', cashChargedCurrency: 'EUR', pointsUsed: 0 }, '$0.00'],
    [{ cashCharged: '120.5', pointsUsed: 10_000 }, '$120.50 and 10,000 pts'],
    [{ cashCharged: null, pointsUsed: 500 }, '500 pts'],
    [{ pointsUsed: 0 }, undefined],
  ])('%j is summed up as %s', (payment, text) => {
    expect(formatFlightPaymentSummary(payment)).toBe(text);
  });

  test('a total of 0 stands, and only a missing one falls back to the first payment', () => {
    const totals = getAggregatePaymentTotals({
      aggregatePaymentDetails: { totalCashCharged: 0 },
      paymentDetails: { cashCharged: 80, pointsUsed: 500 },
    });
    expect(totals).toMatchObject({ cashCharged: 0, pointsUsed: 500 });
  });

  test('Zelk Cash and credits count as paid', () => {
    const totals = getAggregatePaymentTotals({
      paymentDetails: { cashCharged: '0.00', pointsUsed: 500, zelkCashUsed: '120.10' },
      additionalPaymentDetails: [{ cashCharged: '0.00', airlineCreditUsed: '30.20' }],
    });
    expect(formatFlightPaymentSummary(totals)).toBe('$150.30 credit and 500 pts');
  });

  test('an additional payment is dated by its own change, or not at all', () => {
    const card = { cardBrand: 'visa', cardNumberLastFour: '4242' };
    const changeHistory = [{ timestamp: 'first' }, { timestamp: 'second', refundTo: 'airline_credits' as const }];
    const booking = { paymentDetails: card, changeHistory };
    expect(getModificationTransactions({ ...booking, additionalPaymentDetails: [card, card] })).toMatchObject([
      { date: 'first' },
      { date: 'second' },
    ]);
    expect(
      getFlightBookingPaymentMethods({ ...booking, additionalPaymentDetails: [{ ...card, isZelkCard: false }, card] }),
    ).toMatchObject({
      modificationTransaction: { date: 'first' },
      hasMultiplePaymentMethods: false,
      lastChangeRefundTo: 'airline_credits',
    });
    expect(
      getFlightBookingPaymentMethods({ ...booking, additionalPaymentDetails: [{ cardNumberLastFour: '1111' }] }),
    ).toMatchObject({
      modificationTransaction: { date: null },
      hasMultiplePaymentMethods: true,
    });
    expect(getFlightBookingPaymentMethods({ changeHistory, additionalPaymentDetails: [card] })).toMatchObject({
      paymentMethod: null,
      modificationTransaction: null,
      lastChangeRefundTo: 'airline_credits',
    });
  });
});

describe('award prices', () => {
  test.each([
    ['2026-03-05T23:30:00-05:00', 'UA123-20260306-0430-1140'],
    ['2026-03-05T23:30:00', 'UA123-20260305-2330-1140'],
    ['soon', null],
    ['', null],
    ['2026-13-45T08:05:00', null],
  ])('a departure at "%s" has the key %s', (departureTime, key) => {
    expect(
      buildAwardPricingFlightKey({
        carrierCode: 'ua',
        flightNumber: '123',
        departureTime,
        arrivalTime: '2026-03-06T11:40:00',
      }),
    ).toBe(key);
  });

  test.each(['123', '0123', 'ua 123', 'B6123', '9E0123'])('%s is flight 123', (number) => {
    expect(normalizeFlightNumber(number)).toBe('123');
  });

  test("the map holds each cabin's latest first option and skips incomplete results", () => {
    const flightIdentifier = {
      outboundFlightNumber: 'UA0123',
      outboundDepartureTime: '2026-03-05T08:05',
      outboundArrivalTime: '2026-03-05T11:40',
    };
    const result = (cabinClass: AwardPricingResult['cabinClass'], ...costs: number[]) => ({
      flightIdentifier,
      carrier: { iataCode: 'UA' },
      cabinClass,
      priceOptions: costs.map((pointsCost) => ({ pointsCost })),
    });
    const prices = buildAwardPricingMap([
      result('economy', 1),
      result('business', 2),
      result('economy', 3, 4),
      result('first'),
      { ...result('first', 5), flightIdentifier: { ...flightIdentifier, outboundArrivalTime: null } },
    ]);
    expect([...prices]).toEqual([
      ['UA123-20260305-0805-1140', { economy: { pointsCost: 3 }, business: { pointsCost: 2 } }],
    ]);
  });

  test('a cabin without its own award price borrows one, and keeps its own cash price if it has one', () => {
    const awardPricesByClass = { business: { pointsCost: 60_000 } };
    const economy = { priceData: { totalAmount: 200, awardPricesByClass } };
    const first = { priceData: { totalAmount: 900, awardPricesByClass: undefined } };
    const awardPrice = awardPricesByClass.business;
    expect(getAwardClassData({ economy }, 'business')?.priceData).toEqual({
      totalAmount: 200,
      awardPrice,
      awardPricesByClass,
    });
    expect(getAwardClassData<typeof economy | typeof first>({ economy, first }, 'business')?.priceData).toEqual({
      totalAmount: 900,
      awardPrice,
      awardPricesByClass,
    });
    expect(getAwardClassData({ economy }, 'economy')).toBe(economy);
    expect(getAwardClassData({ economy }, 'first')).toBeUndefined();
  });
});
