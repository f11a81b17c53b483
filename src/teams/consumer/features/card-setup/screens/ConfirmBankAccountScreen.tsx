import { PlaidComponent } from '@app/shared/bank-linking/PlaidComponent';
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { PaymentMethodSelectorSheet } from '@app/shared/wallet/PaymentMethodSelectorSheet';
import { PlaidLogo } from '@app/teams/consumer/features/bank-linking/PlaidLogo';
import {
  BankAccountPicker,
  useBankAccountName,
  useLinkedAccount,
} from '@app/teams/consumer/features/card-payment/parts/bank-accounts';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { useEditBankAccountByIdMutation } from '@core/features/wallet/requests';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { showToast } from '@kit/toasts/show-toast';
import { useRef, useState } from 'react';
import { SetupPage, SkipButton } from '../parts/SetupPage';
import { useSetupStep } from '../use-setup-step';

export function useCardOnboardingContent() {
  const { data, loading } = useGetCmsJson<{ title?: string; description?: string }>('setup-bank-account');
  return { content: data, isLoading: loading };
}

interface ContentProps {
  isCardManagementFlow: boolean;
  selectedId?: number;
  onSelect: (id: number) => void;
}

/** Onboarding proposes one account and keeps the others in a sheet. Card management lists them all. */
function ConfirmBankAccountContent({ isCardManagementFlow, selectedId, onSelect }: ContentProps) {
  const sheet = useRef<SheetHandle>(null);
  const selectedAccountId = selectedId?.toString();
  const name = useBankAccountName(selectedAccountId);
  const { onBeforeLink, ...selection } = useLinkedAccount({
    selectedAccountId,
    onSelectBankAccountId: (id) => onSelect(Number(id)),
  });
  // A choice here becomes the default account at once, so only the member makes it.
  if (isCardManagementFlow) return <BankAccountPicker {...selection} />;
  if (!name) return <BankAccountPicker {...selection} onBeforeLink={onBeforeLink} />;
  return (
    <>
      <RowGroup>
        <LinkRow icon="bank-regular" title={name} note="Change account" onPress={() => sheet.current?.open()} />
      </RowGroup>
      <PlaidComponent onOpen={onBeforeLink}>
        <ItemRow icon="plus-regular" title="Link a bank account" note={<PlaidLogo />} />
      </PlaidComponent>
      <PaymentMethodSelectorSheet
        ref={sheet}
        scopes={[AcceptedPaymentMethod.ACH]}
        selectedBankAccountId={selectedId}
        onSelectBankAccount={(id) => selection.onSelectBankAccountId(String(id))}
      />
    </>
  );
}

export default function ConfirmBankAccountScreen() {
  const step = useSetupStep('ConfirmBankAccountScreen');
  const { content, isLoading: isLoadingText } = useCardOnboardingContent();
  const isWaiting = useBriefWait(isLoadingText);
  const { defaultBankAccount } = useWallet();
  const [editBankAccount, { isLoading }] = useEditBankAccountByIdMutation();
  const [chosenId, setChosenId] = useState<number>();
  const refusal = useCheckoutError(undefined, { details: chosenId });
  const selectedId =
    chosenId ?? (defaultBankAccount && isVerified(defaultBankAccount) ? defaultBankAccount.id : undefined);
  const isCardManagementFlow = !step.isOnboarding;

  function refuse(title: string) {
    refusal.setError(title);
    showToast({ title, type: 'negative' });
  }

  async function makeDefault(id: number): Promise<boolean> {
    refusal.setError(undefined);
    const { error } = await editBankAccount({ id, defaultAccount: true });
    if (error) refuse(getErrorMessage(error, 'Something went wrong. Please try again.'));
    return !error;
  }

  function select(id: number) {
    // Shown as the default at once, and the former one again if that fails.
    if (isCardManagementFlow) void makeDefault(id);
    else setChosenId(id);
  }

  async function confirm() {
    if (selectedId === undefined) return refuse('Please select a bank account.');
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
          <ErrorText isTriedAgain={isLoading}>{refusal.error}</ErrorText>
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
      {/* The text above would move another account under the finger. */}
      {isWaiting ? (
        <LoadingRowGroup />
      ) : (
        <ConfirmBankAccountContent
          isCardManagementFlow={isCardManagementFlow}
          selectedId={selectedId}
          onSelect={select}
        />
      )}
    </SetupPage>
  );
}
