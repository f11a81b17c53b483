import { useTask } from '@app/shared/tasks/use-task';
import { invoiceApi } from '@core/features/invoices/requests';
import { leaseManagementApi } from '@core/features/lease-management/requests';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { disconnectUnitByUuid, getAllUnits } from '@core/features/unit-connection/actions';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';

/** Removes one of the member's homes after a question. */
export function useRemoveHome() {
  const dispatch = useAppDispatch();
  const [unit, setUnit] = useState<SwitcherUnit>();
  const [isAsking, setAsking] = useState(false);
  const { isRunning: isRemoving, run } = useTask('We couldn’t remove this home. Please try again.');
  const [error, setError] = useState<string>();

  async function confirm() {
    if (!unit || !isAsking) return;
    setError(undefined);
    const result = await dispatch(disconnectUnitByUuid({ unitUuid: unit.uuid }));
    if (disconnectUnitByUuid.rejected.match(result)) {
      return setError(getErrorMessage(result.payload, 'We couldn’t remove this home. Please try again.'));
    }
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
    setError(undefined);
    setUnit(home);
    setAsking(true);
  }
  return { unit, isAsking, isRemoving, error, ask, cancel: () => setAsking(false), confirm: () => run(confirm) };
}
