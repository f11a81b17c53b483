import { useWallet } from '@core/features/wallet/WalletProvider';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { MessagePage } from '@kit/screen/MessagePage';

/** In place of a screen about one account or card, while nobody knows whether the wallet still holds it. */
export function WalletNotLoaded() {
  const { refetchZelkWallet } = useWallet();
  const goBack = useNavigationGoBack();
  return (
    <MessagePage
      icon="warning-circle-regular"
      title="We couldn’t load your wallet"
      text="Check your connection and try again."
    >
      <RetryButton size="large" behavior="fill" onRetry={refetchZelkWallet} />
      <Button content="Go back" size="large" behavior="fill" treatment="ghost" onPress={() => goBack()} />
    </MessagePage>
  );
}
