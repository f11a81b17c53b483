import { useLazyGetPublicPlaceDetailsQuery } from '@travel/places/requests';
import type { PlaceDetails, PublicPlaceSuggestion } from '@travel/places/types';
import { getCoordsFromLocation } from '@travel/search/coordinates';
import { useState } from 'react';

interface ChosenPlace {
  place: PublicPlaceSuggestion;
  /** Of the search that found the place. */
  sessionToken: string;
  details?: PlaceDetails;
}

export interface CoordinateTexts {
  latitude: string;
  longitude: string;
}

function toTexts(details?: PlaceDetails): CoordinateTexts | undefined {
  const point = getCoordsFromLocation(details?.location);
  return point ? { latitude: String(point.latitude), longitude: String(point.longitude) } : undefined;
}

/** The pickup or the drop-off of a search form, with the coordinates that the place service knows for it. */
export function useRideEnd() {
  const [getDetails] = useLazyGetPublicPlaceDetailsQuery();
  const [chosen, setChosen] = useState<ChosenPlace>();

  async function loadDetails({ place, sessionToken }: ChosenPlace): Promise<PlaceDetails | undefined> {
    const placeId = place.locationProviderPlaceId;
    if (!placeId) return undefined;
    // The search asks again if this fails.
    return getDetails({ placeId, sessionToken })
      .unwrap()
      .catch(() => undefined);
  }

  return {
    place: chosen?.place,
    details: chosen?.details,
    async select(place: PublicPlaceSuggestion, sessionToken: string) {
      const choice = { place, sessionToken };
      setChosen(choice);
      const details = await loadDetails(choice);
      // Another place may have been chosen meanwhile.
      if (details) setChosen((current) => (current === choice ? { ...choice, details } : current));
    },
    /** Undefined when the service doesn't know them either. */
    async resolveCoordinates(): Promise<CoordinateTexts | undefined> {
      if (!chosen?.place.locationProviderPlaceId) return undefined;
      return toTexts(chosen.details) ?? toTexts(await loadDetails(chosen));
    },
  };
}
