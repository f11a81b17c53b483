import { FormPage } from '@app/teams/platform/features/sign-in/parts/FormPage';
import { ScreenLoading } from '@app/teams/platform/parts/ScreenLoading';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { achNicknameRegex } from '@core/services/text/patterns';
import { useEditBankAccountByIdMutation } from '@core/services-query/wallet';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { WalletNotLoaded } from '../parts/WalletNotLoaded';

const LONGEST_NAME = 40;

function RenameForm({ account }: { account: WalletBankAccount }) {
  const { goBack } = useZelkNavigation();
  const [editBankAccount] = useEditBankAccountByIdMutation();
  const [name, setName] = useState(account.name);
  const trimmed = name.trim();
  // A bank may have given the account a name that nobody could type here.
  const isAllowed = trimmed === account.name || achNicknameRegex.test(trimmed);

  /** The new name stands in the wallet at once; a refusal brings the old one back and says so. */
  async function save() {
    if (!isAllowed) return;
    goBack();
    if (trimmed === account.name) return;
    const { error } = await editBankAccount({ id: account.id, name: trimmed });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t rename this account. Please try again.'));
  }

  return (
    <FormPage
      testID="rename-account"
      title="Name your account"
      text={`The account ending in ${account.achAccount} appears under this name wherever you pay.`}
    >
      <TextEntry
        label="Name"
        value={name}
        onChangeText={setName}
        maxLength={LONGEST_NAME}
        autoFocus
        hasError={trimmed !== '' && !isAllowed}
        helperText={trimmed !== '' && !isAllowed ? 'Use letters and numbers only' : undefined}
        returnKeyType="done"
        onSubmitEditing={() => void save()}
      />
      <Button content="Save" size="large" behavior="fill" isDisabled={!trimmed} onPress={() => void save()} />
    </FormPage>
  );
}

export default function RenameAccountScreen({ route }: ScreenProps<'RenameAccount'>) {
  const { bankAccounts, loadingWallet, walletError } = useWallet();
  const account = bankAccounts.find(({ id }) => String(id) === route.params.accountId);
  if (account) return <RenameForm account={account} />;
  if (loadingWallet) return <ScreenLoading />;
  return walletError ? <WalletNotLoaded /> : <FormPage title="This account isn’t in your wallet" />;
}
