import { checkIsBankAccount, checkIsFlexEligibleDebitCard, checkIsWalletCreditCard } from './item-tests';
import type { WalletAccount, WalletCreditCard } from './types';
import { checkIsVenmoPaymentMethod } from './venmo';

type MaybeAccount = WalletAccount | null | undefined;

/** @deprecated Use `checkIsWalletCreditCard`. */
export const selectCreditCardOrDebitCard = checkIsWalletCreditCard;
/** @deprecated Use `checkIsBankAccount`. */
export const selectBankAccount = checkIsBankAccount;
/** @deprecated Use `checkIsVenmoPaymentMethod`. */
export const selectVenmo = checkIsVenmoPaymentMethod;

export const selectZelkV2Card = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.isZelkCard === true && account.issuer === 'cardless';
/** Health-account cards don't count. */
export const selectDebitCard = checkIsFlexEligibleDebitCard;
/** Every card that isn't a debit card, health-account cards included. */
export const selectCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && !selectDebitCard(account);
