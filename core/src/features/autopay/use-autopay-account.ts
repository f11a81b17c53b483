import { isDisabledCard } from '@core/features/wallet/constraints';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { mapLegacyMethodToCorvanta } from './adapters';
import { findAutopayAccount } from './request-builders';
import type { AutopayConfig } from './types';

/**
 * The account that an autopay draws on. `needsMethod`: it has left the wallet or is a disabled card, so nothing will be
 * paid.
 */
export function useAutopayAccount(config?: AutopayConfig) {
  const wallet = useWallet();
  const account = config && findAutopayAccount(config, wallet);
  const namesAccount =
    mapLegacyMethodToCorvanta(config?.autopaymentMethod) ??
    config?.bankAccountId ??
    config?.thirdPartyCreditCardId ??
    config?.zelkCardId;
  const isWalletKnown = !wallet.loadingWallet && !wallet.isIncomplete;
  const isGone = !account && namesAccount !== undefined && isWalletKnown;
  return { account, needsMethod: isGone || (checkIsWalletCreditCard(account) && isDisabledCard(account)) };
}
