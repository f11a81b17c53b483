import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { asCents } from '@core/services/format/money';
import {
  buildClaimRequest,
  buildMethodTitle,
  canClaimInstantly,
  formatFee,
  formatItemSubtitle,
  getDepositRowCopy,
  getInitials,
  getReimbursementTotals,
  type ReimbursementMethod,
  sumEligibleCents,
} from './rules';

test.each<[number, ReimbursementMethod, number, fee: number, total: number, isOffered: boolean]>([
  [30_48, 'instant', 2_50, 2_50, 27_98, true],
  [2_00, 'instant', 2_50, 2_50, 0, false],
  [2_50, 'instant', 2_50, 2_50, 0, false],
  [30_48, 'instant', -50, 0, 30_48, true],
  [30_48, 'traditional', 2_50, 0, 30_48, true],
])('a claim of %i cents, %s, with a fee of %i', (amount, method, fee, feeCents, totalCents, isOffered) => {
  const purchase = { hsaFsaTransferableAmountCents: asCents(amount), instantClaimFeeCents: asCents(fee) };
  expect(getReimbursementTotals(asCents(amount), method, asCents(fee))).toEqual({
    amountCents: amount,
    feeCents,
    totalCents,
  });
  expect(canClaimInstantly(purchase)).toBe(isOffered);
});

test('only an instant claim names the card and the items', () => {
  const purchase = {
    id: 'purchase',
    originalPaymentCardId: 12345,
    transferableItems: [{ id: 'item-1' }, { id: 'item-2' }],
  } as unknown as PharmacyTransaction;
  const request = { pharmacyTransactionId: 'purchase', creditCardId: 77 };
  expect(buildClaimRequest(purchase, { method: 'traditional', cardId: 77 })).toEqual({ ...request, instant: false });
  expect(buildClaimRequest(purchase, { method: 'instant', cardId: 77 })).toEqual({
    ...request,
    instant: true,
    requestedRefundCardId: 12345,
    selectedTransferableItemIds: ['item-1', 'item-2'],
  });
});

test('texts of a claim', () => {
  expect([0, 2.5, 0.004].map(formatFee)).toEqual(['Free', '$2.50', '$0.00']);
  expect(buildMethodTitle('Instant', 1.5)).toBe('Instant • $1.50');
  expect([formatItemSubtitle('1', 'bottle'), formatItemSubtitle('1', ''), formatItemSubtitle(null, 'kit')]).toEqual([
    '1 bottle',
    '',
    '',
  ]);
  expect(getDepositRowCopy(true, '')).toBe('Funds were deposited to your original payment method.');
  expect(getDepositRowCopy(false, '6789')).toBe('Funds will be deposited to your account ending in 6789 in 3-6 weeks.');
  expect(
    sumEligibleCents([3048, 1723, undefined].map((cents) => ({ hsaFsaTransferableAmountCents: cents as never }))),
  ).toBe(4771);
  const names = ['  ada  van  moreno ', 'ada', '', '', 'Robert Smith, Jr.'];
  const initials = names.map((name, index) => getInitials(name, index === 2 ? ' x@y.z' : ''));
  expect(initials).toEqual(['AM', 'A', 'X', '?', 'RS']);
});
