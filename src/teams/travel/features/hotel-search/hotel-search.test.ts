import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { HotelAvailability } from '@travel/hotels/types';
import { formatFilterParamsForHotelSearch, HOTEL_DEFAULT_FILTERS, readRouteFilters } from './filters';
import { HotelRates } from './hotel-rates';
import { extendCarousel, findNearestHotelsIdsTo } from './map-carousel';
import { hotelsApi } from './requests';
import { readHotelSearch, readHotelStay } from './search-params';

/** A service whose answers a test gives in any order. */
function openSearch(rates: HotelRates, hotelIds: string[]) {
  const asked: { ids: string[]; answer: (ids: string[]) => Promise<void>; fail: (error: unknown) => Promise<void> }[] =
    [];
  const onError = jest.fn();
  const aborted = jest.fn();
  const end = rates.startSearch({
    hotelIds,
    onError,
    request(ids) {
      const { promise, resolve, reject } = Promise.withResolvers<HotelAvailability[]>();
      const settle = async () => {
        await promise.catch(() => {});
        await new Promise(process.nextTick);
      };
      asked.push({
        ids,
        answer: (priced) => {
          resolve(priced.map((hotelId) => ({ hotelId, lowestRate: { usdAmounts: { total: Number(hotelId) } } })));
          return settle();
        },
        fail: (error) => {
          reject(error);
          return settle();
        },
      });
      return { unwrap: () => promise, abort: aborted, unsubscribe() {} };
    },
  });
  return { asked, onError, aborted, end };
}

const ids = (count: number) => Array.from({ length: count }, (_, index) => String(index + 1));

describe('prices arrive in batches', () => {
  test('in any order, and a hotel that is not named has none', async () => {
    const rates = new HotelRates();
    const redraw = jest.fn();
    rates.subscribe(redraw);
    const { asked } = openSearch(rates, ids(14));
    expect(asked.map((batch) => batch.ids.length)).toEqual([4, 4, 4]);
    await asked[1]?.answer(['5', '6', '7']);
    expect(redraw).toHaveBeenCalledTimes(1);
    expect([...rates.getSnapshot().keys()]).toEqual(['5', '6', '7', '8']);
    expect(rates.getSnapshot().get('8')).toBeNull();
    expect(asked.map((batch) => batch.ids.length)).toEqual([4, 4, 4, 2]);
  });

  test('an answer for an earlier search changes nothing', async () => {
    const rates = new HotelRates();
    const first = openSearch(rates, ['1', '2']);
    const second = openSearch(rates, ['2', '3']);
    expect(first.aborted).toHaveBeenCalledTimes(1);
    await first.asked[0]?.answer(['1', '2']);
    expect(rates.getSnapshot().size).toBe(0);
    await second.asked[0]?.answer(['2']);
    expect([...rates.getSnapshot().keys()]).toEqual(['2', '3']);
    first.end();
    expect(rates.getSnapshot().size).toBe(2);
  });

  test('a failed batch leaves its hotels without a price until it is asked for again; an aborted one changes nothing', async () => {
    const rates = new HotelRates();
    const { asked, onError } = openSearch(rates, ids(8));
    await asked[0]?.fail({ name: 'AbortError' });
    expect(rates.getSnapshot().size).toBe(0);
    await asked[1]?.fail(new Error('down'));
    expect([...rates.getSnapshot().values()]).toEqual([undefined, undefined, undefined, undefined]);
    expect(onError.mock.calls).toEqual([[new Error('down'), 4]]);
    rates.retryFailed();
    expect(asked.map((batch) => batch.ids)).toEqual([ids(8).slice(0, 4), ids(8).slice(4), ids(8).slice(4)]);
    await asked[2]?.answer(['5']);
    expect([...rates.getSnapshot().values()].filter((rate) => rate === undefined)).toEqual([]);
  });
});

test('filters are read from a link and sent for the whole stay', () => {
  const filters = readRouteFilters({ amenities: 'pool,,spa', minPrice: 100, minRating: 4, sort: 'PRICE_ASCENDING' });
  expect(filters.selectedRange).toEqual({ min: 100, max: Number.POSITIVE_INFINITY });
  expect(formatFilterParamsForHotelSearch({ filters, numNights: 3 })).toEqual({
    amenities: 'pool,spa',
    minPrice: 300,
    minRating: 4,
    sort: 'PRICE_ASCENDING',
  });
  expect(formatFilterParamsForHotelSearch({ filters: HOTEL_DEFAULT_FILTERS, numNights: 3 })).toEqual({});
});

test('a link’s texts become a search, and what it can’t mean is replaced', () => {
  const today = new Date(2026, 2, 5, 23, 30);
  const stay = { checkInDate: '2026-03-07', checkOutDate: '2026-03-09' };
  expect(readHotelStay({ ...stay, numGuestAdults: '99', childrenAges: '4,x,7' }, today)).toEqual({
    ...stay,
    numGuestAdults: 16,
    numRooms: 1,
    childrenAges: [4, 7],
  });
  const twoWeeksAhead = { checkInDate: '2026-03-19', checkOutDate: '2026-03-20' };
  expect(readHotelStay({ checkInDate: '2026-03-01', checkOutDate: '2026-03-03' }, today)).toMatchObject(twoWeeksAhead);
  expect(readHotelStay({ checkInDate: '2026-03-09', checkOutDate: '2026-03-09' }, today)).toMatchObject(twoWeeksAhead);
  expect(readHotelStay({ checkInDate: '2026-03-04', checkOutDate: '2026-03-05' }, today)).toMatchObject({
    checkInDate: '2026-03-05',
    checkOutDate: '2026-03-06',
  });

  expect(readHotelSearch({ latitude: 48.85 })).toBeUndefined();
  expect(readHotelSearch({ latitude: '48.85', longitude: '2.35', listView: false })).toMatchObject({
    view: 'map',
    region: { latitude: 48.85, longitude: 2.35, radius: 5 },
  });
});

test('the cards under the map grow around the selected hotel', () => {
  const at = (id: string, longitude?: number) => ({
    id,
    ...(longitude !== undefined && { geolocation: { latitude: 0, longitude } }),
  });
  const hotels = [at('a', 0), at('b', 1), at('c', 3), at('d', 7), at('lost')];
  expect(findNearestHotelsIdsTo('a', hotels, [], 9)).toEqual(['b', 'c', 'd']);
  expect(findNearestHotelsIdsTo('lost', hotels)).toEqual([]);
  const first = extendCarousel([], 'a', hotels);
  expect(first).toEqual(['c', 'a', 'b']);
  expect(extendCarousel(first, 'a', hotels)).toBe(first);
  expect(extendCarousel(first, 'b', hotels)).toEqual(['c', 'a', 'b', 'd']);
  expect(extendCarousel([], 'a', [at('a', 0)])).toEqual(['a']);
});

test('a hotel whose price can’t be read isn’t called full', async () => {
  const hotelAvailability = [
    { hotelId: 'full', lowestRate: null },
    { hotelId: 'unclear', lowestRate: { usdAmounts: {} } },
  ];
  const fetcher = { post: async () => ({ data: { hotelAvailability } }) };
  const store = createAppStore({ fetcher } as unknown as ThunkExtra);
  const { data } = await store.dispatch(hotelsApi.endpoints.getHotelAvailability.initiate({} as never));
  expect(data).toEqual([{ hotelId: 'full', lowestRate: null }, { hotelId: 'unclear' }]);
});

test.each([
  ['sold out', [], []],
  ['unknown, when no rate can be read', [{ name: 'Queen', rates: [{ id: 'r' }] }], undefined],
])('the rooms of a hotel are %s', async (_, rooms, expected) => {
  const post = async () => ({ data: { id: 'h', name: 'Lumen', rooms } });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const request = { hotelId: 'h', isAuthenticated: false, ...readHotelStay() };
  const hotel = await store.dispatch(hotelsApi.endpoints.getHotelDetails.initiate(request)).unwrap();
  expect(hotel.rooms).toEqual(expected);
});
