/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { shoppingPortalRoutes } from './routes.ts';

test.each([
  ['marlowe and finch', 'Marlowe & Finch'],
  ['sound crate', 'Soundcrate'],
])('a search for “%s” finds %s', (search, merchantName) => {
  const query = new URLSearchParams({ search, limit: '20', offset: '0', orderBy: 'POPULARITY' });
  const list = shoppingPortalRoutes.find(({ path }) => path.endsWith('/merchant-rewards'));
  expect(list?.handle({ query } as Exchange<never>)).toEqual({
    merchants: [expect.objectContaining({ merchantName })],
  });
});
