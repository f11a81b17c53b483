import type { WalletCreditCard } from '@core/features/wallet/types';
import type { Category } from './types.ts';

const ZELK_CARD_POINTS_PER_DOLLAR: Partial<Record<Category, number>> = { DINING: 3, TRAVEL: 2 };

/** The usual points for a purchase by card. Other issuers' cards earn 1 a dollar. Rent has its own rules. */
export function cardPointsFor(card: Pick<WalletCreditCard, 'isZelkCard'>, category: Category, cents: number): number {
  const pointsPerDollar = card.isZelkCard ? (ZELK_CARD_POINTS_PER_DOLLAR[category] ?? 1) : 1;
  return Math.floor((cents * pointsPerDollar) / 100);
}
