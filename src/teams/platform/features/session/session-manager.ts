import { authService } from '@app/teams/platform/features/auth/auth-service';
import type { TokenSet } from '@core/features/auth/types';
import { isRecoverableAuthError } from './auth-error-types';
import { authTrace } from './auth-trace';
import { tokenManager } from './token-manager';

export interface AccessTokenResult {
  /** Absent when the member has none. */
  accessToken?: string;
  success: true;
}

/** How long one question for the token serves all requests, counted from when it was asked. */
const REUSE_WINDOW = 500;

/** The request road's one source of access tokens. */
export class SessionManagerImpl {
  private cachedTokenPromise?: Promise<AccessTokenResult>;
  private tokenCacheTimestamp = 0;
  private cachedForSession = 0;

  getValidAccessToken(): Promise<AccessTokenResult> {
    const now = Date.now();
    const isOfThisSession = this.cachedForSession === tokenManager.currentSession();
    if (this.cachedTokenPromise && isOfThisSession && now - this.tokenCacheTimestamp < REUSE_WINDOW) {
      return this.cachedTokenPromise;
    }
    this.tokenCacheTimestamp = now;
    this.cachedForSession = tokenManager.currentSession();
    const asked = this.fetchToken(() => asked);
    this.cachedTokenPromise = asked;
    return asked;
  }

  async fetchToken(own: () => Promise<AccessTokenResult>): Promise<AccessTokenResult> {
    try {
      const { accessToken } = await authService.getTokens();
      return { accessToken, success: true };
    } catch (failure) {
      // A late failure must not take a newer promise with it.
      if (this.cachedTokenPromise === own()) this.cachedTokenPromise = undefined;
      const error = failure instanceof Error ? failure.message : String(failure);
      const recoverable = isRecoverableAuthError(error);
      authTrace('getValidAccessToken:error', { error, recoverable });
      if (!recoverable) throw failure;
      try {
        return { accessToken: await authService.subscribeTokenRefresh(), success: true };
      } catch {
        throw failure;
      }
    }
  }

  invalidate(): void {
    this.cachedTokenPromise = undefined;
    this.tokenCacheTimestamp = 0;
  }

  peekTokens(): TokenSet {
    const { idToken, accessToken } = tokenManager.retrieveTokensFromStorage();
    return { idToken, accessToken };
  }

  setTokens(tokens: TokenSet): void {
    this.invalidate();
    tokenManager.storeTokens(tokens);
  }

  async clear(): Promise<void> {
    this.invalidate();
    await authService.deleteTokens();
  }

  isAuthenticated(): boolean {
    const { idToken, accessToken } = this.peekTokens();
    return Boolean(idToken && accessToken);
  }
}

export const sessionManager = new SessionManagerImpl();

/** For partners' clients that ask for the token themselves. */
export async function requireAccessToken(): Promise<string> {
  const { accessToken } = await sessionManager.getValidAccessToken();
  if (!accessToken) throw new Error('The member is signed out');
  return accessToken;
}
