import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { MERCHANTS, merchantsNear } from './merchants.ts';
import { coordinatesQuery, parseQuery, queryNumber } from './query.ts';
import { toMerchantEntity, toMerchantRecord } from './views.ts';

const nearbyQuery = z.strictObject({
  ...coordinatesQuery,
  radiusKm: queryNumber(z.number().positive()),
  limit: queryNumber(z.number().int().positive()),
  category: z.enum(['DINING', 'PHARMACY', 'FITNESS', 'TRANSPORTATION', 'TRAVEL']).optional(),
  isZelkEmployee: z.stringbool().optional(),
});

export const merchantQuery = z.strictObject({ useCatalogId: z.stringbool().optional() });

export const townRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/merchants/nearby',
    auth: false,
    handle: ({ query }) => {
      const { radiusKm, limit, category, latitude, longitude } = parseQuery(nearbyQuery, query);
      const entities = merchantsNear({ latitude, longitude }, radiusKm)
        .filter((merchant) => !category || merchant.category === category)
        .slice(0, limit)
        .map(toMerchantEntity);
      return { entities };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/public/merchants/:merchantId',
    auth: false,
    handle: ({ params, query }) => {
      const key = parseQuery(merchantQuery, query).useCatalogId ? 'catalogId' : 'id';
      const merchant = MERCHANTS.find((candidate) => candidate[key] === params.merchantId);
      if (!merchant) throw refuse({ status: 404, code: 'MERCHANT_NOT_FOUND' });
      return toMerchantRecord(merchant);
    },
  },
];
