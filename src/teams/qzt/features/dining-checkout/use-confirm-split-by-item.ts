/*
 * Turns the items a diner has marked into a split by item. A confirmation passes local checks
 * first, then asks the service to set the split type, and only after that succeeds writes the type
 * and item ids to the checkout state, refreshes the split and closes. Any failure on the way shows
 * a warning and leaves the view open for another try.
 */
import { useSetSplitPaymentMutation } from '@core/features/dining/requests';
import { selectDiningCheckout, setSelectedItemsForSplit, setSplitType } from '@core/features/dining/state';
import { SplitType } from '@core/features/dining/types';
import { followForm } from '@core/features/store/follow-form';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { Cents } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { crashReporting } from '@platform/crash-reporting';
import type { CrashLevel } from '@platform/crash-reporting/types';
import { useState } from 'react';
import { PaymentStatus, type SplitItemEntry } from './live/documents';

const note = (category: string, message: string, data: Record<string, unknown>, level: CrashLevel = 'info') =>
  crashReporting.addBreadcrumb({ category, message, level, data });

export const isPaid = ({ paymentStatus }: SplitItemEntry) => paymentStatus === PaymentStatus.PAID;

interface Input {
  orderId: string;
  checkId: string;
  checkTotal: Cents;
  /** As the document store has them now, with everybody's marks. */
  items: readonly SplitItemEntry[];
  currentUserId: string;
  disableSplitByItem: boolean;
  refreshSplitPay?: () => unknown;
  onClose: () => void;
}

/** Confirms the items that the diner pays for. Only what the document store holds as theirs and unpaid counts. */
export function useConfirmSplitByItem(input: Input) {
  const { orderId, checkId, checkTotal, items, currentUserId, disableSplitByItem, refreshSplitPay, onClose } = input;
  const dispatch = useAppDispatch();
  const [setSplitPayment, { isLoading }] = useSetSplitPaymentMutation();
  const [error, setError] = useState<string>();

  // Returns nothing, so that confirm can warn and stop in a single statement.
  function warn(title: string) {
    showToast({ title, type: 'warning', animationType: 'BOTTOM', duration: 500 });
    // The toast is gone before anybody has read it.
    setError(title);
  }

  /** `selectedCount`: how many items are selected on the screen. */
  async function confirm(selectedCount: number) {
    setError(undefined);
    const details = { selectedCount, checkTotal, orderId, checkId, disableSplitByItem };
    note('user_interaction', 'SplitByItem confirm pressed', details);
    if (selectedCount === 0) {
      note('validation', 'SplitByItem validation failed - no items selected', details);
      return warn('Please select the item(s) you would like to pay for.');
    }
    // Checked after the empty selection, so someone who has selected nothing hears about that
    // first, even when the split is locked.
    if (disableSplitByItem) return warn('Split payment has been locked, split by item is not an option.');

    // The count from the screen only guards against an empty press. If it says 2 but the store
    // holds one unpaid item for this user, just that one is confirmed.
    const own = items.filter((item) => item.selectedBy === currentUserId && !isPaid(item));
    // Entries without an itemId are dropped, as flatMap flattens the empty array away.
    const itemIds = own.flatMap(({ itemId }) => itemId ?? []);
    if (itemIds.length === 0) return warn('No items found for split pay. Please try again.');

    const splitType = SplitType.BY_ITEM;
    // Set up before the request, while the state still names the check being confirmed; the
    // dispatches after the wait go through it.
    const inForm = followForm((state) => selectDiningCheckout(state).checkId);
    note('api', 'SplitByItem calling setSplitPayment API', { orderId, checkId, itemCount: itemIds.length, splitType });
    try {
      // Without unwrap a failed mutation would resolve with an error object, and the code below
      // would go on as if the split were set.
      await setSplitPayment({ orderId, checkId, body: { splitType } }).unwrap();
    } catch (failure) {
      // The breadcrumb falls back to the raw failure, whereas the diner gets a general sentence.
      const reason = getErrorMessage(failure, String(failure));
      note('error', 'SplitByItem setSplitPayment API failed', { orderId, checkId, error: reason }, 'error');
      return warn(getErrorMessage(failure, 'Something went wrong while splitting your bill. Please try again.'));
    }
    inForm(() => {
      dispatch(setSplitType(splitType));
      dispatch(setSelectedItemsForSplit(itemIds));
    });
    // Not awaited, so closing doesn't depend on how long the refresh takes.
    void refreshSplitPay?.();
    onClose();
  }

  return { confirm, isConfirming: isLoading, error, clearError: () => setError(undefined) };
}
