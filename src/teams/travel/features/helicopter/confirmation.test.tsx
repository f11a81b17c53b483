/*
 * Renders the confirmation screen for four booking statuses and waits for the title that each
 * should give. The app's own store is built around a fake fetcher, so the request of the screen
 * resolves with the booking made here.
 */
import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import BladeConfirmationScreen from './screens/BladeConfirmationScreen';

// Imports are evaluated before this line, so it serves code that reads the global later, while
// rendering.
Object.assign(globalThis, { TextDecoder });

test.each([
  ['CONFIRMED', 'You’re flying'],
  ['COMPLETED', 'You’re flying'],
  ['PENDING', 'Confirming your booking'],
  ['ON_A_WAITING_LIST', 'Confirming your booking'],
])('a booking that is %s says "%s"', async (status, title) => {
  const booking = { bladeOrderId: 'b', status, departureDatetime: '2027-03-01T15:00:00Z', passengerCount: 1 };
  // The same answer is given whatever path is asked for.
  const get = async () => ({ data: { ...booking, passengers: [], upgrades: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const route = { params: { bladeOrderId: 'b' } } as never;
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <BladeConfirmationScreen route={route} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // The booking arrives after the first render, so the title has to be waited for.
  await screen.findByText(title);
});
