import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { inNetworkSelector } from '@core/features/residence/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useEffect, useEffectEvent, useState } from 'react';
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
  const status = useHousingPaymentMethodStatus({
    validPaymentMethodKeys: new Set(validPaymentAccounts.map(keyOfAccount)),
    inNetwork: isInNetwork ?? isHomeInNetwork,
    isAuRentPaymentsEnabled: useFeatureFlag('cardAuthUserRentPayments'),
  });
  return { accounts: [...validPaymentAccounts, ...disabledPaymentAccounts], ...status };
}

/** Chooses the account that the member adds, once the wallet has it, unless it can't pay yet. Call the result before. */
export function useAddedMethod(
  constraint: WalletUseCase,
  choose: (account: WalletAccount) => void,
  isInNetwork?: boolean,
): () => void {
  const { loadingWallet, walletError } = useWallet(constraint);
  const { accounts, getPaymentMethodStatus } = useHousingMethods(constraint, isInNetwork);
  const [known, setKnown] = useState<ReadonlySet<string>>();
  const added = known && accounts.find((account) => !known.has(keyOfAccount(account)));
  const takeAdded = useEffectEvent(() => {
    setKnown(undefined);
    if (added && !getPaymentMethodStatus(added).isDisabled) choose(added);
  });
  const addedKey = added && keyOfAccount(added);
  useEffect(() => {
    if (addedKey) takeAdded();
  }, [addedKey]);

  return () => {
    // While the wallet is unknown, every account in it would pass for the new one.
    const isWalletKnown = accounts.length > 0 || !(loadingWallet || walletError);
    setKnown(isWalletKnown ? new Set(accounts.map(keyOfAccount)) : undefined);
  };
}
