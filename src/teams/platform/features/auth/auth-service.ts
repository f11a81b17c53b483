import { AUTH_ERROR_TYPES } from '@app/teams/platform/features/session/auth-error-types';
import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { logoutUser } from '@core/features/auth/actions';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import type { AuthRoot } from '@core/features/auth/state';
import type { TokenSet } from '@core/features/auth/types';
import { getStore } from '@core/features/store/current-store';
import { ERROR_CONFIG } from '@core/services/config/network-config';
import { emit } from '@core/services/events/event-bus';
import { showToast } from '@kit/toasts/show-toast';
import { onRetryFailed, retryFailed } from '@platform/connectivity/failed-requests';
import { authErrorHandler } from './auth-error-handler';
import { exponentialBackoffStrategy } from './backoff-strategy';

export type RefreshErrorState = 'none' | 'backoff' | 'exceeded';

/**
 * Called before the app forgets a session that the service has ended: without a word, its member would take the
 * signed-out app for a fault.
 */
export function tellOfEndedSession(): void {
  if (!isAuthenticatedSelector(getStore().getState() as AuthRoot)) return;
  showToast({ title: 'You’ve been logged out. Sign in again to continue.', type: 'warning' });
}

/** Hands out a valid token pair and spaces renewals that fail. */
export class AuthService {
  private refreshErrorState: RefreshErrorState = 'none';
  private renewal?: Promise<TokenSet>;
  private wakeUp?: ReturnType<typeof setTimeout>;
  private firstLoad: 'awaited' | 'running' | 'done' = 'awaited';

  async getTokens(): Promise<TokenSet> {
    if (this.firstLoad !== 'awaited') return this.readOrRenew();
    this.firstLoad = 'running';
    try {
      return await this.readOrRenew();
    } finally {
      this.firstLoad = 'done';
      emit('onTokensInitialized', undefined);
    }
  }

  private async readOrRenew(): Promise<TokenSet> {
    // A request of the first moments must not go out as nobody's.
    if (!secureTokenStore.isHydrated()) await secureTokenStore.hydrate();
    const { idToken, accessToken, ...due } = tokenManager.retrieveTokensFromStorage();
    if (!due.shouldRefreshIdToken && !due.shouldRefreshAccessToken) return tokenManager.getTokens();
    // Whoever can't be renewed yet, for want of a connection, is signed in all the same.
    if (idToken && accessToken) tokenManager.storeTokens({ idToken, accessToken });
    return this.renew();
  }

  /** Renews although the phone takes the token for valid: the service has just refused it. */
  async renewRefusedToken(refused: string): Promise<string | undefined> {
    const { accessToken } = tokenManager.retrieveTokensFromStorage();
    return accessToken === refused ? (await this.renew()).accessToken : accessToken;
  }

  private renew(): Promise<TokenSet> {
    if (this.renewal) return this.renewal;
    if (exponentialBackoffStrategy.hasReachedMaxAttempts()) {
      return Promise.reject(new Error(AUTH_ERROR_TYPES.MAX_ATTEMPTS_EXCEEDED));
    }
    if (!exponentialBackoffStrategy.shouldAllowAttempt()) {
      return Promise.reject(new Error(`Token refresh: ${AUTH_ERROR_TYPES.BACKOFF_IN_PROGRESS}`));
    }
    const renewal = this.attempt().finally(() => {
      if (this.renewal === renewal) this.renewal = undefined;
    });
    this.renewal = renewal;
    return renewal;
  }

  private async attempt(): Promise<TokenSet> {
    const session = tokenManager.currentSession();
    try {
      const tokens = await tokenManager.refreshToken();
      const wasInError = this.isInRefreshErrorState();
      this.resetAttempts();
      // Every page that loaded meanwhile has failed for want of a token.
      if (wasInError) retryFailed();
      return tokens;
    } catch (error) {
      // After a logout nobody waits for the old session any more.
      if (session === tokenManager.currentSession()) this.recordFailure(error);
      throw error;
    }
  }

  private recordFailure(error: unknown): void {
    exponentialBackoffStrategy.recordAttempt();
    const isExceeded = exponentialBackoffStrategy.hasReachedMaxAttempts();
    if (ERROR_CONFIG.LOGOUT_ON_AUTH_ERROR && authErrorHandler.endsSession(error, isExceeded)) {
      tellOfEndedSession();
      void getStore().dispatch(logoutUser());
      return;
    }
    // Whoever was told of the trouble isn't told that it's over before a renewal works.
    this.setState(isExceeded || this.refreshErrorState === 'exceeded' ? 'exceeded' : 'backoff');
  }

  /** Waits for the next renewal and, since nothing else would, starts it when the back-off has passed. */
  subscribeTokenRefresh(): Promise<string> {
    const renewed = tokenManager.nextRenewal();
    // Timers can run a moment early, and then the renewal would be refused.
    const wait = exponentialBackoffStrategy.getTimeUntilNextAttempt() + 10;
    this.wakeUp ??= setTimeout(() => void this.renewForWaiters(), wait);
    return renewed;
  }

  private async renewForWaiters(): Promise<void> {
    clearTimeout(this.wakeUp);
    this.wakeUp = undefined;
    await this.renew().catch((error) => tokenManager.notifySubscribersError(error));
  }

  /** Forgets the tokens wherever they are kept; false when one place refused. */
  async deleteTokens(): Promise<boolean> {
    this.renewal = undefined;
    return tokenManager.deleteTokens();
  }

  clearRefreshState(): void {
    clearTimeout(this.wakeUp);
    this.wakeUp = undefined;
    this.resetAttempts();
  }

  getRefreshErrorState = () => this.refreshErrorState;
  isInRefreshErrorState = () => this.refreshErrorState !== 'none';

  /**
   * The member's retry, or the network's return. A member whose start-up renewal failed is signed in by it again. The
   * trouble is over only when that has worked.
   */
  resetRefreshErrorState = async (): Promise<void> => {
    const hadGivenUp = this.refreshErrorState === 'exceeded';
    exponentialBackoffStrategy.resetAttempts();
    if (!this.isInRefreshErrorState() || !tokenManager.retrieveTokensFromStorage().accessToken) {
      this.setState('none');
      return;
    }
    this.setState('backoff');
    await this.renewForWaiters();
    if (hadGivenUp && this.isInRefreshErrorState()) this.setState('exceeded');
  };

  private resetAttempts(): void {
    exponentialBackoffStrategy.resetAttempts();
    this.setState('none');
  }

  /** From the first look into the secure storage until its tokens are in use, without a gap between the two. */
  isInitializingTokens = () =>
    this.firstLoad === 'running' ||
    secureTokenStore.isHydrating() ||
    (this.firstLoad === 'awaited' && secureTokenStore.isHydrated());

  private setState(state: RefreshErrorState): void {
    if (state === 'none' && this.refreshErrorState === 'none') return;
    this.refreshErrorState = state;
    const attempts = exponentialBackoffStrategy.getAttemptCount();
    emit('onTokenRefreshStateChange', { state, attempts, maxAttempts: exponentialBackoffStrategy.getMaxAttempts() });
  }
}

export const authService = new AuthService();

// Without a token "Try again" would fail on every page, so it tries this again as well.
onRetryFailed((sentBefore) => {
  const hasGivenUp = authService.getRefreshErrorState() === 'exceeded';
  if (hasGivenUp && exponentialBackoffStrategy.getLastAttemptTime() <= sentBefore)
    void authService.resetRefreshErrorState();
});
