import { placementsApi } from '@core/features/placements/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { fitnessApi, type NearbyClassesArgs } from './requests';
import type { FitnessBrandGroup } from './types';

const { endpoints } = fitnessApi;
const locations = (): FitnessBrandGroup['locations'] => [
  { location: { zelkLocationId: 'studio', isFavorite: false }, classes: [] },
];
const args: NearbyClassesArgs = { brand: 'all', startDateTime: '2026-03-01T12:00:00.000Z' };

function setUp(put: jest.Mock) {
  const get = jest.fn(async (_: FetcherRequest) => ({
    data: {
      locationsByBrand: [
        { brand: 'y7', locations: locations() },
        { brand: 'barrys', locations: locations() },
      ],
    },
  }));
  const store = createAppStore({ fetcher: { get, put }, handleError: jest.fn() } as unknown as ThunkExtra);
  const favorites = () =>
    endpoints.getNearbyFitnessClasses
      .select(args)(store.getState())
      .data?.locationsByBrand.map((group) => group.locations[0]?.location.isFavorite);
  return { store, get, favorites };
}

test.each([
  [{}, [true, false]],
  [{ isInOffers: true }, [true, true]],
])('a favorite with %j shows at once and goes back when the request fails', async (option, expected) => {
  let fail = () => {};
  const answer = new Promise((_, reject) => (fail = () => reject(new Error('offline'))));
  const { store, favorites } = setUp(jest.fn(() => answer));
  await store.dispatch(endpoints.getNearbyFitnessClasses.initiate(args));
  const change = { locationId: 'studio', isFavorite: true, params: args, ...option };
  const request = store.dispatch(endpoints.toggleFavoriteLocation.initiate(change));
  expect(favorites()).toEqual(expected);
  fail();
  await request;
  expect(favorites()).toEqual([false, false]);
});

test('a saved favorite reloads the lists that show it', async () => {
  const { store, get } = setUp(jest.fn(async () => ({ data: {} })));
  await store.dispatch(endpoints.getNearbyFitnessClasses.initiate(args));
  const change = { locationId: 'studio', isFavorite: true, params: args };
  await store.dispatch(endpoints.toggleFavoriteLocation.initiate(change));
  await Promise.resolve();
  expect(get).toHaveBeenCalledTimes(2);
});

test('a class at a studio in an unknown time zone has its place, without the zone', async () => {
  const { store, get } = setUp(jest.fn());
  const location = { name: 'Form', timezone: 'America/Atlantis' };
  get.mockResolvedValue({ data: { brand: 'y7', summaryDetails: {}, location } } as never);
  const { data } = await store.dispatch(endpoints.getFitnessClassById.initiate({ zelkClassId: 'y7=1' }));
  expect(data).toMatchObject({ locationName: 'Form', locationTz: undefined });
});

test('an id from a link stays one part of the path, and an empty one sends nothing', async () => {
  const { store, get } = setUp(jest.fn());
  const details = { data: { brand: 'y7', summaryDetails: {} } };
  get.mockResolvedValue(details as never);
  const load = (zelkClassId: string) => store.dispatch(endpoints.getFitnessClassById.initiate({ zelkClassId }));
  await load('y7=1/../../wallet?x=%');
  expect(get.mock.calls[0]?.[0].url).toBe('/fitness/classes/y7%3D1%2F..%2F..%2Fwallet%3Fx%3D%25/details');
  jest.spyOn(console, 'error').mockImplementation();
  await load('').catch(() => undefined);
  expect(get).toHaveBeenCalledTimes(1);
});

test('a studio’s classes and the member’s bookings are in order of their start, however the service lists them', async () => {
  const { store, get } = setUp(jest.fn());
  const rows = ['2031-03-05T13:00:00Z', '2031-03-05T07:00:00-05:00'].map((startDateTime) => ({
    zelkClassId: startDateTime,
    brand: 'y7',
    summaryDetails: { startDateTime },
  }));
  const idsOf = (list?: { zelkClassId: string }[]) => list?.map(({ zelkClassId }) => zelkClassId);
  const inOrder = ['2031-03-05T07:00:00-05:00', '2031-03-05T13:00:00Z'];
  get.mockResolvedValueOnce({ data: { classes: rows } } as never);
  const classes = endpoints.getFitnessClassesByMerchantCatalogId.initiate({ merchantCatalogId: 'c' });
  expect(idsOf((await store.dispatch(classes)).data)).toEqual(inOrder);
  get.mockResolvedValue({ data: rows } as never);
  const { getFitnessClassBookingsV2: bookings } = endpoints;
  expect(idsOf((await store.dispatch(bookings.initiate(undefined))).data)).toEqual(inOrder);
  // These are asked for in another order.
  const latest = bookings.initiate({ sortBy: 'bookingCreationTime' });
  expect(idsOf((await store.dispatch(latest)).data)).toEqual(idsOf(rows));
});

test('a canceled class frees its spot in the offers that show it, and no other offers are read again', async () => {
  const { getRankedOffers } = placementsApi.endpoints;
  const offerOf = (model: string) => ({
    merchant: { zelkMerchantName: model },
    categoryDetails: model === 'TOP_FITNESS' ? { fitness: [{ zelkClassId: 'y7=1', availableSpots: 0 }] } : {},
  });
  const post = jest.fn(async ({ body }: FetcherRequest) => ({
    data: { offers: [offerOf((body as { recommendationModel: string }).recommendationModel)] },
  }));
  const fetcher = { post, delete: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  await store.dispatch(getRankedOffers.initiate({ recommendationModel: 'TOP_FITNESS' }));
  await store.dispatch(getRankedOffers.initiate({ recommendationModel: 'TOP_DINING' }));
  post.mockClear();
  await store.dispatch(endpoints.cancelFitnessBooking.initiate({ bookingId: 'b', headers: {} }));
  await Promise.resolve();
  expect(post.mock.calls.map(([{ body }]) => body)).toEqual([{ recommendationModel: 'TOP_FITNESS' }]);
});
