import { getApiHosts } from '@core/services/config/hosts';
import { getUserAgentAsync } from '@core/services/config/network-config';
import { deviceToken, snaToken } from '@core/services/network/security-tokens';
import { authService } from '../auth/auth-service';
import { zelkHeaders } from '../network/request-policies';
import { authenticate, initializeProve } from '../security/prove';
import { authCookieManager, setCookiesFromHeader } from '../session/auth-cookie-manager';
import { buildCookieString } from '../session/cookie-names';
import { tokenManager } from '../session/token-manager';
import { describeWithoutSecrets } from './secrets';

function environmentName() {
  const { isProd, isStaging } = getApiHosts();
  if (isProd) return 'prod';
  return isStaging ? 'staging' : 'dev';
}

async function headersForProve(knownDevice: string | undefined): Promise<Record<string, string>> {
  const cookie = buildCookieString(await authCookieManager.getCookies());
  const { accessToken } = await authService.getTokens();
  return {
    'User-Agent': await getUserAgentAsync(),
    ...(cookie && { Cookie: cookie }),
    ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
    ...(knownDevice && { [zelkHeaders.DEVICE_TOKEN]: knownDevice }),
  };
}

/** Has the carrier recognise this phone, and keeps what that gives. */
export async function testProve(): Promise<{ answer: string; summary: string }> {
  const hadToken = Boolean(await snaToken.get());
  await snaToken.set('');
  const environment = environmentName();
  const headers = await headersForProve(await deviceToken.get());
  if (!(await initializeProve({ headers, environment }))) throw new Error('Failed to initialize Prove SDK');

  const result = await authenticate();
  await setCookiesFromHeader(result.headers);
  const { snaToken: newToken, idToken, accessToken } = result.body ?? {};
  if (newToken && environment === 'prod') await deviceToken.set(newToken);
  if (newToken) await snaToken.set(newToken);
  if (idToken && accessToken) tokenManager.storeTokens({ idToken, accessToken });

  const summary = [
    'Success!',
    '',
    `Environment: ${environment}`,
    `Previous Token: ${hadToken ? 'Present (cleared)' : 'None'}`,
    `New SNA Token: ${newToken ? 'Present' : 'Missing'}`,
  ].join('\n');
  return { answer: describeWithoutSecrets(result), summary };
}
