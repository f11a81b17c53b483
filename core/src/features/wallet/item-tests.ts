import type { WalletAccount, WalletBankAccount, WalletCreditCard } from './types';

/**
 * What kind of wallet item it is. New code uses these; `partner-card-selectors.ts` adds the partners' cards. Where debit
 * or credit matters, mind the cards of health accounts: `selectDebitCard` leaves them out, `isDebitCard` counts them.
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
