import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import type { CheckoutBookingTypes } from '@travel/bookings/types';

/**
 * The card that pays for travel: the Zelk Card until the member chooses. Theirs also pays if they then take another flight
 * or room. `changedId` is the booking that is being changed.
 */
export const useTravelCard = (bookingType: CheckoutBookingTypes, changedId = 'new') =>
  useCardChoice('travel', {
    pickFirst: (cards) => cards.find(({ isZelkCard }) => isZelkCard) ?? cards[0],
    purchaseId: `${bookingType}:${changedId}`,
  });
