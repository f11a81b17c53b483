import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { MapMarkerProps, MapViewProps } from '@platform/map/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { selectHomeSearch, setSearchArea } from '../state';
import type { PropertySearchParams, SearchPreferences } from '../types';
import HomesMapScreen from './HomesMapScreen';

const region = { latitude: 41.9, longitude: -87.7, latitudeDelta: 0.02, longitudeDelta: 0.02 };
let mockMap: MapViewProps | undefined;
const mockMoveTo = jest.fn();
jest.mock('@platform/map', () => {
  const { useImperativeHandle } = require('react');
  return {
    MapMarker: ({ label, onPress }: MapMarkerProps) => (
      <button type="button" onClick={onPress}>
        {label}
      </button>
    ),
    MapView({ ref, ...props }: MapViewProps) {
      mockMap = props as MapViewProps;
      useImperativeHandle(ref, () => ({ moveTo: mockMoveTo }));
      return (
        <div>
          map
          {props.children}
        </div>
      );
    },
  };
});

const home = { listingId: 'a', latitude: 41.8, longitude: -87.6 };

function open(homes: object[], initPreferences?: SearchPreferences) {
  const post = jest.fn(async (_: { body: PropertySearchParams }) => ({ data: { homes } }));
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setSearchArea({ label: 'Chicago, IL', googlePlaceId: 'chicago' }));
  renderScreen(store, { HomesMapScreen }, { params: { initPreferences } });
  return { post, store };
}

test('a city without matching homes isn’t shown as another one', async () => {
  open([]);
  expect(await screen.findByText('No homes to show here')).toBeTruthy();
  expect(screen.queryByText('map')).toBeNull();
});

test('a filter keeps the part of the map that the member has searched', async () => {
  const { post } = open([home]);
  await screen.findByText('map');
  const viewport = { center: region, zoom: 15, region };
  act(() => mockMap?.onReady?.(viewport));
  act(() => mockMap?.onIdle?.(viewport, { isGesture: true }));
  fireEvent.click(await screen.findByText('Search this area'));
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  // The one that was found lies beyond the map's edge.
  await screen.findByText('No homes match your search here');
  fireEvent.click(await screen.findByText('Filters'));
  fireEvent.click(await screen.findByText('Garage'));
  fireEvent.click(screen.getByText('Done'));
  await waitFor(() => expect(post).toHaveBeenCalledTimes(3));
  const { location, filter, searchRadiusMiles } = post.mock.calls[2]?.[0].body ?? {};
  expect(filter).toMatchObject({ hasGarage: true });
  expect(location).toMatchObject({ latitude: 41.9, longitude: -87.7 });
  expect(searchRadiusMiles).toBeCloseTo(2.2264);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));
  expect(mockMoveTo).not.toHaveBeenCalled();
});

test.each([
  ['the member’s search keeps a filter for the list of homes', undefined, true],
  ['a collection keeps a filter to itself', { googlePlaceId: 'chicago', maxPaymentAmount: 4000 }, undefined],
])('the map of %s', async (_, collection, kept) => {
  const { store } = open([home], collection);
  await screen.findByText('map');
  fireEvent.click(await screen.findByText('Filters'));
  fireEvent.click(await screen.findByText('Garage'));
  fireEvent.click(screen.getByText('Done'));
  await screen.findByText('Filters (1)');
  expect(selectHomeSearch(store.getState()).edits?.hasGarage).toBe(kept);
});

test('the map shows where the member is once they search there, also without homes', async () => {
  const coords = { latitude: 43.6, longitude: -116.2, accuracy: 12 };
  Object.assign(navigator, {
    permissions: { query: async () => ({ state: 'granted' }) },
    geolocation: {
      getCurrentPosition: (found: (position: object) => void) => found({ coords, timestamp: Date.now() }),
    },
  });
  const homes: object[] = [home];
  open(homes);
  await screen.findByText('map');
  homes.pop();
  mockMoveTo.mockClear();
  fireEvent.click(screen.getByText('Chicago, IL'));
  fireEvent.click(await screen.findByText('Use my current location'));
  await waitFor(() =>
    expect(mockMoveTo).toHaveBeenCalledWith({ center: { latitude: coords.latitude, longitude: coords.longitude } }),
  );
  expect(await screen.findByText('No homes match your search here')).toBeTruthy();
});

test('the keyboard goes from a marker to its home, and back when the map is pressed', async () => {
  open([{ ...home, street: '12 Elm Street', monthlyMortgage: 2400 }]);
  await screen.findByText('map');
  act(() => mockMap?.onReady?.({ center: home, zoom: 15, region: { ...region, ...home } }));
  const marker = await screen.findByRole('button', { name: /^\$2,400/ });
  marker.focus();
  fireEvent.click(marker);
  const card = await screen.findByTestId('home-card');
  expect(document.activeElement?.contains(card)).toBe(true);
  act(() => mockMap?.onPress?.(home));
  expect(document.activeElement).toBe(marker);
});
