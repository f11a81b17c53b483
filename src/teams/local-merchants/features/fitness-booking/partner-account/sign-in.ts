import { generateCodeChallenge, generateCodeVerifier } from '@app/teams/platform/features/web-sign-up/pkce';
import Config from '@core/services/config/build-config';
import { getApiHosts } from '@core/services/config/hosts';
import { serviceOrigin } from '@platform/http/service-origin';
import { randomUuid } from '@platform/random';

const SIMULATED_HOST = `${serviceOrigin}/-/partner/cycling`;

export const SC_AUTH_URL = `${process.env.EXPO_PUBLIC_SOULCYCLE_SSO_HOST || SIMULATED_HOST}/oauth/authorize/`;
export const SC_STAGING_AUTH_URL = `${Config.SOULCYCLE_SSO_HOST_STAGING_PUBLIC || SIMULATED_HOST}/oauth/authorize/`;
export const SC_CLIENT_ID = process.env.EXPO_PUBLIC_SOULCYCLE_CLIENT_ID || 'zelk';
export const SC_REDIRECT_URI = 'zelkrewards://oauth/callback/soulcycle';

export interface PartnerSignIn {
  url: string;
  /** Comes back with the answer, which proves that it belongs to this sign-in. */
  state: string;
  codeVerifier: string;
}

export async function startPartnerSignIn(): Promise<PartnerSignIn> {
  const state = randomUuid();
  const codeVerifier = await generateCodeVerifier();
  const query = new URLSearchParams({
    client_id: SC_CLIENT_ID,
    redirect_uri: SC_REDIRECT_URI,
    response_type: 'code',
    state,
    code_challenge: await generateCodeChallenge(codeVerifier),
    code_challenge_method: 'S256',
  });
  const authUrl = getApiHosts().isProd ? SC_AUTH_URL : SC_STAGING_AUTH_URL;
  return { url: `${authUrl}?${query}`, state, codeVerifier };
}

export type SignInAnswer = { kind: 'code'; code: string } | { kind: 'canceled' } | { kind: 'failed' };

/** Undefined for any page but the redirect. An answer with another `state`, or none, never yields its code. */
export function readSignInAnswer(url: string, { state }: Pick<PartnerSignIn, 'state'>): SignInAnswer | undefined {
  const [address, query = ''] = url.split('#')[0]?.split('?') ?? [];
  if (address?.replace(/\/$/, '') !== SC_REDIRECT_URI) return undefined;
  const answer = new URLSearchParams(query);
  const code = answer.get('code');
  if (answer.get('state') !== state) return { kind: 'failed' };
  if (answer.get('error') === 'access_denied') return { kind: 'canceled' };
  return code && !answer.has('error') ? { kind: 'code', code } : { kind: 'failed' };
}
