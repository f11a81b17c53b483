/*
 * Tests what members see and what is sent to the service when they open, change, cancel or remove
 * a booked flight, and in the checkouts and payment details around it. Each test renders a real
 * screen or part with a store whose fetcher is faked, so data runs through the app's own requests
 * and cache. The fakes answer by URL, and some read a variable that the test changes midway, to
 * play an airline or another phone that acts in the meantime. Dates lie far in the past or future
 * where a test depends on them being over or still to come.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asDollars } from '@core/services/format/money';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { timeService } from '@core/services/time/time-service';
import type { SheetHandle } from '@kit/sheets/core/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { BookedFlight } from '@travel/flights/booking-requests';
import { nonstop, segment, slice } from '@travel/flights/fixtures';
import type { FlightConditions, Slice } from '@travel/flights/types';
import { type ComponentType, createRef, type ReactNode } from 'react';
import FlightCheckoutScreen from '../flight-checkout/screens/FlightCheckoutScreen';
import { TravelCreditsProvider } from '../travel-checkout/TravelCreditsProvider';
import { Cancellation } from './parts/Cancellation';
import { FlightBookingContent } from './parts/FlightBookingContent';
import { FlightChanged } from './parts/FlightChanged';
import { ManageBookingSheet } from './parts/ManageBooking';
import { FlightPaymentRow, TransactionSection } from './parts/payment';
import { RemoveImportedFlightSheet } from './parts/RemoveImportedFlight';
import FlightBookingScreen from './screens/FlightBookingScreen';
import FlightChangeCheckoutScreen, { FlightChangeCheckoutContent } from './screens/FlightChangeCheckoutScreen';
import FlightChangeSearchScreen from './screens/FlightChangeSearchScreen';
import { getItineraryKey } from './use-look-ups';

const Stack = createNativeStackNavigator();

/**
 * Each call makes a new store, so no cached answer passes from one test to the next. Tokens are
 * set before rendering because requests may be skipped for members who aren't signed in. Errors
 * that reach handleError are dropped.
 */
function show(content: ReactNode, fetcher: object) {
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Makes RTK Query listen for the window's focus, which the test of the closing sheets uses to
  // have the booking read again.
  setupListeners(store.dispatch);
  return renderScreen(store, { Screen: content });
}

/**
 * With route as never, screens that expect different parameters fit one type. The price is that
 * params aren't checked by the compiler.
 */
type CheckoutScreen = ComponentType<{ route: never }>;

/**
 * The screen sits in a navigator but gets its route by hand, so its parameters needn't be
 * registered. The fetcher has no post: these tests only read.
 */
const showCheckout = (Screen: CheckoutScreen, params: object, get: (request: { url: string }) => Promise<object>) =>
  show(
    <WalletProvider>
      <Stack.Navigator>
        <Stack.Screen name="Checkout">{() => <Screen route={{ params } as never} />}</Stack.Screen>
      </Stack.Navigator>
    </WalletProvider>,
    { get },
  );

const flight = nonstop('JFK-LAX', '2030-03-05T09:05:00');
const booked = { id: 'b', status: 'CONFIRMED', slices: [flight] } as BookedFlight;

const FlightBooking = FlightBookingScreen as CheckoutScreen;

/**
 * The status comes from a function because the booking is read more than once. Each read calls it
 * anew, so a test can change the status, or throw, between two reads.
 */
function showBooking(readStatus: () => string, post: (request: { url: string }) => Promise<unknown>) {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/bookings/b') ? { ...booked, status: readStatus() } : {},
  });
  return show(
    <WalletProvider>
      <FlightBooking route={{ params: { bookingId: 'b' } } as never} />
    </WalletProvider>,
    { get, post },
  );
}

test('a refund that was read long ago is confirmed with a quote that is still valid', async () => {
  let quotes = 0;
  const canceled: unknown[] = [];
  const post = async ({ url, body }: { url: string; body?: unknown }) => {
    if (url.endsWith('/cancellations')) {
      canceled.push(body);
      return { data: { id: 'b', status: 'CANCELLED' } };
    }
    // Whatever isn't a cancellation is a request for a quote. Counting them gives each its own id,
    // which shows at the end which one was confirmed.
    quotes += 1;
    const refund = { refundTo: 'original_form_of_payment', refundAmount: '100.00', refundPoints: 0 };
    return { data: { ...refund, cancellationQuoteId: `quote ${quotes}`, expiresAt: `2030-01-01T00:0${quotes}:00Z` } };
  };
  const get = async () => ({ data: {} });
  const onCanceled = jest.fn();
  show(<Cancellation booking={booked} onBack={() => {}} onCanceled={onCanceled} />, { get, post });
  fireEvent.click(await screen.findByRole('checkbox'));
  fireEvent.click(screen.getByRole('button', { name: 'Cancel flight' }));
  await waitFor(() => expect(onCanceled).toHaveBeenCalled());
  // One entry only: the cancellation was sent once, with the quote that was read on confirming
  // rather than the one on display.
  expect(canceled).toEqual([{ cancellationQuoteId: 'quote 2' }]);
});

// The same note is looked for in three places: before canceling, in the checkout of a change, and
// on the page of a flight that the airline canceled.
test('a flight that is canceled or changed leaves the ride that was booked for it, which members read', async () => {
  // The trip holds a ride that stands and a stay that is canceled. The expected note names the
  // ride alone, so a canceled booking must not be mentioned as one that remains.
  const [bookedRide, canceledStay] = [
    { bookingId: 'r', bookingStatus: 'booked', scheduledPickupTime: '2030-03-05T18:00:00Z', pickupLocation: {} },
    {
      quoteId: 'h',
      hotelName: 'The Alder',
      checkInDate: '2030-03-05',
      checkOutDate: '2030-03-07',
      status: 'CANCELLED',
    },
  ];
  const days = { departureDate: '2030-03-05', returnDate: '2030-03-07' };
  const trip = { id: 't', ...days, blacklaneBookings: [bookedRide], hotelBookings: [canceledStay] };
  const offer = { offerId: 'o', changeTotalAmount: '-5.00', newTotalAmount: '250.00', slices: [flight] };
  const get = async ({ url }: { url: string }) => {
    if (url === '/travel/trips') return { data: { trips: [trip] } };
    // The checkout knows only its offer. It gets from the offer to bookingId b, from there to
    // tripId t, and so to the ride.
    if (url === '/travel/flights/bookings/b') return { data: { ...booked, tripId: 't' } };
    return { data: url === '/travel/flights/changes/o' ? { bookingId: 'b', offer } : {} };
  };
  const post = async () => ({ data: { cancellationQuoteId: 'q', refundAmount: '100.00', refundPoints: 0 } });
  const note = 'This doesn’t change your ride for this trip.';
  const cancellation = <Cancellation booking={{ ...booked, tripId: 't' }} onBack={() => {}} onCanceled={() => {}} />;
  const { unmount } = show(cancellation, { get, post });
  await screen.findByText(note);
  // Without this the note of the former step would still be on screen, and the next search would
  // find it at once.
  unmount();
  const change = showCheckout(FlightChangeCheckoutScreen, { offerId: 'o' }, get);
  await screen.findByText(note);
  change.unmount();
  const canceled = { ...booked, tripId: 't', status: 'EXTERNALLY_CANCELLED' } as BookedFlight;
  show(
    <WalletProvider>
      <FlightBookingContent booking={canceled} />
    </WalletProvider>,
    { get },
  );
  await screen.findByText(note);
});

test('whoever goes to cancel a flight that the airline has just canceled finds its page saying so', async () => {
  let status = 'CONFIRMED';
  // The request for a quote is refused, and from then on the booking reads as canceled. The error
  // has the shape that axios gives a failed response, flag included, so that it is handled as an
  // answer from the service rather than as a crash.
  const post = async () => {
    status = 'EXTERNALLY_CANCELLED';
    throw { isAxiosError: true, response: { status: 409, data: { message: 'This flight is already canceled.' } } };
  };
  showBooking(() => status, post);
  fireEvent.click(await screen.findByRole('button', { name: /^Change or cancel/ }));
  fireEvent.click(await screen.findByRole('button', { name: /^Cancel flight/ }));
  await screen.findByText(/canceled this flight$/);
  // The sheet has to go as well: its offer to cancel would contradict the page.
  await waitFor(() => expect(screen.queryByText('Cancel flight')).toBeNull());
});

test('a flight’s page says at once that it is canceled, also when it can’t be read again', async () => {
  let isCanceled = false;
  const post = async ({ url }: { url: string }) => {
    isCanceled = url.endsWith('/cancellations');
    return { data: { cancellationQuoteId: 'q', refundAmount: '100.00', refundPoints: 0, status: 'CANCELLED' } };
  };
  // Once the cancellation is sent, each read of the booking fails. The page can then learn the new
  // status only from the answer to the cancellation itself.
  const readStatus = () => {
    if (isCanceled) throw new Error('No connection');
    return 'CONFIRMED';
  };
  showBooking(readStatus, post);
  fireEvent.click(await screen.findByRole('button', { name: /^Change or cancel/ }));
  fireEvent.click(await screen.findByRole('button', { name: /^Cancel flight/ }));
  fireEvent.click(await screen.findByRole('checkbox'));
  fireEvent.click(screen.getByRole('button', { name: 'Cancel flight' }));
  // A canceled flight can't be managed, so the missing button shows that the page took the status
  // over.
  await waitFor(() => expect(screen.queryByRole('button', { name: /^Change or cancel/ })).toBeNull());
});

test('a refund in points alone is called neither none nor $0.00 where the quote doesn’t say where it goes', async () => {
  // Has no refundTo, and its amount of money is zero. Only refundPoints tells that something comes
  // back, so a check of the amount alone would report no refund.
  const quote = { cancellationQuoteId: 'q', refundAmount: '0.00', refundPoints: 8000 };
  const post = async () => ({ data: quote });
  show(<Cancellation booking={booked} onBack={() => {}} onCanceled={() => {}} />, { post });
  expect(await screen.findByText('8,000 pts')).toBeTruthy();
  // The second pattern matches a text that is exactly $0.00, as a line for the refund in money
  // would be.
  expect(screen.queryByText(/won’t get anything back|^\$0\.00$/)).toBeNull();
});

test('no refund is promised where the airline’s fee takes all that was paid', async () => {
  // Here refundTo is named although the amount is 0.00, so the destination alone must not count as
  // a promise of money.
  const quote = { refundTo: 'original_form_of_payment', refundAmount: '0.00', penaltyAmount: '150.00' };
  const post = async () => ({ data: { ...quote, cancellationQuoteId: 'q' } });
  show(<Cancellation booking={booked} onBack={() => {}} onCanceled={() => {}} />, { post });
  expect(await screen.findByText('You won’t get anything back for this flight.')).toBeTruthy();
});

test.each([
  ['changed', 'Change flight'],
  ['canceled', 'Cancel flight'],
])('the sheet in which a flight is %s closes once the airline has canceled it', async (_, step) => {
  let status = 'CONFIRMED';
  // Never answers, so the sheet stays in its step and nothing but the booking's new status can
  // close it.
  const post = () => new Promise(() => {});
  showBooking(() => status, post);
  fireEvent.click(await screen.findByRole('button', { name: /^Change or cancel/ }));
  fireEvent.click(await screen.findByRole('button', { name: new RegExp(`^${step}`) }));
  // Makes sure that the sheet is open first. Otherwise the last check, that there is no Close
  // button, would pass without proving a thing.
  await screen.findByRole('button', { name: 'Close' });
  status = 'EXTERNALLY_CANCELLED';
  // Coming back to the app is what makes the booking be read again, now with the status set above.
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByText(/canceled this flight$/);
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Close' })).toBeNull());
});

// The second value is what the service says of the offer on confirming, where it differs from what
// was reviewed. The third is how many changes may be sent.
test.each([
  ['as it was reviewed', {}, 1],
  ['for less money back', { changeTotalAmount: '-20.00' }, 0],
  ['to a later flight', { slices: [{ segments: [{ ...flight.segments[0], departingAt: '2030-03-05T21:00:00' }] }] }, 0],
])('a flight change is sent only as it was reviewed: it can be made %s', async (_, now, changes) => {
  // The reviewed offer gives 50.00 back. In the second case the service now says -20.00, so the
  // member would get 30.00 less and nothing is sent.
  const offer = { offerId: 'o', changeTotalAmount: '-50.00', newTotalAmount: '250.00', slices: [flight] };
  const read = jest.fn(async ({ url }: { url: string }) =>
    url === '/travel/flights/changes/o' ? { data: { bookingId: 'b', offer: { ...offer, ...now } } } : { data: {} },
  );
  const post = jest.fn(async () => ({ data: { status: 'PENDING' } }));
  const onCheckoutEnd = jest.fn();
  const steps = { onCheckoutStart() {}, onCheckoutEnd, onChanged() {} };
  const checkout = (
    <WalletProvider>
      <TravelCreditsProvider bookingType="FLIGHT">
        <FlightChangeCheckoutContent offer={offer as never} bookingId="b" {...steps} />
      </TravelCreditsProvider>
    </WalletProvider>
  );
  // FlightBooking is registered, though empty, so that the checkout has somewhere to go when it
  // leads back to the booking.
  show(
    <Stack.Navigator>
      <Stack.Screen name="FlightChangeCheckout">{() => checkout}</Stack.Screen>
      <Stack.Screen name="FlightBooking">{() => null}</Stack.Screen>
    </Stack.Navigator>,
    { get: read, post },
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Confirm change' }));
  // Called in all three cases, whether the change was sent or stopped, so it marks the moment at
  // which the posts can be counted.
  await waitFor(() => expect(onCheckoutEnd).toHaveBeenCalled());
  expect(post).toHaveBeenCalledTimes(changes);
  // The airline has yet to confirm it.
  expect(presentedToasts().map(({ text }) => text)).not.toContain('Your flight has been changed.');
});

test.each([
  ['another flight', slice([segment('JFK-LAX', { id: 'other' })]), 1],
  ['the same flight', flight, 0],
])('a change to %s says whether a chosen seat may be lost', async (_, changed, count) => {
  const seat = { label: 'Seat', value: '8A' };
  // Options are kept by passenger and then by segment id. A seat belongs to a segment, so it is at
  // risk when the new slices don't have that segment.
  const passengerOptions = { p: { [flight.segments[0]?.id ?? '']: { seat } } };
  const offer = { offerId: 'o', changeTotalAmount: '-5.00', newTotalAmount: '250.00', slices: [changed] };
  const get = async ({ url }: { url: string }) => {
    if (url === '/travel/flights/bookings/b') return { data: { ...booked, passengerOptions } };
    return { data: url === '/travel/flights/changes/o' ? { bookingId: 'b', offer } : {} };
  };
  showCheckout(FlightChangeCheckoutScreen, { offerId: 'o' }, get);
  await screen.findByRole('button', { name: 'Confirm change' });
  // Lets the read of the booking settle. In the case that expects no warning, the check could
  // otherwise pass before the seat is known.
  await act(async () => {});
  expect(screen.queryAllByText(/^The seats you chose may not carry over/)).toHaveLength(count);
});

test('whoever comes back to a change whose offer has expired is led to a new search', async () => {
  // The expiry in 2020 has passed on any clock, so the time needn't be faked.
  const offer = { offerId: 'o', changeTotalAmount: '-5.00', slices: [flight], expiresAt: '2020-01-01T00:00:00Z' };
  const get = async ({ url }: { url: string }) => ({
    data: url === '/travel/flights/changes/o' ? { bookingId: 'b', offer } : {},
  });
  showCheckout(FlightChangeCheckoutScreen, { offerId: 'o' }, get);
  await screen.findByRole('button', { name: 'Search again' });
  expect(screen.queryByRole('button', { name: 'Confirm change' })).toBeNull();
});

// The search is refused with a code that says the order can't be changed, for a request that still
// names a former slice. Repeating it wouldn't help, so the way out is the booking as it is now.
test('whoever searches for a change of flights that another phone has changed is led to the booking', async () => {
  const refusal = { status: 409, data: { code: 'ORDER_NOT_CHANGEABLE', message: 'This fare can’t be changed.' } };
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/bookings/b') ? booked : {} });
  const post = () => Promise.reject({ isAxiosError: true, response: refusal });
  const params = { changeType: 'BOTH', requestParams: { bookingId: 'b', slices: [{ sliceId: 'former' }] } };
  show(<FlightChangeSearchScreen route={{ params } as never} />, { get, post });
  await screen.findByRole('button', { name: 'View booking' });
});

test.each<[string, CheckoutScreen, object]>([
  ['flight', FlightCheckoutScreen, { initialCheckoutOfferId: 'o' }],
  ['change', FlightChangeCheckoutScreen, { offerId: 'o' }],
])('a %s that costs euros isn’t sold for as many dollars', async (_, Screen, params) => {
  const slices = [flight];
  const passengers = [{ id: 'p', type: 'adult' }];
  // The fare is 460.00 in EUR. Shown with a dollar sign it would be a wrong price, so both
  // checkouts must name the currency and offer no button to pay.
  const fare = { id: 'o', slices, passengers, owner: { name: 'Air' }, totalAmount: '460.00', totalCurrency: 'EUR' };
  const change = { offerId: 'o', slices, changeTotalAmount: '50.00', changeTotalCurrency: 'EUR' };
  const get = async ({ url }: { url: string }) => {
    if (url === '/travel/flights/offers/o') return { data: { ...fare, expiresAt: '2030-01-01T00:00:00Z' } };
    return { data: url === '/travel/flights/changes/o' ? { bookingId: 'b', offer: change } : {} };
  };
  showCheckout(Screen, params, get);
  expect(await screen.findByText(/charges in EUR/)).toBeTruthy();
  expect(screen.queryByRole('button', { name: /^(Book|Change) for|^Add details/ })).toBeNull();
});

test('a checkout says that the airline credits of its flight couldn’t be read', async () => {
  const offer = { id: 'o', slices: [flight], passengers: [{ id: 'p', type: 'adult' }], owner: { name: 'Air' } };
  // The fare says that credit c can be used, while the list of credits fails to load. The row has
  // to appear all the same, or the member would pay without knowing of the credit.
  const fare = { ...offer, totalAmount: '460.00', expiresAt: '2030-01-01T00:00:00Z', availableAirlineCreditIds: ['c'] };
  const get = async ({ url }: { url: string }) => {
    if (url === '/travel/flights/airline-credits') throw new Error('No connection');
    return { data: url === '/travel/flights/offers/o' ? fare : {} };
  };
  showCheckout(FlightCheckoutScreen, { initialCheckoutOfferId: 'o' }, get);
  expect(await screen.findByText('Airline credit')).toBeTruthy();
});

// Missing conditions mean that the fare's rules are unknown, not that changes are forbidden. Only
// an explicit false disables the row.
test.each<[string, FlightConditions | undefined, boolean]>([
  ['allows changes', { changeBeforeDeparture: { allowed: true } }, true],
  ['says nothing about changes', undefined, true],
  ['forbids changes', { changeBeforeDeparture: { allowed: false } }, false],
])('a flight whose fare %s can be changed: %s', async (_, conditions, canChange) => {
  const sheet = createRef<{ open: () => void }>();
  show(<ManageBookingSheet ref={sheet} booking={{ ...booked, conditions }} />, {});
  act(() => sheet.current?.open());
  const row = await screen.findByRole('button', { name: /^Change flight/ });
  // The row is there in each case; an absent aria-disabled counts as enabled.
  expect(row.getAttribute('aria-disabled') === 'true').toBe(!canChange);
});

test('of a trip that has begun, only the return can be changed', async () => {
  // One flight left in 2020 and the other leaves in 2090, so the trip has begun but isn't over,
  // whatever the real date.
  const slices = [nonstop('JFK-LAX', '2020-03-05T09:05:00'), nonstop('LAX-JFK', '2090-03-12T09:05:00')];
  const sheet = createRef<{ open: () => void }>();
  show(<ManageBookingSheet ref={sheet} booking={{ ...booked, slices } as BookedFlight} />, {});
  act(() => sheet.current?.open());
  const rows = await screen.findAllByRole('button', { name: /^Change / });
  const open = rows.filter((row) => row.getAttribute('aria-disabled') !== 'true');
  // Compares the whole list, so a further row that could still be pressed, such as one for both
  // flights, would fail the test.
  expect(open.map((row) => row.textContent)).toEqual([expect.stringContaining('Change return')]);
});

test.each([
  ['departure', ['11', '12'], '13'],
  ['return', ['5', '6'], '4'],
])('a new %s is chosen from the days that leave the other flight after or before it', async (leg, open, closed) => {
  // Holds today at February 1, 2030, shortly before the flights, so that the days in March are
  // still to come and within the calendar's reach.
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2030-02-01T12:00:00Z'));
  // Out on March 5, back on March 12. A new departure may fall on the 11th or the 12th but not the
  // 13th; a new return on the 6th or the 5th but not the 4th. The day of the other flight itself
  // stays open.
  const slices = [flight, nonstop('LAX-JFK', '2030-03-12T09:05:00')];
  const sheet = createRef<{ open: () => void }>();
  show(<ManageBookingSheet ref={sheet} booking={{ ...booked, slices } as BookedFlight} />, {});
  act(() => sheet.current?.open());
  fireEvent.click(await screen.findByRole('button', { name: `Change ${leg}` }));
  fireEvent.click(await screen.findByRole('button', { name: /^Depart/ }));
  const isOff = async (day: string) => {
    const name = new RegExp(`March ${day}, 2030`);
    return (await screen.findByRole('button', { name })).getAttribute('aria-disabled') === 'true';
  };
  expect(await Promise.all([...open, closed].map(isOff))).toEqual([false, false, true]);
  clock.mockRestore();
});

test('a flight is removed once the trips were read without it, and its page is left however the member closes the sheet', async () => {
  const sheet = createRef<SheetHandle>();
  const page = <RemoveImportedFlightSheet ref={sheet} bookingId="b" source="flight-booking-screen" />;
  let answerTrips = (_: { data: unknown }) => {};
  // Reads wait until the test answers them, and answerTrips belongs to the latest one. This holds
  // the app in the moment after the removal was sent and before the trips are known.
  const get = () => new Promise((resolve) => (answerTrips = resolve));
  const store = createAppStore({ fetcher: { get, post: async () => ({}) }, handleError() {} } as unknown as ThunkExtra);
  // Trip lies below the booking in the stack, so it is where leaving the page should lead.
  const routes = [{ name: 'Trip' }, { name: 'FlightBooking' }];
  renderScreen(store, { Trip: null, FlightBooking: page }, { routes });
  act(() => sheet.current?.open());
  fireEvent.click(await screen.findByRole('button', { name: 'Remove flight' }));
  // Gives the removal time to finish, so that the next check really shows that success isn't told
  // before the trips are back.
  await act(async () => {});
  expect(screen.queryByText('Flight removed')).toBeNull();
  answerTrips({ data: { trips: [] } });
  await screen.findByText('Flight removed');
  // The page stays while the sheet tells of the success; leaving it earlier would take the sheet
  // along.
  expect(navigationRef.getCurrentRoute()?.name).toBe('FlightBooking');
  // Escape closes the sheet without its buttons, so leaving the page has to depend on the closing
  // itself.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Trip'));
});

test('a change is recognized by the booked flights, all of them', () => {
  // Only the second segment's time varies, so a key made from the first segment or from the route
  // alone would take different itineraries for the same one.
  const connect = (at: string) => [
    slice([segment('JFK-ORD'), segment('ORD-LAX', { departingAt: at })], { comparisonKey: null }),
  ];
  const booked = getItineraryKey({ slices: connect('2026-03-05T14:00:00') });
  const [offered] = connect('2026-03-05T14:00:00');
  // The offer has a comparisonKey and the booking has none. The keys must match all the same, or a
  // change that went through would not be recognized.
  expect(getItineraryKey({ slices: [{ ...(offered as Slice), comparisonKey: 'DL123' }] })).toBe(booked);
  expect(getItineraryKey({ slices: connect('2026-03-05T17:00:00') })).not.toBe(booked);
});

test('a changed flight is shown as it is now, also before the booking has been read again', async () => {
  // The new flight leaves at 4:20 PM, while the booking that the service returns still has the one
  // of 9:05 AM. The slices that are handed over must win.
  const slices = [nonstop('JFK-LAX', '2030-03-07T16:20:00', '2030-03-07T19:40:00')];
  const get = async () => ({ data: { ...booked, tripId: 't' } });
  show(<FlightChanged bookingId="b" tripId="" slices={slices} />, { get });
  expect(await screen.findByText('4:20 PM')).toBeTruthy();
  expect(screen.getByRole('button', { name: 'View trip' })).toBeTruthy();
  expect(screen.queryByText('9:05 AM')).toBeNull();
});

test.each([['HomeTabs'], ['Trip']])(
  'Back from a changed flight leads to %s, not to the offers for the former one',
  async (origin) => {
    const store = createAppStore({ fetcher: { get: async () => ({}) }, handleError() {} } as unknown as ThunkExtra);
    const changed = <FlightChanged bookingId="b" tripId="t" slices={[flight]} />;
    // The stack as it is after a change: origin, booking, search, checkout. A plain step back
    // would end at the search, whose offers were for the former flight.
    const routes = [origin, 'FlightBooking', 'FlightChangeSearch', 'FlightChangeCheckout'].map((name) => ({ name }));
    const others = { HomeTabs: null, Trip: null, FlightBooking: null, FlightChangeSearch: null };
    renderScreen(store, { FlightChangeCheckout: changed, ...others }, { routes });
    await act(async () => navigationRef.goBack());
    // The whole stack is compared: one step back removes the three screens above the origin, not
    // only the top one.
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([origin]);
  },
);

test('amounts of nothing that come as numbers are written as amounts', () => {
  const details = { baseAmount: asDollars(0), taxAmount: asDollars(0), totalAmount: '25.00', cashCharged: '25.00' };
  const paymentMethod = { cardBrand: 'visa', cardNumberLastFour: '9910', isZelkCard: false };
  const transaction = { details, paymentMethod, date: null };
  show(<TransactionSection heading="Change" transaction={transaction} isRoundTrip={false} />, {});
  // One for the fare and one for the taxes. The 25.00 of the total that they leave over isn't put
  // down to seats and bags here.
  expect(screen.getAllByText('$0.00')).toHaveLength(2);
  expect(screen.queryByText('Seats and bags')).toBeNull();
});

test('the price details of a booking name what its seats and bags cost', () => {
  const details = { baseAmount: '185.00', taxAmount: '42.08', totalAmount: '255.08', cashCharged: '255.08' };
  const paymentMethod = { cardBrand: 'visa', cardNumberLastFour: '9910', isZelkCard: false };
  const transaction = { details, paymentMethod, date: null };
  show(<TransactionSection heading="Booking" transaction={transaction} isRoundTrip />, {});
  // The booking has no field for this amount; it is what the total leaves over: 255.08 - 185.00 -
  // 42.08 = 28.00.
  expect(screen.getByText('Seats and bags').parentElement?.textContent).toContain('$28.00');
});

// Both ways of being canceled, by the member and by the airline, need the same wording. The amount
// stays visible in each case; only the note beside it changes.
test.each([
  ['CONFIRMED', 'See the price details'],
  ['CANCELLED', 'Paid before it was canceled'],
  ['EXTERNALLY_CANCELLED', 'Paid before it was canceled'],
])('what was paid for a flight isn’t told as its price once it is canceled: %s', (status, note) => {
  const paymentDetails = { totalAmount: '460.00', cashCharged: '460.00' };
  show(<FlightPaymentRow booking={{ ...booked, status, paymentDetails } as BookedFlight} />, {});
  expect(screen.getByRole('button', { name: /\$460\.00/ }).textContent).toContain(note);
});
