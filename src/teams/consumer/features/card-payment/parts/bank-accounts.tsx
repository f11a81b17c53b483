import { PlaidComponent } from '@app/shared/bank-linking/PlaidComponent';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import { PlaidLogo } from '@app/teams/consumer/features/bank-linking/PlaidLogo';
import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatAccountName } from '@core/services/format/account-number';
import { Button } from '@kit/controls/buttons/Button';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

const nameOf = ({ name, achAccount }: WalletBankAccount) => formatAccountName(name, achAccount);

export const useBankAccount = (bankAccountId?: string) =>
  useWallet().bankAccounts.find(({ id }) => String(id) === bankAccountId);

/** Undefined for an account that is gone or can't pay. */
export function useBankAccountName(bankAccountId?: string) {
  const account = useBankAccount(bankAccountId);
  return account && isVerified(account) ? nameOf(account) : undefined;
}

/** Tells an account that is gone or can't pay. Only a wallet that was read whole says so. */
export function useUnavailableAccounts() {
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const usable = bankAccounts.filter(isVerified).map(({ id }) => String(id));
  return (id?: string) => id !== undefined && !loadingWallet && !isIncomplete && !usable.includes(id);
}

/** What a payment's details say of its account. */
export function useBankAccountText(bankAccountId?: string) {
  const name = useBankAccountName(bankAccountId);
  const checkIsUnavailable = useUnavailableAccounts();
  const isUnavailable = checkIsUnavailable(bankAccountId);
  return { text: name ?? (isUnavailable ? 'Bank account unavailable' : 'Bank account'), isUnavailable };
}

/** Selects the default account while none is selected. */
function usePreselection(selectedId: string | undefined, onSelect: (id: string) => void) {
  const usable = useWallet().bankAccounts.filter(isVerified);
  const preferredId = (usable.find(({ defaultAccount }) => defaultAccount) ?? usable[0])?.id;
  const select = useEffectEvent(onSelect);
  useEffect(() => {
    if (!selectedId && preferredId !== undefined) select(String(preferredId));
  }, [selectedId, preferredId]);
}

interface Selection {
  selectedAccountId?: string;
  onSelectBankAccountId: (id: string) => void;
}

function BankAccountChoices({ selectedAccountId, onSelectBankAccountId }: Selection) {
  const { bankAccounts, loadingWallet, walletError, isIncomplete, refetchZelkWallet } = useWallet();
  if (loadingWallet) return <LoadingRowGroup />;
  if (bankAccounts.length > 0) {
    return (
      <ChoiceGroup label="Bank account">
        {bankAccounts.map((account) => (
          <View key={account.id}>
            <ChoiceRow
              icon="bank-regular"
              title={nameOf(account)}
              note={isVerified(account) ? undefined : 'Not verified yet'}
              isDisabled={!isVerified(account)}
              isSelected={String(account.id) === selectedAccountId}
              onPress={() => onSelectBankAccountId(String(account.id))}
            />
            <VerifyLink account={account} />
          </View>
        ))}
      </ChoiceGroup>
    );
  }
  if (isIncomplete)
    return <ErrorState title="We couldn’t load your bank accounts" onRetry={refetchZelkWallet} error={walletError} />;
  return <EmptyState icon="bank-regular" title="No bank accounts yet" text="Link one to pay your card bill." />;
}

/** Chooses the account that the member links to pay the card with. Give what it returns to `BankAccountPicker`. */
export function useLinkedAccount({ selectedAccountId, onSelectBankAccountId }: Selection) {
  const usable = useWallet().bankAccounts.filter(isVerified);
  const adding = useAddedMethod(usable, ({ id }) => onSelectBankAccountId(String(id)));
  return {
    selectedAccountId,
    onSelectBankAccountId(id: string) {
      adding.forget();
      onSelectBankAccountId(id);
    },
    onBeforeLink: adding.expect,
  };
}

/** A member's bank accounts to choose from, and a way to link another. */
export const BankAccountPicker = ({ onBeforeLink, ...selection }: Selection & { onBeforeLink?: () => void }) => (
  <>
    <BankAccountChoices {...selection} />
    <PlaidComponent onOpen={onBeforeLink}>
      <ItemRow icon="plus-regular" title="Link a bank account" note={<PlaidLogo />} />
    </PlaidComponent>
  </>
);

export function PayFromPage({ onContinue, ...selection }: Selection & { onContinue: () => void }) {
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const name = useBankAccountName(selection.selectedAccountId);
  const missing = bankAccounts.some(isVerified) ? 'Choose a bank account' : 'Link a bank account';
  const picker = useLinkedAccount(selection);
  usePreselection(selection.selectedAccountId, selection.onSelectBankAccountId);
  return (
    <Page
      heading="Choose a bank account"
      description="There’s no fee to pay your card from your bank."
      footer={
        <Button
          content="Review"
          size="large"
          behavior="fill"
          isLoading={loadingWallet}
          offReason={
            !name && (isIncomplete && bankAccounts.length === 0 ? 'Try again to see your bank accounts' : missing)
          }
          onPress={onContinue}
        />
      }
    >
      <BankAccountPicker {...picker} />
    </Page>
  );
}

interface ListItemProps {
  selectedBankAccId?: string;
  onSelectBankAccountId: (id: string) => void;
  onPressChange: () => void;
  isDisabled?: boolean;
}

function BankAccountSelectListItem({
  selectedBankAccId,
  onSelectBankAccountId,
  onPressChange,
  isDisabled,
}: ListItemProps) {
  const name = useBankAccountName(selectedBankAccId);
  const obstacleNote = useObstacleNote(useBankAccount(selectedBankAccId));
  usePreselection(selectedBankAccId, onSelectBankAccountId);
  return (
    <LinkRow
      icon="bank-regular"
      title={name ?? 'Choose a bank account'}
      note={name && (obstacleNote ?? 'Change account')}
      isDisabled={isDisabled}
      onPress={onPressChange}
    />
  );
}

export const PaymentMethodBlock = ({
  selectedAccountId,
  ...item
}: Selection & Pick<ListItemProps, 'onPressChange' | 'isDisabled'>) => (
  <RowGroup title="Pay from">
    <BankAccountSelectListItem selectedBankAccId={selectedAccountId} {...item} />
  </RowGroup>
);
