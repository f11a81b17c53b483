import { memberKey } from '@core/features/auth/member-keys';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';

const keyOf = (orderId: string) => `dining.tabCard.${orderId}`;

interface TabCard {
  orderId: string;
  cardId: number;
}

/** On the device, since the app may close before the evening ends. */
export const keepTabCard = ({ orderId, cardId }: TabCard) => zelkStorage.setNumber(memberKey(keyOf(orderId)), cardId);

/** A bar tab is paid with the card that it was opened with, until the member chooses another. */
export const pickCardOfOrder = (orderId: string) => (cards: readonly WalletCreditCard[]) => {
  const cardId = zelkStorage.getNumber(keyOf(orderId));
  return cards.find(({ id }) => id === cardId) ?? getPreferredCreditCardForCheckout(cards);
};
