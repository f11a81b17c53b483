/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { answererFor } from '../concierge/answerers.ts';
import { normalize } from '../concierge/answers/merchants.ts';
import type { Question } from '../concierge/answers/types.ts';
import { cancelStay } from '../hotels/cancellations.ts';
import { hotelBookings } from '../hotels/stays.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';

/**
 * The clock stands still, because answers such as "has started" depend on the date. Both tests
 * share this world, and the last one cancels a stay that the table needs intact, so the table has
 * to run first.
 */
const world = new World(() => new Date('2026-03-10T17:00:00Z'));

/**
 * Goes through answererFor instead of calling the booking answerer directly, so each case also
 * checks that the question reaches the right one.
 */
function ask(text: string, pickupId: string, memberId = ADA_ID) {
  const question = { world, now: world.now, memberId, text: normalize(text), pickupId, attachmentCount: 0 };
  return answererFor(question as Question).reply(question as Question);
}

test.each([
  ['Can I change this booking?', 'stay-48213907', /change the dates or the room/],
  ['What do I get back if I cancel?', 'stay-48213907', /cancel for free/],
  ['How do I contact them?', 'stay-48213907', /Canal & Sand.*48213907/],
  ['When is it?', 'stay-48213907', /Sunday, May 3 to Wednesday, May 6/],
  ['Can I cancel this?', 'stay-30571846', /has started/],
  ['Can I get a refund?', 'stay-71940265', /is canceled. There was nothing to give back/],
  ['Can I get a refund?', 'flight-miami', /Ask .* about a refund/],
  ['Can I change this booking?', 'flight-paris', /booked this flight elsewhere/],
])('%s (%s)', (question, id, answer) => {
  const { text, cards } = ask(question, id);
  expect(text).toMatch(answer);
  // The card has to lead to the booking even when the text is a refusal.
  expect(cards?.[0]?.action.url).toContain(id);
});

test('the answers follow the booking, and nobody else learns of it', () => {
  // Bookings are looked up by member, so Ben's question about Ada's stay must not get its details.
  expect(ask('Can I change this booking?', 'stay-48213907', BEN_ID).text).not.toContain('room');
  cancelStay(world, ADA_ID, 'stay-48213907');
  expect(ask('Can I change this booking?', 'stay-48213907').text).toMatch(/no longer be changed/);
  const canceled = hotelBookings(world).find(({ id }) => id === 'stay-48213907');
  // Sets a refund with both money and points, to check that the two are joined into one sentence.
  Object.assign(canceled ?? {}, { refund: { cashRefundAmountUsd: 120, pointsRefundAmount: 500 } });
  expect(ask('Can I get a refund?', 'stay-48213907').text).toContain('You got back **$120.00** on your card and');
});
