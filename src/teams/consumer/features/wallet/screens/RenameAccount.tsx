import { MAX_NICKNAME_LENGTH } from '@app/shared/bank-linking/rules';
import { WalletNotLoaded } from '@app/shared/wallet/WalletNotLoaded';
import { useEditBankAccountByIdMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { achNicknameRegex } from '@core/services/text/patterns';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { showErrorBanner } from '@kit/toasts/banners';
import * as z from '@platform/validation/zod.ahead';

/** The current name is always valid: the bank may have used characters that members can't. */
const renameSchema = (currentName: string) =>
  z.object({
    name: z
      .string()
      .trim()
      .min(1, 'Enter a name')
      .refine(
        (name) => name === currentName || achNicknameRegex.test(name),
        'Use only numbers, spaces and letters without accents',
      ),
  });

function RenameForm({ account }: { account: WalletBankAccount }) {
  const goBack = useNavigationGoBack();
  const [editBankAccount] = useEditBankAccountByIdMutation();
  const form = useZodForm({
    schema: renameSchema(account.name),
    defaultValues: { name: account.name },
    mode: 'onChange',
    // The wallet shows the new name optimistically and rolls it back on failure, so the screen doesn't wait.
    async onSubmit({ name }) {
      goBack();
      if (name === account.name) return;
      const { error } = await editBankAccount({ id: account.id, name });
      if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t rename this account. Please try again.'));
    },
  });

  return (
    <Page
      testID="rename-account"
      heading="Name your account"
      description={`The account ending in ${account.achAccount} will show up with this name when you pay.`}
      footer={<SubmitButton form={form} content="Save" />}
    >
      <FormTextField
        form={form}
        name="name"
        label="Name"
        maxLength={MAX_NICKNAME_LENGTH}
        returnKeyType="done"
        autoFocus
      />
    </Page>
  );
}

export default function RenameAccountScreen({ route }: ScreenProps<'RenameAccount'>) {
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const account = bankAccounts.find(({ id }) => String(id) === route.params.accountId);
  if (account) return <RenameForm account={account} />;
  if (loadingWallet) return <ScreenLoading />;
  if (isIncomplete) return <WalletNotLoaded />;
  return <Page heading="This account isn’t in your wallet" />;
}
