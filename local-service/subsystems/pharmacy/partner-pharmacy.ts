import type { HipaaAuthorization, PartnerPharmacy } from '@core/features/pharmacy/types';
import { z } from 'zod';
import { escapeHtml, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { ownAddress } from '../identity/pages.ts';
import { members } from '../start/members.ts';
import { distanceKm } from '../town/geo.ts';
import { merchantsNear } from '../town/merchants.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { PARTNER } from './purchases.ts';
import { recordsOf } from './records.ts';

const KM_PER_MILE = 1.609344;
const NEARBY_KM = 8;

/** Nearest to the member's home first. */
function listPharmacies({ world, memberId }: Exchange): PartnerPharmacy[] {
  const home = members(world).find(({ id }) => id === memberId)?.home ?? TOWN_CENTER;
  return merchantsNear(home, NEARBY_KM)
    .filter(({ name }) => name.startsWith(PARTNER))
    .map((merchant) => {
      const { id, name, street, latitude, longitude } = merchant;
      const distanceMiles = Number((distanceKm(home, merchant) / KM_PER_MILE).toFixed(1));
      return { id, name, address: street, latitude, longitude, distanceMiles };
    });
}

const authorizationOf = (exchange: Exchange): HipaaAuthorization => ({
  isAuthorized: recordsOf(exchange).prescriptionRewards.givenAt !== undefined,
});

const BRAND = { name: PARTNER, hue: 25 };
const TRANSFER_PATH = '/partners/walgreens/prescription-transfer';
/** Where the partner's pages lead back to. On a phone this address opens the app. */
const RETURN_PATH = '/neighborhood/pharmacy';

const transferBody = z.strictObject({ callback_url: z.url() });

/** The form keeps nothing: what a member takes is no business of this service. */
function transferPage(exchange: Exchange) {
  const callback = exchange.query.get('callback') ?? '';
  // Other sites get no link from here.
  const isOwn = callback === ownAddress(exchange, 'web', RETURN_PATH);
  if (exchange.query.has('sent')) {
    const back = isOwn ? `<a class="button" href="${escapeHtml(callback)}">Back to Zelk</a>` : '';
    return partnerPage(
      BRAND,
      'Your transfer is on its way',
      `<p>We’ll contact your current pharmacy and text you when your prescription is ready.</p>${back}`,
    );
  }
  const next = new URLSearchParams({ sent: '1', ...(isOwn && { callback }) });
  return partnerPage(
    BRAND,
    'Transfer a prescription',
    `<p>Tell us where your prescription is now. We’ll take care of the rest.</p>
<label>Current pharmacy<input autocomplete="off"></label>
<label>Prescription number<input autocomplete="off"></label>
<a class="button" href="?${escapeHtml(next.toString())}">Request transfer</a>`,
  );
}

const website = (path: string, handle: Route['handle']): Route => ({ host: 'web', method: 'GET', path, handle });

export const partnerPharmacyRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/pharmacy/pharmacies', handle: listPharmacies },
  { host: 'api', method: 'GET', path: '/pharmacy/hipaa-authorization', handle: authorizationOf },
  {
    host: 'api',
    method: 'POST',
    path: '/pharmacy/hipaa-authorization',
    handle: (exchange) => {
      recordsOf(exchange).prescriptionRewards = { givenAt: exchange.now().toISOString() };
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/pharmacy/hipaa-authorization',
    handle: (exchange) => {
      recordsOf(exchange).prescriptionRewards = {};
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/walgreens/pharmacy/rx-transfer-url',
    body: transferBody,
    handle: (exchange: Exchange<z.infer<typeof transferBody>>) => {
      const query = new URLSearchParams({ callback: exchange.body.callback_url });
      return { data: [{ landing_url: `${ownAddress(exchange, 'web', TRANSFER_PATH)}?${query}` }], errors: [] };
    },
  },
  website(TRANSFER_PATH, transferPage),
  website('/partners/walgreens/prescriptions', () =>
    partnerPage(BRAND, 'Your prescriptions', '<p>Sign in here to refill a prescription or see when it’s ready.</p>'),
  ),
  website('/partners/walgreens/fsa-store', () =>
    partnerPage(
      BRAND,
      'FSA and HSA store',
      '<p>Shopping happens on the partner’s own site, which isn’t part of this demo.</p>',
    ),
  ),
  website(RETURN_PATH, () => page('You’re back at Zelk', '<p>You can close this page and continue in the app.</p>')),
];
