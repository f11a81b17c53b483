import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';

/** The images that cards fall back to when an offer has none. */
export const placementRoutes: Route[] = ['default-cover', 'default-hero'].map((name) => ({
  host: 'static',
  method: 'GET',
  path: `/content/benefits/${name}`,
  auth: false,
  handle: () => answer({ status: 302, headers: { location: pictureUrl('shop', 'street', name) } }),
}));
