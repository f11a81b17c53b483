import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ToastProvider } from '../context/toast';
import { LocationSheet } from './LocationSheet';

const restaurant = { mainText: 'Lina', secondaryText: '', address: '1 Main St', lat: 40.7, lng: -74 };

test('a fixed pickup can be read, but not replaced', async () => {
  const store = createAppStore({
    fetcher: { get: async () => ({ data: {} }) },
    handleError: jest.fn(),
  } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <ToastProvider>
          <LocationSheet
            ref={(sheet: SheetHandle | null) => void sheet?.open()}
            origin={restaurant}
            config={{ lockedFields: { origin: true } }}
            onSelect={() => {}}
            closeSheet={() => {}}
          />
        </ToastProvider>
      </ThemeProvider>
    </Provider>,
  );
  const pickup = await screen.findByRole('textbox', { name: 'Pickup' });
  act(() => pickup.focus());
  expect(screen.getByRole('searchbox', { name: 'Destination' })).toBeTruthy();
});
