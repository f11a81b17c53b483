import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import {
  getClassesByLocation,
  getFitnessRegions,
  selectClassesForSearch,
  selectHasLoadedStudios,
  selectHasNearestFitnessLocationsError,
  selectHasNearestFitnessRegionError,
  selectHasSearchedClasses,
  selectLocationsForBrandInRegion,
  selectNearestFitnessRegion,
} from './partner-store';
import { getTimeIntervalForDate } from './search-window';

const LOCATION_ID = 'loc=barrys=1=barrys';
const MONDAY = '2031-03-03';
const TUESDAY = '2031-03-04';

test('a search that is answered late doesn’t replace the classes of the day chosen after it', async () => {
  const answers: (() => void)[] = [];
  async function get({ url, params }: { url: string; params?: { startDateTime: string } }) {
    if (!url.endsWith('/classes')) return { data: { zelkLocationId: LOCATION_ID, merchantCatalogId: 'catalog' } };
    await new Promise<void>((resolve) => answers.push(resolve));
    const startDateTime = params?.startDateTime;
    return {
      data: {
        classes: [{ zelkClassId: `barrys=${startDateTime}`, brand: 'barrys', summaryDetails: { startDateTime } }],
      },
    };
  }
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const search = (day: string) =>
    store.dispatch(getClassesByLocation({ ...getTimeIntervalForDate(day), locationId: LOCATION_ID, limit: 50 }));
  const waitForRequests = async (count: number) => {
    while (answers.length < count) await new Promise((resolve) => setTimeout(resolve, 1));
  };

  const monday = search(MONDAY);
  await waitForRequests(1);
  const tuesday = search(TUESDAY);
  await waitForRequests(2);
  answers[1]?.();
  await tuesday;
  answers[0]?.();
  await monday;

  const state = store.getState();
  expect(selectClassesForSearch(state, LOCATION_ID, TUESDAY)).toHaveLength(1);
  expect([MONDAY, TUESDAY].map((day) => selectHasSearchedClasses(state, LOCATION_ID, day))).toEqual([false, true]);
});

test('a studio’s paid classes never stand in a list of its free ones', async () => {
  const startDateTime = `${MONDAY}T12:00:00Z`;
  const classes = [{ zelkClassId: 'barrys=1', brand: 'barrys', summaryDetails: { startDateTime } }];
  let isDown = false;
  async function get({ url }: { url: string }) {
    if (isDown) throw new Error('offline');
    return { data: url.endsWith('/classes') ? { classes } : { zelkLocationId: LOCATION_ID, merchantCatalogId: 'c' } };
  }
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const search = { ...getTimeIntervalForDate(MONDAY), locationId: LOCATION_ID, limit: 50 };
  const countClasses = () => selectClassesForSearch(store.getState(), LOCATION_ID, MONDAY).length;
  await store.dispatch(getClassesByLocation(search));
  isDown = true;
  await store.dispatch(getClassesByLocation({ ...search, velloraClasses: false }));
  expect(countClasses()).toBe(1);
  await store.dispatch(getClassesByLocation({ ...search, velloraClasses: true }));
  expect(countClasses()).toBe(0);
  expect(selectHasSearchedClasses(store.getState(), LOCATION_ID, MONDAY)).toBe(false);
});

test('a studio keeps its region and its classes when a record leaves out what another one says', async () => {
  const location = { zelkLocationId: LOCATION_ID, name: 'Chelsea', merchantCatalogId: 'catalog' };
  const startDateTime = `${MONDAY}T12:00:00Z`;
  const answers: Record<string, object> = {
    '/fitness/regions': { regions: [{ regionId: '1', name: 'New York' }] },
    '/fitness/regions/nearest': {},
    '/fitness/locations': { nearestLocations: [{ location }] },
    '/fitness/merchants/catalog/classes': {
      classes: [{ zelkClassId: 'barrys=1=barrys=7', brand: 'barrys', summaryDetails: { startDateTime } }],
    },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { zelkLocationId: LOCATION_ID } });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  await store.dispatch(getFitnessRegions({ brand: 'barrys' }));
  await store.dispatch(getClassesByLocation({ ...getTimeIntervalForDate(MONDAY), locationId: LOCATION_ID, limit: 50 }));
  const state = store.getState();
  expect(selectLocationsForBrandInRegion(state, 'barrys', '1', true)).toMatchObject([{ id: LOCATION_ID }]);
  expect(selectLocationsForBrandInRegion(state, 'barrys', '2', true)).toEqual([]);
  expect(selectClassesForSearch(state, LOCATION_ID, MONDAY)).toHaveLength(1);
});

test('a brand’s regions and studios stay when reading them again for a new position fails', async () => {
  const location = { zelkLocationId: LOCATION_ID, name: 'Chelsea', region: '1' };
  const regions = { regions: [{ regionId: '1', name: 'New York' }], nearestRegion: { regionId: '1' } };
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url === '/fitness/locations' ? { nearestLocations: [{ location }] } : regions,
  }));
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  await store.dispatch(getFitnessRegions({ brand: 'barrys' }));
  get.mockRejectedValue(new Error('offline'));
  await store.dispatch(getFitnessRegions({ brand: 'barrys' }));
  const state = store.getState();
  expect(selectNearestFitnessRegion(state)).toMatchObject({ name: 'New York' });
  expect(selectLocationsForBrandInRegion(state, 'barrys', '1', true)).toMatchObject([{ id: LOCATION_ID }]);
  expect([selectHasNearestFitnessRegionError(state), selectHasNearestFitnessLocationsError(state)]).toEqual([
    false,
    false,
  ]);
});

test('a link can name a brand that is also a property of every object', () => {
  const state = createAppStore({} as ThunkExtra).getState();
  expect(selectHasLoadedStudios(state, 'constructor')).toBe(false);
  expect(selectLocationsForBrandInRegion(state, 'constructor', undefined, true)).toEqual([]);
  expect(selectClassesForSearch(state, 'constructor', MONDAY)).toEqual([]);
});

test('a class counts as booked also when the bookings were read before this store was loaded', () =>
  jest.isolateModulesAsync(async () => {
    const { createAppStore: createStore } = await import('@core/features/store/create-store');
    const { fitnessApi } = await import('./requests');
    const get = async () => ({ data: [{ id: 'b', zelkClassId: 'barrys=1', summaryDetails: {} }] });
    const store = createStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
    await store.dispatch(fitnessApi.endpoints.getFitnessClassBookingsV2.initiate({ includeSoulcycle: true }));
    const { selectFitnessBookedClassesFormatted } = await import('./partner-store');
    expect(selectFitnessBookedClassesFormatted(store.getState())).toMatchObject([{ zelkClassId: 'barrys=1' }]);
  }));
