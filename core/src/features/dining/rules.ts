import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { pluralizeUnit } from '@core/services/text/words';
import { type DiningCheck, type DiningVisit, SplitLockState, type SplitPayment, SplitType } from './types';

/**
 * What a member pays for a restaurant's check. Everything is in whole cents.
 *
 *   share   the part of the check that this payment settles ("required amount"): all that is due, or a split's share
 *   tip     on top of the share, as a percentage of it before tax
 *   total   share + tip. Dining credit pays first, then points, then Zelk Cash, and the card pays the rest
 *
 * The shares of a split always add up to the check, because whoever pays last takes what is left. The service does the
 * same sums and refuses a payment whose share it doesn't agree with.
 */

export const isVisitMatched = (visit?: Pick<DiningVisit, 'orderId'> | null): boolean =>
  typeof visit?.orderId === 'string';

/** The reservation partners' ids are shorter than our own. */
export const isExternalId = (id: string): boolean => id.length < 10;

/** Somebody has paid under the split, so nobody can choose another one. */
export const getSplitLockState = (table: Pick<SplitPayment, 'splitPaymentsMade'> | null | undefined): SplitLockState =>
  table?.splitPaymentsMade.length ? SplitLockState.LOCKED : SplitLockState.UNLOCKED;

/** The people of an even split; undefined where a payment doesn't tell how many shares it was for. */
export function countShares(table: SplitPayment | null | undefined): number | undefined {
  if (table?.splitType !== SplitType.EVEN_SPLIT) return undefined;
  const counts = [table.numberOfSharesRemaining, ...table.splitPaymentsMade.map(({ shares }) => shares)];
  if (!counts.every((count) => count !== undefined)) return undefined;
  return counts.reduce((sum, count) => sum + count, 0);
}

/** "1 of 3 shares", or "1 share" where nobody knows of how many. */
export const describeShares = (shares: number, total: number | undefined): string =>
  total === undefined
    ? pluralizeUnit({ count: shares, singularUnitName: 'share', showCount: true })
    : `${shares} of ${total} shares`;

export const SHARES_UNKNOWN = 'We can’t tell how many shares are left. You can pay all that’s left instead.';

/** Nobody has ordered yet, or the restaurant hasn't closed a check that is paid. */
export const NOTHING_DUE = 'There’s nothing to pay right now';

/**
 * The price of `shares` of an even split; the last shares take the remainder. Nothing while nobody knows how many are
 * left: one share would cost the whole check.
 */
export function evenShareCents(dueCents: Cents, sharesRemaining: number | undefined, shares: number): Cents {
  if (sharesRemaining === undefined) return ZERO_CENTS;
  if (shares >= sharesRemaining) return dueCents;
  return asCents(Math.floor(dueCents / sharesRemaining) * Math.max(0, shares));
}

/** Items that no payment of the split has covered. */
export function findUnpaidItems(
  check: Pick<DiningCheck, 'items'>,
  made: readonly { itemIds?: string[] }[] = [],
): string[] {
  const paid = new Set(made.flatMap(({ itemIds = [] }) => itemIds));
  return check.items.map(({ id }) => id).filter((id) => !paid.has(id));
}

type ItemizedCheck = Pick<DiningCheck, 'items' | 'checkAmounts' | 'dueAmountCents'>;

/**
 * The price of some items with their part of the tax and the discount. `unpaidIds`: the items that nobody has paid
 * for; paying for all of them settles the check.
 */
export function itemShareCents(check: ItemizedCheck, itemIds: readonly string[], unpaidIds: readonly string[]): Cents {
  const chosen = unpaidIds.filter((id) => itemIds.includes(id));
  if (chosen.length === 0) return ZERO_CENTS;
  if (chosen.length === unpaidIds.length) return check.dueAmountCents;
  const listCents = check.items.reduce((sum, { priceCents }) => sum + priceCents, 0);
  const total = check.checkAmounts.requiredTotalAmountCents;
  const priced = check.items.filter(({ id }) => chosen.includes(id));
  const share = priced.reduce((sum, { priceCents }) => sum + Math.floor((priceCents * total) / listCents), 0);
  return asCents(Math.min(share, check.dueAmountCents));
}

const SMALLEST_CUSTOM_CENTS = asCents(100);

/** At least $1, unless less is due. */
export const customAmountRange = (dueCents: Cents) => ({
  leastCents: asCents(Math.min(SMALLEST_CUSTOM_CENTS, dueCents)),
  mostCents: dueCents,
});

export function isCustomAmountAllowed(amountCents: Cents, dueCents: Cents): boolean {
  const { leastCents, mostCents } = customAmountRange(dueCents);
  return Number.isSafeInteger(amountCents) && amountCents > 0 && amountCents >= leastCents && amountCents <= mostCents;
}

/** What the member chose on this device. */
export interface SplitChoice {
  splitType: SplitType;
  /** Shares of an even split. */
  sharesSelected: number;
  /** Of a split by a custom amount. */
  customAmountCents: Cents;
  /** Of a split by item. */
  itemIds: readonly string[];
}

/** The split that holds for this member: the table's, unless they pay all that is left. */
export function effectiveSplitType(chosen: SplitType, table: SplitPayment | null | undefined): SplitType {
  if (chosen === SplitType.REMAINING_BALANCE) return chosen;
  return table?.splitType ?? SplitType.NONE;
}

/** The part of the check that the member's payment settles. */
export function shareCents(
  check: ItemizedCheck,
  choice: SplitChoice,
  table: Pick<SplitPayment, 'numberOfSharesRemaining'> | null | undefined,
  unpaidIds: readonly string[],
): Cents {
  const due = check.dueAmountCents;
  switch (choice.splitType) {
    case SplitType.EVEN_SPLIT:
      return evenShareCents(due, table?.numberOfSharesRemaining, choice.sharesSelected);
    case SplitType.BY_ITEM:
      return itemShareCents(check, choice.itemIds, unpaidIds);
    case SplitType.CUSTOM_AMOUNTS:
      return asCents(Math.min(choice.customAmountCents, due));
    default:
      return due;
  }
}

export interface TipOption {
  displayName: string;
  tipAmountCents: Cents;
}

const TIP_PERCENTAGES = [18, 20, 22];
export const USUAL_TIP = '20%';

/** Percentages of the share before tax. */
export function getTipOptions({ checkAmounts }: Pick<DiningCheck, 'checkAmounts'>, share: Cents): TipOption[] {
  const { subtotalAmountCents, requiredTotalAmountCents } = checkAmounts;
  const beforeTax = requiredTotalAmountCents > 0 ? (share * subtotalAmountCents) / requiredTotalAmountCents : 0;
  return TIP_PERCENTAGES.map((percentage) => ({
    displayName: `${percentage}%`,
    tipAmountCents: asCents(Math.round((beforeTax * percentage) / 100)),
  }));
}

interface Tenders {
  /** What the chosen dining credit is worth. */
  creditCents: Cents;
  /** What the chosen points are worth, as the service values them. */
  pointsCents: Cents;
  zelkCashCents: Cents;
}

export interface PaymentBreakdown extends Tenders {
  shareCents: Cents;
  tipCents: Cents;
  /** Share and tip. */
  totalCents: Cents;
  /** What Zelk Cash and the card still have to pay. */
  afterRewardsCents: Cents;
  cardCents: Cents;
}

/** Spreads a payment over its tenders. They always add up to the total. */
export function breakDownPayment(share: Cents, tip: Cents, tenders: Tenders): PaymentBreakdown {
  const total = share + tip;
  const credit = Math.min(tenders.creditCents, total);
  const points = Math.min(tenders.pointsCents, total - credit);
  const afterRewards = total - credit - points;
  const cash = Math.min(tenders.zelkCashCents, afterRewards);
  return {
    shareCents: share,
    tipCents: tip,
    totalCents: asCents(total),
    creditCents: asCents(credit),
    pointsCents: asCents(points),
    zelkCashCents: asCents(cash),
    afterRewardsCents: asCents(afterRewards),
    cardCents: asCents(afterRewards - cash),
  };
}
