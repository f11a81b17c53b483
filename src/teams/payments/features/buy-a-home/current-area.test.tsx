import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { configureLocation } from '@platform/location/settings';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { AddressSearchSheet, useCurrentArea } from './parts/search-sheets';
import type { SearchArea } from './types';

test('whoever searches around themselves for the first time is asked for their position', async () => {
  // A browser asks when a position is read.
  let state = 'prompt';
  const coords = { latitude: 40.69, longitude: -73.99, accuracy: 12 };
  Object.assign(navigator, {
    permissions: { query: async () => ({ state }) },
    geolocation: {
      getCurrentPosition(found: (position: object) => void) {
        state = 'granted';
        found({ coords, timestamp: Date.now() });
      },
    },
  });
  configureLocation({ skipPermissionRequests: false, authorizationLevel: 'whenInUse' });
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useCurrentArea, { wrapper });
  const area = await act(() => result.current.locate());
  expect(area).toEqual({ label: 'Current location', latitude: 40.69, longitude: -73.99 });
});

function AreaPicker({ onSelect }: { onSelect: (area: SearchArea) => void }) {
  const { open, ...sheet } = useZelkSheet();
  return (
    <>
      <button type="button" onClick={() => open()}>
        Change area
      </button>
      <AddressSearchSheet {...sheet} onSelect={onSelect} />
    </>
  );
}

test('a position that is found after the sheet was closed doesn’t change the area', async () => {
  let find = (_: object) => {};
  Object.assign(navigator, {
    permissions: { query: async () => ({ state: 'granted' }) },
    geolocation: {
      getCurrentPosition(found: typeof find) {
        find = found;
      },
    },
  });
  const position = { coords: { latitude: 41.88, longitude: -87.63, accuracy: 12 }, timestamp: Date.now() };
  const post = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const onSelect = jest.fn();
  render(
    <Provider store={store}>
      <AreaPicker onSelect={onSelect} />
    </Provider>,
  );
  async function locate() {
    fireEvent.click(screen.getByText('Change area'));
    fireEvent.click(await screen.findByText('Use my current location'));
    await screen.findByText('Finding you…');
  }
  await locate();
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByText('Finding you…')).toBeNull());
  await act(async () => find(position));
  expect(onSelect).not.toHaveBeenCalled();
  await locate();
  await act(async () => find(position));
  await waitFor(() => expect(onSelect).toHaveBeenCalledTimes(1));
});
