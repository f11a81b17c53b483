import { useTask } from '@app/shared/tasks/use-task';
import { displayMethod } from '@app/shared/wallet/method-display';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRemoveCardMutation } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import { showAlert } from '@platform/alert';
import { useNavigation } from '@react-navigation/native';
import { withWhatItPays } from './removal';

/** Takes another issuer's card out of the wallet once the member has said so. */
export function useRemoveCard() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const [removeCard] = useRemoveCardMutation();

  const checking = useTask();

  async function remove({ id }: WalletCreditCard) {
    void trackButtonClick(WalletTrackingEvents.CLICK_UNLINK_CARD);
    const { error } = await removeCard({ id });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t remove this card. Please try again.'));
  }

  async function askToRemove(card: WalletCreditCard) {
    const { data: scheduled } = await dispatch(fetchScheduledPayments());
    // An alert would lie over the screen to which the member has gone on.
    if (!navigation.isFocused()) return;
    if (!scheduled) {
      showErrorBanner('We couldn’t check what this card pays for. Please try again.');
      return;
    }
    const consequence = `You’ll no longer be able to pay or earn points with ${displayMethod(card).title}.`;
    const paidFrom = scheduled.filter(({ cardId }) => cardId === card.id);
    showAlert('Remove card', withWhatItPays(consequence, paidFrom), [
      { text: 'Cancel', isCancel: true },
      { text: 'Unlink', isDestructive: true, onPress: () => void remove(card) },
    ]);
  }

  return {
    confirmRemoval: (card: WalletCreditCard) => checking.run(() => askToRemove(card)),
    /** What the card pays for is looked up before the question. */
    isChecking: checking.isRunning,
  };
}
