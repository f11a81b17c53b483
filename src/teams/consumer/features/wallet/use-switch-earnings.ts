import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { useSwitchEarningsMutation } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showToast } from '@kit/toasts/show-toast';

type Named = Required<Pick<WalletCreditCard, 'cardNumber' | 'cardNumberLastFour' | 'alias'>>;

/** The service tells the card by all three. */
export const canSwitchEarnings = (card: WalletCreditCard): card is WalletCreditCard & Named =>
  Boolean(card.cardNumber && card.cardNumberLastFour && card.alias);

/** Lets a card's purchases earn points for this member. */
export function useSwitchEarnings() {
  const [switchEarnings, { isLoading }] = useSwitchEarningsMutation();
  return {
    isSwitching: isLoading,
    async switchEarnings(card: WalletCreditCard) {
      if (isLoading || !canSwitchEarnings(card)) return;
      const { cardNumber, cardNumberLastFour, alias, brand } = card;
      void trackButtonClick(WalletTrackingEvents.CLICK_SWITCH_EARNINGS, { cardAlias: alias, cardBrand: brand });
      const { error } = await switchEarnings({
        cardToken: cardNumber,
        cardLastFour: cardNumberLastFour,
        cardNickname: alias,
      });
      if (!error) return;
      showToast({
        title: getErrorMessage(error, 'There was an error switching earnings to this account. Please try again'),
        type: 'warning',
        duration: 5000,
        animationType: 'TOP',
      });
    },
  };
}
