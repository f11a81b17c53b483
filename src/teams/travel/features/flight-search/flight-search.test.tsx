/*
 * Tests the state that FlightSearchProvider keeps for a search, the reading of search params, and
 * the origin check for links. Requests, navigation and sign-in are mocked, so the tests decide
 * what the server answers and who is signed in. To play an answer arriving, a test changes what
 * mockSearch returns and renders again through searchFor, then reads the context through
 * results().
 */
import { checkLinkParams } from '@core/services/navigation/link-params';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import { nonstop, offer } from '@travel/flights/fixtures';
import { formatFlightOffer } from '@travel/flights/offers';
import type { ReactNode } from 'react';
import { FlightSearchProvider, useFlightSearchContext } from './FlightSearchProvider';
import { flightSearchScreens } from './routes';
import { type FlightSearch, readFlightSearch } from './search-params';

const mockNavigate = jest.fn();
/**
 * Answers by default as a finished request with neither offers nor an error.
 */
const mockSearch = jest.fn((_request: object): object => ({ isFetching: false }));
/**
 * The mock factories are hoisted above the imports, and Jest lets them use outer variables only if
 * the name starts with "mock". useAuth reads this one on each call, so a test can change it before
 * rendering.
 */
let mockIsSignedIn = true;
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigate }),
}));
jest.mock('@core/services/navigation/navigation-ref', () => ({ askToSignIn: jest.fn() }));
jest.mock('@core/features/auth/selectors', () => ({ useAuth: () => ({ isAuthenticated: mockIsSignedIn }) }));
jest.mock('../travel-search/requests', () => ({ useGetAirportsQuery: () => ({}) }));
jest.mock('./requests', () => ({ useSearchFlightsQuery: (request: object) => mockSearch(request) }));

const oneWay = readFlightSearch({ origin: 'JFK', destination: 'HND', departureDate: '2026-03-05', tripId: 't1' });
// Stops the file at once if the params are refused, and narrows the type for the tests below.
if (!oneWay) throw new Error('The search was not read.');

const first = formatFlightOffer({ ...offer([nonstop('JFK-HND', '2026-03-05T09:05:00')]), id: 'first' });
/**
 * Differs from the first only by id, which is how the tests tell outbound from return.
 */
const second = { ...first, id: 'second' };

/**
 * The wrapper reads the search variable at each render, so searchFor only has to reassign it and
 * render again; the provider stays mounted and keeps its state. Call results() afresh after each
 * action, since a value taken earlier is a snapshot.
 */
function openResults(initial: FlightSearch) {
  let search = initial;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FlightSearchProvider search={search}>{children}</FlightSearchProvider>
  );
  const view = renderHook(useFlightSearchContext, { wrapper });
  return {
    results: () => view.result.current,
    select: (chosen: typeof first) => act(() => view.result.current.selectOffer(chosen)),
    searchFor(next: FlightSearch) {
      search = next;
      view.rerender();
    },
  };
}

// mockClear forgets the calls but not a value set with mockReturnValue, so tests that set one put
// the plain answer back themselves.
beforeEach(() => {
  mockNavigate.mockClear();
  mockSearch.mockClear();
  mockIsSignedIn = true;
});

test('the last flight of a trip opens checkout', () => {
  openResults(oneWay).select(first);
  expect(mockNavigate.mock.calls).toEqual([['FlightCheckout', { initialCheckoutOfferId: 'first', tripId: 't1' }]]);

  mockNavigate.mockClear();
  // With a return date the first choice is only held as the outbound offer; the second one
  // navigates, and with its own id.
  const roundTrip = openResults({ ...oneWay, returnDate: '2026-03-12' });
  roundTrip.select(first);
  expect(mockNavigate).not.toHaveBeenCalled();
  expect(roundTrip.results()).toMatchObject({ selectedOutboundOffer: { id: 'first' }, returnCabinClass: 'economy' });
  roundTrip.select(second);
  expect(mockNavigate.mock.calls).toEqual([['FlightCheckout', { initialCheckoutOfferId: 'second', tripId: 't1' }]]);
});

test('a guest signs in before choosing, and nothing of the results changes', () => {
  mockIsSignedIn = false;
  const { results, select } = openResults(oneWay);
  // Moves the state off its defaults first, so that a reset on choosing would be noticed.
  act(() => results().selectTab('business'));
  const { filterState } = results();
  select(first);
  expect(askToSignIn).toHaveBeenCalledTimes(1);
  expect(mockNavigate).not.toHaveBeenCalled();
  // toBe compares references, so even an equal copy of the filter state would fail.
  expect(results().filterState).toBe(filterState);
});

test('a look at award prices leaves the filters and the order of the cash prices as they were, and the other way round', () => {
  const { results } = openResults(oneWay);
  act(() => results().setFilters({ ...results().filterState.filters, selectedSort: 'price', showBasicFares: false }));
  act(() => results().selectTab('award'));
  expect(results().filterState.filters).toMatchObject({ selectedSort: 'points', showBasicFares: true });
  act(() => results().setAwardCabinClass('business'));
  // The stops filter is set among award prices and must still hold in the cash view, whereas the
  // sort, the basic fares and the award cabin belong to their own view.
  act(() => results().setFilters({ ...results().filterState.filters, stopsFilter: 'nonstop' }));
  act(() => results().selectTab('economy'));
  expect(results().filterState).toMatchObject({
    cabinClass: undefined,
    filters: { selectedSort: 'price', showBasicFares: false, stopsFilter: 'nonstop' },
  });
  act(() => results().selectTab('award'));
  expect(results().filterState).toMatchObject({ cabinClass: 'business', filters: { selectedSort: 'points' } });
});

test('another search starts anew and is sent once', () => {
  const { results, searchFor, select } = openResults({ ...oneWay, returnDate: '2026-03-12' });
  expect(results().refetchTrigger).toBe(0);
  select(first);
  // The new search is one-way and for award prices, so the held outbound offer must go and the tab
  // and cabin must come from the search.
  searchFor({ ...oneWay, showAwardPrice: true, awardPriceCabinClass: 'business' });
  expect(results()).toMatchObject({
    refetchTrigger: 1,
    selectedOutboundOffer: null,
    showAwardPrice: true,
    filterState: { selectedTab: 'award', cabinClass: 'business', filters: { showAwardAvailability: true } },
  });
  // The request carries the trigger as its attempt, 1 here, together with the new search.
  expect(mockSearch.mock.lastCall?.[0]).toMatchObject({ attempt: 1, origin: 'JFK', destination: 'HND' });
});

// Only an error marked as human readable shows its own message; the other gets the general text.
test.each([
  [{ code: 'NO_SALES', message: 'We don’t sell flights to Havana.', humanReadableMessage: true }, 'We don’t sell'],
  [{ code: 'SYSTEM_ERROR', message: 'null pointer' }, 'Something went wrong.'],
])('a search that ends with %j is told of once, as “%s…”', (error, told) => {
  mockSearch.mockReturnValue({ isFetching: false, isError: true, error });
  // The same error is rendered twice, yet one toast is expected.
  openResults(oneWay).searchFor(oneWay);
  mockSearch.mockReturnValue({ isFetching: false });
  expect(presentedToasts().map(({ text }) => text)).toEqual([expect.stringContaining(told)]);
  // Toasts live in a presenter outside the component, so they are dismissed here or the next row
  // would count them too.
  act(() => presentedToasts().forEach(({ key }) => void toastPresenter.dismiss(key)));
});

test('only the offers that have expired are asked about, and their open fares close with them', () => {
  jest.useFakeTimers({ now: new Date('2026-03-01T12:00:00Z') });
  const found = (expiresAt: string) => ({
    isFetching: false,
    currentData: { offers: [{ ...offer([nonstop('JFK-HND', '2026-03-05T09:05:00')]), expiresAt }] },
  });
  const old = found('2026-03-01T12:20:00Z');
  mockSearch.mockReturnValue(old);
  const { results, searchFor } = openResults(oneWay);
  act(() => results().setPreviewOffer({ groupId: 'old' } as never));
  expect(results().showExpiredAlert).toBe(false);
  // The phone has slept, and its timers with it.
  act(() => {
    // Setting the clock fires no timers. Only one second of timers then runs, so a single
    // 20-minute timer set at 12:00 wouldn't go off; expiry must be noticed from the clock itself.
    jest.setSystemTime(new Date('2026-03-01T12:20:00Z'));
    jest.advanceTimersByTime(1000);
  });
  expect(results().showExpiredAlert).toBe(true);

  // Checkout, too, can ask for others.
  mockSearch.mockReturnValue({ ...old, isFetching: true });
  // Renders the same search again, now with a request under way: the expired offers are still
  // there, but the alert must be gone.
  searchFor(oneWay);
  expect(results().showExpiredAlert).toBe(false);
  // These expire at 12:40 and the clock stands just past 12:20, so they are still valid.
  mockSearch.mockReturnValue(found('2026-03-01T12:40:00Z'));
  searchFor(oneWay);
  expect(results().showExpiredAlert).toBe(false);

  act(() => results().searchAgain());
  expect(results().previewOffer).toBeNull();
  mockSearch.mockReturnValue({ isFetching: false });
  jest.useRealTimers();
});

/**
 * A metropolitan area and an airport of the same city, which count as the same place in the table
 * below.
 */
const [newYork, kennedy] = (['metroArea', 'airport'] as const).map((type) => {
  const iataCode = type === 'airport' ? 'JFK' : 'NYC';
  return { id: iataCode, iataCode, name: iataCode, city: 'New York', country: 'US', type };
});

// In order: one airport twice, an area with its own airport, no destination, a day that February
// lacks, and no params.
test.each([
  [{ origin: 'JFK', destination: 'JFK', departureDate: '2026-03-05' }],
  [{ origin: newYork, destination: kennedy, departureDate: '2026-03-05' }],
  [{ origin: 'JFK', departureDate: '2026-03-05' }],
  [{ origin: 'JFK', destination: 'HND', departureDate: '2026-02-30' }],
  [undefined],
])('%j is no search', (params) => {
  expect(readFlightSearch(params)).toBeUndefined();
});

test('counts and dates of a link are kept within bounds', () => {
  const link = { origin: 'JFK', destination: 'HND', departureDate: '2026-03-05', returnDate: '2026-03-01' };
  // Link values are strings. 0 adults rises to 1, 99 children fall to 8, and 4 infants fall to 1.
  // A return before the departure is dropped without refusing the search.
  const search = readFlightSearch({ ...link, adults: '0', children: '99', infants: '4' });
  expect(search).toMatchObject({ adults: 1, children: 8, infants: 1 });
  expect(search?.returnDate).toBeUndefined();
});

test('the context names the provider that is missing', () => {
  // React logs an error thrown in rendering, which would clutter the output of a test that expects
  // it.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useFlightSearchContext)).toThrow(
    'useFlightSearchViewContext must be used within a FlightSearchProvider',
  );
});

test.each([
  ['jfk', 'JFK'],
  ['New York', undefined],
])('a link from “%s” opens a search from %s', (text, code) => {
  registerRoutes(flightSearchScreens);
  expect(checkLinkParams('FlightSearch', { origin: text })?.origin).toBe(code);
});
