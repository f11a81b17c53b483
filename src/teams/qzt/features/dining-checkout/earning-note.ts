import type { WalletCreditCard } from '@core/features/wallet/types';

/** What a card earns at a restaurant. */
export const earningNoteOf = ({ isZelkCard }: Pick<WalletCreditCard, 'isZelkCard'>) =>
  isZelkCard ? '3X points on dining' : '1X points on dining';
