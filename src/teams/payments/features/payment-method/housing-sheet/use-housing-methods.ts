import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { inNetworkSelector } from '@core/features/residence/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useSelector } from 'react-redux';
import { keyOfAccount } from '../payment-items';
import { getPaymentMethodStatus, type StatusInputs } from './rules';

export const useHousingPaymentMethodStatus = (inputs: StatusInputs) => ({
  getPaymentMethodStatus: (account: WalletAccount) => getPaymentMethodStatus(account, inputs),
});

/** Every account that a housing payment lists, and whether each can pay. The member's home tells the network otherwise. */
export function useHousingMethods(constraint: WalletUseCase, isInNetwork?: boolean) {
  const isHomeInNetwork = useSelector(inNetworkSelector);
  const { validPaymentAccounts, disabledPaymentAccounts } = useWallet(constraint);
  // The virtual account behind a bill payment draws on any verified bank account, also on one added by its numbers.
  const takesAnyBank = constraint === 'bill-pay';
  const status = useHousingPaymentMethodStatus({
    validPaymentMethodKeys: new Set(validPaymentAccounts.map(keyOfAccount)),
    inNetwork: takesAnyBank || (isInNetwork ?? isHomeInNetwork),
    isAuRentPaymentsEnabled: useFeatureFlag('cardAuthUserRentPayments'),
  });
  const accounts = [...validPaymentAccounts, ...disabledPaymentAccounts];
  const usableAccounts = accounts.filter((account) => !status.getPaymentMethodStatus(account).isDisabled);
  return { accounts, usableAccounts, ...status };
}
