/** Spaces failed renewals. It keeps no timer: each answer compares the clock with the last attempt. */
export class ExponentialBackoffStrategy {
  private readonly MAX_REFRESH_ATTEMPTS = 5;
  private readonly MAX_BACKOFF_DELAY = 30_000;
  private refreshAttempts = 0;
  private lastRefreshTime = 0;

  recordAttempt(): void {
    this.refreshAttempts += 1;
    this.lastRefreshTime = Date.now();
  }

  resetAttempts(): void {
    this.refreshAttempts = 0;
    this.lastRefreshTime = 0;
  }

  getAttemptCount = () => this.refreshAttempts;
  getLastAttemptTime = () => this.lastRefreshTime;
  getMaxAttempts = () => this.MAX_REFRESH_ATTEMPTS;
  hasReachedMaxAttempts = () => this.refreshAttempts >= this.MAX_REFRESH_ATTEMPTS;

  getBackoffDelay(): number {
    if (this.refreshAttempts === 0) return 0;
    return Math.min(1000 * 2 ** (this.refreshAttempts - 1), this.MAX_BACKOFF_DELAY);
  }

  shouldAllowAttempt(): boolean {
    return !this.hasReachedMaxAttempts() && this.getTimeUntilNextAttempt() === 0;
  }

  getTimeUntilNextAttempt(): number {
    const passed = Date.now() - this.lastRefreshTime;
    // A clock that was set back must not lock the member out until it has caught up.
    if (this.refreshAttempts === 0 || passed < 0) return 0;
    return Math.max(0, this.getBackoffDelay() - passed);
  }
}

export const exponentialBackoffStrategy = new ExponentialBackoffStrategy();
