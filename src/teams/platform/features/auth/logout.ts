import { plainHttpClient } from '@app/teams/platform/features/network/http-client';
import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { buildCookieString, buildSessionCookieString } from '@app/teams/platform/features/session/cookie-names';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { handInSessionEnd, logoutUser } from '@core/features/auth/actions';
import { removeMemberKeys } from '@core/features/auth/member-keys';
import { getStore } from '@core/features/store/current-store';
import { resetAnalytics } from '@core/services/analytics/session-analytics';
import { getApiHosts } from '@core/services/config/hosts';
import { getUserAgent, HTTP_CONFIG } from '@core/services/config/network-config';
import { emit } from '@core/services/events/event-bus';
import { crashReporting } from '@platform/crash-reporting';
import { authService } from './auth-service';

/** Ends the session on the identity server as well, so that a copied cookie is worth nothing. */
async function tellIdentityServer(accessToken: string | undefined, cookie: string): Promise<void> {
  if (!accessToken && !cookie) return;
  const headers = {
    'User-Agent': getUserAgent(),
    ...(cookie ? { Cookie: cookie } : {}),
    ...(accessToken ? { Authorization: `Bearer ${accessToken}` } : {}),
  };
  await plainHttpClient.post(getApiHosts().authApiHost + HTTP_CONFIG.AUTH_ENDPOINTS.LOGOUT, undefined, { headers });
}

let serverLogout: Promise<void> = Promise.resolve();

/** Settles once the identity server has answered the last logout. A restart before then would cancel the request. */
export const whenServerLogoutSettles = () => serverLogout;

/**
 * The one owner of what a member leaves on this device outside the store. The store's slices and cached queries
 * empty themselves on the success of `logoutUser`, which runs this first.
 */
export async function endSession(): Promise<void> {
  const { accessToken } = sessionManager.peekTokens();
  const cookies = await authCookieManager.getCookies();
  const cookie = [buildCookieString(cookies), buildSessionCookieString(cookies.sessionCookies ?? [])]
    .filter(Boolean)
    .join('; ');

  sessionManager.invalidate();
  authService.clearRefreshState();
  removeMemberKeys();
  const areGone = await Promise.all([authService.deleteTokens(), authCookieManager.clearAll()]);
  // Without a network the member still leaves this phone; nobody waits for the server's answer.
  serverLogout = tellIdentityServer(accessToken, cookie).catch(() => {});
  void resetAnalytics();

  if (areGone.includes(false)) {
    crashReporting.captureMessage('A copy of the session could not be removed', {
      level: 'warning',
      tags: { context: 'logout' },
    });
  }
}

/**
 * A member who signs in while another is still signed in: what the app holds of the first one goes at once, as after a
 * logout. Tokens and cookies are the new member's already.
 */
export function makeRoomForAnotherMember(): void {
  tokenManager.closeSession();
  removeMemberKeys();
  emit('onSessionEnded', undefined);
  getStore().dispatch(logoutUser.fulfilled(undefined, 'replaced', undefined));
}

/** Called when the store is built. */
export const setUpLogout = () => handInSessionEnd(endSession);
