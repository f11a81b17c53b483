/*
 * Posts the redirect's code together with the stored PKCE verifier, saves the cookies of the
 * answer and returns both tokens. Failures don't reach the caller as errors: a failed request or
 * an incomplete answer is reported and ends in null. The verifier is removed in either case, so
 * another attempt needs a new launch that stores a new one.
 */
import { plainHttpClient } from '@app/teams/platform/features/network/http-client';
import { setCookiesFromHeader } from '@app/teams/platform/features/session/auth-cookie-manager';
import type { TokenSet } from '@core/features/auth/types';
import { getApiHosts } from '@core/services/config/hosts';
import { getUserAgent, HTTP_CONFIG } from '@core/services/config/network-config';
import { crashReporting } from '@platform/crash-reporting';
import { clearCodeVerifier, getCodeVerifier } from './pkce';
import { AUTH_CLIENT_ID } from './sign-up-page';

const tags = { context: 'authCodeExchange' };

/** Trades the code of the redirect for a token pair; null when there is none. Each launch has one try. */
export async function exchangeAuthorizationCode(
  authorizationCode: string,
  dataExchangeToken?: string,
): Promise<Required<TokenSet> | null> {
  const codeVerifier = getCodeVerifier();
  if (!codeVerifier) {
    console.error('No code verifier found for PKCE token exchange');
    return null;
  }
  const url = getApiHosts().websiteUrl + HTTP_CONFIG.AUTH_ENDPOINTS.CODE_EXCHANGE;
  const body = {
    authorizationCode,
    authMethod: 'SIGNUP',
    iframe: false,
    codeVerifier,
    grantType: 'authorization_code',
    clientId: AUTH_CLIENT_ID,
    ...(dataExchangeToken ? { dataExchangeToken } : {}),
  };
  try {
    const { data, headers } = await plainHttpClient.post<TokenSet | undefined>(url, body, {
      // The session that begins here is listed under this name among the member's devices.
      headers: { 'Content-Type': 'application/json', 'User-Agent': getUserAgent() },
    });
    // Comes before the tokens are looked at, so an answer without them uses up the verifier too.
    clearCodeVerifier();
    if (data?.idToken && data.accessToken) {
      // Awaited so that the cookies are in place before the caller gets the tokens. If saving them
      // fails, the result is null although the exchange went through.
      await setCookiesFromHeader(headers);
      return { idToken: data.idToken, accessToken: data.accessToken };
    }
    crashReporting.captureException(new Error('Code exchange succeeded but response missing tokens'), { tags });
  } catch (error) {
    crashReporting.captureException(error, { tags });
    clearCodeVerifier();
  }
  return null;
}
