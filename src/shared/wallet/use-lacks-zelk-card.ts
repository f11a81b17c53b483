import { useWallet } from '@core/features/wallet/WalletProvider';

/** A wallet that hasn't loaded, or not as a whole, can't tell. The checkout loads it again. */
export function useLacksZelkCard(): boolean {
  const { zelkCards, loadingWallet, isIncomplete } = useWallet();
  return zelkCards.length === 0 && !loadingWallet && !isIncomplete;
}
