import { type RefreshedPrice, withRefreshedPrices } from '@travel/trips/recommendations-proposal';
import { useRefreshSavedItemQuery } from '@travel/trips/requests';
import type { Trip } from '@travel/trips/types';
import { useState } from 'react';

interface SavedItem {
  tripId: string;
  recId: string;
  type: 'flight' | 'hotel';
  skip?: boolean;
}

/** Asks for the current price of one saved recommendation while its card is open. */
export function useRec({ tripId, recId, type, skip = false }: SavedItem) {
  const key = `${tripId}/${recId}/${type}`;
  const [opened, setOpened] = useState(() => ({ key, at: Date.now() }));
  if (opened.key !== key) setOpened({ key, at: Date.now() });

  const query = useRefreshSavedItemQuery({ tripId, savedItemId: recId }, { skip, refetchOnMountOrArgChange: true });
  const { isFetching, isError, fulfilledTimeStamp = 0, refetch } = query;
  // An answer from an earlier opening no longer counts.
  const answer = fulfilledTimeStamp >= opened.at ? query.currentData : undefined;
  return {
    isFresh: answer !== undefined && !isError,
    checkedAt: fulfilledTimeStamp,
    isRefreshing: isFetching,
    hasError: isError,
    error: query.error,
    refreshedFlight: (type === 'flight' && answer?.flightRecommendation) || undefined,
    refreshedHotel: (type === 'hotel' && answer?.hotelRecommendation) || undefined,
    refresh: () => void refetch(),
  };
}

/** The trip with the prices that its cards report, so that everything on a page states the same. */
export function usePricedTrip(trip: Trip) {
  const [prices, setPrices] = useState<ReadonlyMap<string, RefreshedPrice>>(new Map());
  return {
    trip: withRefreshedPrices(trip, prices),
    onPriced: (id: string, price: RefreshedPrice) => setPrices((known) => new Map([...known, [id, price]])),
  };
}
