/*
 * Plays the servicer's side of an OAuth authorization code flow with PKCE. The form posts to
 * `signIn`, which stores a short-lived code and sends the browser back to the app with it. The app
 * then trades the code and its verifier in `exchangeCode`, which records the claim on the loan and
 * hands out a token, and the revoke route removes that token. Codes and tokens live in the
 * `signIns` piece of the world, which ties these steps together.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { OAuthToken } from '@core/features/mortgage/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { backToApp } from '../identity/pages.ts';
import { findMember } from '../identity/people.ts';
import { claimStatus, recordClaim } from './claim.ts';
import { SERVICER } from './servicer-site.ts';

const REDIRECT_URI = 'zelkrewards://mortgage/signed-in';
const CODE_LIFE_MS = MINUTE_MS;

/**
 * Other query parameters are dropped, not refused. The challenge length is that of a 32-byte
 * SHA-256 digest in base64url without padding.
 */
const authorization = z.object({
  response_type: z.literal('code'),
  redirect_uri: z.literal(REDIRECT_URI),
  code_challenge: z.string().length(43),
  code_challenge_method: z.literal('S256'),
  state: z.string().min(1),
});

const signInBody = z.strictObject({ email: z.string() });
const revokeBody = z.strictObject({ token: z.string(), token_type_hint: z.string().optional() });
const tokenBody = z.strictObject({
  grant_type: z.literal('authorization_code'),
  code: z.string(),
  redirect_uri: z.literal(REDIRECT_URI),
  code_verifier: z.string(),
});

const signIns = piece('mortgage.signIns', () => ({
  codes: {} as Record<string, { email: string; challenge: string; expiresAt: number }>,
  /** The member of each token that hasn't been revoked. */
  tokens: {} as Record<string, string>,
}));

/**
 * The form has no `action`, so it posts to the page's own URL and the authorization query reaches
 * `signIn` with the email.
 */
const FORM = `<p>Zelk will see your loan, its balance and its payments.</p>
<form method="post">
<label>Email<input name="email" type="email" autocomplete="email" required></label>
<button>Sign in and connect</button>
</form>`;

function signIn(exchange: Exchange<z.infer<typeof signInBody>>) {
  const request = authorization.safeParse(Object.fromEntries(exchange.query));
  if (!request.success) return partnerPage(SERVICER, 'This link isn’t valid', '<p>Start again in the Zelk app.</p>');
  const code = randomUUID();
  // Trimmed and lowercased because `exchangeCode` compares it with the member's email by strict
  // equality.
  signIns(exchange.world).codes[code] = {
    email: exchange.body.email.trim().toLowerCase(),
    challenge: request.data.code_challenge,
    expiresAt: exchange.now().getTime() + CODE_LIFE_MS,
  };
  return backToApp(exchange, `${REDIRECT_URI}?${new URLSearchParams({ code, state: request.data.state })}`);
}

/** The code proves who signed in at the servicer. If that borrower is the member, their loan is connected. */
function exchangeCode({ world, memberId, body }: Exchange<z.infer<typeof tokenBody>>): OAuthToken {
  const { codes, tokens } = signIns(world);
  const grant = codes[body.code];
  // Deleted before any check, so a code works once: a wrong verifier uses it up, and the next try
  // gets `INVALID_GRANT`.
  delete codes[body.code];
  const challenge = createHash('sha256').update(body.code_verifier).digest('base64url');
  // An unknown code has no challenge and fails the first test. A code is already expired at the
  // exact moment of `expiresAt`.
  if (grant?.challenge !== challenge || grant.expiresAt <= world.now().getTime()) {
    throw refuse({ status: 400, code: 'INVALID_GRANT' });
  }
  // Checked before `recordClaim`, so a blocked member's attempt isn't recorded.
  if (claimStatus({ world, memberId }).blocked) throw refuse({ status: 409, code: 'CLAIM_BLOCKED' });
  const duplicatesMessage = recordClaim(world, memberId, grant.email === findMember(world, memberId)?.email);
  // Read again because the attempt just recorded decides whether there is an error to report. A
  // token is issued only without one.
  const { lastAttemptErrorCode: code, nextEligibleDate } = claimStatus({ world, memberId });
  if (code) throw refuse({ status: 409, code, customProperties: { nextEligibleDate } });
  const token = randomUUID();
  tokens[token] = memberId;
  return { access_token: token, token_type: 'Bearer', curity_id: `borrower-${memberId}`, duplicatesMessage };
}

export const servicerSignInRoutes: Route[] = [
  {
    host: 'web',
    method: 'GET',
    path: '/servicer-sign-in',
    handle: () => partnerPage(SERVICER, 'Sign in to UWM', FORM),
  },
  { host: 'web', method: 'POST', path: '/servicer-sign-in', body: signInBody, handle: signIn },
  { host: 'api', method: 'POST', path: '/mortgage/oauth/token', body: tokenBody, handle: exchangeCode },
  {
    host: 'api',
    method: 'POST',
    path: '/mortgage/oauth/revoke',
    body: revokeBody,
    // An unknown token is no error (RFC 7009).
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof revokeBody>>) => {
      const { tokens } = signIns(world);
      // A token is removed only for the member it belongs to; another member gets the same empty
      // answer and the token stays.
      if (tokens[body.token] === memberId) delete tokens[body.token];
      return {};
    },
  },
];
