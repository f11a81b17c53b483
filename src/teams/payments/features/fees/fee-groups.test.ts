/*
 * Checks the fee families built from a schedule: which groups exist, when a disclosure goes with
 * them and what an unusable schedule gives. It also pins the order kept by the split helper.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { buildFeeGroups, separate } from './fee-groups';

const fee = (paymentMethod: string, feeValue = 3, feeSource?: 'PARTNER'): FeeScheduleItem => ({
  paymentMethod,
  chargeType: 'PERCENTAGE',
  feeValue,
  feeSource,
});
const AMEX = fee('THIRD_PARTY_AMEX_DEBIT_CARD', 2.5);
const DISCOVER = fee('THIRD_PARTY_DISCOVER_DEBIT_CARD');
const OTHERS = [fee('THIRD_PARTY_CREDIT_CARD'), fee('THIRD_PARTY_DEBIT_CARD')];

describe('a property’s fees by family', () => {
  test('Amex and Discover have a row only where international cards are told apart', () => {
    const apart = buildFeeGroups([...OTHERS, AMEX, DISCOVER, fee('THIRD_PARTY_INTERNATIONAL_CARD')]);
    // Both rows merge into the first, so Amex's 2.5 stands and Discover's 3 is gone.
    expect(apart.discoverAmexDebitFees?.feeCollection).toMatchObject([{ feeValue: 2.5 }]);
    expect(apart.internationalCardFees?.feeCollection).toHaveLength(1);
    const together = buildFeeGroups([...OTHERS, AMEX, DISCOVER]);
    // Without an international row nothing takes the Amex and Discover rows, and families without
    // rows, such as the bank, have no key at all.
    expect(Object.keys(together).sort()).toEqual([
      'creditCardFees',
      'debitCardFees',
      'partnerFeesPresent',
      'zelkCardFees',
    ]);
    // The schedule has no such row; `buildFeeGroups` adds it.
    expect(together.zelkCardFees?.feeCollection).toMatchObject([{ paymentMethod: 'ZELK_CARD', feeValue: 0 }]);
  });

  test('a partner’s fees say whose they are; a free transfer needs no word', () => {
    const groups = buildFeeGroups([fee('THIRD_PARTY_VISA', 1, 'PARTNER'), fee('ACH', 0, 'PARTNER'), ...OTHERS]);
    expect(groups.debitCardFees?.disclosure).toContain('Debit fees are not set by Zelk');
    // A Visa row narrows the family to the network rows, so the THIRD_PARTY_DEBIT_CARD row in
    // OTHERS is left out.
    expect(groups.debitCardFees?.feeCollection).toHaveLength(1);
    expect(groups.bankFees).toEqual({ key: 'ACH', feeCollection: [expect.anything()] });
    expect(buildFeeGroups([fee('ACH', 2, 'PARTNER')]).bankFees?.disclosure).toContain('paying with a bank account');
  });

  // A string has a length too, so 'down' covers the array check.
  test.each([[[]], [undefined], ['down']])('no schedule: %j', (schedule) => {
    expect(buildFeeGroups(schedule)).toEqual({ partnerFeesPresent: false });
  });
});

test('separating keeps the order on both sides', () => {
  expect(separate([5, 2, 3, 4, 1], (number) => number % 2 === 0)).toEqual([
    [2, 4],
    [5, 3, 1],
  ]);
});
