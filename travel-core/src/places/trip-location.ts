import { LocationSearchType } from '../hotels/enums';
import type { LocationSearchResult } from '../hotels/types';
import type { TripLocation } from './types';

const toArea = (area?: { name?: string; code?: string } | null) => ({ name: area?.name ?? '', code: area?.code ?? '' });

/** The planner's place as a result of the destination search, to show it as chosen. */
export function createLocationSearchResultWithId(location?: Partial<TripLocation> | null) {
  if (!location?.searchId || !location.name) return undefined;
  const { name, searchId, country, region } = location;
  return {
    id: searchId,
    searchType: LocationSearchType.city,
    locationSuggestion: { name, searchId, country: toArea(country), region: toArea(region) },
    hotelSuggestion: null,
    geolocation: null,
  } satisfies LocationSearchResult;
}

export function getIdFromLocationSearchResult({
  id,
  searchType,
  hotelSuggestion,
  locationSuggestion,
}: LocationSearchResult): string {
  const ownId = searchType === LocationSearchType.hotel ? hotelSuggestion?.id : locationSuggestion?.searchId;
  return ownId ?? id;
}

export function getLocationDetailsFromSearchResult(result: LocationSearchResult): TripLocation {
  const { searchType, hotelSuggestion, locationSuggestion } = result;
  const searchId = getIdFromLocationSearchResult(result);
  if (searchType === LocationSearchType.hotel) {
    const name = hotelSuggestion?.name ?? '';
    const code = hotelSuggestion?.address?.countryCode ?? '';
    return { searchId, name, preferredName: name, country: { name: code, code }, region: null };
  }
  return {
    searchId,
    name: locationSuggestion?.name ?? '',
    preferredName: locationSuggestion?.preferredName ?? '',
    country: toArea(locationSuggestion?.country),
    region: null,
  };
}
