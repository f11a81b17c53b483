import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';

const AMEX = 'AMEX';

/** The network names all American Express cards of a member at once; the first stands for them. */
export function groupAmexCards(known: readonly WalletCreditCard[]) {
  const [representative] = known;
  const isRepresentative = ({ id }: WalletCreditCard) => representative !== undefined && id === representative.id;
  return {
    filterDuplicateAmex: (cards: readonly WalletCreditCard[]) =>
      cards.filter((card) => card.brand !== AMEX || isRepresentative(card)),
    applyAmexAlias(card: WalletCreditCard): WalletCreditCard {
      if (!isRepresentative(card)) return card;
      return { ...card, alias: known.length > 1 ? `American Express (${known.length} cards)` : 'American Express' };
    },
  };
}

export const useAmexCards = () => groupAmexCards(useWallet().preFetchedAmexCreditCards);
