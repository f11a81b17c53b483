export const IDEMPOTENCY_KEY = 'Idempotency-Key';

/** One attempt can make several requests under its key: retries, a renewed token, a passed challenge. */
interface RequestLog {
  /** A request before the last one may have been processed. */
  hasUnansweredEarlier: boolean;
  last: 'none' | 'unanswered' | 'refused';
  isReviewCurrent: () => Promise<boolean>;
}

const logs = new Map<string, RequestLog>();

const findLog = (key: unknown) => (typeof key === 'string' ? logs.get(key) : undefined);

interface Tracking {
  /** An earlier press used the key too, and its outcome is unknown. */
  isRetry: boolean;
  /** Whether the member would still see the same price, balance and availability. */
  isReviewCurrent: () => Promise<boolean>;
}

/** Starts recording what the network layer sends under the key. */
export function trackRequests(key: string, { isRetry, isReviewCurrent }: Tracking) {
  const log: RequestLog = { hasUnansweredEarlier: isRetry, last: 'none', isReviewCurrent };
  logs.set(key, log);
  return {
    hasUnansweredEarlier: () => log.hasUnansweredEarlier,
    mayHaveArrived: () => log.hasUnansweredEarlier || log.last === 'unanswered',
    wasRefused: () => log.last === 'refused',
    stop: () => void logs.delete(key),
  };
}

export type TrackedRequests = ReturnType<typeof trackRequests>;

/** Called by the network layer right before a request leaves the device. */
export function noteSent(key: unknown) {
  const log = findLog(key);
  if (!log) return;
  log.hasUnansweredEarlier ||= log.last === 'unanswered';
  log.last = 'unanswered';
}

/** Called by the network layer when the service has refused the last request. */
export function noteRefused(key: unknown) {
  const log = findLog(key);
  if (log) log.last = 'refused';
}

/**
 * Called by the network layer before it repeats a request that was refused until the member or the session had been
 * checked. That can take minutes. Rejects if the member would now see something else than at the press.
 */
export async function confirmReview(key: unknown) {
  const log = findLog(key);
  if (log && !(await log.isReviewCurrent())) throw new Error('The review changed before the request was repeated');
}
