import { BankAccountPicker } from '@app/teams/consumer/features/card-payment/parts/bank-accounts';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useEditBankAccountByIdMutation } from '@core/services-query/wallet';
import { Button } from '@kit/controls/buttons/Button';
import { showToast } from '@kit/toasts/use-core-toast';
import { useState } from 'react';
import { SetupPage, SkipButton } from '../parts/SetupPage';
import { useSetupStep } from '../use-setup-step';

export function useCardOnboardingContent() {
  const { data, loading } = useGetCmsJson<{ title?: string; description?: string }>('setup-bank-account');
  return { content: data, isLoading: loading };
}

const ConfirmBankAccountContent = ({
  selectedId,
  onSelect,
}: {
  selectedId?: number;
  onSelect: (id: number) => void;
}) => (
  <BankAccountPicker selectedAccountId={selectedId?.toString()} onSelectBankAccountId={(id) => onSelect(Number(id))} />
);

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

  function select(id: number) {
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
    </SetupPage>
  );
}
