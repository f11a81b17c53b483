import type { WalletAccount, WalletBankAccount, WalletCreditCard } from './types';
import { checkIsVenmoPaymentMethod } from './venmo';

/** The third family, filters for lists: health-account cards count as credit cards here. */
type MaybeAccount = WalletAccount | null | undefined;

export const selectCreditCardOrDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  Boolean(account && 'issuer' in account);
export const selectZelkV2Card = (account: MaybeAccount): account is WalletCreditCard =>
  selectCreditCardOrDebitCard(account) && account.isZelkCard === true && account.issuer === 'cardless';
export const selectDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  selectCreditCardOrDebitCard(account) && account.thirdPartyCardType === 'DEBIT_CARD';
export const selectCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  selectCreditCardOrDebitCard(account) && account.thirdPartyCardType !== 'DEBIT_CARD';
export const selectBankAccount = (account: MaybeAccount): account is WalletBankAccount =>
  Boolean(account && 'achAccount' in account);
export const selectVenmo = checkIsVenmoPaymentMethod;
