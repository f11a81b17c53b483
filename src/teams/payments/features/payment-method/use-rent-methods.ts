import { selectFeatureFlags } from '@core/features/flags/state';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useSelector } from 'react-redux';
import { findDisabledIds, getPaymentItemDisabledState } from './payment-items';

/** The wallet's accounts, those that can pay this rent first. */
export function useRentMethods() {
  const { validPaymentAccounts, disabledPaymentAccounts } = useWallet('rent');
  const mayAuthorizedUsersPay = useSelector(selectFeatureFlags).cardAuthUserRentPayments === true;
  return [...validPaymentAccounts, ...disabledPaymentAccounts].map((account) => ({
    account,
    ...getPaymentItemDisabledState(account, findDisabledIds(account, disabledPaymentAccounts), mayAuthorizedUsersPay),
  }));
}
