/*
 * Takes an unverified bank account either to the sheet that confirms its deposits or to the
 * verification screen, depending on how far it has come. The hook keeps the account and the
 * sheet's reference, and `HousingDepositSheet` draws from both, so the two have to be used
 * together.
 */
import { DepositVerificationSheet } from '@app/shared/bank-linking/DepositVerificationSheet';
import { isVerificationPending } from '@app/shared/bank-linking/rules';
import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';

/** Verifies a bank account in the middle of a payment. Render `HousingDepositSheet` with the result. */
export function useHousingBankDepositVerify({ onBeforeNavigate }: { onBeforeNavigate?: () => void } = {}) {
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  const { refetchZelkWallet } = useWallet();
  const { ref: depositVerificationRef, open } = useZelkSheet();
  // Undefined until the first press; afterwards the account that the deposit sheet is about.
  const [selectedUnverifiedAccount, setAccount] = useState<WalletBankAccount>();

  /** An account that came back verified has no deposits left to confirm. */
  async function askForDeposits(id: number) {
    // The account that was pressed may be out of date by now, so its status is read from the fresh
    // wallet. If the refetch brings no data or the account is gone, no sheet opens.
    const account = (await refetchZelkWallet()).data?.bankAccounts.find((known) => known.id === id);
    if (!account || isVerified(account)) return;
    setAccount(account);
    open();
  }

  // The caller's sheet is closed before either path begins, so the deposit sheet doesn't open on
  // top of it.
  function onPressVerify(account: WalletBankAccount) {
    setAccount(account);
    onBeforeNavigate?.();
    if (isVerificationPending(account)) return open();
    navigateToBankAccountVerify({
      accountId: String(account.id),
      verificationStatus: account.verificationStatus,
      // `void` marks the promise as deliberately not awaited.
      onVerificationPassed: () => void askForDeposits(account.id),
    });
  }

  return { onPressVerify, depositVerificationRef, selectedUnverifiedAccount };
}

export const HousingDepositSheet = ({
  depositVerificationRef,
  selectedUnverifiedAccount: account,
}: ReturnType<typeof useHousingBankDepositVerify>) => (
  <DepositVerificationSheet
    ref={depositVerificationRef}
    accountId={account && String(account.id)}
    status={account?.verificationStatus}
    verificationReady={account !== undefined && isVerificationPending(account)}
  />
);
