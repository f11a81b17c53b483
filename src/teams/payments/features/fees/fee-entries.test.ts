/*
 * Checks how schedule rows are relabelled and merged, then how a group picks its key and its
 * disclosure. The second test is a table: a title, the entries, the methods asked for, the
 * expected key and a phrase the disclosure must contain.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { groupByPaymentMethod, preprocessEnhancedFees } from './fee-entries';
import { feeLabels } from './texts';

const fee = (paymentMethod: string, feeValue: number, feeSource?: FeeScheduleItem['feeSource']): FeeScheduleItem => ({
  paymentMethod,
  chargeType: 'PERCENTAGE',
  feeValue,
  feeSource,
});

test('one row stands for Amex and Discover debit cards: the first of the two', () => {
  const entries = [
    fee('THIRD_PARTY_AMEX_DEBIT_CARD', 2.5),
    fee('ACH', 0),
    fee('THIRD_PARTY_DISCOVER_DEBIT_CARD', 3),
    fee('THIRD_PARTY_CREDIT_CARD', 3),
  ];
  // Module code runs in strict mode, where writing to a frozen object throws, so this also proves
  // that labels are put on copies.
  for (const entry of entries) Object.freeze(entry);
  // The Amex row at 2.5 stands first and stays, the Discover row at 3 goes, and ACH comes back
  // without a label.
  expect(preprocessEnhancedFees(entries, feeLabels)).toEqual([
    { ...entries[0], paymentMethodReadable: feeLabels.discoverAmexDebitCardLabel },
    entries[1],
    { ...entries[3], paymentMethodReadable: feeLabels.domesticCreditCardLabel },
  ]);
});

test.each<[string, FeeScheduleItem[], string[], string | undefined, string | undefined]>([
  [
    'a partner’s free cards',
    [fee('THIRD_PARTY_VISA', 0, 'PARTNER')],
    ['THIRD_PARTY_VISA'],
    'THIRD_PARTY_VISA',
    undefined,
  ],
  [
    'a partner’s card fee',
    [fee('THIRD_PARTY_VISA', 0, 'PARTNER'), fee('THIRD_PARTY_NON_VISA', 1, 'PARTNER')],
    ['THIRD_PARTY_VISA', 'THIRD_PARTY_NON_VISA'],
    'THIRD_PARTY_VISA',
    'paying with a debit card',
  ],
  ['the program’s own first', [fee('ACH', 1), fee('ACH', 2, 'PARTNER')], ['ACH'], 'ACH', undefined],
  ['a partner’s transfer fee', [fee('ACH', 2, 'PARTNER')], ['ACH'], 'ACH', 'paying with a bank account'],
  ['the program’s card', [fee('ZELK_CARD', 0)], ['ZELK_MASTERCARD', 'ZELK_CARD'], 'ZELK_CARD', undefined],
  ['nothing', [fee('ACH', 2)], ['VENMO_BALANCE'], undefined, undefined],
])('a group: %s', (_, entries, methods, key, disclosure) => {
  const group = groupByPaymentMethod(entries, methods);
  // In the case with no matching rows the group is undefined, and `?.` lets it pass both checks as
  // undefined.
  expect(group?.key).toBe(key);
  if (disclosure) expect(group?.disclosure).toContain(disclosure);
  else expect(group?.disclosure).toBeUndefined();
});
