import { memberKey } from '@core/features/auth/member-keys';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';

const KEY = 'dining.tabCard';

interface TabCard {
  orderId: string;
  cardId: number;
}

/** On the device, since the app may close before the evening ends. */
export const keepTabCard = (tab: TabCard) => zelkStorage.setObject(memberKey(KEY), tab);

/** A bar tab is paid with the card that it was opened with, until the member chooses another. */
export const pickCardOfOrder = (orderId: string) => (cards: readonly WalletCreditCard[]) => {
  const tab = zelkStorage.getObject<TabCard>(KEY);
  const own = tab?.orderId === orderId ? cards.find(({ id }) => id === tab.cardId) : undefined;
  return own ?? getPreferredCreditCardForCheckout(cards);
};
