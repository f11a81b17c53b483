import { checkIsOwnZelkCard } from '@core/features/wallet/item-tests';
import { useEditBankAccountByIdMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Heading } from '@kit/typography/families';

/** Asks once after a new link; whatever the answer, the account is in the wallet. */
export function DefaultAccountPrompt({ account, onClose }: { account?: WalletBankAccount; onClose: () => void }) {
  const [editBankAccount] = useEditBankAccountByIdMutation();
  const paysOffCard = useWallet().zelkCards.some(checkIsOwnZelkCard);

  async function makeDefault() {
    onClose();
    const { error } = await editBankAccount({ id: account?.id ?? '', defaultAccount: true });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t change your default account. Please try again.'));
  }

  return (
    <SheetDialog show={account !== undefined} close={onClose} accessibilityLabel="Default account">
      <Box gap="between-sm" pt="padding-4xl">
        <Heading.Sm>Make this your default account?</Heading.Sm>
        <Secondary.Md>
          {paysOffCard
            ? 'We’ll use it to pay off housing charges on your Zelk Card, and select it first when you pay your card bill.'
            : 'We’ll select it first for payments that need a bank account. You can always choose a different one.'}
        </Secondary.Md>
        <Box gap="between-sm" mt="between-md">
          <Button content="Make default" behavior="fill" onPress={() => void makeDefault()} />
          <Button content="Not now" behavior="fill" color="secondary" onPress={onClose} />
        </Box>
      </Box>
    </SheetDialog>
  );
}
