/*
 * Runs the checkout from choosing extras to the receipt against a real store whose fetcher is
 * faked, so each test decides what the server answers and counts what is posted. Choices from an
 * earlier visit are put into the store as form drafts, keyed by the title of the trip, before a
 * screen or hook reads them. Bookings go through the booking hook, which setUp renders on the same
 * store as the screens. Several tests hold back an answer or change it midway, to see what is
 * shown before and after it arrives.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { saveFormDraft } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { HOUR_MS } from '@core/services/time/durations';
import { fingerprintKit } from '@platform/fingerprint';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { nonstop } from '@travel/flights/fixtures';
import { getFlightSummary } from '@travel/flights/itinerary';
import type { SeatMap } from '@travel/flights/seat-maps';
import type { FlightOffer, FlightService, Slice } from '@travel/flights/types';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { getItineraryKey } from '../flight-booking/use-look-ups';
import { flightSearchApi } from '../flight-search/requests';
import { FlightAncillaries } from './ancillaries/FlightAncillaries';
import { getExtrasCents, getOrderPrice, hasExtras, withoutSoldServices } from './rules';
import FlightCheckoutScreen from './screens/FlightCheckoutScreen';
import FlightConfirmationScreen from './screens/FlightConfirmationScreen';
import { useBookFlight } from './use-book-flight';
import { useExtras } from './use-extras';

/**
 * Makes a map with a single element. Its services are named seat_0, seat_1 and so on, and a count
 * of 0 stands for a seat that is taken.
 */
const seatMap = (type: string, services: number): SeatMap => {
  const availableServices = Array.from({ length: services }, (_, index) => ({
    id: `seat_${index}`,
    passengerId: 'p1',
    totalAmount: '28.10',
    totalCurrency: 'USD',
  }));
  // The seat sheet's test finds the radio by this designator, as "Seat 1A", and segmentId ties the
  // map to the segment with the id "s".
  return {
    id: 'm',
    segmentId: 's',
    cabins: [{ rows: [{ sections: [{ elements: [{ type, designator: '1A', availableServices }] }] }] }],
  };
};

test('an offer has extras when a bag or a free seat can be added', () => {
  const bag = (maximumQuantity: number) => ({
    availableServices: [{ id: 'bag', maximumQuantity, totalAmount: '35.00' }],
  });
  expect(hasExtras(undefined, [seatMap('seat', 1)])).toBe(false);
  expect(hasExtras({ availableServices: null }, [])).toBe(false);
  // Each of the three fails for its own reason: a bag with a maximum of 0, a seat without
  // services, and a service on something that isn't a seat.
  expect(hasExtras(bag(0), [seatMap('seat', 0), seatMap('lavatory', 1)])).toBe(false);
  expect(hasExtras(bag(1))).toBe(true);
  expect(hasExtras(bag(0), [seatMap('seat', 1)])).toBe(true);
  const services = [
    { id: 'bag', quantity: 2 },
    { id: 'seat_0', quantity: 1 },
  ];
  // In cents: 2 × 3500 for the bags plus 1 × 2810 for the seat is 9810.
  expect(getExtrasCents(bag(2), [seatMap('seat', 1)], services)).toBe(98_10);
  // Without services on the map seat_0 has no price and is dropped, while two bags still fit the
  // maximum of 2.
  expect(withoutSoldServices(bag(2), [seatMap('seat', 0)], services)).toEqual([{ id: 'bag', quantity: 2 }]);
  // Two bags exceed the maximum of 1, so the whole entry goes instead of being cut to one bag. A
  // seat has no maximum to exceed.
  expect(withoutSoldServices(bag(1), [seatMap('seat', 1)], services)).toEqual([{ id: 'seat_0', quantity: 1 }]);
});

test('seats are offered on the flights of a connection that have a seat map', async () => {
  const fly = (id: string, from: string, to: string) => ({
    id,
    origin: { iataCode: from },
    destination: { iataCode: to },
  });
  // Only the first segment has the id that the seat map names, so the second leg has nothing to
  // choose from.
  const offer = { id: 'o', slices: [{ segments: [fly('s', 'JFK', 'ORD'), fly('other', 'ORD', 'SFO')] }] };
  const chosen = { passengers: [], services: [], onPayloadReady() {} };
  render(<FlightAncillaries {...chosen} offer={offer as never} seatMaps={[seatMap('seat', 1)]} />);
  fireEvent.click(screen.getByRole('button', { name: /^Seats/ }));
  expect(await screen.findByText('JFK – ORD')).toBeTruthy();
  // Finding the first leg has shown that the sheet is open, so this absence means something.
  expect(screen.queryByText('ORD – SFO')).toBeNull();
});

test('bags join the order with "Done", not while they are chosen', async () => {
  // The bag belongs to the child and not to the first passenger, so the label has to follow
  // passengerId.
  const bag = { id: 'bag', type: 'baggage', passengerId: 'leo', maximumQuantity: 2, totalAmount: '35.00' };
  const offer = { id: 'o', slices: [], availableServices: [bag] };
  const onPayloadReady = jest.fn();
  const passengers = [
    { id: 'ada', type: 'adult' },
    { id: 'leo', type: 'child' },
  ] as never;
  const party = { passengers, services: [], onPayloadReady };
  render(<FlightAncillaries {...party} offer={offer as never} seatMaps={[]} />);
  fireEvent.click(screen.getByRole('button', { name: /^Checked bags/ }));
  // Whose they are, also before the names are typed.
  await screen.findByText('Child 1');
  fireEvent.click(screen.getByRole('button', { name: 'Increment' }));
  // The new count stays in the sheet for now; a call here would mean that each press already
  // changes the order.
  expect(onPayloadReady).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('button', { name: 'Done' }));
  // The payload names the offer as well as the services, and the quantity is 1 after one press
  // from 0.
  expect(onPayloadReady).toHaveBeenCalledWith({ selected_offers: ['o'], services: [{ id: 'bag', quantity: 1 }] });
});

test('seats are chosen again as they were when their sheet closed without "Done", until the order has some', async () => {
  const offer = { id: 'o', slices: [{ segments: [] }] } as never;
  const onPayloadReady = jest.fn();
  const party = { offer, passengers: [{ id: 'p1', type: 'adult' }] as never, seatMaps: [seatMap('seat', 1)] };
  const { rerender } = render(<FlightAncillaries {...party} services={[]} onPayloadReady={onPayloadReady} />);
  const seat = { name: /^Seat 1A/ };
  // Ends with the seat checked in both uses. While the order has no seats, the unfinished press is
  // remembered; once the order has this seat, the press that takes it off is forgotten and the
  // order's choice returns.
  async function pressAndClose() {
    fireEvent.click(screen.getByRole('button', { name: /^Seats/ }));
    fireEvent.click(await screen.findByRole('radio', seat));
    fireEvent.keyDown(document.body, { key: 'Escape' });
    // The sheet must be gone before it is opened again, or the next search could find the radio of
    // the old one and prove nothing.
    await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
    fireEvent.click(screen.getByRole('button', { name: /^Seats/ }));
    expect((await screen.findByRole('radio', seat)).getAttribute('aria-checked')).toBe('true');
  }
  await pressAndClose();
  expect(onPayloadReady).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('button', { name: 'Done' }));
  // The choice that survived the closing is what "Done" hands over, without another press on the
  // seat.
  const services = [{ id: 'seat_0', quantity: 1 }];
  expect(onPayloadReady).toHaveBeenCalledWith({ selected_offers: ['o'], services });
  // Plays the part of the parent, which passes the services back down once they are on the order.
  rerender(<FlightAncillaries {...party} services={services} onPayloadReady={onPayloadReady} />);
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  // Taken off, but not with "Done".
  await pressAndClose();
});

test('an airline credit pays for no more than the trip', () => {
  const credit = { amount: '86.20' } as never;
  // 30010 + 3500 is 33510 cents, and less the credit of 8620 that leaves 24890.
  expect(getOrderPrice('300.10', 35_00, [credit])).toMatchObject({ airlineCreditCents: 86_20, payableCents: 248_90 });
  // The credit exceeds the trip here, so only 5000 of its 8620 cents are used.
  expect(getOrderPrice('50.00', 0, [credit]).payableCents).toBe(0);
});

/**
 * The base for the offers below. Tests that render the checkout screen put in slices of their own,
 * because its header reads the first slice.
 */
const OFFER = {
  id: 'o',
  slices: [],
  passengers: [],
  owner: { name: 'United' },
  totalAmount: '300.00',
  totalCurrency: 'USD',
  totalPointsRequired: 0,
  expiresAt: '2030-01-01T00:00:00Z',
};

/**
 * Shared by offers and drafts, so that both give the same trip title and the draft is found.
 */
const TO_LOS_ANGELES = [nonstop('JFK-LAX', '2030-03-05T17:00:00')];
/**
 * Stores extras as if they had been chosen on an earlier visit. The slices must be those of the
 * offer, since the form key is built from their title; the default of none goes with OFFER.
 */
const extrasChosen = (services: FlightService[], slices: Slice[] = []) =>
  saveFormDraft({
    formKey: `FLIGHT:extras:${getFlightSummary(slices).originToDestinationTitle}`,
    values: { choice: { offerId: 'o', services }, chosenAt: Date.now() },
  });

/** Without seat maps the airline refuses to say more. */
function setUp(offer: object, seatMaps?: SeatMap[] | 'unreachable') {
  const get = async ({ url }: { url: string }) => {
    // Any address other than that of the seat maps is answered with the offer.
    if (!url.endsWith('/seat-maps')) return { data: offer };
    // This error carries no response, unlike the 404 below, so a failed load can be told from an
    // airline that has no seat maps.
    if (seatMaps === 'unreachable') throw new Error('No connection');
    if (!seatMaps) throw Object.assign(new Error('No seat maps'), { response: { status: 404 } });
    return { data: { data: seatMaps } };
  };
  // The number of calls to this mock is how the tests tell whether a flight was booked.
  const post = jest.fn().mockResolvedValue({ data: { id: 'b', status: 'IN_PROGRESS' } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  // The member is signed in before any hook or screen is rendered.
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  // The hook shares the store with whatever a test renders in the same wrapper, and its two
  // callbacks do nothing here.
  const { result } = renderHook(() => useBookFlight({ onOfferGone: () => {}, recheckPayment: async () => undefined }), {
    wrapper,
  });
  return {
    store,
    wrapper,
    post,
    // The content is spread last, so a test can replace the default itinerary. Reading
    // result.current at the call uses the hook's latest render.
    submit: (content: object) => act(() => result.current.submit({ itinerary: '', ...content } as never)),
  };
}

// The columns are the seat maps fetched at booking, the cents on the review and the bookings
// expected. A seat at 28.10 matches 2810 but not 2000, and a sold seat has no price at all.
test.each([
  ['is as it was', [seatMap('seat', 1)], 28_10, 1],
  ['costs more', [seatMap('seat', 1)], 20_00, 0],
  ['was sold', [seatMap('seat', 0)], 28_10, 0],
])('a flight whose seat %s is booked only at the price on the review', async (_, seatMaps, extrasCents, bookings) => {
  const { submit, post } = setUp(OFFER, seatMaps);
  const order = { offerId: 'o', services: [{ id: 'seat_0', quantity: 1 }] };
  await submit({ order, fare: '300.00', extrasCents, hasSeats: true });
  expect(post).toHaveBeenCalledTimes(bookings);
});

test.each([
  ['17:00', 1],
  ['14:00', 0],
])('a flight at 17:00 that left at %s on the review is booked only if that is the same', async (time, bookings) => {
  const leavingAt = (at: string) => ({ slices: [nonstop('JFK-LAX', `2030-03-05T${at}:00`)] });
  const { submit, post } = setUp({ ...OFFER, ...leavingAt('17:00') });
  // This key comes from what the member saw, while the fetcher answers with the departure at
  // 17:00. A time of 14:00 gives another key, and nothing is posted.
  const itinerary = getItineraryKey(leavingAt(time));
  await submit({ order: { offerId: 'o', services: [] }, fare: '300.00', extrasCents: 0, itinerary });
  expect(post).toHaveBeenCalledTimes(bookings);
});

test('whoever comes back to the checkout of a fare that has expired meanwhile is led to a new search', async () => {
  const leavingAt = { slices: [nonstop('JFK-LAX', '2030-03-05T17:00:00')], passengers: [{ id: 'p1', type: 'adult' }] };
  // Still valid for an hour, so the checkout first opens as usual and asks for the traveler's
  // details.
  const expiresAt = new Date(Date.now() + HOUR_MS).toISOString();
  const { store } = setUp({ ...OFFER, ...leavingAt, expiresAt });
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByText('Add details for Adult 1');
  // Only Date.now is moved, to an hour past the expiry. Timers stay real, so the screen can notice
  // by itself, for which the next line allows up to five seconds.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * HOUR_MS);
  await screen.findByText('Search again', {}, { timeout: 5000 });
  expect(screen.queryByText('Add details for Adult 1')).toBeNull();
  // The spy sits on the global Date, so the later hour would otherwise reach the tests that
  // follow.
  clock.mockRestore();
});

// The last column counts the "Try again" buttons: only a failed load can be repeated, while a sold
// seat stays sold.
test.each([
  ['couldn’t be loaded', 'unreachable' as const, /^We couldn’t load the seats you chose/, 1],
  ['was sold', [seatMap('seat', 0)], /aren’t part of this booking\./, 0],
  ['can be had', [seatMap('seat', 1)], undefined, 0],
])('whoever comes back to a checkout reads there if the chosen seat %s', async (_, seatMaps, notice, retries) => {
  const { store } = setUp({ ...OFFER, slices: TO_LOS_ANGELES }, seatMaps);
  store.dispatch(extrasChosen([{ id: 'seat_0', quantity: 1 }], TO_LOS_ANGELES));
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  // Without a notice to wait for, the seat's price shows that the extras have loaded; only then
  // can the absence of notices be checked.
  await screen.findByText(notice ?? '$28.10');
  // One pattern matches both notices, so this also fails if the two are shown together.
  expect(screen.queryAllByText(/^We couldn’t load the seats|aren’t part of this booking\./)).toHaveLength(
    notice ? 1 : 0,
  );
  expect(screen.queryAllByRole('button', { name: 'Try again' })).toHaveLength(retries);
});

test('whoever has yet to choose a seat reads that the seats couldn’t be loaded, and can try again', async () => {
  // No draft is saved here, so the message speaks of the seats for the trip and not of seats
  // already chosen.
  const { store } = setUp({ ...OFFER, slices: [nonstop('JFK-LAX', '2030-03-05T17:00:00')] }, 'unreachable');
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByText('We couldn’t load the seats for this trip.');
  expect(screen.getByRole('button', { name: 'Try again' })).toBeTruthy();
});

test('whoever comes back to an expired offer is only led to a new search, not to try its seats again', async () => {
  const slices = [nonstop('JFK-LAX', '2030-03-05T17:00:00')];
  const { store } = setUp({ ...OFFER, slices, expiresAt: '2026-01-01T00:00:00Z' }, 'unreachable');
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByRole('button', { name: 'Search again' });
  // Lets the failed seat request settle first. Without this the check could pass just because the
  // error hadn't arrived yet.
  await act(async () => {});
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
});

test('seats that couldn’t be loaded stay chosen when a bag is added', async () => {
  const bag = { id: 'bag', type: 'baggage', maximumQuantity: 2, totalAmount: '35.00' };
  const { store } = setUp({ ...OFFER, slices: TO_LOS_ANGELES, availableServices: [bag] }, 'unreachable');
  // The seat is on the order from an earlier visit, and no seat map can confirm it now.
  store.dispatch(extrasChosen([{ id: 'seat_0', quantity: 1 }], TO_LOS_ANGELES));
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByText(/^We couldn’t load the seats you chose/);
  fireEvent.click(screen.getByRole('button', { name: /^Checked bags/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Increment' }));
  fireEvent.click(screen.getByRole('button', { name: 'Done' }));
  await screen.findByText('1 bag added');
  // The notice about chosen seats still stands, so the bag was added to the seat and didn't
  // replace it.
  expect(screen.getByText(/^We couldn’t load the seats you chose/)).toBeTruthy();
});

// In the first row the seat maps load but are empty; in the second they fail. Either way the bag
// from the old fare must not be carried over.
test.each([
  ['reads that the bag they chose isn’t part of it', [], /aren’t part of this booking\.$/],
  ['books none of its bags unasked where the seats can’t be loaded', 'unreachable' as const, /the seats for this trip/],
])('whoever takes a new fare in place of an expired one %s', async (_, seatMaps, notice) => {
  const bag = { id: 'bag', type: 'baggage', maximumQuantity: 2, totalAmount: '35.00' };
  const offer = { ...OFFER, slices: TO_LOS_ANGELES, availableServices: [bag] };
  const { store } = setUp(offer, seatMaps);
  const open = (initialCheckoutOfferId: string) =>
    renderScreen(
      store,
      { FlightCheckout: FlightCheckoutScreen },
      { params: { initialCheckoutOfferId }, wrapper: WalletProvider },
    );
  // The total of $335.00 is the fare of 300.00 plus one bag at 35.00. On the second use it also
  // shows that the count began at 0, as a bag carried over would make it $370.00.
  const addBag = async () => {
    fireEvent.click(await screen.findByRole('button', { name: /^Checked bags/ }));
    fireEvent.click(await screen.findByRole('button', { name: 'Increment' }));
    fireEvent.click(screen.getByRole('button', { name: 'Done' }));
    await screen.findByText('$335.00');
  };
  const { unmount } = open('o');
  await addBag();
  // The first screen goes but the store stays, and with it the choice made for the old offer.
  unmount();

  // The fetcher answers with this same object, so changing its id turns every later answer into
  // the new fare.
  offer.id = 'newer';
  open('newer');
  await screen.findByText(notice);
  // The fare alone: the bag chosen before isn't charged.
  screen.getByText('$300.00');
  await addBag();
  // Choosing a bag anew settles the matter, so the notice goes.
  expect(screen.queryByText(/aren’t part of this booking\./)).toBeNull();
});

test('the points and the card of a flight come once it is known whether seats stand above them', async () => {
  // Replaced with the promise's resolver once the seat maps are requested, so the test decides
  // when they arrive.
  let answerSeats = (_: object) => {};
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/seat-maps')) return new Promise<object>((resolve) => (answerSeats = resolve));
    return { data: url.includes('/flights/offers/') ? { ...OFFER, slices: [nonstop('JFK-LAX', '2030-03-05')] } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByText('Seats and bags');
  // Everything else has loaded.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  // Nothing but the seat maps is still open, so it is their absence that holds this section back.
  expect(screen.queryByText('Points and credits')).toBeNull();
  // The empty list means no seats, and OFFER has no bags, so the section for extras disappears as
  // the one for points appears.
  await act(async () => answerSeats({ data: { data: [] } }));
  expect(screen.getByText('Points and credits')).toBeTruthy();
  expect(screen.queryByText('Seats and bags')).toBeNull();
});

/**
 * The id must be the same here, in the offer's list of usable credits and in the saved choice, or
 * the credit wouldn't apply.
 */
const CREDIT = { creditId: 'a', status: 'available', amount: '86.20', currency: 'USD' };

/** Opens the checkout of a trip for which an airline credit was chosen. `answer` is asked before anything else. */
function openWithAirlineCredit(answer: (url: string) => Promise<object> | undefined) {
  const offer = { ...OFFER, slices: [nonstop('JFK-LAX', '2030-03-05T17:00:00')], availableAirlineCreditIds: ['a'] };
  const get = async ({ url }: { url: string }) => {
    // Seat maps are settled at once with none, so they never hold up what these tests wait for.
    if (url.endsWith('/seat-maps')) return { data: { data: [] } };
    // Only undefined falls through to the default answers. A promise that is pending or rejected
    // is passed on, which lets a test delay or fail one request.
    return answer(url) ?? { data: url.includes('/flights/offers/') ? offer : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { originToDestinationTitle } = getFlightSummary(offer.slices);
  // Saved before the screen is rendered, under the title of the same slices as the offer, so the
  // credit is already on when the checkout opens.
  store.dispatch(
    saveFormDraft({
      formKey: `FLIGHT:airline-credits:${originToDestinationTitle}`,
      values: { choice: ['a'], chosenAt: Date.now() },
    }),
  );
  const params = { initialCheckoutOfferId: 'o' };
  renderScreen(store, { FlightCheckout: FlightCheckoutScreen }, { params, wrapper: WalletProvider });
}

test('no card pays what a chosen airline credit would while it isn’t known whether that is there', async () => {
  let credits: () => Promise<object> = () => Promise.reject(new Error('offline'));
  // The arrow function looks up credits at each request, so assigning it anew below makes the
  // retry succeed.
  openWithAirlineCredit((url) => (url.includes('airline-credits') ? credits() : undefined));
  await screen.findByText('We couldn’t check your airline credit. Try again above, or turn it off.');
  credits = async () => ({ data: [CREDIT] });
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  // 300.00 less the credit of 86.20 is 213.80.
  await screen.findByRole('button', { name: 'Book for $213.80' });
  expect(screen.queryByText(/^We couldn’t check your airline credit/)).toBeNull();
});

// Each row holds back one request by its path. The loaded credit lowers the price to 213.80, while
// the address leaves it at 300.00.
test.each([
  ['the airline credits that were chosen for it load', 'airline-credits', [CREDIT], 'Book for $213.80'],
  ['the card’s billing address loads', '/resident/unit', { uuid: 'home' }, 'Book for $300.00'],
])('a flight can’t be booked while %s', async (_, path, answer, label) => {
  let send = (_: object) => {};
  // The matching request stays pending until send is called with its answer.
  openWithAirlineCredit((url) => (url.includes(path) ? new Promise((resolve) => (send = resolve)) : undefined));
  const isBusy = async (name: string) =>
    (await screen.findByRole('button', { name })).getAttribute('aria-busy') === 'true';
  await screen.findByRole('button', { name: 'Book for $300.00' });
  // Everything else has loaded.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  // Although its label is complete, the button must stay busy while this one request is open.
  expect(await isBusy('Book for $300.00')).toBe(true);
  await act(async () => send({ data: answer }));
  expect(await isBusy(label)).toBe(false);
});

test('without a device fingerprint no flight is booked', async () => {
  // Only the next call fails, so later tests get a fingerprint again.
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockRejectedValueOnce(new Error('No fingerprint'));
  const { submit, post } = setUp(OFFER);
  const outcome = await submit({ order: { offerId: 'o', services: [] }, fare: '300.00', extrasCents: 0 });
  // Both halves matter: the caller learns of the refusal, and no request has gone out.
  expect([outcome.kind, post.mock.calls.length]).toEqual(['refused', 0]);
});

test('a bag that sold out leaves the order, also at an airline without seat maps', async () => {
  // Without seat maps as an argument their request ends in a 404. The offer that the fetcher
  // returns has no bags, unlike the one reviewed below.
  const { store, wrapper, submit, post } = setUp(OFFER);
  const bag = { id: 'bag', type: 'baggage', maximumQuantity: 2, totalAmount: '35.00' };
  const reviewed = { ...OFFER, availableServices: [bag] } as unknown as FlightOffer;
  store.dispatch(extrasChosen([{ id: 'bag', quantity: 1 }]));
  const { result, rerender } = renderHook(useExtras, { wrapper, initialProps: reviewed });
  // Submits whatever the extras hook holds at that moment, as the two presses below differ only in
  // that.
  const press = () => {
    const { services, extrasCents, hasSeats } = result.current;
    return submit({ order: { offerId: 'o', services }, fare: '300.00', extrasCents, hasSeats });
  };
  // Waits until the saved bag is priced at 3500 cents and the missing seat maps are known to mean
  // no seats.
  await waitFor(() => expect(result.current).toMatchObject({ extrasCents: 35_00, hasSeats: false }));

  const prompts: unknown[] = [];
  // Subscribed before the press, so that a prompt shown only during the submission is caught too.
  const stop = subscribeToPrompts(() => prompts.push(getPrompt()));
  await press();
  expect(prompts).toContainEqual({ kind: 'changed', message: expect.stringContaining('seats or bags have changed') });
  stop();
  expect(post).not.toHaveBeenCalled();

  // The newer offer takes the place of the reviewed one. The bag has no price in it, so it drops
  // out of the services.
  rerender(OFFER as unknown as FlightOffer);
  expect(result.current.services).toEqual([]);
  await press();
  // The first press posted nothing, so this one call belongs to the second, whose extras now agree
  // with the offer.
  expect(post).toHaveBeenCalledTimes(1);
});

test('an offer or a credit that can’t be read costs only itself', async () => {
  // The second credit has no amount, so only one of the two may come through.
  const get = async () => ({
    data: [
      { creditId: 'a', status: 'available', amount: '86.20' },
      { creditId: 'b', status: 'available' },
    ],
  });
  const flight = nonstop('JFK-LAX', '2030-03-05T09:05:00');
  // The origin keeps just its airport code, to see what stands in for the city's name.
  const slices = [{ ...flight, origin: { iataCode: 'JFK' } }];
  const post = async () => ({
    data: {
      offers: [
        { ...OFFER, slices },
        { ...OFFER, slices, owner: null },
      ],
    },
  });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { getAirlineCredits, searchFlights } = flightSearchApi.endpoints;
  await act(async () => {
    // The unwrap call throws if the request fails as a whole, so one unreadable entry can't pass
    // for an empty result.
    expect(await store.dispatch(getAirlineCredits.initiate()).unwrap()).toHaveLength(1);
    const { offers } = await store.dispatch(searchFlights.initiate({ isMember: true } as never)).unwrap();
    expect(offers).toHaveLength(1);
    // The review's title names the cities.
    expect(offers[0]?.slices[0].origin.cityName).toBe('JFK');
  });
});

test('the receipt of a flight says nothing of its booking before that is read', async () => {
  let answer = (_: object) => {};
  // The booking stays unread until the test resolves it, which leaves time to look at the receipt
  // before that.
  const get = () => new Promise((resolve) => (answer = resolve));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { FlightConfirmationScreen }, { params: { bookingId: 'b' } });
  await screen.findByText('Your flight');
  // Until the status is known the title stays neutral, since the booking might turn out to be
  // confirmed already.
  expect(screen.queryByText('Confirming your booking')).toBeNull();
  await act(async () => answer({ data: { id: 'b', status: 'CONFIRMED' } }));
  await screen.findByText('Booking confirmed');
});

test('the receipt of a flight that has been canceled since it was first seen says so', async () => {
  // Read anew at each request, so the change below reaches only what is fetched after it.
  let status = 'CONFIRMED';
  const get = async () => ({ data: { id: 'b', status } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  // Both visits use the same store, so the second would still say "Booking confirmed" if it relied
  // on what the first one had fetched.
  const open = () => renderScreen(store, { FlightConfirmationScreen }, { params: { bookingId: 'b' } });
  const { unmount } = open();
  await screen.findByText('Booking confirmed');
  unmount();
  status = 'EXTERNALLY_CANCELLED';
  // As by the link in the email about the booking.
  open();
  await screen.findByText('Booking canceled');
});
