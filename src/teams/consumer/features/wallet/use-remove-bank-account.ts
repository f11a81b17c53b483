import { activeAutopays } from '@core/features/account/rules';
import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRemoveBankAccountMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import { showAlert } from '@platform/alert';
import { OBSTACLE_ALERTS, obstacleToRemoval } from './removal';

/** Removes a bank account once nothing speaks against it and the member has said so. */
export function useRemoveBankAccount() {
  const dispatch = useAppDispatch();
  const { bankAccounts, zelkCards } = useWallet();
  const [removeBankAccount] = useRemoveBankAccountMutation();

  async function remove({ id }: WalletBankAccount) {
    const { error } = await removeBankAccount({ id });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t remove this account. Please try again.'));
  }

  return async function confirmRemoval(account: WalletBankAccount) {
    const isCardholder = zelkCards.length > 0;
    const isLast = !isCardholder && bankAccounts.length <= 1;
    const autopays = isLast ? await dispatch(findAutopaymentsByUser()) : undefined;
    if (autopays && !findAutopaymentsByUser.fulfilled.match(autopays)) {
      showErrorBanner('We couldn’t check your Autopay. Please try again.');
      return;
    }
    const obstacle = obstacleToRemoval({
      isAutopayOn: activeAutopays(autopays?.payload ?? []).length > 0,
      isCardholder,
      accountCount: bankAccounts.length,
      isDefault: account.defaultAccount === true,
    });
    if (obstacle) {
      const { title, message } = OBSTACLE_ALERTS[obstacle];
      showAlert(title, message, [{ text: 'OK' }]);
      return;
    }
    showAlert('Remove bank account', 'Are you sure you want to remove this bank account from your wallet?', [
      { text: 'Cancel', isCancel: true },
      { text: 'Unlink', isDestructive: true, onPress: () => void remove(account) },
    ]);
  };
}
