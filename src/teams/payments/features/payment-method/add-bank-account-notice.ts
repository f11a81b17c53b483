import { navigate } from '@core/services/navigation/navigation-ref';
import { paymentsRoutes } from '@core/services/navigation/route-names';
import { showAlert } from '@platform/alert';

/** Leads to linking a bank account; where that screen can't open, says what is needed. */
export function openAddBankAccNotice() {
  try {
    navigate(paymentsRoutes.AddBank);
  } catch {
    showAlert('Link your bank account', 'You need to link a bank account in order to proceed.', [
      { text: 'Cancel', isCancel: true },
      { text: 'OK' },
    ]);
  }
}
