import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { nonstop, offer } from '@travel/flights/fixtures';
import { Provider } from 'react-redux';
import { travelerProfilesApi } from './requests';
import PassengerFormScreen from './screens/PassengerFormScreen';

function openForm(readProfiles: () => object[]) {
  const flight = offer([nonstop('JFK-LAX', '2090-03-05T09:05:00')]);
  const get = async ({ url }: { url: string }) => ({
    data: url === '/travel/traveler-profiles' ? readProfiles() : flight,
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const params = { offerId: flight.id, passengerId: flight.passengers[0]?.id };
  render(
    <Provider store={store}>
      <NavigationContainer>
        <PassengerFormScreen route={{ params } as never} />
      </NavigationContainer>
    </Provider>,
  );
  return store;
}

test('a chosen traveler who is edited fills the form anew', async () => {
  let lastName = 'Hadad';
  const store = openForm(() => [{ id: 'noor', firstName: 'Noor', lastName }]);
  fireEvent.click(await screen.findByText('Noor Hadad'));
  const field = () => screen.getByRole<HTMLInputElement>('textbox', { name: /Last name/ }).value;
  await waitFor(() => expect(field()).toBe('Hadad'));
  lastName = 'Haddad';
  await act(async () => void store.dispatch(travelerProfilesApi.util.invalidateTags(['TravelerProfiles'])));
  await waitFor(() => expect(field()).toBe('Haddad'));
});

test('a form says that the saved travelers couldn’t be loaded, and loads them at last', async () => {
  let isOffline = true;
  openForm(() => {
    if (isOffline) throw new Error('No connection');
    return [{ id: 'noor', firstName: 'Noor', lastName: 'Haddad' }];
  });
  const retry = await screen.findByRole('button', { name: 'Try again' });
  isOffline = false;
  fireEvent.click(retry);
  expect(await screen.findByText('Noor Haddad')).toBeTruthy();
});
