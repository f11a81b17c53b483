import { useCardChoice } from '@app/shared/wallet/use-card-choice';

/** The card that pays for travel: the Zelk Card until the member chooses. */
export const useTravelCard = (purchaseId: string) =>
  useCardChoice('travel', {
    pickFirst: (cards) => cards.find(({ isZelkCard }) => isZelkCard) ?? cards[0],
    purchaseId,
  });
