import { useGetSplitPaymentQuery } from '@core/features/dining/requests';
import { effectiveSplitType, shareCents } from '@core/features/dining/rules';
import { selectDiningCheckout } from '@core/features/dining/state';
import { type DiningCheck, type ExpectedSplitPayment, SplitLockState, SplitType } from '@core/features/dining/types';
import { asCents, ZERO_CENTS } from '@core/services/format/money';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** Items that no payment of the split has covered. */
export function findUnpaidItems(check: DiningCheck, made: readonly { itemIds?: string[] }[] = []): string[] {
  const paid = new Set(made.flatMap(({ itemIds = [] }) => itemIds));
  return check.items.map(({ id }) => id).filter((id) => !paid.has(id));
}

/** How the table splits a check, and what the member's part of it costs. */
export function useSplitPaymentValues(orderId: string, check: DiningCheck | undefined) {
  const choice = useSelector(selectDiningCheckout);
  const query = useGetSplitPaymentQuery({ orderId, checkId: check?.id ?? '' }, { skip: !check });
  const { currentData: table, isUninitialized, refetch } = query;

  // Every change at the table brings a new check, also one of its split.
  useEffect(() => {
    if (check && !isUninitialized) void refetch();
  }, [check]);

  const splitType = effectiveSplitType(choice.splitType, table);
  const unpaidIds = check ? findUnpaidItems(check, table?.splitPaymentsMade) : [];
  const itemIds = choice.selectedItemsForSplit.filter((id) => unpaidIds.includes(id));
  const sharesLeft = table?.numberOfSharesRemaining ?? 1;
  const sharesSelected = Math.min(choice.sharesSelected, Math.max(1, sharesLeft));
  const own = { splitType, itemIds, sharesSelected, customAmountCents: choice.customAmountCents };
  const expected: ExpectedSplitPayment =
    splitType === SplitType.EVEN_SPLIT
      ? { splitType, numberOfShares: table?.numberOfShares, sharesSelected }
      : { splitType };

  return {
    table,
    isLocked: table?.lockState === SplitLockState.LOCKED,
    splitType,
    /** The member's own items that are still unpaid. */
    itemIds,
    /** Someone has paid for an item that the member had chosen. */
    hasLostItems: splitType === SplitType.BY_ITEM && itemIds.length < choice.selectedItemsForSplit.length,
    sharesSelected,
    shareCents: check ? shareCents(check, own, table, unpaidIds) : ZERO_CENTS,
    paidCents: check ? asCents(check.checkAmounts.requiredTotalAmountCents - check.dueAmountCents) : ZERO_CENTS,
    expected,
    isLoading: query.isLoading,
    refetch,
  };
}

export type SplitPaymentValues = ReturnType<typeof useSplitPaymentValues>;
