import { selectIsCheckoutGuest } from '@core/features/checkout-guest/state';
import { fetchPlaceSuggestions, requestPlaces } from '@core/features/places/requests';
import { getAddressObject, mapPlaceDetailsToGooglePlace } from '@core/features/residence/address';
import type { PlaceDetails, PlacesServiceDetails } from '@core/features/residence/types';
import { getStore } from '@core/features/store/current-store';
import { path } from '@core/services/network/path';
import type { FetcherRequest } from '@core/services/network/types';
import type { DeliveryAddress } from './types';

const isMember = () => !selectIsCheckoutGuest(getStore().getState());

/** Sends the member's credentials unless a guest is checking out. */
const lookUp = <Answer>(request: FetcherRequest) => requestPlaces<Answer>('get', { ...request, auth: isMember() });

export interface AddressSuggestion {
  placeId: string;
  name: string;
  fullAddress?: string;
}

/** Addresses that begin like the typed text. One token goes with all look-ups until an address is picked. */
export async function suggestAddresses(query: string, sessionToken: string): Promise<AddressSuggestion[]> {
  const types = ['apartment_building', 'street_address', 'premise'];
  const suggestions = await fetchPlaceSuggestions(query, sessionToken, types, { auth: isMember() });
  return suggestions.map(({ locationProviderPlaceId, name, fullAddress }) => ({
    placeId: locationProviderPlaceId,
    name,
    fullAddress,
  }));
}

/** The details of a picked suggestion: one of the properties' own or a place. */
export async function getCheckoutAddressDetails(placeId: string, sessionToken: string | undefined, isPlace: boolean) {
  if (!isPlace) {
    const params = sessionToken ? { sessiontoken: sessionToken } : {};
    return lookUp<PlaceDetails>({ url: path`/property/v2/details/${placeId}`, params });
  }
  const params = sessionToken ? { sessionToken } : {};
  return mapPlaceDetailsToGooglePlace(
    await lookUp<PlacesServiceDetails>({ url: path`/places/details/${placeId}`, params }),
  );
}

export function toDeliveryAddress({ result }: PlaceDetails, lineTwo: string): DeliveryAddress {
  const { lineOne, city, state, zip } = getAddressObject(result.address_components ?? []);
  return { lineOne: lineOne.trim(), city, state, zip, ...(lineTwo.trim() ? { lineTwo: lineTwo.trim() } : {}) };
}

/** Without what the session leaves out. */
export const formatDeliveryAddress = ({ lineOne, lineTwo, city, state, zip }: Partial<DeliveryAddress>) => ({
  street: [lineOne, lineTwo].filter(Boolean).join(', '),
  place: [city, [state, zip].filter(Boolean).join(' ')].filter(Boolean).join(', '),
});
