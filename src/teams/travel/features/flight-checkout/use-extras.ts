import { isNotFound } from '@core/services/errors/error-checks';
import { ownValue } from '@core/services/utilities/own-value';
import { useGetSeatMapsQuery } from '@travel/flights/checkout/requests';
import type { FlightOffer } from '@travel/flights/types';
import { selectChosenExtras } from '@travel/travelers/state';
import { useSelector } from 'react-redux';
import { getExtrasCents, withoutSoldServices } from './rules';

/** The seats and bags that were chosen for an offer and can still be had. */
export function useExtras(offer: FlightOffer) {
  const { currentData, isError, error, refetch } = useGetSeatMapsQuery({ offerId: offer.id });
  const seatMaps = currentData?.data ?? [];
  const chosen = ownValue(useSelector(selectChosenExtras), offer.id) ?? [];
  // Without a seat map, which some airlines don't have, no seat can be shown or taken off the order.
  const isLoading = !currentData && !isError;
  const services = isLoading ? chosen : withoutSoldServices(offer, seatMaps, chosen);
  return {
    areSeatsLoading: isLoading,
    /** A chosen seat has no price yet. */
    isPricing: isLoading && chosen.length > 0,
    seatMaps,
    services,
    extrasCents: getExtrasCents(offer, seatMaps, services),
    hasSeats: withoutSoldServices(offer, [], services).length < services.length,
    /** What the member chose and isn't part of the order. */
    missing: chosen.filter((service) => !services.includes(service)),
    /** Asks for the seats again. Undefined unless they couldn't be loaded. */
    retrySeats: isError && !isNotFound(error) ? refetch : undefined,
  };
}
