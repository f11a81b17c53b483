/*
 * Tests what a booked stay tells its guest about money, and what can still be done with it:
 * totals, refunds, cancellations, changes and requests whose answer was lost. Small parts are
 * rendered by themselves, while whole screens run on a store whose faked fetcher plays the server.
 * The cases start from one confirmed booking and spread over it the fields that matter. Where it
 * counts whether a stay is ahead or over, its dates lie in 2099 or 2020, so that the day of the
 * run makes no difference.
 */
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import { refreshOldQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate, navigationRef } from '@core/services/navigation/navigation-ref';
import { saveAttempt } from '@core/services/submission/open-attempts';
import type { OpenAttempt } from '@core/services/submission/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { HotelBookingRecord, HotelRefund } from '@travel/hotels/types';
import type { TripFlightBooking } from '@travel/trips/types';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { FlightBooking } from '../../parts/booking-cards';
import { RefundLines } from './parts/HotelCancelSheet';
import { HotelPayment } from './parts/HotelPayment';
import { getRefundLines } from './rules';
import AllBookingsScreen from './screens/AllBookingsScreen';
import HotelBookingScreen from './screens/HotelBookingScreen';
import HotelChangeScreen from './screens/HotelChangeScreen';

/**
 * Leaves out price, payment type and guests on purpose: a case that doesn’t add them shows what
 * the screens do without them.
 */
const booking: HotelBookingRecord = {
  quoteId: 'q1',
  status: 'CONFIRMED',
  hotelName: 'The Alder',
  checkInDate: '2027-03-01',
  checkOutDate: '2027-03-03',
};
/**
 * The amounts differ, 500 in dollars and 460 in euros, so that a total gives away which of them
 * was used.
 */
const priceDetails = { currencyCode: 'EUR', usdAmounts: { total: 500 }, foreignAmounts: { total: 460 } };
const inEuros = { totalAmount: 460, totalCurrency: 'EUR', totalCashCharged: 460, totalCashChargedCurrency: 'EUR' };

// Each pattern is the start of the total’s accessible name, and `undefined` means that nothing at
// all is rendered. A price without a charge is told in dollars, $500.00, but what the property
// collected is told in its own currency, €460.00. "Total paid" takes a charge or PAY_NOW; an
// unknown payment type falls back to plain "Total".
test.each<[string, Partial<HotelBookingRecord>, RegExp | undefined]>([
  ['a charge in another currency', { priceDetails, aggregatePaymentDetails: inEuros }, /^Total paid €460\.00/],
  ['a price without a charge', { priceDetails }, /^Total \$500\.00/],
  ['a price that is paid at once', { priceDetails, paymentType: 'PAY_NOW' }, /^Total paid \$500\.00/],
  ['terms that nobody knows', { priceDetails, paymentType: 'ON_ARRIVAL' as never }, /^Total \$500\.00/],
  ['a charge without a price', { aggregatePaymentDetails: inEuros }, /^Total paid €460\.00/],
  ['nothing about money', {}, undefined],
  ['a status that nobody knows', { priceDetails, status: 'IN_REVIEW' }, undefined],
  ['a price that was never charged, because it failed', { priceDetails, status: 'FAILED' }, undefined],
  [
    'what the property collects, and no price',
    { paymentType: 'GUARANTEE', aggregatePaymentDetails: { totalAmount: 500 }, checkOutDate: '2099-03-03' },
    /^Due at property \$500\.00/,
  ],
  [
    'what the property collected, now that the stay is over',
    { paymentType: 'GUARANTEE', priceDetails, checkOutDate: '2020-01-03' },
    /^Total €460\.00/,
  ],
  [
    'what the property won’t collect, because it was canceled',
    { paymentType: 'GUARANTEE', priceDetails, status: 'EXTERNALLY_CANCELLED', checkOutDate: '2099-03-03' },
    undefined,
  ],
  [
    'a deposit that the property may keep, because it was canceled',
    { paymentType: 'DEPOSIT', priceDetails, status: 'EXTERNALLY_CANCELLED', checkOutDate: '2099-03-03' },
    /^Charged by the property See its policy/,
  ],
])('a booking with %s', async (_, fields, total) => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  const { container } = await act(async () =>
    render(
      <Provider store={store}>
        <ThemeProvider>
          <HotelPayment booking={{ ...booking, ...fields }} />
        </ThemeProvider>
      </Provider>,
    ),
  );
  // `getByRole` throws when no group matches, so it needs no `expect` around it.
  if (total) screen.getByRole('group', { name: total });
  else expect(container.textContent).toBe('');
});

// The 12 that the hotel collects is separate from what was paid here, so PAY_NOW doesn’t settle
// it. Only the checkout date decides whether it is still listed.
test.each([
  ['is due until the guests have checked out', '2099-03-03', 1],
  ['isn’t due weeks after the stay', '2020-01-03', 0],
])('the city tax of a stay that was paid here %s', async (_, checkOutDate, count) => {
  openStay({
    ...booking,
    checkOutDate,
    paymentType: 'PAY_NOW',
    priceDetails: { ...priceDetails, dueAtHotelAmount: 12 },
  });
  // The total appears once the booking has loaded. Without this wait, a count of 0 would also pass
  // on a page that is still empty.
  await screen.findByRole('group', { name: /^Total paid/ });
  expect(screen.queryAllByText('Due at property')).toHaveLength(count);
});

// A refund of 0 says nothing about a fee that the property charges itself, and this booking has
// neither a price nor a timeline that could tell it. The text therefore points to the property’s
// policy.
test('canceling a stay that is paid at the property isn’t called free when its fee is unknown', () => {
  const postPaid = { ...booking, paymentType: 'GUARANTEE' } as HotelBookingRecord;
  const refund = { totalRefundAmountUsd: 0 } as HotelRefund;
  const { container } = render(
    <ThemeProvider>
      <RefundLines booking={postPaid} refund={refund} />
    </ThemeProvider>,
  );
  expect(container.textContent).toMatch(/Charged by the property\s*See its policy/);
});

// With both amounts known, 300 in dollars and 276 in euros, the euros win. A currency without its
// own amount must not be put on the dollar figure: €300.00 would be a wrong promise.
test.each([
  ['in its own currency', { refundCurrency: 'EUR', cashRefundAmountForeign: 276 }, '€276.00'],
  ['in dollars when the amount in its currency is missing', { refundCurrency: 'EUR' }, '$300.00'],
  ['in dollars when no currency is given', {}, '$300.00'],
])('what a card gets back is told %s', (_, currency, value) => {
  const lines = getRefundLines({ totalRefundAmountUsd: 300, cashRefundAmountUsd: 300, ...currency });
  expect(lines).toEqual([{ label: 'Back to your card', value }]);
});

// Only the total of 300 is given, with no share for the card or the credits. The pattern is
// anchored at both ends, so neither a line of $0.00 nor a sentence about losing the 100 in credits
// can slip in.
test('a refund of which only the total is known isn’t told as nothing, nor as without the credits', () => {
  const paid = { ...booking, aggregatePaymentDetails: { totalAmount: 300, totalTravelCreditsUsed: 100 } };
  const { container } = render(
    <ThemeProvider>
      <RefundLines booking={paid} refund={{ totalRefundAmountUsd: 300 } as HotelRefund} />
    </ThemeProvider>,
  );
  expect(container.textContent).toMatch(/^Refund\s*\$300\.00$/);
});

// The stay used 24,180 points and 100 in hotel credit. If neither comes back, both are named; with
// 900 points back, only the credits are. A partial return is enough to drop the sentence: once 20
// of the 100 in credit come back too, the text ends with that line.
test.each([
  [{}, /The points and credits you used for this stay can’t be returned\.$/],
  [{ pointsRefundAmount: 900 }, /The credits you used for this stay can’t be returned\.$/],
  [{ pointsRefundAmount: 900, specificCreditRefundAmountUsd: 20 }, /Hotel credit returned\s*\$20\.00$/],
])('a late cancellation says what doesn’t come back besides %j', (returned, text) => {
  const paid = { ...booking, aggregatePaymentDetails: { totalPointsUsed: 24_180, specificCreditUsed: 100 } };
  const refund = { totalRefundAmountUsd: 300, cashRefundAmountUsd: 300, ...returned };
  const { container } = render(
    <ThemeProvider>
      <RefundLines booking={paid as HotelBookingRecord} refund={refund as HotelRefund} />
    </ThemeProvider>,
  );
  expect(container.textContent).toMatch(text);
});

/**
 * Every GET is answered with the same record, whatever its URL, and there is no `post`. A test
 * that needs answers by URL, or a search for rooms, builds its own store.
 */
function openStay(record: object, Screen: ComponentType<never> = HotelBookingScreen) {
  const get = async () => ({ data: record });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { HotelBooking: Screen }, { params: { quoteId: 'q1' } });
}

test('a stay’s page claims nothing about a price, refund or party that the booking leaves out', async () => {
  // An empty `priceDetails` gets past a check for the object itself, so each amount within it has
  // to be checked too.
  openStay({ ...booking, checkInDate: '2099-03-01', checkOutDate: '2099-03-03', priceDetails: {} });
  // Awaited first, because the missing texts below prove something only once the booking is on the
  // page.
  expect(await screen.findByText('Change dates or room')).toBeTruthy();
  expect(document.body.textContent).not.toMatch(/Something went wrong|Non-refundable|can’t be changed|1 adult/);
});

// March 1 is a Sunday in 2020 as well as in 2099, so the same date text fits both cases and only
// the year tells them apart.
test.each([
  ['still to come', '2099-03-03', true],
  ['over', '2020-03-03', false],
])('a stay that is %s names its year and is announced: %s, %s', async (_, checkOutDate, isAnnounced) => {
  openStay({ ...booking, checkInDate: checkOutDate.replace('03-03', '03-01'), checkOutDate });
  expect(await screen.findByText('Booked')).toBeTruthy();
  expect(screen.queryByText('Your stay is booked.') !== null).toBe(isAnnounced);
  expect(screen.getByText(`Sun, Mar 1, ${checkOutDate.slice(0, 4)}`)).toBeTruthy();
});

test('a stay promises no refund when one of its deadlines can’t be read', async () => {
  // The first step has no `before`, so nobody can tell until when the 500 would come back. The
  // second can be read, yet the page has to keep silent about refunds altogether.
  const cancellationTimeline = [{ refundAmount: 500 }, { before: '2099-02-20T00:00:00Z', refundAmount: 250 }];
  const days = { checkInDate: '2099-03-01', checkOutDate: '2099-03-03' };
  openStay({ ...booking, ...days, priceDetails: { usdAmounts: { total: 500 } }, cancellationTimeline });
  expect(await screen.findByText('Change dates or room')).toBeTruthy();
  expect(document.body.textContent).not.toMatch(/refundable|can’t be changed/);
});

test('the list of bookings is read again after a look at one of them, and after a while away from the app', async () => {
  // `get` reads this variable at each call, so assigning to it changes what the next request
  // finds.
  let hotels: object[] = [];
  const get = async () => ({ data: { hotels, flights: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  followDeviceSignals(store);
  // The booking’s own screen is left empty, since only leaving the list and coming back to it
  // matters here.
  renderScreen(store, { AllBookings: AllBookingsScreen, HotelBooking: null });
  expect(await screen.findByText('No flights or stays yet')).toBeTruthy();
  hotels = [booking];
  act(() => navigate('HotelBooking', { quoteId: 'q1' }));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByText('No flights or stays yet')).toBeNull());

  // A new name rather than a new booking: the list has to replace what it already shows.
  hotels = [{ ...booking, hotelName: 'Canal & Sand' }];
  await leaveAndReturn();
  await screen.findByText('Canal & Sand');
});

test('whoever cancels or changes a stay reads that all its rooms go, and that the ride which was booked for it stays', async () => {
  const [checkInDate, checkOutDate] = ['2099-03-01', '2099-03-03'];
  const stay = { ...booking, checkInDate, checkOutDate, numRooms: 2, tripId: 't', totalRefundAmountUsd: 100 };
  const ride = { bookingId: 'r', bookingStatus: 'booked', scheduledPickupTime: '2099-03-01T18:00:00Z' };
  const blacklaneBookings = [{ ...ride, pickupLocation: {} }];
  const days = { departureDate: checkInDate, returnDate: checkOutDate };
  // The ride hangs on the trip, not on the stay. The stay’s `tripId` of "t" is what leads from one
  // to the other.
  const trips = [{ id: 't', ...days, hotelBookings: [stay], blacklaneBookings }];
  // Only the list of trips is answered with the trip and its ride; other requests, a `post`
  // included, get the stay.
  const get = async ({ url }: { url: string }) => ({ data: url === '/travel/trips' ? { trips } : stay });
  const open = (Screen: ComponentType<never>) => {
    const store = createAppStore({ fetcher: { get, post: get }, handleError: () => {} } as unknown as ThunkExtra);
    return renderScreen(store, { HotelBooking: Screen }, { params: { quoteId: 'q1' } });
  };
  const note = 'This doesn’t change your ride for this trip.';
  const { unmount } = open(HotelBookingScreen);
  fireEvent.click(await screen.findByRole('button', { name: /^Cancel stay/ }));
  await screen.findByText(note);
  await screen.findByText('This cancels all 2 rooms.');
  // Both screens show the same note. If the first one stayed, its note could be found in place of
  // the second one’s.
  unmount();
  open(HotelChangeScreen);
  await screen.findByText(note);
});

// The two halves of the sentence come and go separately. The money drops out once a refund is on
// record, or when the property was to collect it; rebooking drops out once the stay’s dates have
// passed.
test.each([
  ['how to get the money back', {}, 'Contact us and we’ll help you rebook or get your money back.'],
  [
    'no more of the money once that is back',
    { refundDetails: { totalRefundAmountUsd: 300, cashRefundAmountUsd: 300 } },
    'Contact us and we’ll help you rebook.',
  ],
  ['nothing of money that was never paid', { paymentType: 'GUARANTEE' }, 'Contact us and we’ll help you rebook.'],
  [
    'nothing of another one once it would be over',
    { checkInDate: '2020-03-01', checkOutDate: '2020-03-03' },
    'Contact us and we’ll help you get your money back.',
  ],
])('a stay that its hotel canceled says so, and %s', async (_, fields, text) => {
  openStay({ ...booking, ...fields, status: 'EXTERNALLY_CANCELLED' });
  await screen.findByText('The Alder canceled this stay');
  await screen.findByText(text);
});

test('a stay that its hotel refused says that what was paid comes back, as its receipt does', async () => {
  // The record holds no refund, so the sentence can’t name an amount.
  openStay({ ...booking, status: 'FAILED' });
  await screen.findByText('We couldn’t complete this booking. Anything you paid comes back to you.');
});

test('a stay that was canceled elsewhere offers no other rooms', async () => {
  // The change screen is opened directly, so it has to notice the canceled status by itself.
  openStay({ ...booking, status: 'CANCELLED' }, HotelChangeScreen);
  expect(await screen.findByText('Your stay has been canceled.')).toBeTruthy();
  expect(screen.queryByText('Choose your new room')).toBeNull();
});

test('whoever chose days for which no room can be searched reads why the change has closed', async () => {
  const message = 'Choose a stay of up to 30 nights.';
  const get = async () => ({ data: { ...booking, hotelId: 'alder', numGuestAdults: 1 } });
  // The search fails with a text meant for the guest, and the toast has to carry that text instead
  // of a general one.
  const post = async () => {
    throw { status: 422, code: 'INVALID_SEARCH', message, humanReadableMessage: true };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  // The trip lies beneath the change, so that the screen has somewhere to go back to when it
  // closes itself.
  const routes = [{ name: 'Trip' }, { name: 'HotelChange', params: { quoteId: 'q1' } }];
  renderScreen(store, { Trip: null, HotelChange: HotelChangeScreen }, { routes });
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain(message));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Trip');
});

test('the rooms for a change stay open when their hotel is looked up again after hours, and can’t be', async () => {
  const searchResults = [{ hotelSuggestion: { id: 'alder', name: booking.hotelName } }];
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/locations') ? { searchResults } : { ...booking, numGuestAdults: 1 },
  }));
  // A search that never answers keeps the rooms loading, so that only the hotel’s look-up can
  // decide what happens next.
  const post = jest.fn(() => new Promise(() => {}));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const routes = [{ name: 'Trip' }, { name: 'HotelChange', params: { quoteId: 'q1' } }];
  renderScreen(store, { Trip: null, HotelChange: HotelChangeScreen }, { routes });
  await waitFor(() => expect(post).toHaveBeenCalled());
  // Clearing forgets the calls of the first load but keeps the answers. The next line then makes
  // every later GET fail as if there were no connection.
  get.mockClear();
  get.mockRejectedValue({ isAxiosError: true, request: {} });
  // Three hours ahead, 3 × 3,600,000 ms, the loaded answers count as old. Only `Date.now` is
  // faked; timers run as usual.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3 * 3_600_000);
  await act(async () => refreshOldQueries(store));
  clock.mockRestore();
  // Proves that the look-up was tried again. Without this, the last check would pass even if
  // nothing had been fetched.
  expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: expect.stringMatching(/locations$/) }));
  expect(navigationRef.getCurrentRoute()?.name).toBe('HotelChange');
});

test('a change asks how many guests there are when the booking doesn’t say', async () => {
  openStay(booking, HotelChangeScreen);
  fireEvent.click(await screen.findByRole('button', { name: 'Choose guests' }));
  // An unknown number must not be shown as one guest, as though the booking had said so. The rooms
  // come after the guest has confirmed with Done.
  expect(screen.queryByText('1 guest')).toBeNull();
  fireEvent.click(await screen.findByRole('button', { name: 'Done' }));
  expect(await screen.findByText('Choose your new room')).toBeTruthy();
});

/**
 * A request without an answer, sent just now. The times are taken when the module loads, shortly
 * before the tests run.
 */
const justSent = { idempotencyKey: 'lost', openedAt: Date.now(), lastSentAt: Date.now() };

test('a stay’s own page says that its cancellation may still be going through', async () => {
  // Saved before the screen opens, as an attempt from an earlier visit would be. Its name ends in
  // the quote id, which ties it to this stay.
  saveAttempt({ name: 'hotel-cancellation:q1', ...justSent } as OpenAttempt);
  openStay(booking);
  expect(await screen.findByText('Your cancellation may still be going through')).toBeTruthy();
});

test('the rooms for a change say that an earlier one may still be going through', async () => {
  // This name carries no quote id, unlike that of a cancellation, and still the change of a stay
  // has to warn about it.
  saveAttempt({ name: 'hotel-booking', ...justSent } as OpenAttempt);
  openStay(booking, HotelChangeScreen);
  expect(await screen.findByText('Your booking may still be going through')).toBeTruthy();
});

// Without a route there are no places to name, so the card falls back to "Your flight" and remains
// a button.
test('a booked flight whose route is missing can still be opened', () => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, {
    FlightBooking: <FlightBooking booking={{ id: 'f', status: 'CONFIRMED' } as TripFlightBooking} />,
  });
  expect(screen.getByRole('button', { name: /^Your flight\s*Booked/ })).toBeTruthy();
});
