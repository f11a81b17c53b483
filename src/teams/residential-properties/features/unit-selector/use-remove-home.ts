import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { invoiceApi } from '@core/features/invoices/requests';
import { leaseManagementApi } from '@core/features/lease-management/requests';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { disconnectUnitByUuid, getAllUnits } from '@core/features/unit-connection/actions';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';

/** Removes one of the member's homes after a question. */
export function useRemoveHome() {
  const dispatch = useAppDispatch();
  const [unit, setUnit] = useState<SwitcherUnit>();
  const [isAsking, setAsking] = useState(false);
  const removal = useInlineTask('We couldn’t remove this home. Please try again.');

  async function confirm() {
    if (!unit || !isAsking) return;
    await dispatch(disconnectUnitByUuid({ unitUuid: unit.uuid })).unwrap();
    setAsking(false);
    showToast({ title: 'Home removed', type: 'positive' });
    // What is still owed for it now shows with the current home.
    dispatch(invoiceApi.util.invalidateTags(['Invoices']));
    dispatch(paymentHistoryApi.util.invalidateTags(['PaymentHistory']));
    // Its lease and offers are listed with those of the other homes.
    dispatch(leaseManagementApi.util.invalidateTags(['LeaseManagementOffer']));
    await Promise.all([dispatch(getAllUnits()), dispatch(getCurrentUnitAndDetails())]);
  }

  function ask(home: SwitcherUnit) {
    removal.clearError();
    setUnit(home);
    setAsking(true);
  }
  return {
    unit,
    isAsking,
    isRemoving: removal.isRunning,
    error: removal.error,
    ask,
    cancel: () => setAsking(false),
    confirm: () => removal.run(confirm),
  };
}
