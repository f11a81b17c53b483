/** @jest-environment node */
import type { Restaurant } from '@core/features/restaurants/types';
import type { Exchange } from '../../kit/types.ts';
import { restaurantRoutes } from './routes.ts';

const search = restaurantRoutes.find(({ path }) => path === '/public/merchants');

test.each([
  ['Italian food near me', 'Italian'],
  ['sushi restaurants', 'Japanese'],
])('“%s” finds restaurants', (words, cuisine) => {
  const query = new URLSearchParams({ query: words, size: '5' });
  const answer = search?.handle({ query, now: () => new Date() } as Exchange<never>) as { restaurants: Restaurant[] };
  expect(answer.restaurants.map((restaurant) => restaurant.cuisine)).toContain(cuisine);
});
