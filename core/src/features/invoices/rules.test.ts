import type { WalletAccount } from '@core/features/wallet/types';
import { asCents } from '@core/services/format/money';
import {
  formatDate,
  getInvoiceAmountCents,
  getInvoiceReturnFeeCents,
  getInvoiceStatus,
  getPaymentMethodLabel,
  SHORT_MONTH_FORMAT,
} from './rules';

test('one open invoice outweighs those that are processing', () => {
  expect(getInvoiceStatus([{ status: 'processing' }, { status: 'open' }])).toBe('open');
  expect(getInvoiceStatus([{ status: 'processing' }])).toBe('processing');
  expect(getInvoiceStatus([{ status: 'processing' }, { status: 'OVERDUE' }])).toBe('open');
  expect(getInvoiceStatus([])).toBe('none');
});

test('a remaining amount of zero is not replaced by the total, and only fees count as the return fee', () => {
  const totalAmountCents = asCents(5000);
  expect(getInvoiceAmountCents({ totalAmountCents, amountRemainingCents: asCents(0) })).toBe(0);
  expect(getInvoiceAmountCents({ totalAmountCents })).toBe(5000);
  const lineItems = [
    { type: 'fee', amountCents: asCents(2500) },
    { type: 'fee' },
    { type: 'rent', amountCents: totalAmountCents },
  ];
  expect(getInvoiceReturnFeeCents({ lineItems })).toBe(2500);
});

test.each([
  ['2026-03-04', 'Mar 04, 2026'],
  ['soon', undefined],
  ['', undefined],
])('the date %j reads %s', (date, expected) => {
  expect(formatDate(date, SHORT_MONTH_FORMAT)).toBe(expected);
});

test.each([
  [{ name: 'Checking', achAccount: '123456789' }, 'Checking 6789'],
  [{ alias: 'Visa', cardNumberLastFour: '4242' }, 'Visa 4242'],
  [{ cardNumberLastFour: '4242' }, '4242'],
])('%j is labeled %s', (method, label) => {
  expect(getPaymentMethodLabel(method as WalletAccount)).toBe(label);
});
