import type {
  PaymentItem,
  PaymentItemDisabledState,
  PersistedPaymentSelection,
} from '@core/features/payment-checkout/payment-items';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { selectDebitCard, selectZelkV2Card } from '@core/features/wallet/item-selectors';
import { checkIsBankAccount, checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { selectAlaskaCard, selectFlyingBlueCard, selectUnitedCard } from '@core/features/wallet/partner-card-selectors';
import type { WalletAccount } from '@core/features/wallet/types';

export const VENMO_PAYMENT_ITEM_KEY = 'venmo';
export const getWalletPaymentItemKey = (accountId: number | string) => `w-${accountId}`;
export const getBnplPaymentItemKey = (provider: BnplProvider) => `bnpl-${provider}`;

export function getPaymentItemKey(item: PaymentItem): string {
  if (item.kind === 'wallet') return getWalletPaymentItemKey(item.account.id);
  return item.kind === 'venmo' ? VENMO_PAYMENT_ITEM_KEY : getBnplPaymentItemKey(item.provider);
}

export function keyOfSelection(selection: PersistedPaymentSelection): string {
  if (selection.kind === 'wallet') return getWalletPaymentItemKey(selection.accountId);
  return selection.kind === 'venmo' ? VENMO_PAYMENT_ITEM_KEY : getBnplPaymentItemKey(selection.provider);
}

/** The item with this key first, all others as they were. */
export function promotePaymentItem(items: PaymentItem[], key?: string): PaymentItem[] {
  const promoted = items.find((item) => getPaymentItemKey(item) === key);
  return promoted ? [promoted, ...items.filter((item) => item !== promoted)] : items;
}

const OWNER = 'OWNER';
const UNVERIFIED = 'Not verified yet';
const NOT_ACCEPTED = 'Not accepted by your property';

export function getPaymentItemDisabledState(
  account: WalletAccount,
  disabledIds: ReadonlySet<number>,
  isAuRentPaymentsEnabled = false,
): PaymentItemDisabledState {
  const isInSet = disabledIds.has(account.id);
  const isAuthorizedUser =
    !isAuRentPaymentsEnabled && selectZelkV2Card(account) && Boolean(account.role) && account.role !== OWNER;
  const isUnverified = checkIsBankAccount(account) && !isVerified(account);
  return {
    isDisabled: isInSet || isAuthorizedUser,
    isAuthorizedUser,
    ...(isInSet ? { disabledMessage: isUnverified ? UNVERIFIED : NOT_ACCEPTED } : {}),
  };
}

const isPartnerCard = (account: WalletAccount) =>
  selectAlaskaCard(account) || selectUnitedCard(account) || selectFlyingBlueCard(account);

/** Cards that earn most come first, bank accounts last. */
function rankOf(account: WalletAccount): number {
  const ranks = [
    selectZelkV2Card(account),
    isPartnerCard(account),
    checkIsWalletCreditCard(account) && !selectDebitCard(account),
    selectDebitCard(account),
    checkIsBankAccount(account),
  ];
  const rank = ranks.indexOf(true);
  return rank === -1 ? ranks.length : rank;
}

/** What the member paid with last comes first. */
export function sortPaymentMethods(one: WalletAccount, other: WalletAccount, preferred?: WalletAccount): number {
  const isPreferred = (account: WalletAccount) => Number(account.id === preferred?.id);
  return isPreferred(other) - isPreferred(one) || rankOf(one) - rankOf(other);
}

const isOwners = (account: WalletAccount) =>
  checkIsWalletCreditCard(account) && (!account.role || account.role === OWNER);

/** Of two cards of the program the member's own comes before one that they use for somebody else. */
export function orderAccounts(accounts: WalletAccount[], preferred?: WalletAccount): WalletAccount[] {
  const isCard = (account: WalletAccount) => checkIsWalletCreditCard(account) && account.isZelkCard === true;
  return [...accounts].sort(
    (one, other) =>
      sortPaymentMethods(one, other, preferred) ||
      (isCard(one) && isCard(other) ? Number(isOwners(other)) - Number(isOwners(one)) : 0),
  );
}
