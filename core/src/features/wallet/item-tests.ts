import type { PaymentMethodType } from '@core/features/pay-rent/constants';
import type { WalletAccount, WalletBankAccount, WalletCreditCard } from './types';
import { checkIsVenmoPaymentMethod } from './venmo';
import { CardholderRole, type WalletCardProduct } from './vocabulary';

type MaybeAccount = WalletAccount | null | undefined;

export const checkIsWalletCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  Boolean(account && 'issuer' in account);
export const checkIsBankAccount = (account: MaybeAccount): account is WalletBankAccount =>
  Boolean(account && 'achAccount' in account);
export const checkIsThirdPartyCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer === 'thirdparty';
/** Any Zelk Card, the older bank-issued one included. A card of the wallet says the same in `isZelkCard`. */
export const checkIsZelkCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer !== 'thirdparty' && account.isZelkCard !== false;
export const checkIsZelkCardV2 = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.issuer === 'cardless';
/** Whoever isn't said to use somebody else's card owns it: an owner must always reach the bill. */
export const isAuthorizedUsersCard = ({ role }: { role?: string }) => Boolean(role) && role !== CardholderRole.OWNER;
export const checkIsFlexEligibleDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && account.thirdPartyCardType === 'DEBIT_CARD';

/** What a wallet item is, in the payment service's words. */
export type WalletMethodType = PaymentMethodType | 'VENMO';

/** For a table or a `switch`, which then doesn't compile until it names a new kind of item. */
export function getPaymentMethodType(method: WalletBankAccount | WalletCreditCard): PaymentMethodType;
export function getPaymentMethodType(method: WalletAccount): WalletMethodType;
export function getPaymentMethodType(method: MaybeAccount): WalletMethodType | undefined;
export function getPaymentMethodType(method: MaybeAccount): WalletMethodType | undefined {
  if (!method) return undefined;
  if (checkIsVenmoPaymentMethod(method)) return 'VENMO';
  if (checkIsBankAccount(method)) return 'BANK_ACCOUNT';
  if (method.issuer === 'cardless') return 'ZELK_MASTERCARD_V2';
  return method.isZelkCard ? 'ZELK_MASTERCARD' : 'THIRD_PARTY_CARD';
}

// The older families. `isDebitCard` counts the cards of health accounts, `selectDebitCard` doesn't.

/** @deprecated Use `checkIsWalletCreditCard`. */
export const selectCreditCardOrDebitCard = checkIsWalletCreditCard;
/** @deprecated Use `checkIsBankAccount`. */
export const selectBankAccount = checkIsBankAccount;
/** @deprecated Use `checkIsVenmoPaymentMethod`. */
export const selectVenmo = checkIsVenmoPaymentMethod;
export const selectZelkV2Card = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsZelkCardV2(account) && account.isZelkCard === true;
/** The member owns its account: they pay its bill, and may put their rent or mortgage on it. */
export const checkIsOwnZelkCard = (account: MaybeAccount): account is WalletCreditCard =>
  selectZelkV2Card(account) && !isAuthorizedUsersCard(account);
export const selectDebitCard = checkIsFlexEligibleDebitCard;
/** Every card that isn't a debit card, health-account cards included. */
export const selectCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  checkIsWalletCreditCard(account) && !selectDebitCard(account);

export const isCreditCard = (account: MaybeAccount): account is WalletCreditCard =>
  Boolean(account && 'cardNumberLastFour' in account);
/** @deprecated Use `checkIsBankAccount`. */
export const isBankAccount = checkIsBankAccount;
export const isDebitCard = (account: MaybeAccount): account is WalletCreditCard =>
  isCreditCard(account) && ['DEBIT_CARD', 'HSA_OR_FSA_DEBIT_CARD'].includes(account.thirdPartyCardType ?? '');
/** @deprecated Use `selectZelkV2Card`. */
export const isZelkCard = selectZelkV2Card;

// Partners' cards.

const ofProduct =
  (...products: WalletCardProduct[]) =>
  (account: MaybeAccount): account is WalletCreditCard =>
    Boolean(account && 'cardProduct' in account && products.some((product) => product === account.cardProduct));

export const selectUnitedCard = ofProduct('UNITED_CARD', 'UNITED_CARD_UNVERIFIED');
export const selectUnitedCardUnverified = ofProduct('UNITED_CARD_UNVERIFIED');
export const selectAlaskaCard = ofProduct('ALASKA_VISA_SIGNATURE');
export const selectFlyingBlueCard = ofProduct('AIR_FRANCE_KLM_CARD');
export const selectPartnerCardUno = ofProduct('QATAR_AIRWAYS_CARD');
/** @deprecated Use `selectUnitedCard`. */
export const isUnitedCard = selectUnitedCard;
/** @deprecated Use `selectAlaskaCard`. */
export const isAtmosCard = selectAlaskaCard;
/** @deprecated Use `selectFlyingBlueCard`. */
export const isFlyingBlueCard = selectFlyingBlueCard;
