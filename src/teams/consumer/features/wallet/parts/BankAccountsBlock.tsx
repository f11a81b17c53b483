import { DepositVerificationSheet } from '@app/shared/bank-linking/DepositVerificationSheet';
import { isVerificationPending } from '@app/shared/bank-linking/rules';
import { Progressive } from '@app/shared/offers/Progressive';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { useRef, useState } from 'react';
import { BankAccountActions } from './BankAccountActions';
import { BankAccountCard } from './BankAccountCard';

/** A longer list draws the rest as the member gets there. */
const SHOWN_AT_ONCE = 20;

/** The member's bank accounts, each with what can be done with it. */
export function BankAccountsBlock() {
  const { navigateTo } = useZelkNavigation();
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  const { bankAccounts, loadingWallet, walletError, isIncomplete, refetchZelkWallet } = useWallet();
  const actions = useRef<SheetHandle>(null);
  const deposits = useRef<SheetHandle>(null);
  const [chosenId, setChosenId] = useState<number>();
  const chosen = bankAccounts.find(({ id }) => id === chosenId);
  const addBank = () => navigateTo('AddBank');

  function verify(account: WalletBankAccount) {
    const { id, verificationStatus } = account;
    if (isVerificationPending(account)) deposits.current?.open();
    else navigateToBankAccountVerify({ accountId: String(id), verificationStatus });
  }

  if (loadingWallet) {
    return (
      <Box gap="between-md" aria-busy testID="bank-accounts-loading">
        <SectionHeading title="Bank accounts" />
        <Skeleton height={96} borderRadius={16} />
        <Skeleton height={96} borderRadius={16} />
      </Box>
    );
  }
  const hasFailed = walletError !== undefined && bankAccounts.length === 0;
  const isEmpty = !hasFailed && bankAccounts.length === 0;
  return (
    <Box gap="between-md" testID="bank-accounts">
      <SectionHeading title="Bank accounts" />
      {hasFailed && (
        <ErrorState
          title="We couldn’t load your accounts"
          text="Check your connection and try again."
          onRetry={refetchZelkWallet}
          error={walletError}
        />
      )}
      {isEmpty && (
        <EmptyState
          icon="bank-regular"
          title={isIncomplete ? 'We couldn’t load all of your accounts' : 'No bank account yet'}
          text={
            isIncomplete
              ? 'Try again later, or add another one.'
              : 'Paying rent or a mortgage from a bank account is usually free.'
          }
          action={{ label: 'Add bank account', onPress: addBank }}
        />
      )}
      <Progressive initialCount={SHOWN_AT_ONCE}>
        {bankAccounts.map((account) => (
          <BankAccountCard
            key={account.id}
            account={account}
            onPress={() => {
              setChosenId(account.id);
              actions.current?.open();
            }}
          />
        ))}
      </Progressive>
      <BankAccountActions sheet={actions} account={chosen} onVerify={verify} />
      <DepositVerificationSheet
        ref={deposits}
        accountId={String(chosenId ?? '')}
        status={chosen?.verificationStatus}
        verificationReady={chosen !== undefined && isVerificationPending(chosen)}
      />
    </Box>
  );
}
