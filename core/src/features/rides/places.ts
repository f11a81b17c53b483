import { requestPlaces } from '@core/features/places/requests';
import { getSecondaryText } from '@core/features/places/rules';
import type { PlaceSuggestion } from '@core/features/places/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { RidePlace } from './types';

/** Whether a car can be sent there. */
export const isValidLocation = (place?: Partial<RidePlace> | null): place is RidePlace =>
  Number.isFinite(place?.lat) && Number.isFinite(place?.lng) && !(place?.lat === 0 && place?.lng === 0);

/** The member's home among the places of a ride. */
export const HOME_NAME = 'Home';

/** "home" or "to Osteria Lina", after "your ride". */
export const nameWayTo = (place: string) => (place === HOME_NAME ? 'home' : `to ${place}`);

export const toRideLocation = ({ lat, lng, address }: Pick<RidePlace, 'lat' | 'lng' | 'address'>) => ({
  latitude: lat,
  longitude: lng,
  address,
});

export const toMapPoint = ({ lat, lng }: Pick<RidePlace, 'lat' | 'lng'>) => ({ latitude: lat, longitude: lng });

interface Details {
  location: { latitude: number; longitude: number };
  formattedAddress?: string;
  timeZoneId?: string;
}

const detailsSchema = s.object<Details>({
  location: s.object({ latitude: s.number, longitude: s.number }),
  formattedAddress: s.optional(s.string),
  timeZoneId: s.dispensable(s.timeZone),
});

/** The coordinates of a search result. The session token ends the search that found it. */
export async function fetchRidePlace(suggestion: PlaceSuggestion, sessionToken: string): Promise<RidePlace> {
  const answer = await requestPlaces<unknown>('get', {
    url: path`/public/places/details/${suggestion.locationProviderPlaceId}`,
    params: { sessionToken },
    auth: false,
  });
  const { location, formattedAddress, timeZoneId } = detailsSchema(answer);
  return {
    id: suggestion.locationProviderPlaceId,
    mainText: suggestion.name,
    secondaryText: getSecondaryText(suggestion),
    address: formattedAddress || suggestion.fullAddress || suggestion.name,
    lat: location.latitude,
    lng: location.longitude,
    types: suggestion.types,
    timeZone: timeZoneId,
  };
}
