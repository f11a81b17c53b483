import { maskSecrets } from '@app/teams/platform/features/network/mask-secrets';
import { type AuthRoot, setAuthTokens } from '@core/features/auth/state';
import type { TokenSet } from '@core/features/auth/types';
import { getStore } from '@core/features/store/current-store';
import { getApiHosts } from '@core/services/config/hosts';
import { getUserAgent, HTTP_CONFIG } from '@core/services/config/network-config';
import { emit } from '@core/services/events/event-bus';
import { createHttpClient } from '@platform/http';
import { randomUuid } from '@platform/random';
import { inTurn } from '@platform/secure-storage/windows';
import { isAxiosError } from 'axios';
import { getAuthCookies, setCookiesFromHeader } from './auth-cookie-manager';
import { authTrace } from './auth-trace';
import { buildRefreshTokenCookieString } from './cookie-names';
import { isOfOtherMember } from './other-member';
import { catchUpWithOtherWindows, followOtherWindows } from './other-windows';
import { secureTokenStore } from './secure-token-store';
import { maskSetCookies } from './set-cookie';
import { shareSession, unshareSession } from './shared-storage';
import { isExpired, learnClock } from './token-clock';
import { OTHER_MEMBER, TokenError } from './token-error';

type WholeTokenSet = Required<TokenSet>;

interface Subscriber {
  resolve: (accessToken: string) => void;
  reject: (error: TokenError) => void;
}

const cookieNames = (header: string) => header.split('; ').map((pair) => pair.slice(0, pair.indexOf('=')));

/** Owns the member's token pair: reads it, renews it once for everybody who waits, and writes it wherever it is kept. */
export class TokenManager {
  private refreshPromise?: Promise<WholeTokenSet>;
  private subscribers: Subscriber[] = [];
  /** Counts logouts. What was asked for an earlier session has no say in this one. */
  private session = 0;
  private readonly http = createHttpClient();

  currentSession = () => this.session;

  retrieveTokensFromStorage() {
    const idToken = secureTokenStore.getIdToken();
    const accessToken = secureTokenStore.getAccessToken();
    return {
      idToken,
      accessToken,
      shouldRefreshIdToken: Boolean(idToken) && this.isTokenExpired(idToken as string),
      shouldRefreshAccessToken: Boolean(accessToken) && this.isTokenExpired(accessToken as string),
    };
  }

  async getTokens(): Promise<TokenSet> {
    const { idToken, accessToken, shouldRefreshIdToken, shouldRefreshAccessToken } = this.retrieveTokensFromStorage();
    if (shouldRefreshIdToken || shouldRefreshAccessToken) return this.refreshToken();
    if (idToken && accessToken) this.storeTokens({ idToken, accessToken });
    return { idToken, accessToken };
  }

  /** Brings the three places that hold the pair in step: secure store, auth slice, companion programs. */
  storeTokens({ idToken, accessToken }: TokenSet): void {
    const { auth } = getStore().getState() as AuthRoot;
    const differs = (kept: TokenSet) => kept.idToken !== idToken || kept.accessToken !== accessToken;
    if (differs({ idToken: secureTokenStore.getIdToken(), accessToken: secureTokenStore.getAccessToken() })) {
      secureTokenStore.setTokens({ idToken, accessToken });
    }
    if (!differs(auth)) return;
    getStore().dispatch(setAuthTokens({ idToken, accessToken }));
    if (idToken && accessToken) shareSession({ idToken, accessToken }, getApiHosts().apiHost);
  }

  /** From here on a renewal under way signs nobody in, and who waits for it is told at once. */
  closeSession(): void {
    this.session += 1;
    this.refreshPromise = undefined;
    secureTokenStore.removeRenewalKey();
    this.notifySubscribersError(new TokenError('Session ended'));
  }

  /** Forgets the pair everywhere; false when one place refused. */
  async deleteTokens(): Promise<boolean> {
    this.closeSession();
    secureTokenStore.setTokens({});
    getStore().dispatch(setAuthTokens({}));
    const outcomes = await Promise.allSettled([unshareSession(), secureTokenStore.flushPendingWrites()]);
    return outcomes.every((outcome) => outcome.status === 'fulfilled' && outcome.value !== false);
  }

  /** One renewal at a time; whoever asks while it runs shares its outcome. */
  refreshToken(): Promise<WholeTokenSet> {
    if (this.refreshPromise) return this.refreshPromise;
    const renewal = this.runTokenRefresh().finally(() => {
      if (this.refreshPromise === renewal) this.refreshPromise = undefined;
    });
    this.refreshPromise = renewal;
    return renewal;
  }

  async runTokenRefresh(): Promise<WholeTokenSet> {
    const { session } = this;
    try {
      const tokens = await inTurn({
        catchUp: () => catchUpWithOtherWindows(this),
        work: async () => {
          // The member has left, perhaps by another window, while this one waited for its turn.
          if (session !== this.session) throw new TokenError('Session ended');
          return this.executeTokenRefresh();
        },
        settle: () => secureTokenStore.flushPendingWrites(),
      });
      this.notifySubscribers(tokens.accessToken);
      return tokens;
    } catch (failure) {
      const error = failure instanceof TokenError ? failure : new TokenError('Token refresh failed', failure);
      if (session === this.session) this.notifySubscribersError(error);
      throw error;
    }
  }

  /** Sends one renewal. Only a whole pair is stored; anything else leaves the old one where it is. */
  async executeTokenRefresh(): Promise<WholeTokenSet> {
    const { session } = this;
    const { authApiHost } = getApiHosts();
    authTrace('executeTokenRefresh:start', { authApiHost });

    const cookieHeader = await this.readRefreshCookies();
    const answer = await this.requestTokens(authApiHost, cookieHeader);
    if (session !== this.session) throw new TokenError('Session ended');
    // Before anything of it is stored: what the app shows is the signed-in member's.
    if (isOfOtherMember(answer.data?.idToken)) throw new TokenError(OTHER_MEMBER);

    // In one turn, so that the new cookie is stored and the key forgotten at once or not at all.
    secureTokenStore.removeRenewalKey();
    await setCookiesFromHeader(answer.headers);
    const tokens: TokenSet = { idToken: answer.data?.idToken, accessToken: answer.data?.accessToken };
    if (!this.validateTokens(tokens)) throw new TokenError('Invalid token response');
    learnClock(tokens.accessToken);
    emit('onTokenRefreshed', tokens);
    this.storeTokens(tokens);
    return tokens;
  }

  private async readRefreshCookies(): Promise<string> {
    const { appRtCookie, allRefreshTokenCookies = [] } = await getAuthCookies();
    authTrace('executeTokenRefresh:cookies', {
      hasRt: Boolean(appRtCookie),
      rtName: appRtCookie?.name,
      rtValueLen: appRtCookie?.value.length,
      allRtCount: allRefreshTokenCookies.length,
    });
    if (!appRtCookie) {
      const reason = 'No refresh token cookie available';
      authTrace('executeTokenRefresh:noCookie', { reason });
      throw new TokenError(reason);
    }
    const header = buildRefreshTokenCookieString(
      allRefreshTokenCookies.length > 0 ? allRefreshTokenCookies : [appRtCookie],
    );
    authTrace('executeTokenRefresh:request', {
      url: getApiHosts().authApiHost + HTTP_CONFIG.AUTH_ENDPOINTS.TOKEN_REFRESH,
      cookieHeaderLen: header.length,
      cookieNames: cookieNames(header),
      rtDomain: appRtCookie.domain,
      rtSecure: appRtCookie.secure,
      rtExpires: appRtCookie.expires,
      rtHasValue: Boolean(appRtCookie.value),
      rtValueLen: appRtCookie.value.length,
    });
    return header;
  }

  /**
   * The server takes a refresh token once. Whoever lost the answer, even by closing or reloading the app, gets it again
   * by the same key; so the key is stored before it is sent and stays until a renewal has succeeded.
   */
  private async keyOfRenewal(): Promise<string> {
    const unanswered = secureTokenStore.getRenewalKey();
    if (unanswered) return unanswered;
    const key = randomUuid();
    secureTokenStore.setRenewalKey(key);
    await secureTokenStore.flushPendingWrites();
    return key;
  }

  private async requestTokens(authApiHost: string, cookieHeader: string) {
    const key = await this.keyOfRenewal();
    try {
      const answer = await this.http.get<TokenSet | undefined>(authApiHost + HTTP_CONFIG.AUTH_ENDPOINTS.TOKEN_REFRESH, {
        headers: { 'User-Agent': getUserAgent(), Cookie: cookieHeader, 'Idempotency-Key': key },
        withCredentials: false,
        timeout: HTTP_CONFIG.REQUEST_TIMEOUT,
      });
      authTrace('executeTokenRefresh:response', {
        status: answer.status,
        hasIdToken: Boolean(answer.data?.idToken),
        hasAccessToken: Boolean(answer.data?.accessToken),
        setCookieHeader: maskSetCookies(answer.headers),
      });
      return answer;
    } catch (error) {
      const response = isAxiosError(error) ? error.response : undefined;
      authTrace('executeTokenRefresh:httpError', {
        error: String(error),
        status: response?.status,
        responseData: response?.data,
        sentCookieLen: cookieHeader.length,
        sentCookieNames: cookieNames(cookieHeader),
        setCookieHeader: maskSetCookies(response?.headers),
      });
      throw maskSecrets(error);
    }
  }

  isTokenExpired(token: string): boolean {
    return isExpired(token);
  }

  validateTokens(tokens: TokenSet): tokens is WholeTokenSet {
    return Boolean(tokens.idToken && tokens.accessToken);
  }

  /** The access token of the next renewal, or its failure. Told once. */
  nextRenewal(): Promise<string> {
    return new Promise((resolve, reject) => this.subscribers.push({ resolve, reject }));
  }

  notifySubscribers(accessToken: string): void {
    for (const { resolve } of this.subscribers.splice(0)) resolve(accessToken);
  }

  notifySubscribersError(error: TokenError): void {
    for (const { reject } of this.subscribers.splice(0)) reject(error);
  }
}

export const tokenManager = new TokenManager();
followOtherWindows(tokenManager);
