import { refuse } from '../../kit/answer.ts';
import { escapeHtml, type Partner, page, partnerPage } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { parseQuery } from '../town/query.ts';
import { merchantQuery } from '../town/routes.ts';
import { findEntity } from './entities.ts';

const PROVIDERS: Record<NonNullable<Merchant['bookingProvider']>, Partner> = {
  resy: { name: 'Resy', hue: 35 },
  opentable: { name: 'OpenTable', hue: 15 },
  sevenrooms: { name: 'SevenRooms', hue: 200 },
};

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
  {
    host: 'partner',
    method: 'GET',
    path: '/reservations/:provider/:merchantId',
    handle: ({ params }) => {
      const merchant = findMerchant(params.merchantId ?? '');
      if (!merchant?.bookingProvider) return page('Restaurant not found', '<p>Check the link and try again.</p>', 404);
      const { name, specialty, street, city, bookingProvider } = merchant;
      return partnerPage(
        PROVIDERS[bookingProvider],
        `Reserve at ${name}`,
        `<p>${escapeHtml(`${specialty} · ${street}, ${city}`)}</p>
<p class="card">You’d pick a time and finish your reservation here. This simulated page doesn’t book tables.</p>`,
      );
    },
  },
];
