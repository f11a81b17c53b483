/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { ADA_ID, BEN_ID, DEMO_MEMBERS } from '../start/members.ts';
import { answererFor } from './answerers.ts';
import { normalize } from './answers/merchants.ts';
import type { Question } from './answers/types.ts';
import { search } from './search.ts';

const world = new World(() => new Date('2026-03-10T17:00:00Z'));
const exchange = (memberId: string) => ({ world, memberId, now: world.now, params: {} });

function ask(text: string, memberId = ADA_ID, pickupId?: string) {
  const question = { ...exchange(memberId), text: normalize(text), pickupId, attachmentCount: 0 } as Question;
  return answererFor(question).reply(question);
}

const QUESTIONS: [question: string, answer: RegExp, link?: RegExp][] = [
  ['When is my rent due?', /\$2,140\.00.*April 1/, /rent\/pay$/],
  ['Can I pay rent with my card?', /\$2,140\.00/, /rent\/pay$/],
  ['What’s my card balance?', /Zelk Card balance is \*\*\$/, /wallet\/cards\/[\w-]+\/pay$/],
  ['how does balance transfer work', /fee and rate/, /balance-transfer$/],
  ['I lost my card', /freeze/, /manage$/],
  ['Show my upcoming bookings', /Saturday, Mar 14 at 7:00/, /amenities$/],
  ['Any good pasta nearby?', /Osteria Lina/, /merchant\/osteria-lina$/],
  ['Is there a café around?', /Corner Cup/, /merchant\/corner-cup$/],
  ['Are there any open fitness classes near me today', /near your home/, /merchant\//],
  ['Tell me more about Chef’s table dinners', /April 1.*One-night menus/s],
  ['Is Sora Table open?', /Open today from 5:00/, /merchant\/sora-table$/],
  ['Can you help me submit a service request?', /service request/, /maintenance$/],
  ['Write me a poem about the moon', /can’t help/],
  ['Is the weather great today?', /can’t help/],
];

test.each(QUESTIONS)('%s', (question, answer, link = undefined) => {
  const { text, cards = [] } = ask(question);
  expect(text).toMatch(answer);
  expect(cards[0]?.action.url).toEqual(link && expect.stringMatching(link));
});

test('every member gets an answer, from their own facts', () => {
  for (const { id } of DEMO_MEMBERS) {
    for (const [question] of QUESTIONS) expect(ask(question, id).text).not.toMatch(/undefined|NaN|Invalid/);
    expect(ask('How many points do I have?', id).text).toContain(balancesOf(world, id).points.toLocaleString('en-US'));
  }
  expect(ask('Any good pasta nearby?', BEN_ID).text).not.toContain('Osteria Lina');
});

test('a question from a merchant’s page is about that merchant', () => {
  expect(ask('How many points will I earn here?', ADA_ID, 'osteria-lina').text).toContain('**3X points**');
  expect(ask('Can I get a table?', ADA_ID, 'sora-table').text).toContain('Takes reservations');
});

test.each([
  ['oster', 'merchant', 'Osteria Lina'],
  ['sushi', 'merchant', 'Sora Table'],
  ['autop', 'routes', 'Autopay'],
])('a search for "%s" finds a result of type %s', (query, resultType, name) => {
  const { results } = search({ ...exchange(ADA_ID), query: new URLSearchParams({ query }) } as Question);
  expect(results).toContainEqual(expect.objectContaining({ resultType, name }));
});
