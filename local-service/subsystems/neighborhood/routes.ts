import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { distanceKm } from '../town/geo.ts';
import { type Merchant, merchantsNear } from '../town/merchants.ts';
import { toMerchantEntity } from '../town/views.ts';

const point = { latitude: z.number().min(-90).max(90), longitude: z.number().min(-180).max(180) };

const mapSearch = z.strictObject({
  ...point,
  radiusKm: z.number().positive(),
  radiusType: z.enum(['small', 'medium', 'large']),
  limit: z.number().int().positive(),
  categories: z.array(z.enum(['DINING', 'PHARMACY', 'FITNESS', 'TRANSPORTATION', 'TRAVEL'])).min(1),
  sortBy: z.enum(['distance', 'relevance']),
  region: z
    .strictObject({ ...point, latitudeDelta: z.number(), longitudeDelta: z.number(), radius: z.number() })
    .optional(),
  isZelkEmployee: z.boolean(),
  partnerStatus: z.string(),
});

/** A kilometer of walking weighs as much as half a star. */
const STARS_PER_KM = 0.5;

function toMapEntity(merchant: Merchant) {
  const entity = toMerchantEntity(merchant);
  const offers = merchant.benefits.map(({ title }) => ({ title }));
  return { ...entity, entityData: { ...entity.entityData, offers } };
}

function searchMap({ body }: Exchange<z.infer<typeof mapSearch>>) {
  const categories: readonly string[] = body.categories;
  const relevance = (merchant: Merchant) => merchant.rating - STARS_PER_KM * distanceKm(body, merchant);
  const found = merchantsNear(body, body.radiusKm).filter(({ category }) => categories.includes(category));
  if (body.sortBy === 'relevance') found.sort((a, b) => relevance(b) - relevance(a));
  return { merchants: found.slice(0, body.limit).map(toMapEntity) };
}

export const neighborhoodRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/public/merchants/map-search',
    auth: false,
    body: mapSearch,
    handle: searchMap,
  },
];
