import { createRequestQueue } from '@core/services/utilities/create-queue';

interface LockedOperation<Result> {
  setup?: () => void;
  operation: () => Promise<Result>;
  cleanup?: () => void;
}

/** Changes of the member's homes run one at a time, and no load may return a home that is being replaced. */
class UnitConnectionMutex {
  private readonly enqueue = createRequestQueue();
  private last: Promise<unknown> = Promise.resolve();
  /** Bumped at each change of home, so a load that was in flight can tell that its response is stale. */
  changeCount = 0;

  noteChange() {
    this.changeCount += 1;
  }

  acquireLock<Result>({ setup, operation, cleanup }: LockedOperation<Result>): Promise<Result> {
    const run = this.enqueue(async () => {
      try {
        setup?.();
        return await operation();
      } finally {
        cleanup?.();
      }
    });
    this.last = run.catch(() => undefined);
    return run;
  }

  /** Waits for what is queued as well: the home after the last change is the one that counts. */
  async waitForLock(): Promise<void> {
    let seen: Promise<unknown> | undefined;
    while (seen !== this.last) {
      seen = this.last;
      await seen;
    }
  }
}

export const unitConnectionMutex = new UnitConnectionMutex();
