import { createHmac, timingSafeEqual } from 'node:crypto';

/** Fixed, so that a member stays signed in when the service starts again. */
const KEY = 'the local service signs for itself only';

export interface Claims {
  sub: string;
  /** The session that the token belongs to. */
  sid: string;
  /** What the token is for. One kind is never taken for another. */
  use: 'id' | 'access' | 'refresh' | 'proof' | 'booking';
  iat: number;
  exp: number;
  [name: string]: unknown;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const sign = (text: string) => createHmac('sha256', KEY).update(text).digest();

export function makeToken(claims: Claims): string {
  const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
  return `${content}.${sign(content).toString('base64url')}`;
}

/** The claims of a token that this service signed for this use and that has not expired. */
export function readToken(token: string, use: Claims['use'], now: Date): Claims | null {
  const [head, claims, signature] = token.split('.');
  if (!head || !claims || !signature) return null;
  const given = Buffer.from(signature, 'base64url');
  const expected = sign(`${head}.${claims}`);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null;
  const read = JSON.parse(Buffer.from(claims, 'base64url').toString()) as Claims;
  return read.use === use && read.exp * 1000 > now.getTime() ? read : null;
}
