import { hasWords, wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { escapeHtml, type Partner, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { checkCode, mask, sendCodeTo } from '../identity/codes.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { parseQuery, queryNumber } from '../town/query.ts';
import { describePortalAccount, linkPortalAccount } from './accounts.ts';
import { describeReward, STORES, toMerchant } from './stores.ts';

const RAKUTEN: Partner = { name: 'Rakuten', hue: 20 };

const rewardsQuery = z.strictObject({
  category: z.string().optional(),
  search: z.string().optional(),
  limit: queryNumber(z.number().int().min(1).max(100)),
  offset: queryNumber(z.number().int().nonnegative()),
  orderBy: z.enum(['POPULARITY', 'REWARD']),
});

function listRewards({ query }: Exchange) {
  const { category, search = '', limit, offset, orderBy } = parseQuery(rewardsQuery, query);
  const words = wordsOf(search);
  const stores = STORES.filter(
    (store) => (!category || store.category === category) && hasWords(`${store.name} ${store.category}`, words),
  );
  if (orderBy === 'REWARD') stores.sort((a, b) => b.multiplier - a.multiplier);
  return { merchants: stores.slice(offset, offset + limit).map(toMerchant) };
}

const email = z.email().transform((address) => address.toLowerCase());
const codeBody = z.strictObject({ email });
const linkBody = z.strictObject({ email, otpCode: z.string(), verificationId: z.string() });
const supportBody = z.strictObject({ contact: z.enum(['RAKUTEN', 'ZELK']) });

/** A code is good for one member and one address. */
const codeOwner = (memberId: string, address: string) => `shopping-portal ${memberId} ${address}`;

function showStore({ params }: Exchange) {
  const store = STORES.find(({ id }) => id === params.storeId);
  if (!store) return page('Store not found', '<p>Go back to Zelk and choose another store.</p>', 404);
  return partnerPage(
    RAKUTEN,
    store.name,
    `<p class="card">${escapeHtml(describeReward(store))} on what you buy here.</p>
<p>You’d continue to the store from here. This simulated page doesn’t sell anything.</p>`,
  );
}

function showOffers() {
  const rows = STORES.slice(0, 12).map((store) => `<li>${escapeHtml(`${store.name}: ${describeReward(store)}`)}</li>`);
  return partnerPage(RAKUTEN, 'Today’s offers', `<ul>${rows.join('')}</ul>`);
}

const path = '/affiliates/rakuten';

export const shoppingPortalRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: `${path}/account`,
    handle: ({ world, memberId }) => describePortalAccount(world, memberId),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${path}/email-codes`,
    body: codeBody,
    handle(exchange: Exchange<z.infer<typeof codeBody>>) {
      const { memberId, body } = exchange;
      const verificationId = sendCodeTo(exchange, codeOwner(memberId, body.email), body.email, 'EMAIL');
      return { verificationId, maskedDestination: mask(body.email) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: `${path}/account`,
    body: linkBody,
    handle(exchange: Exchange<z.infer<typeof linkBody>>) {
      const { world, memberId, body } = exchange;
      checkCode(exchange, codeOwner(memberId, body.email), body.otpCode, body.verificationId);
      linkPortalAccount(world, memberId, body.email);
      return describePortalAccount(world, memberId);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: `${path}/support-requests`,
    body: supportBody,
    handle({ world, memberId, body }: Exchange<z.infer<typeof supportBody>>) {
      const member = findMember(world, memberId);
      if (!member) throw refuse({ status: 404, code: 'MEMBER_NOT_FOUND' });
      const team = body.contact === 'RAKUTEN' ? 'Rakuten Member Services' : 'Zelk support';
      sendMessage(world, {
        channel: 'EMAIL',
        to: member.email,
        text: `${team} is looking into linking your Rakuten account. We’ll write again once it’s fixed.`,
      });
      return {};
    },
  },
  { host: 'api', method: 'GET', path: `${path}/merchant-rewards`, handle: listRewards },
  { host: 'partner', method: 'GET', path: '/shopping-portal/stores/:storeId', handle: showStore },
  { host: 'web', method: 'GET', path: '/shop/portal', handle: showOffers },
];
