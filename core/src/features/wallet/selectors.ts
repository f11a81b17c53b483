import type { RootState } from '@core/features/store/slices';
import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { partWallet, type WalletLists } from './constraints';
import { selectZelkV2Card } from './item-tests';
import { walletApi } from './requests';
import type { Wallet } from './types';

export const emptyWallet: Wallet = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };

const selectWalletQuery = walletApi.endpoints.getWallet.select();

export const selectWallet = (state: RootState): Wallet => selectWalletQuery(state as never).data ?? emptyWallet;

/** Parted once a wallet; a list with the same items counts as unchanged. */
export const selectWalletLists = createSelector([selectWallet], partWallet);

const listOf = <Key extends keyof WalletLists>(key: Key) =>
  createSelector([selectWalletLists], (lists) => lists[key], {
    memoizeOptions: { resultEqualityCheck: shallowEqual },
    devModeChecks: { identityFunctionCheck: 'never' },
  });

export const zelkCardsSelector = listOf('zelkCards');
export const bankAccountsSelector = listOf('bankAccounts');
export const thirdPartyCardsSelector = listOf('thirdPartyCards');
export const selectThirdPartyCreditCards = listOf('creditCards');
export const selectThirdPartyDebitCards = listOf('debitCards');
export const globallyDisabledThirdPartyCardsSelector = listOf('disabledCards');
export const hasZelkCardV2InWalletSelector = (state: RootState) =>
  selectWallet(state).creditCards.some(selectZelkV2Card);
