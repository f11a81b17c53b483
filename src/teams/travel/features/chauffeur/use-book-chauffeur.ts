import { usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { getBlacklaneVehicleDetails } from '@core/features/rides/ride-types';
import { useAppDispatch } from '@core/features/store/hooks';
import { asDollars, type Cents } from '@core/services/format/money';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatAmount } from '@travel/amounts';
import type { BlacklaneBookingDetails } from '@travel/blacklane/types';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { travelCreditsApi } from '../travel-checkout/requests';
import { useTravelCreditsContext } from '../travel-checkout/TravelCreditsProvider';
import { type ChauffeurOrder, type ChauffeurSearch, chauffeurApi, refreshAfterChauffeurPayment } from './requests';

/** Finds out what became of a booking whose response was lost. */
export function useChauffeurLookUp(): LookUpOptions<BlacklaneBookingDetails> {
  const dispatch = useAppDispatch();
  return {
    name: 'chauffeur-booking',
    readAnswer: ({ bookingId, bookingStatus }) => (bookingId && bookingStatus === 'booked' ? 'accepted' : 'unknown'),
    async lookUp({ idempotencyKey }) {
      const request = chauffeurApi.endpoints.findChauffeurBooking.initiate(idempotencyKey, {
        forceRefetch: true,
        subscribe: false,
      });
      return (await dispatch(request).unwrap())[0];
    },
    onAccepted: () => dispatch(refreshAfterChauffeurPayment()),
  };
}

interface Content {
  order: ChauffeurOrder;
  /** What the member read on the checkout. */
  priceCents: Cents;
  totalText: string;
}

const toAmount = (cents: number) => formatAmount(asDollars(cents / 100));

/** The checkout's booking. At the press it reads the price, the points and the Zelk Cash again. */
export function useBookChauffeur({ search, cardId }: { search: ChauffeurSearch; cardId?: number }) {
  const dispatch = useAppDispatch();
  const { enabledPoints, enabledPointsInDollars } = useTravelCreditsContext();
  const { recheck: recheckPoints } = usePointsRedemption(enabledPoints, 'BLACKLANE');

  async function recheckPrice({ order, priceCents }: Content) {
    const request = chauffeurApi.endpoints.searchChauffeurs.initiate(search, { forceRefetch: true });
    const running = dispatch(request);
    // The subscription keeps the answer, so that the checkout shows the new prices.
    const { vehicleOptions } = await running.unwrap().finally(running.unsubscribe);
    const now = vehicleOptions.find(({ id }) => id === order.rideType);
    const { title } = getBlacklaneVehicleDetails(order.rideType);
    if (!now) return `${title} was just taken. Please choose another car.`;
    if (now.priceCents === priceCents) return undefined;
    return `${title} now costs ${toAmount(now.priceCents)} instead of ${toAmount(priceCents)}. Please review the new total.`;
  }

  async function recheckCash({ payment }: ChauffeurOrder) {
    const cashCents = payment.zelkCash?.amountCents ?? 0;
    if (cashCents === 0) return undefined;
    const request = travelCreditsApi.endpoints.getTravelCredits.initiate(
      { bookingType: CheckoutBookingTypes.BLACKLANE, cardId: String(cardId) },
      { forceRefetch: true, subscribe: false },
    );
    const { credits } = await dispatch(request).unwrap();
    const cash = credits.find(({ type }) => type === 'ZELK_CASH')?.amount ?? 0;
    return Math.round(cash * 100) < cashCents ? `You can now use up to ${formatAmount(cash)} of Zelk Cash.` : undefined;
  }

  return useSubmission<Content, BlacklaneBookingDetails>({
    ...useChauffeurLookUp(),
    resends: 2,
    describe: ({ order, totalText }) => `${getBlacklaneVehicleDetails(order.rideType).title} for ${totalText}`,
    async recheck(content) {
      const message = (await recheckPrice(content)) ?? (await recheckCash(content.order));
      if (message || !content.order.payment.points) return message;
      return recheckPoints({ points: enabledPoints, dollars: enabledPointsInDollars });
    },
    send({ order }, { headers }) {
      const request = chauffeurApi.endpoints.bookChauffeur.initiate({ order, headers }, { track: false });
      return dispatch(request).unwrap();
    },
  });
}
