/*
 * Turns a flat fee schedule into the groups that the fee sheet's tabs read. The schedule is
 * relabelled first, which also merges the Amex and Discover debit rows, and then each group is
 * filtered from that same list, so groups take nothing away from one another. A group without rows
 * is undefined rather than empty, which lets a tab tell a missing rule from a free method.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { type FeeLabels, feeLabels, partnerBankAccountDisclosure, partnerDebitCardDisclosure } from './texts';
import type { FeeEntry, FeeGroup, FeeGroups } from './types';

export const AMEX_AND_DISCOVER = ['THIRD_PARTY_AMEX_DEBIT_CARD', 'THIRD_PARTY_DISCOVER_DEBIT_CARD'];

/** The rows with labels for members. The first Amex or Discover debit row stands for both brands. */
export function preprocessEnhancedFees(entries: FeeScheduleItem[], labels: FeeLabels): FeeScheduleItem[] {
  const labelOf: Partial<Record<string, string>> = {
    THIRD_PARTY_CREDIT_CARD: labels.domesticCreditCardLabel,
    THIRD_PARTY_DEBIT_CARD: labels.visaMastercardDebitCardLabel,
    THIRD_PARTY_AMEX_DEBIT_CARD: labels.discoverAmexDebitCardLabel,
    THIRD_PARTY_DISCOVER_DEBIT_CARD: labels.discoverAmexDebitCardLabel,
  };
  const isBoth = ({ paymentMethod }: FeeScheduleItem) => AMEX_AND_DISCOVER.includes(paymentMethod);
  // Kept by identity below, so any later row of either brand is dropped, even one with a different
  // fee.
  const forBoth = entries.find(isBoth);
  return entries
    .filter((entry) => !isBoth(entry) || entry === forBoth)
    .map((entry) => {
      const paymentMethodReadable = labelOf[entry.paymentMethod];
      // Labelled rows are shallow copies and the others pass through as they are, so the caller's
      // schedule does not change.
      return paymentMethodReadable ? { ...entry, paymentMethodReadable } : entry;
    });
}

/** Only a partner's own fee needs a word about who sets it, and only when there is one to pay. */
function disclosureOf(entries: FeeScheduleItem[]): string | undefined {
  const [first] = entries;
  // The first row settles whose fee it is, but any row may bring the amount: a partner's Visa at 0
  // followed by non-Visa at 1 still gets the debit text.
  if (first?.feeSource !== 'PARTNER' || !entries.some(({ feeValue }) => feeValue > 0)) return undefined;
  const { paymentMethod } = first;
  if (paymentMethod === 'ACH' || paymentMethod === 'BANK_ACCOUNT') return partnerBankAccountDisclosure;
  // The two network methods lack "DEBIT" in their names and have to be listed. A partner's credit
  // card row gets no text.
  const isDebit =
    paymentMethod.includes('DEBIT') || ['THIRD_PARTY_VISA', 'THIRD_PARTY_NON_VISA'].includes(paymentMethod);
  return isDebit ? partnerDebitCardDisclosure : undefined;
}

/**
 * A missing source counts as the platform's own, and just the fields named here are carried into a
 * group.
 */
const entryOf = ({ feeSource = 'ZELK_PLATFORM', ...item }: FeeScheduleItem): FeeEntry => ({
  paymentMethod: item.paymentMethod,
  paymentMethodReadable: item.paymentMethodReadable,
  feeValue: item.feeValue,
  chargeType: item.chargeType,
  minimumFeeValue: item.minimumFeeValue,
  feeSource,
});

export function groupByPaymentMethod(
  entries: FeeScheduleItem[],
  methods: string[],
  key?: string,
): FeeGroup | undefined {
  const taken = entries.filter(({ paymentMethod }) => methods.includes(paymentMethod));
  const [first] = taken;
  if (!first) return undefined;
  const disclosure = disclosureOf(taken);
  // The key follows the methods asked for, not the rows found. Asking for both Zelk card methods
  // gives ZELK_CARD even if the one row is ZELK_MASTERCARD. The caller's key comes next, then the
  // first row's method.
  const keyOfKind = (methods.includes('ACH') && 'ACH') || (methods.includes('ZELK_MASTERCARD') && 'ZELK_CARD');
  return {
    key: keyOfKind || key || first.paymentMethod,
    feeCollection: taken.map(entryOf),
    ...(disclosure ? { disclosure } : {}),
  };
}

/** A fee schedule by the sheet's tabs. */
export function sheetFees(schedule: FeeScheduleItem[]): FeeGroups {
  const entries = preprocessEnhancedFees(schedule, feeLabels);
  const group = (...methods: string[]) => groupByPaymentMethod(entries, methods);
  return {
    creditCardFees: group('THIRD_PARTY_CREDIT_CARD'),
    internationalCardFees: group('THIRD_PARTY_INTERNATIONAL_CARD'),
    zelkCardFees: group('ZELK_MASTERCARD', 'ZELK_CARD'),
    debitCardFees: group('THIRD_PARTY_DEBIT_CARD', 'THIRD_PARTY_VISA', 'THIRD_PARTY_NON_VISA'),
    discoverAmexDebitFees: group(...AMEX_AND_DISCOVER),
    bankFees: group('ACH'),
  };
}
