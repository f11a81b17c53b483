import { useTask } from '@app/shared/tasks/use-task';
import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsOwnZelkCard, isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useRemoveBankAccountMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import { showAlert } from '@platform/alert';
import { useNavigation } from '@react-navigation/native';
import { OBSTACLE_ALERTS, obstacleToRemoval, withWhatItPays } from './removal';

/** Removes a bank account once nothing speaks against it and the member has said so. */
export function useRemoveBankAccount() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { bankAccounts, zelkCards } = useWallet();
  const [removeBankAccount] = useRemoveBankAccountMutation();

  const checking = useTask();

  async function remove({ id }: WalletBankAccount) {
    const { error } = await removeBankAccount({ id });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t remove this account. Please try again.'));
  }

  async function askToRemove(account: WalletBankAccount, onAsk: () => void) {
    const isCardholder = zelkCards.some((card) => !isAuthorizedUsersCard(card));
    const { data: scheduled } = await dispatch(fetchScheduledPayments());
    onAsk();
    // An alert would lie over the screen to which the member has gone on.
    if (!navigation.isFocused()) return;
    if (!scheduled) {
      showErrorBanner('We couldn’t check what this account pays for. Please try again.');
      return;
    }
    const paidFrom = scheduled.filter(({ bankAccountId }) => bankAccountId === account.id);
    const obstacle = obstacleToRemoval({
      payments: paidFrom,
      isCardholder,
      accountCount: bankAccounts.length,
      isDefault: account.defaultAccount === true,
    });
    if (obstacle) {
      const { title, message } = OBSTACLE_ALERTS[obstacle];
      showAlert(title, message, [{ text: 'OK' }]);
      return;
    }
    const question = 'Are you sure you want to remove this bank account from your wallet?';
    const paysOffCard = account.defaultAccount && zelkCards.some(checkIsOwnZelkCard);
    const asked = paysOffCard ? `${question}\n\nIt pays off housing charges on your Zelk Card.` : question;
    showAlert('Remove bank account', withWhatItPays(asked, paidFrom), [
      { text: 'Cancel', isCancel: true },
      { text: 'Unlink', isDestructive: true, onPress: () => void remove(account) },
    ]);
  }

  return {
    /** `onAsk`: what the account pays for is known, and the question comes up. */
    confirmRemoval: (account: WalletBankAccount, onAsk: () => void) => checking.run(() => askToRemove(account, onAsk)),
    isChecking: checking.isRunning,
  };
}
