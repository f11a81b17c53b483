import { getStore } from '@core/features/store/current-store';
import {
  fetchBestOfRestaurants,
  fetchNearbyRestaurants,
  fetchRestaurants,
  type RestaurantQuery,
} from './search-requests';

jest.mock('@core/features/store/current-store');

const get = jest.fn(async (_: { url: string }) => ({ data: { restaurants: [] } }));
jest
  .mocked(getStore)
  .mockReturnValue({ dispatch: (run: CallableFunction) => run(null, null, { fetcher: { get } }) } as never);

async function sentBy(fetch: (args: RestaurantQuery) => Promise<unknown>, args: RestaurantQuery) {
  await fetch(args);
  return decodeURIComponent(get.mock.lastCall?.[0].url.replace('/public/merchants?', '') ?? '');
}

test.each<[string, typeof fetchRestaurants, RestaurantQuery, string]>([
  [
    'empty values, 0 and false are left out',
    fetchRestaurants,
    { query: { query: '', sort_by: 'rating', cuisine: [], partySize: 2, latitude: 0, longitude: -73.9 } },
    'sort_by=rating&partySize=2&longitude=-73.9&size=10',
  ],
  [
    'a list is repeated, and a size of 0 is sent',
    fetchRestaurants,
    { query: { cuisine: ['Thai', 'BBQ'], datetime: '2026-12-17T19:30+01:00' }, numOfItems: 0 },
    'cuisine=Thai&cuisine=BBQ&datetime=2026-12-17T19:30+01:00&size=0',
  ],
  [
    'nearby sorts by distance, beside the search’s own order',
    fetchNearbyRestaurants,
    { query: { sort_by: 'rating' } },
    'sort_by=rating&sortBy=distance&size=10',
  ],
  [
    'the best ones are asked for whatever the search says',
    fetchBestOfRestaurants,
    { query: { exclusive: false } as never },
    'exclusive=true&size=10',
  ],
])('%s', async (_, fetch, args, sent) => {
  expect(await sentBy(fetch, args)).toBe(sent);
});
