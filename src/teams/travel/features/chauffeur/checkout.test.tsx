import { TextDecoder } from 'node:util';
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import { saveFormDraft } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { getScreenKey } from '@core/services/submission/finished-screens';
import { saveAttempt } from '@core/services/submission/open-attempts';
import type { OpenAttempt } from '@core/services/submission/types';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { CarServiceSearchTab } from './CarServiceSearchTab';
import BlacklaneCheckout from './screens/BlacklaneCheckout';

Object.assign(globalThis, { TextDecoder });

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ refetch() {} }) }));

test('a checkout whose pickup has come too close leads back to the search, and has the passenger and the car for the next time', async () => {
  const pickupAt = Date.now() + DAY_MS;
  const trip = {
    serviceType: 'hourly',
    duration: 7200,
    scheduledPickupTime: new Date(pickupAt).toISOString(),
    pickup: { airportIata: 'JFK', address: 'John F. Kennedy' },
  };
  const vehicleOptions = [
    { id: 'business_class', priceCents: 7000, currency: 'USD' },
    { id: 'business_van', priceCents: 9000, currency: 'USD' },
  ];
  let cars = vehicleOptions;
  const post = async () => ({ data: { trip, vehicleOptions: cars } });
  const found = [{ bookingId: 'b', bookingStatus: 'booked', scheduledPickupTime: trip.scheduledPickupTime }];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/blacklane/bookings') ? found : undefined });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const params = { ...trip, duration: '7200', departAt: trip.scheduledPickupTime, pickupAirportIata: 'JFK' };
  renderScreen(
    store,
    { HomeTabs: null, TravelHome: null, BlacklaneCheckout, BlacklaneConfirmation: null },
    {
      routes: [{ name: 'HomeTabs' }, { name: 'TravelHome' }, { name: 'BlacklaneCheckout', params }],
      wrapper: WalletProvider,
    },
  );
  const terms = await screen.findByRole('checkbox');
  const findVan = () => screen.findByRole('radio', { name: /van/i });
  fireEvent.click(await findVan());
  fireEvent.click(screen.getByRole('button', { name: /Name and phone number/ }));
  const entries = { 'First name': 'Maya', 'Last name': 'Chen', 'Phone number': '2125550199' };
  for (const [label, value] of Object.entries(entries)) {
    fireEvent.change(await screen.findByLabelText(label), { target: { value } });
  }
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText('Maya Chen');
  expect(screen.queryByText('Change your search')).toBeNull();
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(pickupAt - 5 * MINUTE_MS);
  fireEvent.click(terms);
  await screen.findByText('Choose a later pickup time');
  fireEvent.click(screen.getByRole('button', { name: 'Change your search' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('TravelHome'));
  // The app's own router closes what lay on the tab.
  act(() => navigationRef.resetRoot({ routes: [{ name: 'HomeTabs' }, { name: 'TravelHome' }] }));
  const departAt = new Date(pickupAt + DAY_MS).toISOString();
  act(() => navigationRef.navigate('BlacklaneCheckout', { ...params, departAt, pickupAirportIata: 'LGA' }));
  await screen.findByText('Maya Chen');
  expect((await findVan()).getAttribute('aria-checked')).toBe('true');

  // At another time no van is left, and a smaller car may not hold the party.
  act(() => navigationRef.goBack());
  cars = vehicleOptions.slice(0, 1);
  const later = new Date(pickupAt + 2 * DAY_MS).toISOString();
  act(() => navigationRef.navigate('BlacklaneCheckout', { ...params, departAt: later }));
  await screen.findByText('The car you chose isn’t available for this ride.');
  expect(screen.queryByRole('radio', { checked: true })).toBeNull();
  // The price of the other car is on its tile alone.
  expect(screen.getAllByText('$70.00')).toHaveLength(1);
  cars = vehicleOptions;

  // The ride was booked, but the answer came later.
  const sent = { screenKey: getScreenKey(), idempotencyKey: 'lost', openedAt: Date.now(), lastSentAt: Date.now() };
  act(() => saveAttempt({ name: 'chauffeur-booking', ...sent } as OpenAttempt));
  await leaveAndReturn();
  const getOpen = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
  // Back must not lead to the search that was booked from.
  await waitFor(() => expect(getOpen()).toEqual(['HomeTabs', 'BlacklaneConfirmation']));
  act(() => navigationRef.navigate('BlacklaneCheckout', { ...params, departAt }));
  expect((await findVan()).getAttribute('aria-checked')).toBe('false');
  expect(screen.queryByText('Maya Chen')).toBeNull();
});

test('whoever goes back from a lost booking to call another car reads that the first one is booked, and is asked for the passenger anew', async () => {
  const departAt = new Date(Date.now() + 2 * DAY_MS).toISOString();
  const vehicleOptions = [{ id: 'business_class', priceCents: 7000, currency: 'USD' }];
  const found = [{ bookingId: 'b', bookingStatus: 'booked', scheduledPickupTime: departAt }];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/blacklane/bookings') ? found : undefined });
  const post = async () => ({ data: { vehicleOptions } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const maya = { firstName: 'Maya', lastName: 'Chen', phoneCountryCode: '+1', phoneNumber: '2125550199' };
  const values = { choice: { passengers: [maya] }, chosenAt: Date.now() };
  store.dispatch(saveFormDraft({ formKey: `${CheckoutBookingTypes.BLACKLANE}:ride`, values }));
  const sent = { idempotencyKey: 'left', openedAt: Date.now(), lastSentAt: Date.now() };
  saveAttempt({ name: 'chauffeur-booking', ...sent } as OpenAttempt);
  renderScreen(store, { TravelHome: CarServiceSearchTab, BlacklaneCheckout }, { wrapper: WalletProvider });
  await screen.findByText('Your booking went through');
  const params = { serviceType: 'hourly', duration: '7200', departAt, pickupAirportIata: 'LGA' } as const;
  act(() => navigationRef.navigate('BlacklaneCheckout', params));
  await screen.findByRole('button', { name: /Name and phone number/ });
  expect(screen.queryByText('Maya Chen')).toBeNull();
});

test('the flight that a member leaves by isn’t the one that a chauffeur meets at the same airport', async () => {
  const departAt = new Date(Date.now() + 2 * DAY_MS).toISOString();
  const vehicleOptions = [{ id: 'business_class', priceCents: 7000, currency: 'USD' }];
  const fetcher = { get: async () => ({ data: {} }), post: async () => ({ data: { vehicleOptions } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const open = (places: object) => {
    const params = { serviceType: 'transfer', departAt, ...places };
    return renderScreen(store, { BlacklaneCheckout }, { params, wrapper: WalletProvider });
  };
  const home = ['12 Alder Court', '40.69', '-73.99'];
  const [pickupAddress, pickupLatitude, pickupLongitude] = home;
  const { unmount } = open({ pickupAddress, pickupLatitude, pickupLongitude, dropoffAirportIata: 'JFK' });
  fireEvent.click(await screen.findByRole('button', { name: /flight/i }));
  fireEvent.click(await screen.findByRole('button', { name: 'Enter a flight number' }));
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'DL 100' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save flight' }));
  await screen.findByText(/DL 100/);
  unmount();
  const [dropoffAddress, dropoffLatitude, dropoffLongitude] = home;
  open({ pickupAirportIata: 'JFK', dropoffAddress, dropoffLatitude, dropoffLongitude });
  await screen.findByRole('button', { name: /flight/i });
  expect(screen.queryByText(/DL 100/)).toBeNull();
});

test('a ride that is looked at days later starts anew, though the app has stayed open', async () => {
  const search = { serviceType: 'hourly', duration: '7200', pickupAirportIata: 'JFK' };
  const vehicleOptions = ['business_class', 'business_van'].map((id) => ({ id, priceCents: 7000, currency: 'USD' }));
  const fetcher = { get: async () => ({ data: {} }), post: async () => ({ data: { vehicleOptions } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const open = () => {
    const params = { ...search, departAt: new Date(Date.now() + 9 * DAY_MS).toISOString() };
    return renderScreen(store, { BlacklaneCheckout }, { params, wrapper: WalletProvider });
  };
  const findVan = () => screen.findByRole('radio', { name: /van/i });
  const first = open();
  fireEvent.click(await findVan());
  first.unmount();
  const again = open();
  expect((await findVan()).getAttribute('aria-checked')).toBe('true');
  again.unmount();
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.now() + 3 * DAY_MS);
  open();
  expect((await findVan()).getAttribute('aria-checked')).toBe('false');
});
