import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { offersOf } from '../placements/merchant-offers.ts';
import { placeAt, suggestPlaces } from '../places/directory.ts';
import { toSuggestion } from '../places/views.ts';
import { distanceKm } from '../town/geo.ts';
import { type Merchant, merchantsNear } from '../town/merchants.ts';
import { coordinatesQuery, parseQuery, queryNumber } from '../town/query.ts';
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
  const offers = offersOf(merchant, merchant).map(({ campaignId, routing }, index) => ({
    title: merchant.benefits[index]?.title,
    campaignId,
    routing,
  }));
  return { ...entity, entityData: { ...entity.entityData, offers } };
}

function searchMap({ body }: Exchange<z.infer<typeof mapSearch>>) {
  const categories: readonly string[] = body.categories;
  const relevance = (merchant: Merchant) => merchant.rating - STARS_PER_KM * distanceKm(body, merchant);
  const found = merchantsNear(body, body.radiusKm).filter(({ category }) => categories.includes(category));
  if (body.sortBy === 'relevance') found.sort((a, b) => relevance(b) - relevance(a));
  return { merchants: found.slice(0, body.limit).map(toMapEntity) };
}

const autocompleteQuery = z.strictObject({
  query: z.string(),
  sessionToken: z.string().min(1),
  limit: queryNumber(z.number().int().positive()),
  types: z.string().optional(),
  country: z.string().length(2).optional(),
  proximity: z
    .string()
    .regex(/^-?\d+(\.\d+)?,-?\d+(\.\d+)?$/)
    .optional(),
});

function suggestAddresses({ world, query: parameters }: Exchange) {
  const { query, limit, types, country, proximity } = parseQuery(autocompleteQuery, parameters);
  const places = suggestPlaces(world, query, types?.split(',')).filter(
    ({ city }) => !country || city.countryCode === country.toUpperCase(),
  );
  if (proximity) {
    const [longitude = 0, latitude = 0] = proximity.split(',').map(Number);
    places.sort((a, b) => distanceKm({ latitude, longitude }, a) - distanceKm({ latitude, longitude }, b));
  }
  return { suggestions: places.slice(0, limit).map(toSuggestion) };
}

function describeLocation({ world, query }: Exchange) {
  const { neighborhood, city } = placeAt(world, parseQuery(z.strictObject(coordinatesQuery), query)) ?? {};
  return { neighborhood, city: city?.name, stateCode: city?.state, timeZone: city?.timeZone };
}

export const neighborhoodRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/public/location/autocomplete', auth: false, handle: suggestAddresses },
  { host: 'api', method: 'GET', path: '/public/location/details', auth: false, handle: describeLocation },
  {
    host: 'api',
    method: 'POST',
    path: '/public/merchants/map-search',
    auth: false,
    body: mapSearch,
    handle: searchMap,
  },
];
