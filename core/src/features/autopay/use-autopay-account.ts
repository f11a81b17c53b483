import { useWallet } from '@core/features/wallet/WalletProvider';
import { mapLegacyMethodToCorvanta } from './adapters';
import { findAutopayAccount } from './request-builders';
import type { AutopayConfig } from './types';

/** The account that an autopay draws on. `isRemoved`: it has left the wallet, so nothing will be paid. */
export function useAutopayAccount(config?: AutopayConfig) {
  const wallet = useWallet();
  const account = config && findAutopayAccount(config, wallet);
  const namesAccount =
    mapLegacyMethodToCorvanta(config?.autopaymentMethod) ??
    config?.bankAccountId ??
    config?.thirdPartyCreditCardId ??
    config?.zelkCardId;
  const isWalletKnown = !wallet.loadingWallet && !wallet.isIncomplete;
  return { account, isRemoved: !account && namesAccount !== undefined && isWalletKnown };
}
