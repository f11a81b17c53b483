import { decodeTokenPayload } from '@core/features/auth/token-payload';

/** Tokens are renewed this long before they expire, so that none expires on its way. */
const MARGIN = 30_000;
/** Below this, the phone's clock counts as right. */
const TOLERATED_SKEW = 60_000;

interface Times {
  issuedAt: number;
  expiresAt: number;
}

const read = new Map<string, Times | undefined>();

function timesOf(token: string): Times | undefined {
  if (read.has(token)) return read.get(token);
  if (read.size > 8) read.clear();
  let times: Times | undefined;
  try {
    const { iat, exp } = decodeTokenPayload(token) as { iat?: number; exp?: number };
    times = { issuedAt: (iat ?? 0) * 1000, expiresAt: exp === undefined ? Number.POSITIVE_INFINITY : exp * 1000 };
  } catch {
    times = undefined;
  }
  read.set(token, times);
  return times;
}

let serviceAhead = 0;

/** A phone with a wrong clock would take every new token for an expired one; a token just issued tells the difference. */
export function learnClock(freshToken: string, now = Date.now()): void {
  const issuedAt = timesOf(freshToken)?.issuedAt;
  if (!issuedAt) return;
  const ahead = issuedAt - now;
  serviceAhead = Math.abs(ahead) > TOLERATED_SKEW ? ahead : 0;
}

/** A token that can't be read can't be used either. */
export function isExpired(token: string, now = Date.now()): boolean {
  const times = timesOf(token);
  if (!times) return true;
  const margin = Math.min(MARGIN, (times.expiresAt - times.issuedAt) / 4);
  return now + serviceAhead >= times.expiresAt - margin;
}
