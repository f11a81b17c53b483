/** @jest-environment node */
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { messages } from '../identity/messages.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { decideCircleApplications } from './membership.ts';
import { circleRoutes } from './routes.ts';

let time = 0;
let world: World;
beforeEach(() => {
  time = Date.parse('2026-12-27T05:00:00Z');
  world = new World(() => new Date(time));
});

function call(method: Method, path: string, memberId = ADA_ID, body?: object): unknown {
  const route = circleRoutes.find((known) => known.method === method && known.path === path);
  return route?.handle({ world, now: world.now, memberId, params: {}, body } as unknown as Exchange<never>);
}

const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });
const apply = (answers: object) => call('POST', '/ambrel/application', ADA_ID, { answers });

test.each([
  ['a full answer is welcomed', 'My sister, to Osteria Lina', 'APPROVED', true],
  ['a single word is not enough', 'Nobody', 'DECLINED', false],
])('%s', (_, table, applicationStatus, isAmbrel) => {
  expect(() => apply({ neighborhood: ' ', table })).toThrow(refusal('INVALID_ANSWERS'));
  apply({ neighborhood: 'Trees', table });
  decideCircleApplications(world);
  expect(call('GET', '/ambrel/membership')).toEqual({ isAmbrel: false, applicationStatus: 'PENDING' });
  expect(() => call('GET', '/ambrel/campaigns')).toThrow(refusal('NOT_IN_CIRCLE'));

  time += 20_000;
  decideCircleApplications(world);
  decideCircleApplications(world);
  expect(call('GET', '/ambrel/membership')).toEqual({ isAmbrel, applicationStatus });
  expect(messages(world)).toHaveLength(1);
  // Sent again, because the first answer was lost.
  apply({ neighborhood: 'Trees', table });
  expect(call('GET', '/ambrel/membership')).toMatchObject({ isAmbrel });
});

test('an offer is granted once and counts as redeemed after it has paid', () => {
  const credits = () => availableCreditsOf(world, CORA_ID, 'DINING');
  const issue = () => call('POST', '/ambrel/offers/issue', CORA_ID, { offerId: 'offer-kitchen-table' });
  const statuses = () => {
    const { campaigns } = call('GET', '/ambrel/campaigns', CORA_ID) as {
      campaigns: { ranked: { status: string | null }[] }[];
    };
    return campaigns.flatMap(({ ranked }) => ranked.map(({ status }) => status)).filter(Boolean);
  };
  issue();
  issue();
  expect(credits().map(({ valueCents }) => valueCents)).toEqual([2000]);
  expect(statuses()).toEqual(['ISSUED']);

  const credit = { id: credits()[0]?.id ?? '', cents: 2000 };
  charge(world, CORA_ID, { description: 'Dinner', category: 'DINING', tenders: { credit }, earn: {} });
  expect(statuses()).toEqual(['REDEEMED']);
  issue();
  expect(credits()).toEqual([]);
});

test('an audience is a matter of fact, and nobody can make themselves a member', () => {
  const audienceIds = ['audience-brooklyn', 'audience-chicago', 'constructor'];
  const check = (memberId: string) => call('POST', '/marketeer/audiences/check', memberId, { audienceIds });
  expect(check(ADA_ID)).toEqual({
    memberships: { 'audience-brooklyn': true, 'audience-chicago': false, constructor: false },
  });
  expect(check(BEN_ID)).toMatchObject({ memberships: { 'audience-brooklyn': false, 'audience-chicago': true } });
  expect(() => call('POST', '/marketeer/tags', ADA_ID, { tag: 'ambrel', isActive: true })).toThrow(
    refusal('TAG_NOT_ALLOWED'),
  );
});
