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

const SLOT_FORMAT = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeStyle: 'short', timeZone: 'UTC' });

/** The table that a time slot's link asks for, on the restaurant's clock. */
function describeSlot(query: URLSearchParams): string {
  const clock = query.get('sd')?.slice(0, 16) ?? `${query.get('default-date')}T${query.get('default-time')}`;
  const start = Date.parse(`${clock}Z`);
  const partySize = Number(query.get('p') ?? query.get('default-party-size'));
  return start && partySize ? `<h2>Table for ${partySize}</h2><p>${SLOT_FORMAT.format(start)}</p>` : '';
}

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
    handle: ({ params, query }) => {
      const merchant = findMerchant(params.merchantId ?? '');
      if (!merchant?.bookingProvider) return page('Restaurant not found', '<p>Check the link and try again.</p>', 404);
      const { name, specialty, street, city, bookingProvider } = merchant;
      return partnerPage(
        PROVIDERS[bookingProvider],
        `Reserve at ${name}`,
        `<p>${escapeHtml(`${specialty} · ${street}, ${city}`)}</p>
${describeSlot(query)}<p class="card">You’d finish your reservation here. This simulated page doesn’t book tables.</p>`,
      );
    },
  },
];
