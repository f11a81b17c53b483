import type { Cents } from '@core/services/format/money';
import { flowLabel, isInNetworkFlowType, isOutOfNetworkFlowType, isPaymentFlowType } from './flow-types';
import { findUniquePaymentMethods, getPaymentMethod, getPaymentMethodTitle } from './method-labels';
import { getNextPaymentDateString } from './next-payment-date';
import { alignStatus, getPaymentInfo, getPaymentStatusStyle, updateCheckPaymentProgress } from './status';
import type { PaymentMethodDetails, PaymentProgressStep } from './types';

const step = (name: string, fields: Partial<PaymentProgressStep> = {}): PaymentProgressStep => ({
  name,
  isReached: true,
  isErrorState: false,
  ...fields,
});
const canceled = step('Check canceled', { isCheckCanceled: true });
const failed = step('Payment failed', { isErrorState: true });
const CHECK = 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK';

test.each<[status: string, flow: string, progress: PaymentProgressStep[], shown: string, color: string]>([
  ['Cancelled', '', [], 'Canceled', 'secondary'],
  ['Reversed', CHECK, [canceled], 'Reversed', 'secondary'],
  ['Submitted', CHECK, [canceled], 'Canceled', 'secondary'],
  ['Submitted', CHECK, [{ ...canceled, isReached: false }], 'Submitted', 'positive'],
  ['Processing', 'IN_NETWORK_ACH', [step('Payment cancelled')], 'Canceled', 'secondary'],
  ['Completed', 'OUT_OF_NETWORK_VENMO', [], 'Sent', 'positive'],
  ['Sent', 'Venmo', [failed], 'Canceled', 'secondary'],
  ['Sent', 'Online', [failed], 'Sent', 'positive'],
  ['Refunded', 'OUT_OF_NETWORK_RPPS', [], 'Returned', 'secondary'],
  ['Refunded', 'IN_NETWORK_ACH', [], 'Refunded', 'secondary'],
  ['Failed', '', [], 'Failed', 'negative'],
  ['Action Required', '', [], 'Action Required', 'warning'],
])('%s by %j reads %#', (status, flow, progress, shown, color) => {
  expect(alignStatus(status, flow || undefined, progress)).toBe(shown);
  expect(getPaymentStatusStyle(shown).textType).toBe(color);
});

test.each([
  ['IN_NETWORK_CARDLESS', 'Zelk Corvanta', true],
  [CHECK, 'Check', true],
  ['OUT_OF_NETWORK_VENMO', 'Venmo', true],
  ['OUT_OF_NETWORK_OTHER', 'Online', true],
  ['Zelk Rewards Corvanta', 'Zelk Rewards Corvanta', true],
  ['IN_NETWORK_ZELK_PROTECT', 'IN_NETWORK_ZELK_PROTECT', false],
  ['OFF_PLATFORM', 'Off Platform', false],
])('the flow %s is labelled %s', (code, label, isKnown) => {
  expect(flowLabel(code)).toBe(label);
  expect(isPaymentFlowType(code)).toBe(isKnown);
});

test('a payment of no known flow is told by how it was made', () => {
  const protectedFlow = 'OUT_OF_NETWORK_ZELK_PROTECT';
  expect([isInNetworkFlowType(protectedFlow), isOutOfNetworkFlowType(protectedFlow)]).toEqual([false, false]);
  expect(getPaymentInfo({ paymentFlowType: protectedFlow, paymentMethod: 'VIRTUAL_ACCOUNT', isAutoPay: true })).toBe(
    'Online',
  );
  expect(getPaymentInfo({ isAutoPay: true })).toBe('AutoPay');
  expect(getPaymentInfo({})).toBe('One-time payment');
});

test.each<[details: PaymentMethodDetails | undefined, short: string, long: string]>([
  [{ moneyAccountType: 'BANK_ACCOUNT', name: 'Checking', lastFour: '4321' }, 'Bank Account 4321', 'Checking ••••4321'],
  [{ moneyAccountType: 'BANK_ACCOUNT', lastFour: '' }, 'Bank Account', 'Bank Account'],
  [
    { moneyAccountType: 'THIRD_PARTY_CARD', cardType: 'hsa_or_fsa_debit_card', lastFour: 9910 },
    'Debit Card ending in 9910',
    'Debit Card ending in 9910',
  ],
  [{ moneyAccountType: 'THIRD_PARTY_CARD', name: 'VISA' }, 'Credit Card', 'VISA'],
  [{ moneyAccountType: 'ZELK_CARD', name: 'Zelk Blue' }, 'Zelk Card', 'Zelk Blue'],
  [{ moneyAccountType: 'ZELK_CARD', lastFour: '0087' }, 'Zelk Card 0087', 'Zelk Card ending in 0087'],
  [{ moneyAccountType: 'BNPL', lastFour: '1' }, 'Pay over time', 'Pay over time'],
  [undefined, '', ''],
])('the method %j', (paymentMethodDetails, short, long) => {
  expect(getPaymentMethod({ paymentMethodDetails })).toBe(short);
  expect(getPaymentMethod({ paymentMethodDetails }, 'long')).toBe(long);
  expect(getPaymentMethodTitle({ paymentMethodDetails })).toBe(long.replace(' ending in ', ' ••••'));
});

test.each([
  ['AFTERPAY', 'Afterpay'],
  ['SOMEONE_NEW', 'Pay over time'],
])('a payment that is paid back to %s names %s', (bnplProvider, title) => {
  const paymentMethodDetails = { moneyAccountType: 'BNPL', bnplPaymentDetails: { bnplProvider } } as const;
  expect(getPaymentMethodTitle({ paymentMethodDetails })).toBe(title);
});

test('a payment that points and credits covered names no card', () => {
  const paymentMethodDetails = { moneyAccountType: 'ZELK_CARD', lastFour: '0087' } as const;
  const covered = { paymentMethodDetails, chargedCents: 0 as Cents };
  expect([getPaymentMethod(covered), getPaymentMethodTitle(covered)]).toEqual([
    'Points and credits',
    'Points and credits',
  ]);
});

test('what a property accepts is listed once, in order', () => {
  expect(findUniquePaymentMethods(['ACH', 'CASH', 'ACH'])).toEqual(['ACH', 'Cash']);
  expect(findUniquePaymentMethods([['ACH', 'CASH'], 'THIRD_PARTY_DEBIT_CARD', 'THIRD_PARTY_CREDIT_CARD'])).toEqual([
    'Cash',
    'Card',
  ]);
});

test('a canceled check gains its step once', () => {
  const once = updateCheckPaymentProgress([step('Check mailed')], canceled);
  expect(once.map(({ name }) => name)).toEqual(['Check mailed', 'Check canceled']);
  expect(updateCheckPaymentProgress(once, canceled)).toEqual(once);
});

test.each([
  [31, '2026-01-31', 'February 28, 2026'],
  [31, '2026-04-15', 'April 30, 2026'],
  [15, '2026-04-15', 'May 15, 2026'],
  [16, '2026-04-15', 'April 16, 2026'],
  [1, '2026-12-26', 'January 1, 2027'],
  [30, '2028-01-30', 'February 29, 2028'],
])('the next payment on day %d, seen from %s', (day, today, next) => {
  const [year = 0, month = 0, date = 0] = today.split('-').map(Number);
  expect(getNextPaymentDateString(day, undefined, new Date(year, month - 1, date, 12))).toBe(next);
});
