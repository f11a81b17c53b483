import { makeToken } from '../identity/jwt.ts';

const VALID_SECONDS = 3 * 365 * 86_400;

/** Lets the chat's component help with one booking. It stays the same, so that reading a booking again changes nothing. */
export function componentClientKeyOf({ id, memberId, at }: { id: string; memberId: string; at: number }): string {
  const iat = Math.floor(at / 1000);
  return makeToken({ sub: memberId, sid: '', use: 'booking', iat, exp: iat + VALID_SECONDS, booking_id: id });
}
