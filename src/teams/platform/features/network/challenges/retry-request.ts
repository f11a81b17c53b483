import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { buildCookieString } from '@app/teams/platform/features/session/cookie-names';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { HTTP_CONFIG } from '@core/services/config/network-config';
import type { RequestConfigLike } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';

/** Lays the proof into the body's device information; a body that is no JSON record goes out as it was. */
function withRequestToken(data: unknown, requestToken: unknown): unknown {
  if (data !== undefined && data !== null && typeof data !== 'string') return data;
  let body: unknown;
  try {
    body = data ? JSON.parse(data) : {};
  } catch {
    return data;
  }
  if (!isRecord(body)) return data;
  const { requestToken: _old, ...device } = isRecord(body.zelkDeviceInformation) ? body.zelkDeviceInformation : {};
  const zelkDeviceInformation = requestToken ? { ...device, requestToken } : device;
  return JSON.stringify({ ...body, zelkDeviceInformation });
}

/** The failed request once more, with fresh credentials and, for all but reads, the member's proof. */
export async function buildRetryConfig<Config extends RequestConfigLike>(
  config: Config,
  requestToken: unknown,
  accessToken?: string,
): Promise<Config> {
  const cookie = buildCookieString(await authCookieManager.getCookies());
  const token = accessToken ?? (await sessionManager.getValidAccessToken())?.accessToken;
  const takesCookie = !config.url?.startsWith('/mortgage/') && cookie.trim() !== '';
  const rebuilt: Config = {
    ...config,
    carriesProof: true,
    timeout: config.timeout || HTTP_CONFIG.REQUEST_TIMEOUT,
    headers: {
      ...config.headers,
      ...(takesCookie ? { Cookie: cookie } : {}),
      ...(token ? { Authorization: `Bearer ${token}` } : {}),
    },
  };
  if (config.method?.toLowerCase() === 'get') return rebuilt;
  return { ...rebuilt, data: withRequestToken(config.data, requestToken) };
}
