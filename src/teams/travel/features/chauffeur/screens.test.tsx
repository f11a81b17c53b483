import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PassengerSection } from './parts/PassengerSection';
import BlacklaneTripDetails from './screens/BlacklaneTripDetails';

Object.assign(globalThis, { TextDecoder });

jest.mock('@app/shared/rides/polling', () => ({ usePolling: () => undefined }));
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ refetch() {} }) }));

const ride = {
  bookingId: 'r',
  bookingStatus: 'booked',
  blacklaneRideStatus: 'confirmed',
  rideType: 'business_class',
  scheduledPickupTime: '2087-03-01T15:00:00Z',
};

function openRide(getRide: (url: string) => object, getAssets?: () => Promise<object>) {
  const get = async ({ url }: { url: string }) => ({
    data: await (url.includes('bookings') ? getRide(url) : getAssets?.()),
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const page = (key: string) => (
    <Provider store={store}>
      <ThemeProvider key={key}>
        <NavigationContainer>
          <BlacklaneTripDetails route={{ params: { bookingId: 'r' } } as never} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  const { rerender } = render(page('first'));
  return { openAgain: () => rerender(page('again')) };
}

test.each([
  ['Your ride is confirmed', 'confirmed'],
  ['This ride was canceled', 'canceled_by_admin'],
])('a ride shows without its details and terms, and leads to support: “%s”', async (title, blacklaneRideStatus) => {
  openRide(() => ({ ...ride, blacklaneRideStatus }));
  await screen.findByText(title);
  expect(screen.getByRole('button', { name: 'Get help with this ride' })).toBeTruthy();
  expect(screen.getByText('Sat, Mar 1, 2087')).toBeTruthy();
});

test('a ride whose chauffeur can’t be loaded says so', async () => {
  openRide((url) => (url.endsWith('/ride') ? Promise.reject({ isAxiosError: true, request: {} }) : ride));
  await screen.findByText('We couldn’t load your chauffeur');
  expect(screen.getByText('Your ride is confirmed')).toBeTruthy();
});

test('where to meet the chauffeur doesn’t change while the passenger reads it', async () => {
  let answer = (_: object) => {};
  const assets = new Promise<object>((resolve) => (answer = resolve));
  openRide(
    () => ({ ...ride, bookingDetails: { pickupSign: 'Look for the name Moreno.' } }),
    () => assets,
  );
  await screen.findByText('Your ride is confirmed');
  expect(screen.queryByText('Look for the name Moreno.')).toBeNull();
  answer({ meetAndGreet: { full: 'In the arrivals hall.' } });
  await screen.findByText('In the arrivals hall.');
});

test('a ride that is opened again shows at once how far it has come since', async () => {
  let blacklaneRideStatus = 'before';
  const { openAgain } = openRide(() => ({ ...ride, blacklaneRideStatus }));
  await screen.findByText('Your chauffeur is on the way');
  blacklaneRideStatus = 'pickup';
  openAgain();
  await screen.findByText('Your chauffeur has arrived');
});

test.each([
  ['from', { pickupLocation: { airportIata: 'JFK' } }, 1],
  ['to', { dropoffLocation: { airportIata: 'JFK' } }, 0],
])('only a chauffeur who waits for a flight follows it: a ride %s the airport', async (_, ends, count) => {
  const bookingDetails = { airlineCode: 'UA', flightNumber: '123' };
  openRide(() => ({ ...ride, ...ends, bookingDetails, passengerDetails: { firstName: 'Ada' } }));
  await screen.findByText('UA 123');
  expect(screen.queryAllByText('Your chauffeur follows this flight')).toHaveLength(count);
});

test('who was typed as the passenger is still there after the sheet was closed without saving, until they are saved', async () => {
  const passenger = { firstName: 'Ada', lastName: 'Moreno', phoneCountryCode: '+1', phoneNumber: '2125550148' };
  const change = jest.fn();
  render(
    <ThemeProvider>
      <PassengerSection passenger={{ ...passenger, email: '', weight: '' }} onChange={change} />
    </ThemeProvider>,
  );
  const findFirstName = () => screen.findByRole('textbox', { name: 'First name' });
  const open = () => fireEvent.click(screen.getByText('Ada Moreno'));
  const seeClosed = () => waitFor(() => expect(screen.queryByRole('textbox')).toBeNull());
  open();
  fireEvent.change(await findFirstName(), { target: { value: 'Noor' } });
  expect(screen.queryByText('Not saved yet')).toBeNull();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await seeClosed();
  open();
  expect(await findFirstName()).toHaveProperty('value', 'Noor');
  screen.getByText('Not saved yet');
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(change).toHaveBeenCalledWith({ ...passenger, firstName: 'Noor' }));
  await seeClosed();
  open();
  expect(await findFirstName()).toHaveProperty('value', 'Ada');
});

test.each(['44', ' +44 ', '0044'])('a visitor’s country code may be typed as “%s”', async (code) => {
  const change = jest.fn();
  const passenger = {
    firstName: 'Zoë',
    lastName: 'Hill',
    phoneCountryCode: '+1',
    phoneNumber: '7911 123456',
    email: '',
    weight: '',
  };
  render(
    <ThemeProvider>
      <PassengerSection passenger={passenger} onChange={change} />
    </ThemeProvider>,
  );
  fireEvent.click(screen.getByText('Zoë Hill'));
  fireEvent.change(await screen.findByRole('textbox', { name: 'Code' }), { target: { value: code } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(change).toHaveBeenCalledWith(expect.objectContaining({ phoneCountryCode: '+44' })));
});
