import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import BladeBookingScreen from './screens/BladeBookingScreen';
import BladeChangeSearchScreen from './screens/BladeChangeSearchScreen';
import BladeConfirmationScreen from './screens/BladeConfirmationScreen';

Object.assign(globalThis, { TextDecoder });

jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { allBladeLocations: [] }, refetch() {} }),
}));

function show(Screen: ComponentType<{ route: never }>, booking: object) {
  const details = { bladeOrderId: 'b', departureDatetime: '2087-03-01T15:00:00Z', passengerCount: 1, ...booking };
  const get = async () => ({ data: { ...details, passengers: [], upgrades: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <Screen route={{ params: { bladeOrderId: 'b' } } as never} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

test.each([
  ['CONFIRMED', 'You’re flying', 'Booking confirmed'],
  ['COMPLETED', 'You’re flying', 'You’ve taken this flight'],
  ['PENDING', 'Confirming your booking', 'Booking pending'],
  ['ON_A_WAITING_LIST', 'Confirming your booking', 'Booking pending'],
])('a booking that is %s says "%s", and "%s" on its own page', async (status, title, banner) => {
  show(BladeConfirmationScreen, { status });
  await screen.findByText(title);
  show(BladeBookingScreen, { status });
  await screen.findByText(banner);
});

test('a booking that doesn’t say its route leads to support, since no search can find other flights', async () => {
  show(BladeChangeSearchScreen, { status: 'CONFIRMED' });
  expect(await screen.findByRole('button', { name: 'Get help' })).toBeTruthy();
  expect(screen.queryByText('We couldn’t load flights')).toBeNull();
});
