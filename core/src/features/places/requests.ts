/*
 * Looks up places and addresses through the fetcher that the store hands to thunks. Address
 * searches go either to the places service, whose suggestions are mapped to predictions, or to a
 * property endpoint that answers with predictions directly. A missing list becomes an empty one,
 * while a failed request rejects to the caller.
 */
import { getStore } from '@core/features/store/current-store';
import type { FetcherOperation, ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { toAddressPrediction } from './rules';
import type { AddressPrediction, PlaceSuggestion } from './types';

const ADDRESS_TYPES = ['apartment_building', 'street_address', 'establishment', 'premise'];

/** Place look-ups belong to one search session, so they bypass the query cache. */
export async function requestPlaces<Answer>(method: 'get' | 'post', request: FetcherRequest): Promise<Answer> {
  // The thunk serves only to reach the `fetcher` in the store's extra argument; it dispatches no
  // action.
  const { data } = await getStore().dispatch((_: unknown, __: unknown, { fetcher }: ThunkExtra) => {
    const send: FetcherOperation = fetcher[method];
    return send<Answer>(request);
  });
  return data;
}

/** One `sessionToken` spans the searches of an entry and the details look-up that ends it. */
export async function fetchPlaceSuggestions(
  query: string,
  sessionToken: string,
  includedPrimaryTypes = ADDRESS_TYPES,
  options: Pick<FetcherRequest, 'auth'> = {},
): Promise<PlaceSuggestion[]> {
  const { suggestions } = await requestPlaces<{ suggestions?: PlaceSuggestion[] }>('post', {
    url: '/places/autocomplete',
    body: { query, sessionToken, provider: 'google', includedPrimaryTypes },
    ...options,
  });
  return suggestions ?? [];
}

export async function fetchPlacesAutocomplete(
  query: string,
  sessionToken: string,
  includedPrimaryTypes?: string[],
): Promise<AddressPrediction[]> {
  // An undefined `includedPrimaryTypes` still gets the address types, since default parameters
  // apply to undefined. `map` also passes the index, so an optional second parameter on
  // `toAddressPrediction` would receive it.
  return (await fetchPlaceSuggestions(query, sessionToken, includedPrimaryTypes)).map(toAddressPrediction);
}

/**
 * Flags are `unknown` because only their truthiness is read; the string "false" would count as on.
 */
export interface AddressSearchFlags {
  appUsePlacesAutocomplete?: unknown;
  appUseV2AddressAutocomplete?: unknown;
}

/** Searches addresses with the service that the feature flags select. */
export async function fetchAddressPredictions(input: string, sessionToken: string, flags: AddressSearchFlags) {
  // Checked first, so the v2 flag has no effect while this one is on.
  if (flags.appUsePlacesAutocomplete) return fetchPlacesAutocomplete(input, sessionToken);
  const { predictions } = await requestPlaces<{ predictions?: AddressPrediction[] }>('get', {
    url: flags.appUseV2AddressAutocomplete ? '/property/v2/autocomplete' : '/property/autocomplete',
    params: { input, sessionToken },
    auth: true,
  });
  return predictions ?? [];
}
