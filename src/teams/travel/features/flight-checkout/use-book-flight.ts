import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { getFingerprintToSend } from '@app/teams/platform/features/security/fingerprint';
import { useAppDispatch } from '@core/features/store/hooks';
import { useSubmission } from '@core/services/submission/use-submission';
import { Svc } from '@core/services-query/svc';
import type { VaultCollector } from '@platform/card-vault/types';
import { formatAmount, isInDollars } from '@travel/amounts';
import { TravelApiPattern } from '@travel/errors/codes';
import {
  BOOKINGS_PATH,
  type FlightOrder,
  flightBookingSchema,
  flightCheckoutApi,
} from '@travel/flights/checkout/requests';
import { useFlightBookingLookUp } from '@travel/flights/checkout/use-flight-booking-look-up';
import type { FlightBookingResponse, FlightOffer } from '@travel/flights/types';
import { partySent } from '@travel/travelers/state';
import { getItineraryKey } from '../flight-booking/use-look-ups';
import { flightSearchApi } from '../flight-search/requests';
import { useTravelErrorText } from '../travel-checkout/use-booking-refusal';
import { getExtrasCents, isOfferGone, withoutSoldServices } from './rules';

export interface FlightOrderContent {
  order: FlightOrder;
  /** What the member read on the review. */
  fare: string | number;
  /** From `getItineraryKey`. */
  itinerary: string;
  extrasCents: number;
  /** Whether any of the services is a seat. The offer that is read again may lack a bag of the order, too. */
  hasSeats: boolean;
  title: string;
  totalText: string;
}

interface Options {
  /** Holds the card's security code; none when no card pays. */
  collector?: VaultCollector;
  /** The offer can't be booked any more. */
  onOfferGone: (message: string) => void;
  /** Reads points and credits again. */
  recheckPayment: () => Promise<string | undefined>;
}

export function useBookFlight({ collector, onOfferGone, recheckPayment }: Options) {
  const dispatch = useAppDispatch();
  const getErrorText = useTravelErrorText(TravelApiPattern.FLIGHTS);

  async function haveExtrasChanged(offer: FlightOffer, { order, extrasCents, hasSeats }: FlightOrderContent) {
    const { services } = order;
    const request = flightCheckoutApi.endpoints.getSeatMaps.initiate(
      { offerId: offer.id },
      { forceRefetch: true, subscribe: false },
    );
    // Without a seat in the order nobody needs the seat maps, which some airlines don't have.
    const seatMaps = hasSeats ? (await dispatch(request).unwrap()).data : [];
    const isSold = withoutSoldServices(offer, seatMaps, services).length < services.length;
    return isSold || getExtrasCents(offer, seatMaps, services) !== extrasCents;
  }

  return useSubmission<FlightOrderContent, FlightBookingResponse>({
    ...useFlightBookingLookUp(),
    resends: 2,
    describe: ({ title, totalText }) => `${title} for ${totalText}`,
    async recheck(content) {
      const { order, fare, itinerary } = content;
      const request = flightSearchApi.endpoints.getFlightOffer.initiate(order.offerId, {
        forceRefetch: true,
        subscribe: false,
      });
      const { data: offer, error } = await dispatch(request);
      // After a failure, `data` is still the offer that was read before.
      if (error || !offer) {
        if (!isOfferGone(error)) throw error;
        const message = getErrorText(error);
        onOfferGone(message);
        return message;
      }
      if (getItineraryKey(offer) !== itinerary) {
        return 'The airline changed the times of this trip. Please review your flights.';
      }
      const { totalAmount, totalCurrency } = offer;
      if (Number(totalAmount) !== Number(fare) || !isInDollars(totalCurrency)) {
        return `The airline changed this fare from ${formatAmount(fare)} to ${formatAmount(totalAmount, totalCurrency)}. Please review the new total.`;
      }
      if (await haveExtrasChanged(offer, content)) {
        return 'Your seats or bags have changed. Please review them and the new total.';
      }
      if (order.airlineCreditIds?.some((id) => !offer.availableAirlineCreditIds?.includes(id))) {
        return 'Your airline credit can’t be used for this flight anymore. Please review the new total.';
      }
      return recheckPayment();
    },
    async send({ order }, attempt) {
      dispatch(partySent(order.offerId));
      const seonFingerprint = await getFingerprintToSend({ operationId: 'bookFlight', svc: Svc.Travel });
      const zelkDeviceInformation = attempt.pin({ seonFingerprint });
      const body = { ...order, zelkDeviceInformation };
      if (order.cvc && collector) {
        const { headers } = attempt;
        const request = { path: BOOKINGS_PATH, body, headers, stepUpContext: 'payment', schema: flightBookingSchema };
        return submitThroughVault(collector, request);
      }
      const request = flightCheckoutApi.endpoints.bookFlight.initiate(
        { order: body, headers: attempt.headers },
        { track: false },
      );
      return dispatch(request).unwrap();
    },
  });
}
