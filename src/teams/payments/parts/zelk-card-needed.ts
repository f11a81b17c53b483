import { useWallet } from '@core/features/wallet/WalletProvider';

export const CARDHOLDER_NOTICES = {
  VENMO: 'Rent payments through Venmo are only available to Zelk cardholders',
  CHECK: 'Rent payments through paper check are only available to Zelk cardholders',
  MORTGAGE: 'Mortgage payments to other lenders are only available to Zelk cardholders',
};

/** A wallet that hasn't loaded says nothing about its cards. The checkout loads it again. */
export function useLacksZelkCard(): boolean {
  const { zelkCards, loadingWallet, walletError } = useWallet();
  return zelkCards.length === 0 && !loadingWallet && !walletError;
}
