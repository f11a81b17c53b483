/*
 * Lets a tapped smart card stand as proof of who a member is. The card reader's route stores a
 * fresh token for each member who holds a card, and takeTap trades a token for that member's id.
 * One route then renews the proof of a running session, and the public one finishes a sign-in that
 * a pending action describes. In both, the card's member has to be the one whom the session or the
 * action names.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { actions, findAction } from './actions.ts';
import { findMember, holdsCard } from './people.ts';
import { proveAgain, signIn } from './sessions.ts';

const TAP_LIFE_MS = 5 * MINUTE_MS;

/** Each tap gives a code of its own, which counts once. */
const taps = piece('identity.cardTaps', () => new Map<string, { memberId: string; expiresAt: number }>());

const tap = z.strictObject({ activationCode: z.string() });
const publicTap = z.strictObject({ activationCode: z.string(), actionUrl: z.string() });

/** Uses a code up and says whose card it came from. */
export function takeTap({ world, now }: Pick<Exchange, 'world' | 'now'>, activationCode: string): string {
  const found = taps(world).get(activationCode);
  // Removed before the expiry is looked at, so a late code is used up too.
  taps(world).delete(activationCode);
  // Unknown, used and expired codes fall through to the same refusal.
  if (found && found.expiresAt > now().getTime()) return found.memberId;
  throw decline('INVALID_ACTIVATION_CODE', 'The card session has expired. Please tap your card again.', 400);
}

const rejected = () =>
  decline('SMART_CARD_REJECTED', 'This card could not be verified. Please try again or use another method.', 403);

export const smartCardRoutes: Route[] = [
  {
    host: 'api',
    method: 'PUT',
    path: '/auth/smart-card',
    body: tap,
    handle: (exchange: Exchange<z.infer<typeof tap>>) => {
      // Someone else's card also spends its code here, so another attempt needs a new tap.
      if (takeTap(exchange, exchange.body.activationCode) !== exchange.memberId) throw rejected();
      return proveAgain(exchange);
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/public/auth/smart-card',
    auth: false,
    body: publicTap,
    handle: (exchange: Exchange<z.infer<typeof publicTap>>) => {
      // Looked up before the tap is taken: if findAction throws, the code stays usable.
      const { id, action } = findAction(exchange, exchange.body.actionUrl);
      const member = findMember(exchange.world, takeTap(exchange, exchange.body.activationCode));
      if (!member || member.id !== action.memberId) throw rejected();
      // Deleted on success alone, so a rejected card leaves the action open for another try.
      actions(exchange.world).delete(id);
      return signIn(exchange, member);
    },
  },
  {
    // A browser has no card reader: these are the cards that lie beside it, each with what its chip says now.
    host: 'partner',
    method: 'GET',
    path: '/card-reader/cards',
    testOnly: true,
    handle: ({ world, now }: Exchange) =>
      members(world)
        .filter(({ id }) => holdsCard(world, id))
        .map(({ id, firstName, lastName }) => {
          // Listing the cards again gives new tokens and leaves the earlier ones valid until their
          // own expiry.
          const token = randomUUID();
          taps(world).set(token, { memberId: id, expiresAt: now().getTime() + TAP_LIFE_MS });
          return { name: `${firstName} ${lastName}’s Zelk card`, uri: `https://zelk.example/tap?token=${token}` };
        }),
  },
];
