import { checkIsBankAccount } from './item-tests';
import type { WalletAccount, WalletBankAccount, WalletCreditCard } from './types';
import { BANK_ACCOUNT_SOURCES } from './vocabulary';

export const isPlaidBankAccount = (account?: WalletBankAccount | null): boolean =>
  account?.bankAccountSource === BANK_ACCOUNT_SOURCES.PLAID;

export const hasPlaidBankAccounts = (accounts: WalletBankAccount[]): boolean => accounts.some(isPlaidBankAccount);

export const filterBillPayEligibleBankAccounts = (accounts: WalletBankAccount[], isPlaidRequired: boolean) =>
  isPlaidRequired ? accounts.filter(isPlaidBankAccount) : accounts;

export function getBankAccountSourceCounts(accounts: WalletBankAccount[]) {
  const plaidAccounts = accounts.filter(isPlaidBankAccount);
  const nonPlaidAccounts = accounts.filter((account) => !isPlaidBankAccount(account));
  return {
    plaidCount: plaidAccounts.length,
    nonPlaidCount: nonPlaidAccounts.length,
    totalCount: accounts.length,
    plaidAccounts,
    nonPlaidAccounts,
  };
}

export const isVerified = ({ verificationStatus }: WalletBankAccount): boolean => verificationStatus === 'VERIFIED';

/** The small deposits that verify an account were sent, on whichever rail. */
export const isDepositPending = (verificationStatus?: string) => verificationStatus?.startsWith('PENDING') === true;

/** Its bank wants the member to sign in again before it answers for the account. */
export const needsRelink = (account?: WalletAccount): boolean =>
  checkIsBankAccount(account) && Boolean(account.plaidErrorCode) && account.isPlaidLinkEligible !== false;

/** By priority, and by brand where the priorities are equal. */
export const sortMethodCards = <Card extends Pick<WalletCreditCard, 'priority' | 'brand'>>(cards: Card[]): Card[] =>
  [...cards].sort((one, other) =>
    one.priority === other.priority
      ? one.brand.localeCompare(other.brand)
      : (one.priority ?? 0) - (other.priority ?? 0),
  );
