import { timeService } from '@core/services/time/time-service';
import {
  computeGroupGrossTotal,
  computePaymentSplit,
  formatBookingPaymentSummary,
  formatPartialAggregatePaymentSummary,
  formatPointsAndCashAmounts,
  formatPostPaidForeignCurrencyAmounts,
  formatPostPaidTravelCreditNotice,
  getCashDue,
  getHotelAggregatePaymentTotals,
  getHotelPaymentDetails,
  groupByQuoteId,
  mergeTransactionGroup,
} from './payments';
import { formatPriceDiff, getPriceDiffColorToken } from './rates';
import { formatCancellationPolicyText, getCancellationPolicyCardData, isModificationEligible } from './refunds';
import type { HotelBookingTransaction } from './types';

const paid = { totalAmount: 500, totalCashCharged: 300, totalPointsValueInUsd: 150 };

test.each([
  ['what is left of the total', { ...paid, totalTravelCreditsUsed: 40 }, 10],
  ['nothing for less than a cent', { ...paid, totalTravelCreditsUsed: 49.996 }, null],
  ['nothing when the total is in euros', { ...paid, totalCurrency: 'EUR' }, null],
  ['nothing when pounds were charged', { ...paid, totalCashChargedCurrency: 'GBP' }, null],
])('the Zelk Cash of a booking is %s', (_name, aggregatePaymentDetails, zelkCashUsed) => {
  expect(getHotelAggregatePaymentTotals({ aggregatePaymentDetails })).toMatchObject({ type: 'full', zelkCashUsed });
});

const payment = (changes: Partial<HotelBookingTransaction> = {}): HotelBookingTransaction => ({
  bookingId: 'a',
  transactionType: 'PAYMENT',
  currency: 'USD',
  ...changes,
});

test('totals come from the first payment, or stay partial until cash is charged', () => {
  const transactions = [payment({ cashAmount: 80 }), payment({ cashAmount: 20 })];
  expect(getHotelAggregatePaymentTotals({ transactions })).toMatchObject({ type: 'transaction', cashAmount: 80 });
  const aggregatePaymentDetails = { totalAmount: 300, totalPointsUsed: 100 };
  expect(getHotelAggregatePaymentTotals({ aggregatePaymentDetails }).type).toBe('partial');
});

test.each([
  [{ cashAmount: 120, specificCreditUsed: 25, pointsUsed: 8000 }, '$120.00, $25.00 credit, and 8,000 pts'],
  [{ zelkCashUsed: '5', globalCreditUsed: 20, pointsUsed: 8000 }, '$25.00 credit and 8,000 pts'],
  [{ cashAmount: 0, pointsUsed: 0 }, '$0.00'],
])('%j reads %s', (amounts, text) => {
  expect(formatBookingPaymentSummary(amounts)).toBe(text);
});

test.each([
  [{ totalAmount: 300, totalTravelCreditsUsed: 25 }, '$275.00 and $25.00 credit'],
  // Dollars can't be taken off euros.
  [{ totalAmount: 300, totalTravelCreditsUsed: 25, totalCurrency: 'EUR' }, '€300.00'],
  [{}, '$0.00'],
])('partial totals %j read %s', (totals, text) => {
  expect(formatPartialAggregatePaymentSummary(totals)).toBe(text);
});

const euros = { isPostPaid: true, usdTotal: 430, foreignTotal: 400, rateCurrencyCode: 'EUR' };

test.each([
  [
    'a discount above the total',
    { isPostPaid: false, usdTotal: 200, totalDiscount: 250, dueAtHotelAmount: 30, dueAtHotelCurrency: 'EUR' },
    [0, undefined, 30, 'EUR'],
  ],
  ['nothing at the property', { isPostPaid: false, usdTotal: 200 }, null],
  [
    'a deposit above the stay',
    { isPostPaid: true, usdTotal: 300, dueAtHotelAmountUsd: 20, depositAmount: 500, rateCurrencyCode: 'USD' },
    [0, 320, 0, 'USD'],
  ],
  ['a deposit in another currency', { ...euros, depositCurrency: 'GBP' }, null],
  [
    'a fee in another currency',
    { ...euros, dueAtHotelAmount: 25, dueAtHotelCurrency: 'GBP', depositAmount: 100 },
    [0, 100, 300, 'EUR'],
  ],
  ['a tax in its own currency', { ...euros, dueAtHotelAmount: 25, dueAtHotelCurrency: 'EUR' }, [0, 0, 425, 'EUR']],
])('the payment of a stay is split with %s', (_name, input, expected) => {
  const split = computePaymentSplit(input);
  const { dueNow, dueBeforeStay, dueAtPropertyAmount, dueAtPropertyCurrency } = split ?? {};
  expect(split && [dueNow, dueBeforeStay, dueAtPropertyAmount, dueAtPropertyCurrency]).toEqual(expected);
});

test('refunds are taken off the payments of their own booking', () => {
  const transactions = [
    payment({ cashAmount: 100, zelkCashUsed: '5.00', pointsUsed: 1000 }),
    payment({ bookingId: 'b', cashAmount: 70 }),
    payment({ transactionType: 'REFUND', cashAmount: 40 }),
  ];
  const groups = groupByQuoteId(transactions);
  expect(groups.map(computeGroupGrossTotal)).toEqual([65, 70]);
  expect(mergeTransactionGroup(groups[0] ?? [])).toMatchObject({
    transactionType: 'PAYMENT',
    cashAmount: 60,
    pointsUsed: 1000,
    zelkCashUsed: 5,
  });
  expect(Object.values(mergeTransactionGroup([]))).toEqual([0, 0, 0, 0, 0, 0]);
  expect(getHotelPaymentDetails(transactions).paymentType).toBe('split');
  expect(getHotelPaymentDetails([payment({ pointsUsed: 1 })]).paymentType).toBe('points');
});

test('points lower only a total in US dollars, and never below 0', () => {
  const order = { totalCashAmount: 100, pointsApplied: 8000, pointsAppliedDollarValue: 120, currency: 'USD' };
  expect(formatPointsAndCashAmounts(order)).toEqual({
    payWithPointsAmountText: '-$100.00 (8,000 pts)',
    calculatedCashTotal: 0,
    orderTotalCostText: '8,000 pts',
  });
  expect(formatPointsAndCashAmounts({ ...order, currency: 'EUR' }).orderTotalCostText).toBe('€100.00');
  expect(getCashDue({ total: 100, pointsValue: 60, credits: 50, isPostPaid: false })).toBe(0);
  expect(getCashDue({ total: 100, credits: 50, isPostPaid: true })).toBe(100);
});

test('the notices of a stay that is paid at the property', () => {
  expect(formatPostPaidTravelCreditNotice(25, true)).toMatch(/^Note: \$25\.00 credit .* to your Zelk Card after/);
  expect(formatPostPaidTravelCreditNotice(25, false, '$CREDIT_AMOUNT, $CREDIT_AMOUNT to $PAYMENT_METHOD_TEXT')).toBe(
    '$25.00, $25.00 to your selected payment method',
  );
  expect(formatPostPaidForeignCurrencyAmounts({ usdTotal: 500, foreignTotal: 460, currencyCode: 'EUR' })).toEqual({
    usdDisplayValue: '~$500.00',
    foreignCurrencyDisplayValue: '(€460.00)',
  });
});

test.each([
  [12.3, '+$12.30', 'error'],
  [0.4, '+$0.40', 'secondary'],
  [-0.6, '-$0.60', 'success'],
  [-0.004, '$0.00', 'secondary'],
])('a price difference of %s reads %s', (difference, text, color) => {
  expect(formatPriceDiff(difference)).toBe(text);
  expect(getPriceDiffColorToken(difference)).toMatch(new RegExp(`${color}$`));
});

test('a cancellation policy follows what is refunded, in its own currency', () => {
  const content = { cancelTitleFullyRefundable: 'All', cancelTitlePartiallyRefundable: 'Some' };
  const titleOf = (totalRefundAmountUsd: number) =>
    getCancellationPolicyCardData(500, content, { totalRefundAmountUsd }).cancellationPolicyTitle;
  expect([500, 499.99, 0].map(titleOf)).toEqual(['All', 'Some', undefined]);
  expect(
    formatCancellationPolicyText({
      refundable: 'part',
      refundDateTime: 'Mar 7, 2026',
      amount: 230,
      currency: 'EUR',
    }).subheaderText,
  ).toMatch(/^Cancel before Mar 7, 2026, to receive a refund of €230\.00\./);
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2026-03-05T12:00:00Z'));
  expect(['2026-03-05T12:00:01Z', '2026-03-05T12:00:00Z', 'soon', undefined].map(isModificationEligible)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
