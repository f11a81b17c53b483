import { useLazyGetPublicPlaceDetailsQuery } from '@travel/places/requests';
import type { PublicPlaceSuggestion } from '@travel/places/types';
import { useRef } from 'react';
import { type ActivityPlace, toActivityPlace } from './activity-form';

/** Reports a chosen place at once, and again with its coordinates when they are known. */
export function useActivityPlace(setPlace: (place: ActivityPlace | null) => void) {
  const [getDetails] = useLazyGetPublicPlaceDetailsQuery();
  /** Coordinates can arrive after the member has chosen another place. */
  const chosenId = useRef<string>(undefined);

  async function selectPlace(suggestion: PublicPlaceSuggestion, sessionToken: string): Promise<void> {
    const placeId = suggestion.locationProviderPlaceId;
    const place = toActivityPlace(suggestion);
    chosenId.current = placeId;
    setPlace(place);
    if (!placeId) return;
    const { data } = await getDetails({ placeId, sessionToken });
    const { latitude = null, longitude = null } = data?.location ?? {};
    if (latitude === null || longitude === null || chosenId.current !== placeId) return;
    setPlace({ ...place, latitude, longitude });
  }

  function removePlace() {
    chosenId.current = undefined;
    setPlace(null);
  }

  return { selectPlace, removePlace };
}
