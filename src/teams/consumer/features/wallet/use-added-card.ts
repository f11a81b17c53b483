import { useWalletRequest } from '@app/shared/wallet/carousel-context';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useScreenInFront } from '@kit/sheets/core/use-screen-in-front';
import { useState } from 'react';

interface Seen {
  ids: string;
  request: ReturnType<typeof useWalletRequest>;
  added?: WalletCreditCard;
}

const idsOf = (cards: readonly WalletCreditCard[]) => cards.map(({ id }) => id).join();

/**
 * The card that joined the wallet last, until a link asks for a slide. Nothing before the member is back in the wallet: the
 * link that brings them there counts more.
 */
export function useAddedCard(): WalletCreditCard | undefined {
  const request = useWalletRequest();
  const { allCreditCards: cards, loadingWallet, isIncomplete } = useWallet();
  const isInFront = useScreenInFront();
  const [seen, setSeen] = useState<Seen>();
  const ids = idsOf(cards);
  // A card that couldn't be read before would pass for a new one.
  const isKnown = !loadingWallet && !isIncomplete;
  if (isInFront && isKnown && (seen?.ids !== ids || seen.request !== request)) {
    const known = seen?.ids.split(',');
    const newcomer = known && cards.find(({ id }) => !known.includes(String(id)));
    setSeen({ ids, request, added: seen?.request === request ? (newcomer ?? seen?.added) : undefined });
  }
  return seen?.request === request ? seen?.added : undefined;
}
