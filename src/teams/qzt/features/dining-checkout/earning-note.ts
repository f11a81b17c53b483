import type { WalletCreditCard } from '@core/features/wallet/types';

/** What a card itself earns at restaurants. Many of them bring more, with dining rewards. */
export const earningNoteOf = ({ isZelkCard }: Pick<WalletCreditCard, 'isZelkCard'>) =>
  isZelkCard ? 'At least 3X points on dining' : undefined;
