import { requestPlaces } from '@core/features/places/requests';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { path } from '@core/services/network/path';
import type { FetcherRequest } from '@core/services/network/types';
import { mapPlaceDetailsToGooglePlace } from './address';
import { googlePlaceIdCache } from './place-id-cache';
import type { PlaceDetails, PlacesServiceDetails } from './types';

const ask = <Answer>(request: FetcherRequest) => requestPlaces<Answer>('get', request);

async function fetchDetails(
  placeId: string,
  sessionToken: string | undefined,
  { useV2, refreshPlaceId, usePlaces }: { useV2: boolean; refreshPlaceId: boolean; usePlaces: boolean },
): Promise<PlaceDetails> {
  const refresh = refreshPlaceId ? { refreshPlaceId: true } : {};
  if (usePlaces) {
    const params = { ...(sessionToken ? { sessionToken } : {}), ...refresh };
    const details = await ask<PlacesServiceDetails>({ url: path`/places/details/${placeId}`, auth: true, params });
    return mapPlaceDetailsToGooglePlace(details);
  }
  const session = sessionToken ? { sessiontoken: sessionToken } : {};
  if (useV2) {
    return ask({ url: path`/property/v2/details/${placeId}`, auth: true, params: { ...session, ...refresh } });
  }
  return ask({ url: '/property/details', auth: true, params: { place_id: placeId, ...session } });
}

/** Details of a place, asked for once: a second look-up of the same place costs nothing. */
export async function getAddressDetails(
  placeId: string,
  sessionToken?: string,
  useV2 = false,
  refreshPlaceId = false,
  usePlaces = false,
): Promise<PlaceDetails> {
  const key = usePlaces ? `places:${placeId}` : placeId;
  const kept = await googlePlaceIdCache.get(key);
  if (kept) return JSON.parse(kept) as PlaceDetails;
  try {
    const details = await fetchDetails(placeId, sessionToken, { useV2, refreshPlaceId, usePlaces });
    await googlePlaceIdCache.set(key, JSON.stringify(details));
    return details;
  } catch (error) {
    void trackEvent('Error while calling Google Details API', { googlePlaceId: placeId });
    await googlePlaceIdCache.remove(key);
    throw error;
  }
}
