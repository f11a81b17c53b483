import { useGetSplitPaymentQuery } from '@core/features/dining/requests';
import {
  countShares,
  effectiveSplitType,
  findUnpaidItems,
  getSplitLockState,
  shareCents,
} from '@core/features/dining/rules';
import { selectDiningCheckout } from '@core/features/dining/state';
import { type DiningCheck, type ExpectedSplitPayment, SplitLockState, SplitType } from '@core/features/dining/types';
import { asCents, ZERO_CENTS } from '@core/services/format/money';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** How the table splits a check, and what the member's part of it costs. `hasPaid`: they have paid a part already. */
export function useSplitPaymentValues(orderId: string, check: DiningCheck | undefined, hasPaid = false) {
  const choice = useSelector(selectDiningCheckout);
  const query = useGetSplitPaymentQuery({ orderId, checkId: check?.id ?? '' }, { skip: !check });
  const { currentData: table, isUninitialized, refetch } = query;

  // Every change at the table brings a new check, also one of its split.
  useEffect(() => {
    if (check && !isUninitialized) void refetch();
  }, [check]);

  // The table may share the check, so nobody can say what the member's part is.
  const hasFailed = query.isError && table === undefined;

  const splitType = effectiveSplitType(choice.splitType, table);
  const unpaidIds = check ? findUnpaidItems(check, table?.splitPaymentsMade) : [];
  const itemIds = choice.selectedItemsForSplit.filter((id) => unpaidIds.includes(id));
  const numberOfShares = countShares(table);
  const sharesLeft = table?.numberOfSharesRemaining ?? 1;
  const sharesSelected = Math.min(choice.sharesSelected, Math.max(1, sharesLeft));
  const own = { splitType, itemIds, sharesSelected, customAmountCents: choice.customAmountCents };
  const expected: ExpectedSplitPayment =
    splitType === SplitType.EVEN_SPLIT ? { splitType, numberOfShares, sharesSelected } : { splitType };

  // Whoever has paid a part pays another one only by choosing it.
  const isDone = hasPaid && choice.splitType === SplitType.NONE;

  return {
    table,
    isDone,
    numberOfShares,
    isLocked: getSplitLockState(table) === SplitLockState.LOCKED,
    splitType,
    /** The member's own items that are still unpaid. */
    itemIds,
    /** Someone has paid for an item that the member had chosen. */
    hasLostItems: splitType === SplitType.BY_ITEM && itemIds.length < choice.selectedItemsForSplit.length,
    sharesSelected,
    shareCents: check && !isDone && !hasFailed ? shareCents(check, own, table, unpaidIds) : ZERO_CENTS,
    paidCents: check ? asCents(check.checkAmounts.requiredTotalAmountCents - check.dueAmountCents) : ZERO_CENTS,
    expected,
    isLoading: query.isLoading,
    /** What a share costs depends on how many are left, and someone may have just paid one. */
    isSettling: splitType === SplitType.EVEN_SPLIT && query.isFetching,
    hasFailed,
    refetch,
  };
}

export type SplitPaymentValues = ReturnType<typeof useSplitPaymentValues>;
