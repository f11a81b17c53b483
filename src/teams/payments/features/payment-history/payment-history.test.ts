import { shouldShowLivbleWidgetForUnit } from '@core/features/payment-history/pay-over-time';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { asCents } from '@core/services/format/money';
import { cancellationLines, paymentLines } from './detail-lines';
import { generatePaymentDetailsHTML, generatePaymentHistoryHTML } from './documents';
import { derivePaymentDetail, getPaymentsRangeLabel, hasLedger, toExportList, withMonths } from './rules';

test.each([
  [[], 'No Payments'],
  [['2025-03-04'], 'Payment on Mar 4, 2025'],
  [['2025-03-04', '2025-03-04'], 'All Payments on Mar 4, 2025'],
  [['2025-03-20', '2025-03-04'], 'All Payments in March 2025'],
  [['2025-10-01', '2025-03-04'], 'All Payments in 2025'],
  [['2025-03-04', '2026-03-04', '2024-03-04'], 'All Payments between Mar 4, 2024 and Mar 4, 2026'],
])('the range of %j is "%s"', (days, label) => {
  expect(getPaymentsRangeLabel(days.map((day) => ({ time: `${day}T12:00:00` })))).toBe(label);
});

test.each([
  ['a home that hasn’t loaded', undefined, true],
  ['the property', { inNetwork: true }, true],
  ['a later home outside the network', { inNetwork: false }, false],
])('after a payment to a property in the network, %s has a ledger or not', (_, home, expected) => {
  expect(hasLedger(home, { id: '1', paymentFlowType: 'IN_NETWORK_ACH' })).toBe(expected);
});

test.each([
  ['Completed', 1],
  ['Failed', 1],
  ['Reversed', 0],
  ['Cancelled', 0],
])('the details of a payment that is %s list %d earnings', (status, count) => {
  const lines = paymentLines({ id: '1', status, amountCents: asCents(500_00), pointsEarned: 500 });
  expect(lines.filter(({ label }) => label === 'Points')).toHaveLength(count);
});

test.each([
  [{ feeCents: 1_95, chargedCents: 501_95 }, ['$1.95', '$501.95']],
  [{ feeCents: 1_95, chargedCents: 486_95 }, ['$1.95', '−$15.00', '$486.95']],
  [{ feeCents: 1_95 }, ['$1.95']],
])('the details of a payment of $500 with %j add up', (fields, amounts) => {
  const lines = paymentLines({ id: '1', amountCents: asCents(500_00), ...fields } as PaymentHistoryItem);
  expect(lines.flatMap(({ value }) => (value.includes('$') ? [value] : []))).toEqual(amounts);
});

test.each([
  [{ refundCents: 1200_00 }, ['$1,200.00']],
  [{ refundCents: 0 }, []],
])('a cancellation with %j lists the refunds %j', (cancellation, refunds) => {
  const lines = cancellationLines({ ...derivePaymentDetail({ id: '1' }), cancellation });
  expect(lines.map(({ value }) => value)).toEqual(refunds);
});

test('the export lists portal payments first', () => {
  const list = toExportList([{ id: 'a' }, { id: 'b', paymentMethod: 'VIRTUAL_ACCOUNT' }, { id: 'c' }]);
  expect(list.map(({ id }) => id)).toEqual(['b', 'a', 'c']);
});

test('each month of the ledger has one heading, newest first, in whatever order the property lists its entries', () => {
  const [rent, fee, payment] = [{ date: '2025-02-01' }, { date: '2025-03-01' }, { date: '2025-02-03' }];
  expect(withMonths([rent, fee, payment])).toEqual(['March 2025', fee, 'February 2025', payment, rent]);
});

const step = (name: string, fields = {}) => ({ name, isReached: true, isErrorState: false, ...fields });

test('a canceled payment’s timeline ends at the time of its error, unless it already records the cancellation', () => {
  const failed = [
    step('Sent'),
    step('Failed', { isErrorState: true, timestamp: 'T' }),
    step('Paid', { isReached: false }),
  ];
  expect(derivePaymentDetail({ id: '1', status: 'Cancelled', paymentProgress: failed })).toMatchObject({
    paymentStatus: 'Canceled',
    paymentProgress: [{ name: 'Sent' }, { name: 'Payment canceled', timestamp: 'T' }],
  });
  const recorded = [...failed, step('Check canceled', { isCheckCanceled: true })];
  expect(derivePaymentDetail({ id: '1', status: 'Sent', paymentProgress: recorded })).toMatchObject({
    paymentStatus: 'Canceled',
    paymentProgress: recorded,
  });
  const reversed = derivePaymentDetail({ id: '1', status: 'Reversed', paymentProgress: recorded });
  expect(reversed.paymentStatus).toBe('Reversed');
});

test.each([
  ['Venmo', ['Priya'], 'Sent'],
  ['OUT_OF_NETWORK_RPPS', ['Granite'], 'Sent'],
  ['IN_NETWORK_ACH', ['ACME', 'Ada'], 'Processing'],
])('a %s payment names %j', (paymentFlowType, paymentInfo, paymentStatus) => {
  const payment = {
    id: '1',
    paymentFlowType,
    status: 'Processing',
    postingData: [{ achCompanyName: 'ACME', individualName: 'Ada' }],
  };
  const fetched = { status: 'Sent', billerName: 'Granite', recipientDetails: { recipientName: 'Priya' } };
  expect(derivePaymentDetail(payment, fetched)).toMatchObject({ paymentInfo, paymentStatus });
});

test('texts from outside can’t add markup to either document', () => {
  const hostile = '<img src="https://example.com/x">';
  const payment: PaymentHistoryItem = {
    id: hostile,
    status: hostile,
    description: hostile,
    recipientName: hostile,
    postingData: [{ individualName: hostile }],
    paymentProgress: [step(hostile)],
  };
  for (const markup of [
    generatePaymentHistoryHTML([payment], hostile, 'María Núñez'),
    generatePaymentDetailsHTML(payment, derivePaymentDetail(payment), 'María Núñez'),
  ]) {
    expect(String(markup)).toContain('Payer: María Núñez');
    expect(String(markup)).toContain('&#60;img');
    expect(String(markup)).not.toContain('<img');
  }
});

test.each([
  [{ unitId: 'A' }, 'B', false],
  [{ unitId: 'A' }, 'A', true],
  [{ unitId: 41 }, '41', true],
  [{}, 'B', true],
  [{}, undefined, false],
  [undefined, 'B', false],
])('the installment widget for %j at unit %s: %s', (account, unitId, isShown) => {
  expect(shouldShowLivbleWidgetForUnit(account, unitId)).toBe(isShown);
});
