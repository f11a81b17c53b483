import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { parseQuery } from '../town/query.ts';
import { merchantQuery } from '../town/routes.ts';
import { findEntity } from './entities.ts';

export const merchantRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/merchants/:merchantId/entity',
    auth: false,
    handle: ({ params, query }) => {
      const entity = findEntity(params.merchantId, parseQuery(merchantQuery, query).useCatalogId ? 'catalogId' : 'id');
      if (!entity) throw refuse({ status: 404, code: 'MERCHANT_NOT_FOUND' });
      return entity;
    },
  },
];
