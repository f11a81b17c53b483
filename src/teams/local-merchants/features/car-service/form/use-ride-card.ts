import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import type { DiscountedCost, RidePayment } from '@core/features/rides/types';

/** The member's card for a ride. A guest pays for the ride together with the check. */
export function useRideCard(isAuthenticated: boolean) {
  const choice = useCardChoice('rides');
  return {
    ...choice,
    /** States the price also when it is zero: without a payment the service would charge the preferred card. */
    toPayment({ priceCents }: DiscountedCost): RidePayment | undefined {
      if (!isAuthenticated) return undefined;
      const { card } = choice;
      if (priceCents === 0 || !card) return {};
      return { card: { cardUuid: card.uuid, isZelkCard: card.isZelkCard === true, amountCents: priceCents } };
    },
  };
}
