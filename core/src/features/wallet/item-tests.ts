import type { WalletAccount, WalletBankAccount, WalletCreditCard } from './types';

/**
 * The first of three families of tests. They differ in how they count health-account cards,
 * so a caller keeps to the family that it names.
 */
type MaybeAccount = WalletAccount | null | undefined;

export const checkIsWalletCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  Boolean(account && 'issuer' in account);
export const checkIsBankAccount = (account: MaybeAccount): account is WalletBankAccount =>
  Boolean(account && 'achAccount' in account);
export const checkIsThirdPartyCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer === 'thirdparty';
export const checkIsZelkCardV2 = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer === 'cardless';
export const checkIsZelkCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer !== 'thirdparty';
export const checkIsFlexEligibleDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.thirdPartyCardType === 'DEBIT_CARD';
