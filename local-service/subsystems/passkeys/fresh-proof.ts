import { decline, RefusalError, refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { checkCode } from '../identity/codes.ts';
import { readToken } from '../identity/jwt.ts';
import { holdsCard } from '../identity/people.ts';
import { proofs } from '../identity/proofs.ts';
import { type Session, sessionOf } from '../identity/sessions.ts';
import { takeTap } from '../identity/smart-cards.ts';
import { members } from '../start/members.ts';
import { passkeySessions } from './world.ts';

/** Passkeys open the whole account: only who has just proved it may change them. */
const FRESH_MS = 5 * MINUTE_MS;

function isFresh({ world, now, headers }: Exchange, session: Session): boolean {
  const token = headers.authorization?.replace(/^Bearer /, '') ?? '';
  const provedAt = proofs(world).has(token) ? (readToken(token, 'access', now())?.iat ?? 0) * 1000 : 0;
  return now().getTime() - Math.max(session.startedAt, provedAt) < FRESH_MS;
}

/** The member's sign-in, if it is fresh. Otherwise the refusal says how they can make it so. */
export function demandFreshSession(exchange: Exchange): Session {
  const session = sessionOf(exchange);
  if (!session) throw refuse({ status: 401, code: 'UNAUTHORIZED' });
  if (isFresh(exchange, session)) return session;

  const { world } = exchange;
  const cameByPasskey = passkeySessions(world).has(session.id);
  const byCard = holdsCard(world, session.memberId) ? ['sc'] : [];
  throw refuse({
    status: 403,
    code: 'REAUTHENTICATION_REQUIRED',
    message: 'Sign in again to change your passkeys.',
    customProperties: {
      currentLoginMethod: cameByPasskey ? 'pkey' : 'email',
      alternativeLoginMethods: [...(cameByPasskey ? ['pkey'] : []), 'email', 'sms', ...byCard, 'ml-email'],
    },
  });
}

const isOfSomebodyElse = (error: unknown) => error instanceof RefusalError && error.refusal.code === 'OTP_EXPIRED';

/** Whose code it is. The request names nobody, but every code has an id of its own. */
function memberByCode(exchange: Exchange, vsid: string, otp: string): string {
  for (const { id } of members(exchange.world)) {
    try {
      checkCode(exchange, id, otp, vsid);
      return id;
    } catch (error) {
      if (!isOfSomebodyElse(error)) throw error;
    }
  }
  throw decline('OTP_EXPIRED', 'This code has expired. Please request a new one.', 400);
}

interface Proof {
  vsid?: string;
  otp?: string;
  activationCode?: string;
}

/** Who it is, by the proof that came with the request or by a fresh sign-in. */
export function whoProves(exchange: Exchange, { vsid, otp, activationCode }: Proof): Partial<Session> {
  if (activationCode) return { memberId: takeTap(exchange, activationCode) };
  if (vsid) return { memberId: memberByCode(exchange, vsid, otp ?? '') };
  return demandFreshSession(exchange);
}
