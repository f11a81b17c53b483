/** Asks again for the failed requests of one kind that were last sent before the given time. */
type Retry = (sentBefore: number) => void;

const retries = new Set<Retry>();

/** For whoever keeps failed requests. Gives the way to stop. */
export function onRetryFailed(retry: Retry) {
  retries.add(retry);
  return () => void retries.delete(retry);
}

/**
 * Asks again for everything that failed and is still in use. Without `pauseMs`, which leaves out what was sent more
 * recently, it is for a member who pressed "Try again" and for a connection that is back.
 */
export function retryFailed(pauseMs = 0) {
  const sentBefore = Date.now() - pauseMs;
  // A copy, since what is asked again may fail and wait anew.
  for (const retry of [...retries]) retry(sentBefore);
}
