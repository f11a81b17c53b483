/*
 * Covers how a place suggestion becomes an address prediction and which endpoint the feature flags
 * choose. The store is replaced by one whose dispatch runs the thunk at once with a mock fetcher,
 * so the requests can be compared without a network.
 */
import { fetchAddressPredictions } from './requests';
import { toAddressPrediction } from './rules';

/**
 * Both answers lack `suggestions` and `predictions`, which is what exercises the fallback to an
 * empty list.
 */
const mockFetcher = { get: jest.fn(async () => ({ data: {} })), post: jest.fn(async () => ({ data: {} })) };
jest.mock('@core/features/store/current-store', () => ({
  getStore: () => ({
    dispatch: (thunk: (...args: unknown[]) => unknown) => thunk(null, null, { fetcher: mockFetcher }),
  }),
}));

// The street is left out of the secondary text when it is already the name, and the postal code
// stays in the row that has no country.
test.each([
  ['48 Alder Court', '48 Alder Court, Brooklyn, NY 11201, USA', 'Brooklyn, NY, USA'],
  ['Osteria Lina', '12345 Elm Street, Brooklyn, NY 11201-4410, USA', '12345 Elm Street, Brooklyn, NY, USA'],
  ['9 Palm Walk', '9 Palm Walk, Honolulu, HI 96815', 'Honolulu, HI 96815'],
  ['Via della Luce 60', 'Via della Luce 60, Rome, 00186, Italy', 'Rome, Italy'],
  ['Alder Heights', undefined, ''],
])('the prediction for %s', (name, fullAddress, secondary_text) => {
  expect(toAddressPrediction({ name, fullAddress, locationProviderPlaceId: 'id' })).toEqual({
    place_id: 'id',
    description: fullAddress ?? name,
    structured_formatting: { main_text: name, secondary_text },
    types: [],
  });
});

const params = { input: 'alder', sessionToken: 'token' };
const includedPrimaryTypes = ['apartment_building', 'street_address', 'establishment', 'premise'];
const body = { query: 'alder', sessionToken: 'token', provider: 'google', includedPrimaryTypes };

// The first row sets both flags to show that places autocomplete wins over the v2 address search.
test.each([
  [
    { appUsePlacesAutocomplete: true, appUseV2AddressAutocomplete: true },
    'post',
    { url: '/places/autocomplete', body },
  ],
  [{ appUseV2AddressAutocomplete: true }, 'get', { url: '/property/v2/autocomplete', params, auth: true }],
  [{}, 'get', { url: '/property/autocomplete', params, auth: true }],
] as const)('the flags %j select the source, and an empty answer is an empty list', async (flags, method, request) => {
  expect(await fetchAddressPredictions('alder', 'token', flags)).toEqual([]);
  // Compares the latest call only, because the rows share one fetcher.
  expect(mockFetcher[method]).toHaveBeenLastCalledWith(request);
});
