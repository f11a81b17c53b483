import { useAuthAwareRideShareOffer } from '@core/features/rides/fares';
import { RideShareOfferData } from '@core/features/rides/offer-data';
import { isRefusal } from '@core/services/errors/error-checks';
import { useClock } from '@core/services/time/use-time';

interface Options {
  isGuest?: boolean;
  /** Whether the form could book a ride with the offer now. */
  isUsable: (offer: RideShareOfferData) => boolean;
}

/** What a restaurant gives its diners for the way home. It may begin or end while the check is open. */
export function useDinersOffer(merchantId: string, { isGuest = false, isUsable }: Options) {
  const { data, isLoading, error, refetch } = useAuthAwareRideShareOffer({ merchantId }, { isAuthenticated: !isGuest });
  const offer = data ? new RideShareOfferData(data) : undefined;
  const isInForce = useClock(() => Boolean(offer?.offer) && offer !== undefined && isUsable(offer));
  // A refusal, such as "not found", says that there is none.
  const hasFailed = data === undefined && error !== undefined && !isRefusal(error);
  return {
    rideShareOffer: isInForce ? offer : undefined,
    isLoadingOffer: isLoading,
    /** Set while nobody can say what a ride costs the diner. */
    failedOffer: hasFailed ? { error, refetch } : undefined,
  };
}
