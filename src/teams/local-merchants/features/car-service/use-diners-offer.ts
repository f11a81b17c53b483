import { useAuthAwareRideShareOffer } from '@core/features/rides/fares';
import { RideShareOfferData } from '@core/features/rides/offer-data';
import { useClock } from '@core/services/time/use-time';

interface Options {
  isGuest?: boolean;
  /** Whether the form could book a ride with the offer now. */
  isUsable: (offer: RideShareOfferData) => boolean;
}

/** What a restaurant gives its diners for the way home. It may begin or end while the check is open. */
export function useDinersOffer(merchantId: string, { isGuest = false, isUsable }: Options) {
  const { data, isLoading, error } = useAuthAwareRideShareOffer({ merchantId }, { isAuthenticated: !isGuest });
  const offer = data ? new RideShareOfferData(data) : undefined;
  const isInForce = useClock(() => Boolean(offer?.offer) && offer !== undefined && isUsable(offer));
  return {
    rideShareOffer: isInForce ? offer : undefined,
    // One that failed is asked for again while the member fills in the form.
    isLoadingOffer: isLoading && !error,
  };
}
