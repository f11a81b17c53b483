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

interface RideEnd {
  latitude: string;
  longitude: string;
  details: PlaceDetails;
}

function toRideEnd(details?: PlaceDetails): RideEnd | undefined {
  const point = getCoordsFromLocation(details?.location);
  if (!details || !point) return undefined;
  return { latitude: String(point.latitude), longitude: String(point.longitude), details };
}

/** The pickup or the drop-off of a search form, with the coordinates that the place service knows for it. */
export function useRideEnd() {
  const [getDetails] = useLazyGetPublicPlaceDetailsQuery();
  const [chosen, setChosen] = useState<ChosenPlace>();

  async function loadDetails(choice: ChosenPlace): Promise<PlaceDetails | undefined> {
    const { place, sessionToken } = choice;
    const placeId = place.locationProviderPlaceId;
    if (!placeId) return undefined;
    // The search asks again if this fails.
    const details = await getDetails({ placeId, sessionToken })
      .unwrap()
      .catch(() => undefined);
    // Another place may have been chosen meanwhile.
    if (details) setChosen((current) => (current === choice ? { ...choice, details } : current));
    return details;
  }

  return {
    place: chosen?.place,
    details: chosen?.details,
    async select(place: PublicPlaceSuggestion, sessionToken: string) {
      const choice = { place, sessionToken };
      setChosen(choice);
      await loadDetails(choice);
    },
    /** The place's details with its coordinates as texts. Undefined when the service doesn't know them either. */
    async resolveCoordinates(): Promise<RideEnd | undefined> {
      if (!chosen?.place.locationProviderPlaceId) return undefined;
      return toRideEnd(chosen.details) ?? toRideEnd(await loadDetails(chosen));
    },
  };
}
