import { CardStep } from '@app/shared/payee/CardStep';
import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useGetWalletQuery } from '@core/features/wallet/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { QueryView } from '@kit/screen/QueryView';
import { Secondary } from '@kit/screen/text';

interface Props {
  onConfirmed: () => void;
  onClose: () => void;
}

function CardConfirmation({ onConfirmed, onClose }: Props) {
  const { navigateTo } = useZelkNavigation();
  function openWallet() {
    onClose();
    navigateTo('WalletHome', { screen: TabNames.WALLET });
  }
  return (
    <QueryView query={useGetWalletQuery()} errorTitle="We couldn’t load your cards">
      {({ creditCards }) => {
        const card = creditCards.find(({ isZelkCard }) => isZelkCard) ?? creditCards[0];
        if (card) return <CardStep card={card} onComplete={async () => onConfirmed()} />;
        return (
          <>
            <Secondary.Md>Add a card in your name to your wallet, then save your changes again.</Secondary.Md>
            <Button content="Go to Wallet" size="large" behavior="fill" onPress={openWallet} />
          </>
        );
      }}
    </QueryView>
  );
}

/** The service wants proof of a card before it changes where rent goes. */
export const ConfirmCardSheet = ({ show, ...props }: Props & { show: boolean }) => (
  <TitledDialog show={show} onClose={props.onClose} title="Confirm your card" closeLabel="Not now">
    {show && <CardConfirmation {...props} />}
  </TitledDialog>
);
