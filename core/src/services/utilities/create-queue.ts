import { on } from '@core/services/events/event-bus';

/** Runs jobs one after another, in the order in which they were handed over. One that fails doesn't hold up the next. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return function enqueue<Result>(job: () => Promise<Result>): Promise<Result> {
    const result = last.then(job);
    last = result.catch(() => {});
    return result;
  };
}

let endedSessions = 0;
on('onSessionEnded', () => {
  endedSessions += 1;
});

/**
 * The same for the member's requests. Those that still wait at logout are given up: sent then, they would count for the
 * next member.
 */
export function createRequestQueue() {
  const enqueue = createQueue();
  return function enqueueRequest<Result>(request: () => Promise<Result>): Promise<Result> {
    const session = endedSessions;
    return enqueue(async () => {
      if (session !== endedSessions)
        throw Object.assign(new Error('The member has signed out'), { name: 'AbortError' });
      return request();
    });
  };
}
