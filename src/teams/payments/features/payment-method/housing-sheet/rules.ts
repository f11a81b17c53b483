/*
 * Decides in which order a housing payment lists the wallet's accounts, and whether each can pay.
 * Both are pure functions of their arguments: sorting ranks an account by its category, and the
 * status comes from the first check that stops it. Accounts are compared by `keyOfAccount`, since
 * ids are shared between kinds.
 */
import { isVerified } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount, selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { getPaymentItemDisabledState, keyOfAccount } from '../payment-items';

type Category = 'zelk-card' | 'partner-card' | 'debit' | 'credit' | 'ach' | 'other';

const PARTNER_PRODUCTS = ['ALASKA_VISA_SIGNATURE', 'UNITED_CARD', 'UNITED_CARD_UNVERIFIED', 'AIR_FRANCE_KLM_CARD'];
const DEBIT_TYPES = ['DEBIT_CARD', 'HSA_OR_FSA_DEBIT_CARD'];

/**
 * Bank accounts and Venmo have to be ruled out first, because the fields read after that belong to
 * cards. A card that matches nothing counts as credit.
 */
export function categorize(account: WalletAccount): Category {
  if (checkIsBankAccount(account)) return 'ach';
  if (checkIsVenmoPaymentMethod(account)) return 'other';
  const { cardProduct, thirdPartyCardType } = account;
  if (selectZelkV2Card(account)) return 'zelk-card';
  if (PARTNER_PRODUCTS.includes(cardProduct ?? '')) return 'partner-card';
  return DEBIT_TYPES.includes(thirdPartyCardType ?? '') ? 'debit' : 'credit';
}

const DEFAULT_ORDER: Category[] = ['zelk-card', 'partner-card', 'credit', 'debit', 'ach', 'other'];
/**
 * `sortByConstraint` recognises the out-of-network cases by this very array, so a copy with the
 * same contents wouldn't do.
 */
const OUT_OF_NETWORK_ORDER: Category[] = ['zelk-card', 'other'];
const ORDERS: Partial<Record<WalletUseCase, Category[]>> = {
  mortgage: ['zelk-card', 'debit', 'credit', 'ach', 'other'],
  'oon-mortgage': OUT_OF_NETWORK_ORDER,
  'oon-venmo': OUT_OF_NETWORK_ORDER,
};

/** The selected account leads, except out of network, where the Zelk card always does. */
export function sortByConstraint(accounts: WalletAccount[], useCase: WalletUseCase, selected?: WalletAccount) {
  const order = ORDERS[useCase] ?? DEFAULT_ORDER;
  function rankOf(account: WalletAccount) {
    // Below every index, so the selected account comes first.
    if (order !== OUT_OF_NETWORK_ORDER && selected && keyOfAccount(account) === keyOfAccount(selected)) return -1;
    const rank = order.indexOf(categorize(account));
    // A category that the order leaves out goes last: for 'mortgage' a partner card gets 5. Left
    // at -1 it would tie with the selected account.
    return rank === -1 ? order.length : rank;
  }
  // Sorts a copy, as `sort` changes its array. Accounts of equal rank keep the order they came in.
  return [...accounts].sort((one, other) => rankOf(one) - rankOf(other));
}

export interface StatusInputs {
  /** Made by `keyOfAccount`. */
  validPaymentMethodKeys: ReadonlySet<string>;
  bnplDisabledMethodIds?: ReadonlySet<number>;
  bnplDisabledMessage?: string;
  inNetwork: boolean;
  isAuRentPaymentsEnabled: boolean;
}

export interface MethodStatusResult {
  isDisabled: boolean;
  status: {
    type: 'verification-required' | 'plaid-only' | 'authorized-user' | 'bnpl-disabled' | 'none';
    message?: string;
  };
}

/**
 * The first obstacle found is the one reported, so an unverified bank account is told to verify
 * even when its source would also rule it out.
 */
export function getPaymentMethodStatus(account: WalletAccount, inputs: StatusInputs): MethodStatusResult {
  const disabled = (status: MethodStatusResult['status']) => ({ isDisabled: true, status });
  if (checkIsBankAccount(account)) {
    if (!isVerified(account)) return disabled({ type: 'verification-required' });
    if (!inputs.inNetwork && account.bankAccountSource !== 'PLAID') return disabled({ type: 'plaid-only' });
  }
  // The empty set keeps exclusions by id out of this answer; only the authorized user's part of it
  // is used.
  if (getPaymentItemDisabledState(account, new Set(), inputs.isAuRentPaymentsEnabled).isAuthorizedUser) {
    return disabled({ type: 'authorized-user' });
  }
  const isExcluded = inputs.bnplDisabledMethodIds?.has(account.id) === true;
  // Without a message the account is still disabled below, but with the type 'none', which the
  // list explains in general words.
  if (isExcluded && inputs.bnplDisabledMessage)
    return disabled({ type: 'bnpl-disabled', message: inputs.bnplDisabledMessage });
  return {
    isDisabled: isExcluded || !inputs.validPaymentMethodKeys.has(keyOfAccount(account)),
    status: { type: 'none' },
  };
}
