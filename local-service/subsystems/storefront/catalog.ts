import type { PartnerProduct, StorefrontBundle } from '@core/features/storefront/types';
import { hasWords, wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { parseQuery, queryNumber } from '../town/query.ts';
import { BUNDLES, type Bundle } from './bundles.ts';
import { type CatalogProduct, PRODUCTS, SUBCATEGORIES } from './products.ts';
import { inStock, storeWithId } from './stores.ts';

const PARTNER = 'gopuff';

const locationId = queryNumber(z.number().int().positive());
const page = z.strictObject({
  locationId,
  zelkCategory: z.string().optional(),
  categoryKey: z.string().optional(),
  tag: z.string().optional(),
  search: z.string().optional(),
  sort: z.enum(['POPULARITY', 'PRICE_ASC', 'PRICE_DESC']).optional(),
  limit: queryNumber(z.number().int().positive().max(100)).optional(),
  offset: queryNumber(z.number().int().min(0)).optional(),
});

function requirePartner({ params }: Exchange) {
  if (params.partnerName !== PARTNER) throw refuse({ status: 404, code: 'PARTNER_NOT_FOUND' });
}

function requireStore(id: number) {
  if (!storeWithId(id)) throw refuse({ status: 404, code: 'FAILED_TO_HAVE_LOCATION_CENTER' });
  return id;
}

export const findProduct = (id: string | undefined): CatalogProduct => {
  const product = PRODUCTS.find((known) => known.id === id);
  if (!product) throw refuse({ status: 404, code: 'PRODUCT_NOT_FOUND' });
  return product;
};

export function toPartnerProduct(world: World, storeId: number, product: CatalogProduct): PartnerProduct {
  const amount = inStock(world, storeId, product.id);
  return {
    zelkProductId: product.id,
    name: product.name,
    imageUrl: product.imageUrl,
    additionalImageUrls: [],
    description: product.description,
    price: product.priceCents / 100,
    priceInPoint: product.points,
    available: amount > 0,
    amount,
    kind: product.isAlcohol ? 'alcohol' : 'grocery',
    unitSize: product.size,
    zelkCategory: product.subcategory.zelkCategory,
  };
}

/** A word as it is typed and in its other number: "cherry" finds cherries, and "candles" a candle. */
const formsOf = (word: string) => [
  word,
  word.replace(/(?<=...)y$/, 'ies'),
  word.replace(/(?<=...)ies$/, 'y'),
  word.replace(/(?<=...)e?s$/, ''),
];

const matches = (text: string, typed: string[]) =>
  hasWords(text, typed) || typed.every((word) => formsOf(word).some((form) => hasWords(text, [form])));

const textOf = ({ name, otherNames, subcategory }: CatalogProduct) =>
  `${name} ${otherNames} ${subcategory.displayName} ${subcategory.zelkCategory}`;

function browse(exchange: Exchange) {
  requirePartner(exchange);
  const query = parseQuery(page, exchange.query);
  const store = requireStore(query.locationId);
  const typed = wordsOf(query.search ?? '');
  const found = PRODUCTS.filter(
    (product) =>
      (!query.zelkCategory || product.subcategory.zelkCategory === query.zelkCategory) &&
      (!query.categoryKey || product.subcategory.id === query.categoryKey) &&
      (!query.tag || product.tags.includes(query.tag)) &&
      matches(textOf(product), typed),
  );
  // "Cheese" finds cheddar by its shelf, but after what is called cheese.
  found.sort((one, other) => Number(matches(other.name, typed)) - Number(matches(one.name, typed)));
  if (query.sort === 'PRICE_ASC') found.sort((one, other) => one.priceCents - other.priceCents);
  if (query.sort === 'PRICE_DESC') found.sort((one, other) => other.priceCents - one.priceCents);
  const { offset = 0, limit = found.length } = query;
  return {
    products: found.slice(offset, offset + limit).map((product) => toPartnerProduct(exchange.world, store, product)),
    total: found.length,
  };
}

function listProducts(exchange: Exchange) {
  requirePartner(exchange);
  const query = parseQuery(z.strictObject({ locationId, zelkProductIds: z.string().min(1) }), exchange.query);
  const store = requireStore(query.locationId);
  const ids = query.zelkProductIds.split(',');
  return PRODUCTS.filter(({ id }) => ids.includes(id)).map((product) =>
    toPartnerProduct(exchange.world, store, product),
  );
}

function readAvailability(exchange: Exchange) {
  requirePartner(exchange);
  const store = requireStore(parseQuery(z.strictObject({ locationId }), exchange.query).locationId);
  return { available: inStock(exchange.world, store, findProduct(exchange.params.zelkProductId).id) > 0 };
}

const toBundle = (world: World, store: number, { items, ...bundle }: Bundle): StorefrontBundle => ({
  ...bundle,
  bundleItems: items.map(([product, quantity]) => ({ product: toPartnerProduct(world, store, product), quantity })),
});

function listBundles(exchange: Exchange) {
  requirePartner(exchange);
  const store = requireStore(parseQuery(z.strictObject({ locationId }), exchange.query).locationId);
  return BUNDLES.map((bundle) => toBundle(exchange.world, store, bundle));
}

function findBundle(exchange: Exchange) {
  const bundle = listBundles(exchange).find(({ id }) => id === exchange.params.bundleId);
  if (!bundle) throw refuse({ status: 404, code: 'BUNDLE_NOT_FOUND' });
  return bundle;
}

function listCategories(exchange: Exchange) {
  requirePartner(exchange);
  return [
    {
      id: 'all',
      subcategories: SUBCATEGORIES.map((subcategory) => ({ ...subcategory, level: 2, hideFromUi: false })),
    },
  ];
}

const partner = '/storefront/partners/:partnerName';

export const catalogRoutes: Route[] = [
  { host: 'api', method: 'GET', path: `${partner}/categories`, handle: listCategories },
  { host: 'api', method: 'GET', path: `${partner}/catalog`, handle: browse },
  { host: 'api', method: 'GET', path: `${partner}/products`, handle: listProducts },
  { host: 'api', method: 'GET', path: `${partner}/products/:zelkProductId/availability`, handle: readAvailability },
  { host: 'api', method: 'GET', path: `${partner}/bundles`, handle: listBundles },
  { host: 'api', method: 'GET', path: `${partner}/bundles/:bundleId`, handle: findBundle },
];
