import { PlaidComponent } from '@app/teams/consumer/features/bank-linking/PlaidComponent';
import { PlaidLogo } from '@app/teams/consumer/features/bank-linking/PlaidLogo';
import { ChoiceRow } from '@app/teams/consumer/features/card-page/parts/ChoiceRow';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatAccountName } from '@core/services/format/account-number';
import { useEditBankAccountByIdMutation } from '@core/services-query/wallet';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/use-core-toast';
import { useState } from 'react';
import { SetupPage, SkipButton } from '../parts/SetupPage';
import { useSetupStep } from '../use-setup-step';

export function useCardOnboardingContent() {
  const { data, loading } = useGetCmsJson<{ title?: string; description?: string }>('setup-bank-account');
  return { content: data, isLoading: loading };
}

interface ContentProps {
  selectedId?: number;
  onSelect: (account: WalletBankAccount) => void;
}

function ConfirmBankAccountContent({ selectedId, onSelect }: ContentProps) {
  const { bankAccounts, loadingWallet } = useWallet();
  if (loadingWallet) return <LoadingRowGroup />;
  if (bankAccounts.length === 0)
    return <EmptyState icon="bank-regular" title="No bank accounts yet" text="Link one to pay your card bill." />;
  return (
    <RowGroup>
      {bankAccounts.map((account) => {
        const isVerified = account.verificationStatus === 'VERIFIED';
        return (
          <ChoiceRow
            key={account.id}
            icon="bank-regular"
            title={formatAccountName(account.name, account.achAccount)}
            note={isVerified ? undefined : 'Not verified yet'}
            isDisabled={!isVerified}
            isSelected={account.id === selectedId}
            onPress={() => onSelect(account)}
          />
        );
      })}
    </RowGroup>
  );
}

export default function ConfirmBankAccountScreen() {
  const step = useSetupStep('ConfirmBankAccountScreen');
  const { content } = useCardOnboardingContent();
  const { defaultBankAccount } = useWallet();
  const [editBankAccount, { isLoading }] = useEditBankAccountByIdMutation();
  const [chosenId, setChosenId] = useState<number>();
  const selectedId = chosenId ?? defaultBankAccount?.id;
  const isCardManagementFlow = !step.isOnboarding;

  async function makeDefault(id: number): Promise<boolean> {
    const { error } = await editBankAccount({ id, defaultAccount: true });
    if (error)
      showToast({ title: getErrorMessage(error, 'Something went wrong. Please try again.'), type: 'negative' });
    return !error;
  }

  function select({ id }: WalletBankAccount) {
    setChosenId(id);
    if (isCardManagementFlow) void makeDefault(id);
  }

  async function confirm() {
    if (selectedId === undefined) return showToast({ title: 'Please select a bank account.', type: 'negative' });
    if (selectedId === defaultBankAccount?.id || (await makeDefault(selectedId))) await step.finish();
  }

  return (
    <SetupPage
      step={step}
      hasGradient
      heading={content?.title ?? 'Choose how you’ll pay your card'}
      description={content?.description}
      testID="card-bank-account"
      footer={
        <>
          <Button
            content="Confirm"
            size="large"
            behavior="fill"
            isLoading={isLoading || step.isFinishing}
            onPress={() => void confirm()}
          />
          {step.isOnboarding && <SkipButton step={step} />}
        </>
      }
    >
      <ConfirmBankAccountContent selectedId={selectedId} onSelect={select} />
      <PlaidComponent>
        <ItemRow icon="plus-regular" title="Link a bank account" note={<PlaidLogo />} />
      </PlaidComponent>
    </SetupPage>
  );
}
