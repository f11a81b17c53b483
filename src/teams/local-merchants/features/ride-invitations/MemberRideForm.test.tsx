/*
 * Renders the whole ride form against a real store and a fake fetcher, and drives it as a member
 * would, by clicks, keys and typed text. Fare requests hang until a test answers them, which lets
 * a test look at the form before, between and after prices. A store can be handed from one
 * rendering to the next to play a member who leaves and comes back. Navigation focus, location,
 * the map and the notice about open attempts are mocked.
 */
import { leaveAndReturn } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import type { IdTokenUser } from '@core/features/auth/types';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import { saveFormDraft } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { HOUR_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import { MemberRideForm } from './MemberRideForm';

/**
 * Jest hoists jest.mock above the declarations and lets a factory refer to outer variables whose
 * names begin with "mock", so the prefix has to stay.
 */
const mockIsFocused = jest.fn(() => true);
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  // The arrow function puts off reading mockIsFocused until a component renders. Passing it
  // directly would read the constant while the factory runs, which may be before it is set.
  useIsFocused: () => mockIsFocused(),
  // The navigation object says that the form is in front even while mockIsFocused says otherwise,
  // so booking outcomes in these tests are shown in the form and not as toasts.
  useNavigation: () => ({ isFocused: () => true, addListener: () => () => {} }),
}));
// A fixed position with its address, which the test of "My location" expects to read in the pickup
// row.
jest.mock('@core/services/utilities/use-user-location', () => ({
  useUserLocation: () => ({
    hasLocationPermission: true,
    isLoading: false,
    location: { lat: 40.69, lng: -73.99 },
    reverseGeocode: { address: { fullAddress: '48 Alder Court, Brooklyn', streetAddress: { name: '48 Alder Court' } } },
  }),
}));
jest.mock('@app/shared/maps/ride-maps', () => ({ MapPreview: () => null }));
jest.mock('@app/teams/platform/features/submission/OpenAttemptNotice', () => ({ OpenAttemptNotice: () => null }));

/**
 * place('Home', 40.7) has the address '1 Home St', which differs from the formatted home address
 * in PREFERENCES. A test that means the member's home on record has to override it.
 */
const place = (name: string, lat: number) => ({
  mainText: name,
  secondaryText: '',
  address: `1 ${name} St`,
  lat,
  lng: -74,
  types: [],
});

/**
 * Answers the preferences request. Many tests wait for this phone number to appear, as the sign
 * that the member's details have loaded.
 */
const PREFERENCES = {
  phone: '+12125550148',
  homeAddress: { street: '1 Home St', formatted: '1 Home St, Brooklyn', latitude: 40.7, longitude: -74 },
};

/**
 * Renders the form for a signed-in member. Pass the store of an earlier call as kept to open the
 * form again with its drafts. The new fetcher isn't given to a kept store, so requests then still
 * go to the earlier call's fetcher and are answered through the earlier call's answerFares.
 */
function open(
  defaultFormValues?: CarServiceConfig['defaultFormValues'],
  props: Pick<ComponentProps<typeof MemberRideForm>, 'partner' | 'defaultPickupTime' | 'formKey'> = { partner: 'lyft' },
  kept?: AppStore,
) {
  // Holds the resolver of the latest fare request alone. Before the first request it does nothing,
  // and a newer request replaces the older one's resolver.
  let answer: (response: { data: unknown }) => void = () => {};
  const send = jest.fn(({ url, params = {} }: FetcherRequest) => {
    if (url.endsWith('/fare-estimates')) {
      return new Promise((resolve) => {
        answer = resolve;
      });
    }
    // The member has 5,000 points, more than the 2,000 that a $20.00 ride takes, so points can
    // cover that ride completely.
    if (url === '/loyalty/user') {
      return Promise.resolve({ data: { availablePoints: 5000, currentTierName: 'Blue', nextTierName: null } });
    }
    // There is no card in the wallet, so a ride that costs money can't pass validation until
    // points pay for it.
    if (url === '/wallet') return Promise.resolve({ data: { creditCards: [], bankAccounts: [] } });
    // Points convert at 100 to the dollar: 2000 points are worth 20, and 10 dollars take 1000
    // points. An amount of 0 counts as not given and falls through to the last answer.
    const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
    if (pointAmount) return Promise.resolve({ data: { pointsValue: pointAmount / 100 } });
    if (dollarAmount) return Promise.resolve({ data: { pointsAmount: dollarAmount * 100 } });
    return Promise.resolve({ data: url.endsWith('/preferences') ? PREFERENCES : {} });
  });
  // One function serves both get and post, so the answers depend on the url and params and not on
  // the method.
  const extra = { fetcher: { get: send, post: send }, handleError: () => {} } as unknown as ThunkExtra;
  const store = kept ?? createAppStore(extra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // The Header stub draws the children and then the footer, because the button that books is
  // passed in as the footer.
  const { unmount: leave } = render(
    <Provider store={store}>
      <ThemeProvider>
        <WalletProvider>
          <MemberRideForm
            {...props}
            config={{
              optionalFields: { passenger: { email: true }, pickupTime: true },
              defaultFormValues,
            }}
            Header={({ footer, children }) => (
              <>
                {children}
                {footer}
              </>
            )}
            source="RIDESHARE"
            onGoBack={() => {}}
            onBooked={() => {}}
          />
        </WalletProvider>
      </ThemeProvider>
    </Provider>,
  );
  // The async act lets the promise's followers and the effects they cause finish before the test
  // looks at the page.
  return { store, send, leave, answerFares: (data: object) => act(async () => answer({ data })) };
}

// The first press comes while the fares hang, so no price and no problem are known yet. The second
// comes after an empty answer, which is a problem. "Try again" sends a new request, and its car
// has to clear the message.
test('while prices load nobody is told that there is no car, and a car that comes takes the message away', async () => {
  const { answerFares } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  const book = () => fireEvent.click(screen.getByRole('button', { name: /^Book ride/ }));
  const message = () => screen.queryByText(/no car for this ride/);
  await screen.findByText(/212.*555.*0148/);
  // Validation runs asynchronously after the click, so the press is wrapped in an async act.
  // Otherwise the check for the message would run before the form had reacted.
  await act(async () => book());
  expect(message()).toBeNull();
  await answerFares({ fareEstimates: [] });
  await act(async () => book());
  expect(message()).toBeTruthy();

  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] });
  expect(message()).toBeNull();
});

// The draft keeps the car that was chosen for the Office, while the new destination comes from the
// default values, which win over the draft. The fare for the Gym is of the same kind, and must
// still count as a new choice that gives a price.
test('so does one of the kind that was chosen for an earlier trip', async () => {
  const props = { partner: 'lyft', formKey: 'ride_invitation:lyft:code' } as const;
  const fare = { rideType: 'lyft', costToken: 'token', priceCents: 2000 };
  const { answerFares, leave, store } = open(
    { origin: place('Home', 40.7), destination: place('Office', 40.8) },
    props,
  );
  await answerFares({ fareEstimates: [fare] });
  await screen.findByRole('button', { name: 'Book for $20.00' });
  leave();
  open({ origin: place('Home', 40.7), destination: place('Gym', 40.9) }, props, store);
  // Comes from the first open, whose fetcher the kept store still uses.
  await answerFares({ fareEstimates: [] });
  fireEvent.click(screen.getByRole('button', { name: /^Book ride/ }));
  await screen.findByText(/no car for this ride/);
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await answerFares({ fareEstimates: [fare] });
  await screen.findByRole('button', { name: 'Book for $20.00' });
  expect(screen.queryByText(/no car for this ride/)).toBeNull();
});

// Goes through what may wipe an error by mistake: a new price for the same car, a page that covers
// the form for a while, a return to the app, and a list without the chosen car. Only the choice of
// another car may remove it.
test('a refusal stays after a look at another page and when the car is gone, until the member chooses another one', async () => {
  const { answerFares, send, store } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  // Without a name the press would end in validation, and the booking request that is to be
  // refused would not go out.
  act(() => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Cole' } as IdTokenUser)));
  // Keeps the usual answers, so the new implementation changes the bookings request and leaves the
  // others as they were.
  const answer = send.getMockImplementation() as (request: FetcherRequest) => Promise<never>;
  followDeviceSignals(store);
  const message = 'No such car is near you right now.';
  send.mockImplementation((request) =>
    request.url.endsWith('/bookings')
      ? Promise.reject({ status: 409, code: 'NO_CAR', message, humanReadableMessage: true })
      : answer(request),
  );
  // A free ride needs neither card nor points, so the press gets as far as the booking.
  const fare = { costToken: 'token', priceCents: 0 };
  await screen.findByText(/212.*555.*0148/);
  await answerFares({ fareEstimates: [{ ...fare, rideType: 'lyft' }] });
  fireEvent.click(await screen.findByRole('button', { name: 'Book for free' }));
  await screen.findByText(message);
  // The refusal itself makes the form read the fares again, and this answers that request.
  await answerFares({ fareEstimates: [{ ...fare, rideType: 'lyft' }] });
  // Another page lies over the form for a while, such as the wallet.
  for (const [isInFront, lastName] of [
    [false, 'Lee'],
    [true, 'Cole'],
  ] as const) {
    // Changing the mock draws nothing anew. The change of name in the store makes the form render
    // with the new focus, and the name ends as it began.
    mockIsFocused.mockReturnValue(isInFront);
    await act(async () => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName } as IdTokenUser)));
  }
  expect(screen.queryByText(message)).toBeTruthy();
  await leaveAndReturn();
  await answerFares({ fareEstimates: [{ ...fare, rideType: 'lyft_plus' }] });
  // The kept choice was 'lyft' and the list now has 'lyft_plus' alone, so no car is chosen and the
  // button has no price to show.
  await screen.findByRole('button', { name: 'Book ride' });
  expect(screen.queryByText(message)).toBeTruthy();
  fireEvent.click(screen.getByRole('radio'));
  await screen.findByRole('button', { name: 'Book for free' });
  expect(screen.queryByText(message)).toBeNull();
});

// Points are chosen for the $20.00 car, and then the $10.00 car is picked, whose price in points
// can't be had. The form has to give the reason rather than charge the card, until the member
// clears the points.
test('the card doesn’t pay in place of chosen points while nobody can say how many a ride takes', async () => {
  const { answerFares, send } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  const answer = send.getMockImplementation() as (request: FetcherRequest) => Promise<never>;
  // Fails the conversion of 10 dollars alone. The $20.00 car is still priced in points, which the
  // first half of the test needs.
  send.mockImplementation((request) =>
    request.params?.dollarAmount === 10 ? Promise.reject({ code: 'ERR_NETWORK' }) : answer(request),
  );
  const fare = { rideType: 'lyft', costToken: 'token', priceCents: 2000 };
  await answerFares({ fareEstimates: [fare, { ...fare, rideType: 'lyft_plus', priceCents: 1000 }] });
  await screen.findByText('of 2,000 points');
  // End moves the slider to its maximum, here the 2,000 points that cover the whole $20.00.
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' });
  await screen.findByRole('button', { name: 'Book for 2,000 pts' });
  fireEvent.click(screen.getByText('$10.00'));
  const reason = /^We couldn’t price your points/;
  await screen.findByText(reason);
  fireEvent.click(screen.getByText('Clear'));
  await screen.findByRole('button', { name: 'Book for $10.00' });
  expect(screen.queryByText(reason)).toBeNull();
});

// The passenger's text is there while fares load, but the query by role finds no button, so it
// can't be pressed yet. It becomes a button once the cars are in and the layout above it has
// settled.
test('a press on the passenger can’t choose a car that has just come in above them', async () => {
  const { answerFares } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  await screen.findByText(/212.*555.*0148/);
  const passenger = () => screen.queryByRole('button', { name: /555/ });
  expect(passenger()).toBeNull();
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] });
  expect(passenger()).toBeTruthy();
});

// The second answer reaches the form only if the return to the app has sent a new fare request.
// The higher price on the button shows that the old offer was replaced.
test('whoever comes back to the app gets the present price, and not one that has expired', async () => {
  const { answerFares, store } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  followDeviceSignals(store);
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'old', priceCents: 2000 }] });
  await screen.findByRole('button', { name: 'Book for $20.00' });
  await leaveAndReturn();
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'new', priceCents: 2300 }] });
  await screen.findByRole('button', { name: 'Book for $23.00' });
});

test('a member without a card isn’t asked for one any longer once points pay for the whole ride', async () => {
  const { answerFares, store } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  act(() => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Cole' } as IdTokenUser)));
  await screen.findByText(/212.*555.*0148/);
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] });
  fireEvent.click(await screen.findByRole('button', { name: 'Book for $20.00' }));
  // Compares the whole text of each alert, so another alert on the page doesn't match. find gives
  // undefined when there is none, hence toBeUndefined at the end and not toBeNull.
  const message = () => screen.queryAllByRole('alert').find((alert) => alert.textContent === 'Add a card');
  await waitFor(() => expect(message()).toBeTruthy());
  // All 2,000 points bring the card's share to nothing, so the demand for a card has to go without
  // another press.
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await screen.findByRole('button', { name: 'Book for 2,000 pts' });
  expect(message()).toBeUndefined();
});

test('a screen reader says the price of the chosen car, which stands in the button alone', async () => {
  const { answerFares } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  await answerFares({
    fareEstimates: [
      { rideType: 'lyft', costToken: 'token', priceCents: 2000 },
      { rideType: 'lyft_lux', costToken: 'token', priceCents: 5000 },
    ],
  });
  // The same words stand in the button and in the spoken message. The closest element with
  // aria-live tells the spoken one apart.
  const said = () => screen.queryAllByText(/^Book for/).find((text) => text.closest('[aria-live]'))?.textContent;
  await waitFor(() => expect(said()).toBe('Book for $20.00'));
  fireEvent.click(screen.getByRole('radio', { name: /\$50\.00/ }));
  await waitFor(() => expect(said()).toBe('Book for $50.00'));
});

// No name is dispatched at first. The price shows all the same, because the passenger is validated
// at the press. When the record gets a name, the form fills it in by itself and the message has to
// go.
test('whoever has no name on record is asked for it at the press, and no longer once it is there', async () => {
  const { answerFares, store } = open({ origin: place('Home', 40.7), destination: place('Office', 40.8) });
  await screen.findByText(/212.*555.*0148/);
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] });
  fireEvent.click(await screen.findByRole('button', { name: 'Book for $20.00' }));
  await screen.findByText('First name is required');
  act(() => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Cole' } as IdTokenUser)));
  await screen.findByText('Ada Cole');
  expect(screen.queryByText('First name is required')).toBeNull();
});

test('a name that is typed while the passenger’s sheet still opens stays', async () => {
  open();
  fireEvent.click(await screen.findByRole('button', { name: /Who’s riding\?/ }));
  const field = await screen.findByRole<HTMLInputElement>('textbox', { name: 'First name' });
  act(() => field.focus());
  fireEvent.change(field, { target: { value: 'Grace' } });
  // Waits in real time for the sheet to finish opening, since a late focus change or a second
  // mount would do its harm after the typing.
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(field.value).toBe('Grace');
  // A field that was replaced by a new one would still hold 'Grace', but outside the page. So the
  // value alone proves nothing.
  expect(field.isConnected).toBe(true);
});

// Home is also what the form picks as the pickup by itself. Once it is the destination, the pickup
// has to be empty and the sheet has to ask for it.
test('a member who goes home isn’t picked up there', async () => {
  open();
  fireEvent.click(await screen.findByRole('button', { name: /^Destination/ }));
  fireEvent.click(await screen.findByRole('button', { name: /^Home/ }));
  expect(await screen.findByRole('searchbox', { name: 'Pickup' })).toBeTruthy();
  // They may close the sheet here, and have chosen their destination all the same.
  expect(screen.getByRole('button', { name: /^Destination/ }).textContent).toContain('Home');
  expect(screen.getByRole('button', { name: /^Pickup/ }).textContent).toContain('Where from?');
});

test('a trip that lost its destination has no price', async () => {
  // Takes the address from the preferences, so that the form recognises this destination as the
  // member's home.
  const home = { ...place('Home', 40.7), address: PREFERENCES.homeAddress.formatted };
  const { answerFares } = open({ origin: place('Office', 40.6), destination: home });
  await answerFares({ fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] });
  await screen.findByRole('button', { name: 'Book for $20.00' });
  fireEvent.click(screen.getByRole('button', { name: /^Pickup/ }));
  // Whoever is picked up at home doesn't go there.
  fireEvent.click(await screen.findByRole('button', { name: /^Home/ }));
  expect(screen.getByRole('button', { name: /^Destination/ }).textContent).toContain('Where to?');
  // Without a destination the cost has to be gone too, and the label falls back to the one without
  // a price.
  expect(screen.getByText(/^Book /).textContent).toBe('Book ride');
});

test('a pickup where the member is reads as its address, since they may move on before they book', async () => {
  open();
  fireEvent.click(await screen.findByRole('button', { name: /^Pickup/ }));
  fireEvent.click(await screen.findByRole('button', { name: /^My location/ }));
  expect(screen.getByRole('button', { name: /^Pickup/ }).textContent).toContain('48 Alder Court');
});

// The zone that comes with the pickup place has to win over the phone's own, both in the fare
// request and in the label of the time field.
test('a chauffeur comes by the clocks at the pickup, wherever the phone is', async () => {
  const origin = { ...place('Hotel', 21.3), timeZone: 'Pacific/Honolulu' };
  const { send } = open(
    { origin, destination: place('Airport', 21.4) },
    { partner: 'blacklane', defaultPickupTime: Date.now() + 6 * 3_600_000 },
  );
  const asked = () => send.mock.calls.map(([request]) => request).find(({ url }) => url.endsWith('/fare-estimates'));
  await waitFor(() => expect(asked()).toBeDefined());
  // Searches the request as text, so the test doesn't depend on where in it the zone stands.
  expect(JSON.stringify(asked())).toContain('"pickupTimezone":"Pacific/Honolulu"');
  expect(screen.getByText(/M at your pickup$/)).toBeTruthy();
});

// The airport type of the pickup is what makes the form want a flight number. The ride is free, so
// no card stands in the way and the flight number is what the press fails on.
test('whoever leaves out the flight number is led to it, and no longer asked for it once it is there', async () => {
  const { answerFares, store } = open(
    { origin: { ...place('JFK', 40.6), types: ['airport'] }, destination: place('Office', 40.8) },
    { partner: 'blacklane', defaultPickupTime: Date.now() + 6 * 3_600_000 },
  );
  act(() => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Cole' } as IdTokenUser)));
  await screen.findByText(/212.*555.*0148/);
  // Blacklane's cars come under results, where Lyft's come under fareEstimates.
  await answerFares({ results: [{ rideType: 'business_class', costToken: 'token', priceCents: 0 }] });
  fireEvent.click(await screen.findByRole('button', { name: 'Book for free' }));
  await screen.findAllByText(/^Enter your flight number/);
  const field = screen.getByRole('textbox', { name: /^Flight number/ });
  await waitFor(() => expect(document.activeElement).toBe(field));
  fireEvent.change(field, { target: { value: 'UA 1234' } });
  await waitFor(() => expect(screen.queryAllByText(/^Enter your flight number/)).toEqual([]));
});

// Opened with a formKey and no offer code, so the draft keeps the passenger and the time of
// saving. The second opening gets no default places, which leaves the draft as the source of
// Clinic and Rosa.
test('a car is still for the same trip and rider after a look at another page, but not hours later', async () => {
  const fares = { fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 2000 }] };
  const props = { partner: 'lyft', formKey: 'car' } as const;
  const first = open({ origin: place('Home', 40.7), destination: place('Clinic', 40.8) }, props);
  await first.answerFares(fares);
  fireEvent.click(await screen.findByRole('button', { name: /555/ }));
  for (const [label, value] of Object.entries({ 'First name': 'Rosa', 'Last name': 'Okafor' }))
    fireEvent.change(await screen.findByLabelText(label), { target: { value } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByRole('button', { name: /^Rosa Okafor/ });
  first.leave();

  const again = open(undefined, props, first.store);
  await again.answerFares(fares);
  await screen.findByRole('button', { name: /^Rosa Okafor/ });
  screen.getByText(/Clinic/);
  again.leave();

  // Two hours are past the one hour for which such a draft counts. The clock is moved before the
  // form opens, because the age of the draft is judged once, at the first render.
  const later = Date.now() + 2 * HOUR_MS;
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(later);
  open(undefined, props, first.store);
  await screen.findByRole('button', { name: /555/ });
  // The wait for the member's own number comes first. Without it these two checks would pass on a
  // page that had not loaded yet.
  expect([screen.queryByText(/Rosa/), screen.queryByText(/Clinic/)]).toEqual([null, null]);
  // The spy sits on a shared service, so leaving it in place would keep the clock two hours ahead
  // for whatever runs next.
  clock.mockRestore();
});

test('a pickup time that the member didn’t choose follows the reservation when it is moved, and a chosen one stays', async () => {
  // Adding 24 hours gives that hour tomorrow, so the time lies ahead whenever the test runs:
  // at(18) is 6:00 PM tomorrow in the device's zone.
  const at = (hour: number) => new Date().setHours(24 + hour, 0, 0, 0);
  const formKey = 'ride_invitation:lyft:code';
  const { store, leave } = open(undefined, { partner: 'lyft', formKey, defaultPickupTime: at(18) });
  await screen.findByText(/6:00 PM/);
  leave();
  const moved = open(undefined, { partner: 'lyft', formKey, defaultPickupTime: at(20) }, store);
  await screen.findByText(/8:00 PM/);
  moved.leave();
  // Writes a chosen time straight into the draft. It differs from the default of 9:00 PM, so 7:00
  // PM has to win.
  store.dispatch(saveFormDraft({ formKey, values: { pickupTimeMs: at(19) } }));
  open(undefined, { partner: 'lyft', formKey, defaultPickupTime: at(21) }, store);
  await screen.findByText(/7:00 PM/);
});
