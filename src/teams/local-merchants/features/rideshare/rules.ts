import { toCardProduct } from '@core/features/zelk-card/products';
import type { RideshareTabRecord } from './content';

/** Highest earning rate first. */
const COPY_OF_CARDS = [
  ['ELBRIN', 'morvaneCardPointsMultiplierCopy'],
  ['TOLVO', 'vantorCardPointsMultiplierCopy'],
  ['SAPREL', 'blueCardPointsMultiplierCopy'],
] as const;

interface OwnedCard {
  isZelkCard?: boolean;
  cardProduct?: string;
}

/** What a member earns on Lyft rides, by the best card of their wallet. */
export function getEarningCopy(tab: RideshareTabRecord, cards: readonly OwnedCard[]): string | null {
  const owned = COPY_OF_CARDS.find(([product]) => cards.some((card) => toCardProduct(card.cardProduct) === product));
  const hasOtherZelkCard = cards.some(({ isZelkCard }) => isZelkCard);
  const copy = owned ? tab[owned[1]] : hasOtherZelkCard && tab.zmcMemberPointsMultiplierCopy;
  return copy || tab.defaultPointsMultiplierCopy;
}
