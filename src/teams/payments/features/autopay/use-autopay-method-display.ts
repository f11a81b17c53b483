import { displayMethod } from '@app/shared/wallet/method-display';
import { mapLegacyMethodToCorvanta } from '@core/features/autopay/adapters';
import { findAutopayAccount } from '@core/features/autopay/request-builders';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useWallet } from '@core/features/wallet/WalletProvider';

/** Names the account that an autopay draws on. */
export function useAutopayMethodDisplay(config?: AutopayConfig) {
  const wallet = useWallet();
  const account = config && findAutopayAccount(config, wallet);
  if (account) return { account, isRemoved: false, ...displayMethod(account) };
  const namesAccount =
    mapLegacyMethodToCorvanta(config?.autopaymentMethod) ??
    config?.bankAccountId ??
    config?.thirdPartyCreditCardId ??
    config?.zelkCardId;
  const isWalletKnown = !wallet.loadingWallet && !wallet.isIncomplete;
  const isRemoved = namesAccount !== undefined && isWalletKnown;
  return {
    account,
    isRemoved,
    icon: 'wallet-regular',
    title: isRemoved ? 'No longer in your wallet' : 'Your saved method',
  };
}
