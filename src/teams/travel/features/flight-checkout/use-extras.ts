import { useKeptChoice } from '@core/features/store/form-drafts';
import { isNotFound } from '@core/services/errors/error-checks';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { useGetSeatMapsQuery } from '@travel/flights/checkout/requests';
import type { FlightOffer, FlightService } from '@travel/flights/types';
import { getExtrasCents, getTripKey, withoutSoldServices } from './rules';

interface Extras {
  /** The offer that they are of. Another one has its own, even for the same flight. */
  offerId?: string;
  services: FlightService[];
}

const NO_EXTRAS: Extras = { services: [] };

/** The seats and bags that were chosen for an offer and can still be had. Not those of the trip's former offer. */
export function useExtras(offer: FlightOffer) {
  const { currentData, isError, error, refetch } = useGetSeatMapsQuery({ offerId: offer.id });
  const seatMaps = currentData?.data ?? [];
  const { choice, choose } = useKeptChoice(`${CheckoutBookingTypes.FLIGHT}:extras:${getTripKey(offer)}`, NO_EXTRAS);
  const chosen = choice.offerId === offer.id ? choice.services : [];
  // Without a seat map, which some airlines don't have, no seat can be shown or taken off the order.
  const isLoading = !currentData && !isError;
  const services = isLoading ? chosen : withoutSoldServices(offer, seatMaps, chosen);
  const retrySeats = isError && !isNotFound(error) ? refetch : undefined;
  const unloaded = retrySeats ? chosen.filter((service) => !services.includes(service)) : [];
  return {
    /** Seats that couldn't be loaded stay chosen when a bag is added. */
    choose: (chosenNow: FlightService[]) => choose({ offerId: offer.id, services: [...chosenNow, ...unloaded] }),
    areSeatsLoading: isLoading,
    /** A chosen seat has no price yet. */
    isPricing: isLoading && chosen.length > 0,
    seatMaps,
    services,
    extrasCents: getExtrasCents(offer, seatMaps, services),
    hasSeats: withoutSoldServices(offer, [], services).length < services.length,
    /** What the member chose isn't all part of the order. */
    hasMissing: choice.services.some((service) => !services.includes(service)),
    /** It will be once the seats have loaded. */
    hasUnloaded: unloaded.length > 0,
    /** Asks for the seats again. Undefined unless they couldn't be loaded. */
    retrySeats,
  };
}
