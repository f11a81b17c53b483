import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { format } from '@core/services/errors/zelk-error';
import { isPlainRefusal } from '@core/services/submission/outcome';

/**
 * After a failure to add a card: finds the one that the wallet has gained since the press, if only the response was lost. A
 * device may send the request again by itself when its connection breaks, and then hears that the card is there already.
 */
export function useFindAddedCard() {
  const { allCreditCards, loadingWallet, walletError, refetchZelkWallet } = useWallet();
  return async (failure: unknown): Promise<WalletCreditCard | undefined> => {
    const { status, code } = format(failure);
    // After a refusal too: one that is linked already may have been added on another phone.
    const refetching = refetchZelkWallet();
    if (code !== 'CARD_ALREADY_IN_WALLET' && isPlainRefusal(status, code)) return undefined;
    const { data } = await refetching;
    if (loadingWallet || walletError) return undefined;
    return data?.creditCards.find(({ id }) => allCreditCards.every((known) => known.id !== id));
  };
}
