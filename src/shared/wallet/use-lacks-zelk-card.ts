import { useWallet } from '@core/features/wallet/WalletProvider';

/** A wallet that hasn't loaded says nothing about its cards. The checkout loads it again. */
export function useLacksZelkCard(): boolean {
  const { zelkCards, loadingWallet, walletError } = useWallet();
  return zelkCards.length === 0 && !loadingWallet && !walletError;
}
