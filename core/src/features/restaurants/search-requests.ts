import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { repeatKeys } from '@core/services/network/repeat-keys';
import * as s from '@core/services/network/schema';
import { type DiningCityRecord, type Restaurant, type RestaurantSearchFilters, SORT_BY_DISTANCE } from './types';

const DEFAULT_SIZE = 10;

export interface RestaurantQuery {
  query: RestaurantSearchFilters;
  numOfItems?: number;
}

const get = <Answer>(url: string, schema: s.Schema<Answer>): Promise<{ data: Answer }> =>
  getStore().dispatch(async (_: unknown, __: unknown, { fetcher, handleError }: ThunkExtra) => ({
    data: s.readResponse(schema, (await fetcher.get({ url })).data, (err) => handleError({ err })),
  }));

/** Empty texts, 0 and false say nothing, so they aren't sent. A given `size` always is. */
const paramsOf = ({ query, numOfItems = DEFAULT_SIZE }: RestaurantQuery, fixed: object = {}) => ({
  ...Object.fromEntries(Object.entries({ ...query, ...fixed }).filter(([, value]) => Boolean(value))),
  size: numOfItems,
});

const restaurantSchema = s.object<Restaurant>({
  id: s.string,
  name: s.string,
  timeSlots: s.optional(s.list(s.object({ time: s.string, bookingUrl: s.string }))),
});

export interface RestaurantPage {
  restaurants: Restaurant[];
  /** With those that couldn't be read. */
  sentCount: number;
}

const restaurantsSchema = s.counted(
  'restaurants',
  s.object<Pick<RestaurantPage, 'restaurants'>>({ restaurants: s.withDefault(s.list(restaurantSchema), []) }),
);

const citiesSchema = s.object<{ cities: DiningCityRecord[] }>({
  cities: s.withDefault(
    s.list(s.object<DiningCityRecord>({ name: s.string, latitude: s.number, longitude: s.number })),
    [],
  ),
});

const fetchMerchants = (params: Record<string, unknown>) =>
  get(`/public/merchants?${repeatKeys(params)}`, restaurantsSchema);

export const fetchRestaurants = (args: RestaurantQuery) => fetchMerchants(paramsOf(args));
export const fetchNearbyRestaurants = (args: RestaurantQuery) =>
  fetchMerchants(paramsOf(args, { sortBy: SORT_BY_DISTANCE }));
export const fetchBestOfRestaurants = (args: RestaurantQuery) => fetchMerchants(paramsOf(args, { exclusive: true }));

export const fetchDiningCities = () => get('/public/dining/cities', citiesSchema);
