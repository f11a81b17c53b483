import { useGetSeatMapsQuery } from '@travel/flights/checkout/requests';
import type { FlightOffer } from '@travel/flights/types';
import { hasExtras } from './rules';

/** Whether the offer has seats or bags to add. Until the seat maps are here, only its bags count. */
export function useHasServices({ offer }: { offer?: FlightOffer }): boolean {
  const { currentData } = useGetSeatMapsQuery({ offerId: offer?.id ?? '' }, { skip: !offer });
  return hasExtras(offer, currentData?.data);
}
