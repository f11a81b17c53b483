import { randomUUID } from 'node:crypto';
import { answer, refuse } from '../../kit/answer.ts';
import type { Answer, Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { type Claims, makeToken, readToken } from './jwt.ts';
import { findMember, memberClaims } from './people.ts';
import { proofs } from './proofs.ts';
import { settings } from './settings.ts';

export const REFRESH_COOKIE = '__Host-zelk-rt';
const SESSION_COOKIE = 'KEYCLOAK_SESSION';

/** One device on which a member is signed in. */
export interface Session {
  id: string;
  memberId: string;
  userAgent: string;
  startedAt: number;
  lastAccessAt: number;
  hasEnded: boolean;
  /** The one refresh token that still counts; each renewal counts on. */
  turn: number;
  /** Of the last renewal, for an app that never got its answer. */
  lastKey?: string;
}

type Asking = Pick<Exchange, 'world' | 'now' | 'headers'>;

export const sessions = piece('identity.sessions', () => new Map<string, Session>());

function start({ world, now, headers }: Asking, memberId: string, id: string = randomUUID(), turn = 0): Session {
  const at = now().getTime();
  const session: Session = {
    id,
    memberId,
    userAgent: headers['user-agent'] ?? '',
    startedAt: at,
    lastAccessAt: at,
    hasEnded: false,
    turn,
  };
  sessions(world).set(id, session);
  return session;
}

/** A signed token of a session that nobody remembers comes from before a restart, and the session goes on. */
const resume = (asking: Asking, { sub, sid, turn }: Claims): Session =>
  sessions(asking.world).get(sid) ?? start(asking, sub, sid, Number(turn ?? 0));

const cookie = (name: string, value: string, maxAge: number) =>
  `${name}=${value}; Path=/; Max-Age=${maxAge}; Secure; HttpOnly; SameSite=Lax`;

/** A token pair in the body and the refresh token in a cookie. */
export function issueTokens({ world, now }: Asking, session: Session, extra: Record<string, unknown> = {}): Answer {
  const member = findMember(world, session.memberId);
  if (!member) throw refuse({ status: 401, code: 'ACCOUNT_CLOSED' });
  const { accessTokenSeconds, sessionSeconds } = settings(world);
  const iat = Math.floor(now().getTime() / 1000);
  const common = { sub: member.id, sid: session.id, iat, jti: randomUUID() };
  const short = { ...common, exp: iat + accessTokenSeconds };
  const refresh: Claims = { ...common, use: 'refresh', exp: iat + sessionSeconds, turn: session.turn };
  return answer({
    status: 200,
    body: {
      idToken: makeToken({ ...memberClaims(world, member), ...short, use: 'id' }),
      accessToken: makeToken({ ...short, use: 'access' }),
      ...extra,
    },
    setCookies: [
      cookie(REFRESH_COOKIE, makeToken(refresh), sessionSeconds),
      cookie(SESSION_COOKIE, session.id, sessionSeconds),
    ],
  });
}

export const signIn = (asking: Asking, member: Member): Answer => issueTokens(asking, start(asking, member.id));

/** Fresh tokens for the same session, and the proof that the refused request is sent again with. */
export function proveAgain(asking: Asking): Answer {
  const session = sessionOf(asking);
  if (!session) throw refuse({ status: 401, code: 'UNAUTHORIZED' });
  const verificationToken = randomUUID();
  const proven = issueTokens(asking, session, { verificationToken });
  const { accessToken } = proven.body as { accessToken: string };
  proofs(asking.world).add(verificationToken).add(accessToken);
  return proven;
}

/**
 * Trades a refresh token for a new pair. Each works once; one that comes back was copied, and its session ends.
 * The same renewal sent again after a lost answer carries the same key. It may come days later, when the app is opened
 * again, so its tokens are new.
 */
export function renew(asking: Asking, refreshToken: string): Answer {
  const { now, headers } = asking;
  const claims = readToken(refreshToken, 'refresh', now());
  if (!claims) throw refuse({ status: 401, code: 'SESSION_EXPIRED', message: 'Sign in again.' });
  const session = resume(asking, claims);
  if (session.hasEnded) throw refuse({ status: 401, code: 'SESSION_ENDED', message: 'Sign in again.' });

  const key = headers['idempotency-key'] ?? '';
  if (claims.turn !== session.turn) {
    if (key && session.lastKey === key && claims.turn === session.turn - 1) return issueTokens(asking, session);
    session.hasEnded = true;
    throw refuse({ status: 401, code: 'REFRESH_TOKEN_REUSED', message: 'Sign in again.' });
  }
  session.turn += 1;
  session.lastAccessAt = now().getTime();
  session.lastKey = key;
  return issueTokens(asking, session);
}

/** The session of a request's bearer token, while both are good. */
export function sessionOf(asking: Asking): Session | undefined {
  const token = asking.headers.authorization?.replace(/^Bearer /, '') ?? '';
  const claims = readToken(token, 'access', asking.now());
  const session = claims && resume(asking, claims);
  return session && !session.hasEnded ? session : undefined;
}

export function memberOf(token: string, world: World, now: Date): string {
  const claims = readToken(token, 'access', now);
  if (!claims || sessions(world).get(claims.sid)?.hasEnded) return '';
  return findMember(world, claims.sub)?.id ?? '';
}

const expired = (name: string) => cookie(name, '', 0);

/** Ends the session that the cookie or the bearer token names; asking twice is no mistake. */
export function signOut(asking: Asking, refreshToken: string): Answer {
  const claims = readToken(refreshToken, 'refresh', asking.now());
  const session = claims ? resume(asking, claims) : sessionOf(asking);
  if (session) session.hasEnded = true;
  return answer({ status: 204, setCookies: [expired(REFRESH_COOKIE), expired(SESSION_COOKIE)] });
}
