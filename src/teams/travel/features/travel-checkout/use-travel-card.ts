import { useCardChoice } from '@app/shared/wallet/use-card-choice';

/**
 * The card that pays for travel: the Zelk Card until the member chooses. Theirs also pays if they then take another flight
 * or room, so `purchaseId` is the kind of booking, or the booking that is being changed.
 */
export const useTravelCard = (purchaseId: string) =>
  useCardChoice('travel', {
    pickFirst: (cards) => cards.find(({ isZelkCard }) => isZelkCard) ?? cards[0],
    purchaseId,
  });
