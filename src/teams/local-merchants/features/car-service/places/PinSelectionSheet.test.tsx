import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { MapViewport } from '@platform/map/types';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PinSelectionSheet } from './PinSelectionSheet';

let rest = (_viewport: MapViewport) => {};
jest.mock('@platform/map', () => ({
  MapView({ onIdle }: { onIdle: typeof rest }) {
    rest = onIdle;
    return null;
  },
}));

test('a pickup that is moved to another terminal is still at the airport', async () => {
  const address = { fullAddress: 'Terminal 4, Queens', streetAddress: { name: 'Terminal 4' } };
  const get = () => Promise.resolve({ data: { address } });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const airport = { mainText: 'JFK', secondaryText: 'Queens', address: 'JFK, Queens', lat: 40.64, lng: -73.78 };
  const onConfirm = jest.fn();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <PinSelectionSheet
          ref={(sheet) => void sheet?.open()}
          pickup={{ ...airport, types: ['airport'], timeZone: 'America/New_York' }}
          onConfirm={onConfirm}
          onClosed={() => {}}
        />
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText('JFK, Queens');
  act(() => rest({ center: { latitude: 40.65, longitude: -73.77 } } as MapViewport));
  await screen.findByText('Terminal 4, Queens');
  fireEvent.click(screen.getByRole('button', { name: 'Confirm pickup' }));
  expect(onConfirm.mock.calls).toEqual([
    [
      {
        mainText: 'Terminal 4',
        secondaryText: 'Terminal 4, Queens',
        address: 'Terminal 4, Queens',
        lat: 40.65,
        lng: -73.77,
        types: ['airport'],
        timeZone: 'America/New_York',
      },
    ],
  ]);
});
