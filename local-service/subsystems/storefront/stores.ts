import type { Point } from '@core/features/location/distance';
import type { World } from '../../kit/world.ts';
import { piece } from '../../kit/world.ts';
import { addressNear } from '../town/addresses.ts';
import { distanceKm } from '../town/geo.ts';
import { noise } from '../town/random.ts';
import { type CatalogProduct, PRODUCTS } from './products.ts';

/** Its own coordinates are the middle of the area that it delivers to. */
export interface Store extends Point {
  id: number;
  radiusKm: number;
  timeZone: string;
  /** Hours of the day; a store that never closes has 0 and 24. */
  opens: number;
  closes: number;
  soldOut: string[];
}

/** One around Ada's home and one across town. Between them, each address belongs to the nearer. */
export const STORES: readonly Store[] = [
  {
    id: 1101,
    latitude: 40.6943,
    longitude: -73.9903,
    radiusKm: 1.6,
    timeZone: 'America/New_York',
    opens: 0,
    closes: 24,
    soldOut: ['pineapple', 'oat-milk', 'lobster', 'birthday-cake', 'cherry-tomatoes', 'batteries'],
  },
  {
    id: 1202,
    latitude: 40.6943,
    longitude: -73.9643,
    radiusKm: 1.2,
    timeZone: 'America/New_York',
    opens: 0,
    closes: 24,
    soldOut: ['bananas', 'atlantic-salmon', 'sourdough-loaf', 'matcha'],
  },
];

export const storeWithId = (id: number) => STORES.find((store) => store.id === id);

/** Where a store's orders leave from. */
export function buildingOf(store: Store): Point {
  const { latitude, longitude } = addressNear(store, 0.5, `store ${store.id}`);
  return { latitude, longitude };
}

export const storeFor = (point: Point): Store | undefined =>
  STORES.filter((store) => distanceKm(store, point) <= store.radiusKm).sort(
    (one, other) => distanceKm(one, point) - distanceKm(other, point),
  )[0];

const MOST_IN_STOCK = 24;

function firstStock(store: Store, { id }: CatalogProduct): number {
  if (store.soldOut.includes(id)) return 0;
  return noise(`stock ${store.id} ${id}`, 0) < 0.05 ? 3 : MOST_IN_STOCK;
}

/** Units on the shelf, by store and product. An order takes them off. */
const stock = piece(
  'storefrontStock',
  () =>
    Object.fromEntries(
      STORES.map((store) => [
        store.id,
        Object.fromEntries(PRODUCTS.map((product) => [product.id, firstStock(store, product)])),
      ]),
    ) as Record<number, Record<string, number>>,
);

export const inStock = (world: World, storeId: number, productId: string): number =>
  stock(world)[storeId]?.[productId] ?? 0;

export function setStock(world: World, storeId: number, productId: string, units: number) {
  const shelves = stock(world)[storeId];
  if (shelves) shelves[productId] = Math.max(0, units);
}
