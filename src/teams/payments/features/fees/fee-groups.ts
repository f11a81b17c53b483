/*
 * Splits a property's fee schedule into families of payment methods by taking rows out of a shared
 * remainder. A row lands in at most one family, and what is left at the end appears nowhere.
 * International rows decide whether Amex and Discover debit cards are relabelled and get a group,
 * and Visa or non-Visa rows decide which debit rows count. Credit, debit and the Zelk Card keep
 * their groups even without rows, while the other families are left out when empty.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { AMEX_AND_DISCOVER, preprocessEnhancedFees as relabelFees } from './fee-entries';
import { feeLabels, partnerBankAccountDisclosure, partnerDebitCardDisclosure } from './texts';
import type { FeeGroup, FeeGroups } from './types';

export const FeeTypeV2 = { fixed: 'FIXED_AMOUNT', percent: 'PERCENTAGE' } as const;

/**
 * Appended to every non-empty schedule, so the card has a free row even where the schedule does
 * not mention it.
 */
const OWN_CARD: FeeScheduleItem = {
  paymentMethodReadable: 'Zelk Mastercard®',
  paymentMethod: 'ZELK_CARD',
  chargeType: FeeTypeV2.fixed,
  feeValue: 0,
  netFeeAmount: 0,
  grossFeeAmount: 0,
  feeSource: 'ZELK_PLATFORM',
};

const CREDIT = ['THIRD_PARTY_CREDIT_CARD'];
const NETWORK_DEBIT = ['THIRD_PARTY_VISA', 'THIRD_PARTY_NON_VISA'];
const DEBIT = [...NETWORK_DEBIT, 'THIRD_PARTY_DEBIT_CARD'];
const INTERNATIONAL = ['THIRD_PARTY_INTERNATIONAL_CARD'];

export const head = <Item>([first]: readonly Item[]): Item | undefined => first;
export const tail = <Item>([, ...rest]: readonly Item[]): Item[] => rest;

/** The items that pass and those that don't, each in the list's order. */
export function separate<Item>(items: readonly Item[], passes: (item: Item) => boolean): [Item[], Item[]] {
  // The test runs twice per item, so it has to give the same answer both times.
  return [items.filter(passes), items.filter((item) => !passes(item))];
}

const has = (methods: string[], items: FeeScheduleItem[]) =>
  items.some(({ paymentMethod }) => methods.includes(paymentMethod));

/** The schedule's rows with this block's labels. */
export const preprocessEnhancedFees = (items: FeeScheduleItem[]) => relabelFees(items, feeLabels);

export type RentFeeGroups = FeeGroups & { partnerFeesPresent: boolean };

/** A property's fees by family of payment method. */
export function buildFeeGroups(schedule: unknown): RentFeeGroups {
  const items = Array.isArray(schedule) ? (schedule as FeeScheduleItem[]) : [];
  // Whatever is not an array, such as undefined, ends here as well, without even the Zelk Card's
  // group.
  if (items.length === 0) return { partnerFeesPresent: false };

  const isInternational = has(INTERNATIONAL, items);
  const isSplitByNetwork = has(NETWORK_DEBIT, items);
  // Rows split by network count as a partner's even when they carry no source.
  const partnerFeesPresent = isSplitByNetwork || items.some(({ feeSource }) => feeSource === 'PARTNER');
  let left = [...items, OWN_CARD];
  // This also merges Amex and Discover into one row. Without international rows the schedule keeps
  // its own labels.
  if (isInternational) left = preprocessEnhancedFees(left);

  // Each call shrinks `left`. The method lists used below do not overlap; if two did, the earlier
  // call would get the row.
  const take = (methods: string[]) => {
    const [taken, others] = separate(left, ({ paymentMethod }) => methods.includes(paymentMethod));
    left = others;
    return taken;
  };
  const group = (key: string, feeCollection: FeeScheduleItem[], disclosure?: string): FeeGroup => ({
    key,
    feeCollection,
    ...(disclosure ? { disclosure } : {}),
  });
  /** A family that this property does not tell apart has no group. */
  const some = (key: string, fees: FeeScheduleItem[], disclosure?: string) =>
    fees.length > 0 ? group(key, fees, disclosure) : undefined;

  const credit = take(CREDIT);
  // With network rows and no international ones, a THIRD_PARTY_DEBIT_CARD row stays behind in
  // `left` and is not shown. In the other cases all three methods are taken.
  const debit = take(isSplitByNetwork && !isInternational ? NETWORK_DEBIT : DEBIT);
  const otherDebit = isInternational ? take(AMEX_AND_DISCOVER) : [];
  const international = take(INTERNATIONAL);
  const bank = take(['ACH']);
  // The bank text needs a fee above 0, so ACH at 0 has none and ACH at 2 has one. The debit text
  // goes with partner fees whatever their amount.
  const hasBankFee = partnerFeesPresent && bank.some(({ feeValue }) => feeValue > 0);
  const groups = {
    creditCardFees: group('THIRD_PARTY_CREDIT_CARD', credit),
    debitCardFees: group('THIRD_PARTY_DEBIT_CARD', debit, partnerFeesPresent ? partnerDebitCardDisclosure : undefined),
    discoverAmexDebitFees: some('THIRD_PARTY_AMEX_DEBIT_CARD', otherDebit),
    internationalCardFees: some('THIRD_PARTY_INTERNATIONAL_CARD', international),
    bankFees: some('ACH', bank, hasBankFee ? partnerBankAccountDisclosure : undefined),
    zelkCardFees: group('ZELK_CARD', take(['ZELK_CARD'])),
  };
  // Removes the keys of missing families, so that listing the keys gives just the groups that
  // exist.
  const present = Object.entries(groups).filter(([, value]) => value !== undefined);
  return { partnerFeesPresent, ...Object.fromEntries(present) };
}
