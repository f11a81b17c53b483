import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { REFRESH_COOKIE, renew, type Session, sessionOf, sessions, signOut } from './sessions.ts';

function currentSession(exchange: Exchange): Session {
  const session = sessionOf(exchange);
  if (!session) throw refuse({ status: 401, code: 'UNAUTHORIZED' });
  return session;
}

const openSessions = ({ world }: Exchange, memberId: string) =>
  [...sessions(world).values()].filter((session) => session.memberId === memberId && !session.hasEnded);

function describeDevice(session: Session, current: Session) {
  const isCurrent = session.id === current.id;
  const [browser = 'App', system = 'Unknown device'] = session.userAgent.split(/ \(|;|\)/);
  const seconds = (at: number) => Math.floor(at / 1000);
  return {
    os: system,
    device: session.userAgent,
    current: isCurrent,
    lastAccess: seconds(session.lastAccessAt),
    sessions: [
      {
        id: session.id,
        started: seconds(session.startedAt),
        lastAccess: seconds(session.lastAccessAt),
        browser,
        current: isCurrent,
      },
    ],
  };
}

/** Renewal, logout, and the devices on which a member is signed in. */
export const sessionRoutes: Route[] = [
  {
    host: 'identity',
    method: 'GET',
    path: '/public/user/authentication/token',
    handle: (exchange) => renew(exchange, exchange.cookies[REFRESH_COOKIE] ?? ''),
  },
  {
    host: 'identity',
    method: 'POST',
    path: '/public/identity/auth/logout',
    handle: (exchange) => signOut(exchange, exchange.cookies[REFRESH_COOKIE] ?? ''),
  },
  {
    host: 'web',
    method: 'GET',
    path: '/realms/ZELK/account/sessions/devices',
    handle: (exchange) => {
      const current = currentSession(exchange);
      return openSessions(exchange, current.memberId).map((session) => describeDevice(session, current));
    },
  },
  {
    host: 'web',
    method: 'DELETE',
    path: '/realms/ZELK/account/sessions/:id',
    handle: (exchange) => {
      const { memberId } = currentSession(exchange);
      const session = openSessions(exchange, memberId).find(({ id }) => id === exchange.params.id);
      if (!session) throw refuse({ status: 404, code: 'SESSION_NOT_FOUND' });
      session.hasEnded = true;
      return answer({ status: 204 });
    },
  },
  {
    host: 'web',
    method: 'DELETE',
    path: '/realms/ZELK/account/sessions',
    handle: (exchange) => {
      const current = currentSession(exchange);
      for (const session of openSessions(exchange, current.memberId)) session.hasEnded = session.id !== current.id;
      return answer({ status: 204 });
    },
  },
];
