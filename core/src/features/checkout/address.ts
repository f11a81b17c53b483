import { selectIsCheckoutGuest } from '@core/features/checkout-guest/state';
import { getAddressObject, mapPlaceDetailsToGooglePlace } from '@core/features/residence/address';
import type { PlaceDetails, PlacesServiceDetails } from '@core/features/residence/types';
import { getStore } from '@core/features/store/current-store';
import type { RootState } from '@core/features/store/slices';
import type { FetcherOperation, ThunkExtra } from '@core/features/store/thunk-extra';
import { path } from '@core/services/network/path';
import type { FetcherRequest } from '@core/services/network/types';
import type { DeliveryAddress } from './types';

/** The shared fetcher, with the member's credentials where there is a member. */
async function ask<Answer>(method: 'get' | 'post', request: FetcherRequest): Promise<Answer> {
  const { data } = await getStore().dispatch((_: unknown, getState: () => RootState, { fetcher }: ThunkExtra) => {
    const send: FetcherOperation = fetcher[method];
    return send<Answer>({ ...request, auth: !selectIsCheckoutGuest(getState()) });
  });
  return data;
}

export interface AddressSuggestion {
  placeId: string;
  name: string;
  fullAddress?: string;
}

interface SuggestionAnswer {
  suggestions?: { locationProviderPlaceId: string; name: string; fullAddress?: string }[];
}

/** Addresses that begin like the typed text. One token goes with all look-ups until an address is picked. */
export async function suggestAddresses(query: string, sessionToken: string): Promise<AddressSuggestion[]> {
  const includedPrimaryTypes = ['apartment_building', 'street_address', 'premise'];
  const body = { query, sessionToken, provider: 'google', includedPrimaryTypes };
  const { suggestions = [] } = await ask<SuggestionAnswer>('post', { url: '/places/autocomplete', body });
  return suggestions.map(({ locationProviderPlaceId, ...suggestion }) => ({
    ...suggestion,
    placeId: locationProviderPlaceId,
  }));
}

/** The details of a picked suggestion: one of the properties' own or a place. */
export async function getCheckoutAddressDetails(placeId: string, sessionToken: string | undefined, isPlace: boolean) {
  if (!isPlace) {
    const params = sessionToken ? { sessiontoken: sessionToken } : {};
    return ask<PlaceDetails>('get', { url: path`/property/v2/details/${placeId}`, params });
  }
  const params = sessionToken ? { sessionToken } : {};
  return mapPlaceDetailsToGooglePlace(
    await ask<PlacesServiceDetails>('get', { url: path`/places/details/${placeId}`, params }),
  );
}

export function toDeliveryAddress({ result }: PlaceDetails, lineTwo: string): DeliveryAddress {
  const { lineOne, city, state, zip } = getAddressObject(result.address_components ?? []);
  return { lineOne: lineOne.trim(), city, state, zip, ...(lineTwo.trim() ? { lineTwo: lineTwo.trim() } : {}) };
}

export const formatDeliveryAddress = ({ lineOne, lineTwo, city, state, zip }: DeliveryAddress) => ({
  street: [lineOne, lineTwo].filter(Boolean).join(', '),
  place: `${city}, ${state} ${zip}`,
});
