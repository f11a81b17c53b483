import type {
  PaymentItem,
  PaymentItemDisabledState,
  PersistedPaymentSelection,
} from '@core/features/payment-checkout/payment-items';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { isDisabledCard, isHealthCard } from '@core/features/wallet/constraints';
import {
  checkIsBankAccount,
  checkIsWalletCreditCard,
  checkIsZelkCreditCard,
  isAuthorizedUsersCard,
  selectAlaskaCard,
  selectDebitCard,
  selectFlyingBlueCard,
  selectUnitedCard,
  selectZelkV2Card,
} from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';

export const VENMO_PAYMENT_ITEM_KEY = 'venmo';
export const getWalletPaymentItemKey = (accountId: number | string) => `w-${accountId}`;
/** A card and a bank account can have the same id. */
export const keyOfAccount = (account: WalletAccount) =>
  getWalletPaymentItemKey(checkIsBankAccount(account) ? `bank-${account.id}` : account.id);
export const getBnplPaymentItemKey = (provider: BnplProvider) => `bnpl-${provider}`;

export function getPaymentItemKey(item: PaymentItem): string {
  if (item.kind === 'wallet') return keyOfAccount(item.account);
  return item.kind === 'venmo' ? VENMO_PAYMENT_ITEM_KEY : getBnplPaymentItemKey(item.provider);
}

/** What to remember of an account that was chosen. */
export const toSelection = (account: WalletAccount): PersistedPaymentSelection => ({
  kind: 'wallet',
  accountId: account.id,
  isBankAccount: checkIsBankAccount(account),
});

export function isRemembered(item: PaymentItem, selection: PersistedPaymentSelection): boolean {
  if (item.kind === 'wallet' && selection.kind === 'wallet') {
    const { accountId, isBankAccount = checkIsBankAccount(item.account) } = selection;
    return item.account.id === accountId && checkIsBankAccount(item.account) === isBankAccount;
  }
  if (item.kind === 'bnpl' && selection.kind === 'bnpl') return item.provider === selection.provider;
  return item.kind === selection.kind;
}

/** The item with this key first, all others as they were. */
export function promotePaymentItem(items: PaymentItem[], key?: string): PaymentItem[] {
  const promoted = items.find((item) => getPaymentItemKey(item) === key);
  return promoted ? [promoted, ...items.filter((item) => item !== promoted)] : items;
}

function describeObstacle(account: WalletAccount): string {
  if (checkIsBankAccount(account) && !isVerified(account)) return 'Not verified yet';
  if (checkIsWalletCreditCard(account) && isHealthCard(account)) return 'HSA and FSA cards can’t pay for housing';
  if (checkIsWalletCreditCard(account) && isDisabledCard(account)) return 'This card can’t be used right now';
  return 'Not accepted by your property';
}

/** The ids, among the accounts that can't pay, that are of the same kind as this one. */
export const findDisabledIds = (account: WalletAccount, disabled: readonly WalletAccount[]): ReadonlySet<number> =>
  new Set(disabled.filter((other) => checkIsBankAccount(other) === checkIsBankAccount(account)).map(({ id }) => id));

export function getPaymentItemDisabledState(
  account: WalletAccount,
  disabledIds: ReadonlySet<number>,
  isAuRentPaymentsEnabled = false,
): PaymentItemDisabledState {
  const isInSet = disabledIds.has(account.id);
  const isAuthorizedUser = !isAuRentPaymentsEnabled && selectZelkV2Card(account) && isAuthorizedUsersCard(account);
  return {
    isDisabled: isInSet || isAuthorizedUser,
    isAuthorizedUser,
    ...(isInSet ? { disabledMessage: describeObstacle(account) } : {}),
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
  const isPreferred = (account: WalletAccount) =>
    Number(preferred !== undefined && keyOfAccount(account) === keyOfAccount(preferred));
  return isPreferred(other) - isPreferred(one) || rankOf(one) - rankOf(other);
}

const isOwners = (account: WalletAccount) => checkIsWalletCreditCard(account) && !isAuthorizedUsersCard(account);

/** Of two cards of the program the member's own comes before one that they use for somebody else. */
export function orderAccounts(accounts: WalletAccount[], preferred?: WalletAccount): WalletAccount[] {
  return [...accounts].sort(
    (one, other) =>
      sortPaymentMethods(one, other, preferred) ||
      (checkIsZelkCreditCard(one) && checkIsZelkCreditCard(other)
        ? Number(isOwners(other)) - Number(isOwners(one))
        : 0),
  );
}
