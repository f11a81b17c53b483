import type { WalletCreditCard } from '@core/features/wallet/types';

/** The card that a checkout starts with. */
export const getPreferredCreditCardForCheckout = (cards: readonly WalletCreditCard[]): WalletCreditCard | undefined =>
  cards.find(({ isDefaultCard }) => isDefaultCard === true) ?? cards[0];
