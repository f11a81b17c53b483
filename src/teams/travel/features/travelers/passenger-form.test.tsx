import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createEmptyPassengersInfo, getPassengersForCheckout } from '@travel/flights/checkout/passengers';
import { nonstop, offer } from '@travel/flights/fixtures';
import { PassengerType } from '@travel/travelers/enums';
import { partySent, passengerEntered, passengersBooked, selectPassengerEntries } from '@travel/travelers/state';
import { travelerProfilesApi } from './requests';
import EditTravelerProfileScreen from './screens/EditTravelerProfileScreen';
import PassengerFormScreen from './screens/PassengerFormScreen';
import { usePassengerEntries } from './use-passenger-entries';

const adults = (...ids: string[]) => ids.map((id) => ({ id, type: PassengerType.ADULT }));

function openForm(readProfiles: () => object[], ids = ['pas_1'], passengerId = ids[0]) {
  const flight = { ...offer([nonstop('JFK-LAX', '2090-03-05T09:05:00')]), passengers: adults(...ids) };
  const get = async ({ url }: { url: string }) => ({
    data: url === '/travel/traveler-profiles' ? readProfiles() : flight,
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const params = { offerId: flight.id, passengerId };
  const routes = [{ name: 'HomeTabs' }, { name: 'PassengerForm', params }];
  renderScreen(store, { HomeTabs: null, PassengerForm: PassengerFormScreen }, { routes });
  return store;
}

test('an edit of the chosen traveler changes the form, but not what was typed there', async () => {
  let lastName = 'Hadad';
  const store = openForm(() => [{ id: 'noor', firstName: 'Noor', lastName }]);
  fireEvent.click(await screen.findByText('Noor Hadad'));
  const field = (name: RegExp) => screen.getByRole<HTMLInputElement>('textbox', { name });
  await waitFor(() => expect(field(/Last name/).value).toBe('Hadad'));
  fireEvent.change(field(/Middle name/), { target: { value: 'Salma' } });
  lastName = 'Haddad';
  await act(async () => void store.dispatch(travelerProfilesApi.util.invalidateTags(['TravelerProfiles'])));
  await waitFor(() => expect(field(/Last name/).value).toBe('Haddad'));
  expect(field(/Middle name/).value).toBe('Salma');
});

test('the chosen traveler, and what was typed for them, are there again after a look back, until they are booked', async () => {
  const known = {
    title: 'ms',
    gender: 'FEMALE',
    dateOfBirth: '1990-01-01',
    email: 'a@b.co',
    phoneNumber: '+12125550148',
  };
  const store = openForm(() => [{ ...known, id: 'noor', firstName: 'Noor', lastName: 'Haddad' }]);
  const field = (name: RegExp) => screen.findByRole<HTMLInputElement>('textbox', { name });
  const { params } = navigationRef.getCurrentRoute() ?? {};
  const openAgain = () => act(() => navigationRef.dispatch(StackActions.push('PassengerForm', params)));
  function lookBack() {
    act(() => navigationRef.goBack());
    openAgain();
  }
  fireEvent.click(await screen.findByText('Noor Haddad'));
  lookBack();
  expect((await field(/Last name/)).value).toBe('Haddad');
  fireEvent.change(await field(/Middle name/), { target: { value: 'Salma' } });
  lookBack();
  expect((await field(/Middle name/)).value).toBe('Salma');

  fireEvent.click(screen.getByRole('button', { name: 'Save traveler' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs'));
  act(() => {
    store.dispatch(partySent('offer'));
    store.dispatch(passengersBooked());
  });
  openAgain();
  expect((await field(/Last name/)).value).toBe('');
});

test('a form that opens before the member’s record is there has their email all the same', async () => {
  const claims = btoa(JSON.stringify({ email: 'ada@example.com' }));
  openForm(() => []).dispatch(setAuthTokens({ idToken: `e30.${claims}.`, accessToken: 'access' }));
  expect((await screen.findByRole<HTMLInputElement>('textbox', { name: /Email/ })).value).toBe('ada@example.com');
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

test('a frequent flyer number that can’t be saved is named at the button, too', async () => {
  const loyaltyPrograms = [{ id: 'p', airlineIataCode: 'DL', airlineName: 'Delta', frequentFlyerNumber: '9001234567' }];
  const get = async () => ({ data: [{ id: 'noor', firstName: 'Noor', lastName: 'Haddad', loyaltyPrograms }] });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { EditTravelerProfile: EditTravelerProfileScreen }, { params: { profileId: 'noor' } });
  fireEvent.change(await screen.findByRole('textbox', { name: 'Delta' }), { target: { value: 'A1' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect(await screen.findByText('Please check your frequent flyer numbers.')).toBeTruthy();
});

test('an edited traveler keeps what was changed on another device meanwhile', async () => {
  const saved = { id: 'noor', firstName: 'Noor', lastName: 'Hadad', email: 'noor@example.com', weight: 60 };
  const get = jest.fn(async () => ({ data: [{ ...saved, lastName: 'Haddad', phoneNumber: '+12125550148' }] }));
  get.mockImplementationOnce(async () => ({ data: [saved as never] }));
  const post = jest.fn(async (_request: object) => ({ data: {} }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const routes = [{ name: 'HomeTabs' }, { name: 'EditTravelerProfile', params: { profileId: 'noor' } }];
  renderScreen(store, { HomeTabs: null, EditTravelerProfile: EditTravelerProfileScreen }, { routes });
  fireEvent.change(await screen.findByRole('textbox', { name: /Weight/ }), { target: { value: '58' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  const update = { lastName: 'Haddad', phoneNumber: '+12125550148', email: 'noor@example.com', weight: 58 };
  expect(post.mock.lastCall?.[0]).toMatchObject({ body: update });
});

test('travelers who were entered can change places, while a name that is new to the party can’t be there twice', async () => {
  const person = {
    title: 'mr',
    gender: 'MALE',
    dateOfBirth: '1990-01-01',
    email: 'a@b.co',
    phoneNumber: '+12125550148',
  };
  const store = openForm(() => [{ ...person, id: 'noor', firstName: 'Noor', lastName: 'Haddad' }], ['pas_1', 'pas_2']);
  const [first, second] = Object.values(createEmptyPassengersInfo(adults('pas_1', 'pas_2')));
  const enter = (traveler: object = {}, firstName: string, lastName: string) =>
    act(async () => {
      const passenger = { ...traveler, firstName, lastName } as never;
      store.dispatch(passengerEntered({ offerId: 'offer', passenger }));
    });
  const names = () => Object.values(selectPassengerEntries(store.getState())).map(({ firstName }) => firstName);
  const save = async () => {
    fireEvent.click(await screen.findByText('Noor Haddad'));
    fireEvent.click(screen.getByRole('button', { name: 'Save traveler' }));
  };

  await enter(second, 'Noor', 'Haddad');
  await save();
  await screen.findByText(/Another passenger already has this name/);
  await enter(first, 'Ada', 'Moreno');
  await save();
  await waitFor(() => expect(names()).toEqual(['Ada', 'Noor']));
});

test('a traveler who isn’t asked for an email address is booked without one', async () => {
  const saved = { firstName: 'Noor', lastName: 'Haddad', title: 'ms', gender: 'FEMALE', dateOfBirth: '1990-01-01' };
  const party = ['pas_1', 'pas_2'];
  const store = openForm(() => [{ ...saved, id: 'noor', email: 'noor@example.com' }], party, 'pas_2');
  fireEvent.click(await screen.findByText('Noor Haddad'));
  fireEvent.click(screen.getByRole('button', { name: 'Save traveler' }));
  const booked = () => getPassengersForCheckout(Object.values(selectPassengerEntries(store.getState())), false);
  await waitFor(() => expect(booked()).toMatchObject([{ givenName: 'Noor', email: null, phoneNumber: null }]));
});

const FLIGHT = offer([nonstop('JFK-LAX', '2090-03-05T09:05:00')]);

function Party({ route }: ScreenProps<'FlightCheckout'>) {
  const entries = usePassengerEntries({ ...FLIGHT, id: route.params.initialCheckoutOfferId });
  return `${route.params.initialCheckoutOfferId}: ${Object.values(entries).map(({ firstName }) => firstName)}`;
}

test('a flight keeps its travelers while another one is booked for somebody else', async () => {
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  const open = (id: string) =>
    act(async () => navigationRef.dispatch(StackActions.push('FlightCheckout', { initialCheckoutOfferId: id })));
  const enter = (offerId: string, firstName: string) => {
    const [passenger] = Object.values(createEmptyPassengersInfo(FLIGHT.passengers));
    act(() => void store.dispatch(passengerEntered({ offerId, passenger: { ...passenger, firstName } as never })));
  };
  renderScreen(store, { HomeTabs: null, FlightCheckout: Party, PassengerForm: null });
  await open('lax');
  // Their details are typed on a screen of their own.
  await act(async () => navigationRef.dispatch(StackActions.push('PassengerForm')));
  enter('lax', 'Ada');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  screen.getByText('lax: Ada');

  act(() => void store.dispatch(partySent('lax')));
  await open('sfo');
  screen.getByText('sfo: Ada');
  enter('sfo', 'Noor');
  // The answer about the first flight comes late.
  act(() => void store.dispatch(passengersBooked()));
  screen.getByText('sfo: Noor');
  act(() => void store.dispatch(partySent('sfo')));
  act(() => void store.dispatch(passengersBooked()));
  screen.getByText('sfo:');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  screen.getByText('lax: Ada');
});
