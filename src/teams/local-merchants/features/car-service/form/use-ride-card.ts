import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import type { CheckRide } from '@core/features/rides/check-ride';
import type { DiscountedCost, RidePayment } from '@core/features/rides/types';
import type { WalletCreditCard } from '@core/features/wallet/types';

/**
 * The member's card for a ride, which for a booked one is the card that paid. A guest pays for the ride together with the
 * check.
 */
export function useRideCard(isAuthenticated: boolean, booked?: CheckRide) {
  const pickFirst = (cards: readonly WalletCreditCard[]) =>
    cards.find(({ uuid }) => uuid === booked?.rideDetails.cardUuid) ?? getPreferredCreditCardForCheckout(cards);
  const choice = useCardChoice('rides', { pickFirst });
  return {
    ...choice,
    isOtherCard: choice.card !== undefined && choice.card.id !== pickFirst(choice.payWith.methods)?.id,
    /** States the price also when it is zero: without a payment the service would charge the preferred card. */
    toPayment({ priceCents }: DiscountedCost): RidePayment | undefined {
      if (!isAuthenticated) return undefined;
      const { card } = choice;
      if (priceCents === 0 || !card) return {};
      return { card: { cardUuid: card.uuid, isZelkCard: card.isZelkCard === true, amountCents: priceCents } };
    },
  };
}
