import type { CheckRide } from '@core/features/rides/check-ride';
import { getLyftRideDetails } from '@core/features/rides/ride-types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitForElementToBeRemoved } from '@testing-library/react';
import { Provider } from 'react-redux';
import { CheckCarService } from './CheckCarService';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
jest.mock('@app/shared/maps/ride-maps', () => new Proxy({ __esModule: true }, { get: () => () => null }));

const Stack = createNativeStackNavigator();
const place = (name: string, lat: number) => ({ mainText: name, secondaryText: '', address: name, lat, lng: -74 });

const ride = {
  bookingHandle: { bookingId: 'b', bookingToken: 't' },
  isPaid: false,
  rideDetails: {
    rideType: 'lyft',
    rideTypeDetails: getLyftRideDetails('lyft'),
    cost: { priceCents: 1240 },
    passenger: { firstName: 'Gil', lastName: 'Stone', phoneNumber: '+12125550188' },
    origin: place('Lina', 40.7),
    destination: place('Home', 40.8),
  },
} as CheckRide;

const ANSWERS: Record<string, object | null> = {
  '/public/lyft/concierge/bookings/b': { status: 'booked', rideId: 'r' },
  '/public/lyft/concierge/rides/r': { status: 'scheduled' },
  '/public/merchants/lina': { id: 'lina', name: 'Lina', address: '1 Main St', latitude: 40.7, longitude: -74 },
};

test('a passenger who was typed and not booked isn’t that of the booked ride', async () => {
  const get = async ({ url }: FetcherRequest) => ({ data: ANSWERS[url] ?? null });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const nothing = () => {};
  render(
    <Provider store={store}>
      <ThemeProvider>
        <WalletProvider>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="Check">
                {() => (
                  <CheckCarService
                    isGuest
                    diningContext={{ merchantId: 'lina', orderId: '7' }}
                    ride={ride}
                    onRideAdded={nothing}
                    onRideRemoved={nothing}
                  />
                )}
              </Stack.Screen>
            </Stack.Navigator>
          </NavigationContainer>
        </WalletProvider>
      </ThemeProvider>
    </Provider>,
  );
  const edit = async () => fireEvent.click(await screen.findByRole('button', { name: 'Edit ride' }));
  const findName = () => screen.findByRole<HTMLInputElement>('textbox', { name: 'First name' });
  await edit();
  const field = await findName();
  fireEvent.change(field, { target: { value: 'Noor' } });
  fireEvent.keyDown(field, { key: 'Escape' });
  await waitForElementToBeRemoved(field);
  await edit();
  expect((await findName()).value).toBe('Gil');
});
