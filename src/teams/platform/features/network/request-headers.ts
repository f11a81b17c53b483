import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { buildCookieString } from '@app/teams/platform/features/session/cookie-names';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { getUserAgent, HTTP_CONFIG } from '@core/services/config/network-config';
import { deviceToken } from '@core/services/network/security-tokens';
import type { FetcherRequest } from '@core/services/network/types';
import { shouldAutoFingerprint, zelkHeaders } from './request-policies';

type Headers = Record<string, string>;

/** The mortgage service stands behind a gateway that refuses cookies. */
const takesCookies = (url: string) => !url.startsWith('/mortgage/');

/** The bearer token and the refresh-token cookies as they are now. */
export async function memberHeaders(url: string): Promise<Headers> {
  const { accessToken } = await sessionManager.getValidAccessToken();
  const cookie = takesCookies(url) ? buildCookieString(await authCookieManager.getCookies()) : '';
  return {
    ...(accessToken ? { Authorization: `Bearer ${accessToken}` } : {}),
    ...(cookie ? { Cookie: cookie } : {}),
  };
}

async function deviceHeaders(request: FetcherRequest): Promise<Headers> {
  const headers: Headers = {};
  if (shouldAutoFingerprint(request.url, request.fingerprint)) {
    const fingerprint = await getSeonFingerprint();
    headers[request.shouldUseNewFingerPrintHeader ? zelkHeaders.SEON_NEW : zelkHeaders.SEON] = fingerprint ?? '';
  }
  const token = request.deviceToken && (await deviceToken.get());
  if (token) headers[zelkHeaders.DEVICE_TOKEN] = token;
  return headers;
}

/** Proofs of a signed-in member are sent without a flag of their own, and mean nothing without the member's token. */
export const isOfMember = ({ auth, url }: FetcherRequest): boolean => auth ?? url.startsWith('/auth/');

/** Credentials and device proofs only for hosts that may see them; what the caller gives stands over all of it. */
export async function buildHeaders(request: FetcherRequest, isConfiguredHost: boolean): Promise<Headers> {
  // Form data names its own content type, with the boundary between its fields.
  const isForm = typeof FormData !== 'undefined' && request.body instanceof FormData;
  return {
    ...(isForm ? {} : { 'Content-Type': HTTP_CONFIG.DEFAULT_HEADERS['Content-Type'] }),
    'User-Agent': getUserAgent(),
    ...(isConfiguredHost && isOfMember(request) ? await memberHeaders(request.url) : {}),
    ...(isConfiguredHost ? await deviceHeaders(request) : {}),
    ...request.extraHeaders,
  };
}
