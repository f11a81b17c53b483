import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { type Member, members } from '../start/members.ts';
import { makeToken, readToken } from './tokens.ts';

const REFRESH_COOKIE = 'zelk_rt';
const MINUTE = 60;

function tokensFor(member: Member, now: Date) {
  const seconds = Math.floor(now.getTime() / 1000);
  const claims = {
    sub: member.id,
    email: member.email,
    given_name: member.firstName,
    family_name: member.lastName,
    iat: seconds,
    exp: seconds + 15 * MINUTE,
  };
  const refresh = makeToken({ sub: member.id, use: 'refresh', exp: seconds + 30 * 24 * 60 * MINUTE });
  return answer({
    status: 200,
    body: { idToken: makeToken(claims), accessToken: makeToken(claims) },
    setCookies: [`${REFRESH_COOKIE}=${refresh}; Path=/; HttpOnly; SameSite=Lax`],
  });
}

export const identityRoutes: Route[] = [
  {
    host: 'identity',
    method: 'POST',
    path: '/public/auth/pwd',
    body: z.strictObject({ email: z.string(), password: z.string() }),
    handle: ({ body, world, now }: Exchange<{ email: string; password: string }>) => {
      const member = members(world).find(({ email }) => email === body.email.trim().toLowerCase());
      if (member?.password === body.password) return tokensFor(member, now());
      throw refuse({
        status: 401,
        code: 'INVALID_CREDENTIALS',
        message: 'That email and password do not match.',
        humanReadableMessage: true,
      });
    },
  },
  {
    host: 'identity',
    method: 'GET',
    path: '/public/user/authentication/token',
    handle: ({ cookies, world, now }) => {
      const claims = readToken(cookies[REFRESH_COOKIE] ?? '', now());
      const member = members(world).find(({ id }) => id === claims?.sub);
      if (member) return tokensFor(member, now());
      throw refuse({ status: 401, code: 'SESSION_EXPIRED', message: 'Sign in again.' });
    },
  },
];
