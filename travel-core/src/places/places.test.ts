import { removeMemberKeys } from '@core/features/auth/member-keys';
import { isAirport } from '@core/features/places/rules';
import { act, renderHook } from '@testing-library/react';
import { useRecentAddressSearchHistory } from './recent-addresses';
import { createLocationSearchResultWithId, getLocationDetailsFromSearchResult } from './trip-location';

afterEach(removeMemberKeys);

const home = { locationProviderPlaceId: 'p1', fullAddress: '48 Alder Court, Brooklyn', name: '48 Alder Court' };

test.each([
  ['the same place twice', [home, { name: 'Gym' }, home], ['p1', 'Gym']],
  ['another id with the same address', [home, { ...home, locationProviderPlaceId: 'p2' }], ['p2']],
  ['a sixth address', ['1', '2', '3', '4', '5', '6'].map((name) => ({ name })), ['6', '5', '4', '3', '2']],
  ['a place without an id', [{ fullAddress: '9 Palm Walk', name: 'Home' }], ['9 Palm Walk']],
  ['nothing to know it by', [{ city: 'Brooklyn' }, { ...home, locationProviderPlaceId: '' }], []],
])('recent addresses after saving %s', (_, places, ids) => {
  const { result } = renderHook(() => useRecentAddressSearchHistory());
  for (const place of places) act(() => result.current.saveToRecentHistory(place));
  expect(result.current.recentSearches.map(({ id }) => id)).toEqual(ids);
});

test('pickups, drop-offs and other addresses are separate lists, and logout clears them', () => {
  const { result } = renderHook(() => ['from', 'to', undefined].map((mode) => useRecentAddressSearchHistory(mode)));
  const counts = () => result.current.map(({ recentSearches }) => recentSearches.length);
  act(() => result.current[0]?.saveToRecentHistory(home));
  act(() => result.current[1]?.saveToRecentHistory({ name: 'Airport' }));
  act(() => result.current[1]?.removeFromRecentHistory('p1'));
  expect(counts()).toEqual([1, 1, 0]);
  act(removeMemberKeys);
  expect(counts()).toEqual([0, 0, 0]);
});

test.each([
  [{ primaryType: 'airport' }, true],
  [{ primaryType: 'establishment', types: ['airport'] }, true],
  [{ types: ['lodging'] }, false],
  [undefined, false],
])('%j is an airport: %s', (place, expected) => {
  expect(isAirport(place)).toBe(expected);
});

test('a planned destination reads as a search result, and a hotel result as a destination', () => {
  const lisbon = { name: 'Lisbon', searchId: 'c1', country: { name: 'Portugal', code: 'PT' } };
  expect(createLocationSearchResultWithId({ ...lisbon, searchId: '' })).toBeUndefined();
  const result = createLocationSearchResultWithId(lisbon);
  expect(result?.locationSuggestion.region).toEqual({ name: '', code: '' });
  expect(result && getLocationDetailsFromSearchResult(result)).toEqual({ ...lisbon, preferredName: '', region: null });

  const address = { countryCode: 'PT' } as never;
  expect(
    getLocationDetailsFromSearchResult({
      id: 'r1',
      searchType: 'HOTEL_SEARCH',
      hotelSuggestion: { id: 'h1', name: 'Casa Alta', isDvra: false, address },
      locationSuggestion: null,
      geolocation: null,
    }),
  ).toMatchObject({ searchId: 'h1', name: 'Casa Alta', country: { name: 'PT', code: 'PT' }, region: null });
});
