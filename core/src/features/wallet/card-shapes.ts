import { checkIsBankAccount } from './item-tests';
import type { WalletAccount, WalletCreditCard } from './types';

/** An older family of the tests in `item-tests.ts`: health-account cards count as debit cards here. */
type MaybeAccount = WalletAccount | null | undefined;

export const isCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  Boolean(account && 'cardNumberLastFour' in account);
/** @deprecated Use `checkIsBankAccount`. */
export const isBankAccount = checkIsBankAccount;
export const isDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && ['DEBIT_CARD', 'HSA_OR_FSA_DEBIT_CARD'].includes(account.thirdPartyCardType ?? '');
export const isZelkCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && account.isZelkCard === true && account.issuer === 'cardless';
export const isUnitedCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && ['UNITED_CARD', 'UNITED_CARD_UNVERIFIED'].includes(account.cardProduct ?? '');
export const isAtmosCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && account.cardProduct === 'ALASKA_VISA_SIGNATURE';
export const isFlyingBlueCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && account.cardProduct === 'AIR_FRANCE_KLM_CARD';
