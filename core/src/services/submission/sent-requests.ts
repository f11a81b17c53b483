export const IDEMPOTENCY_KEY = 'Idempotency-Key';

/** One attempt can make several requests under its key: retries, a renewed token, a passed challenge. */
interface RequestLog {
  /** A request before the last one may have been processed. */
  hasUnansweredEarlier: boolean;
  last: 'none' | 'unanswered' | 'refused';
}

const logs = new Map<string, RequestLog>();

const findLog = (key: unknown) => (typeof key === 'string' ? logs.get(key) : undefined);

/** Starts recording what the network layer sends under the key. `isRetry`: an earlier press used it too. */
export function trackRequests(key: string, isRetry: boolean) {
  const log: RequestLog = { hasUnansweredEarlier: isRetry, last: 'none' };
  logs.set(key, log);
  return {
    hasUnansweredEarlier: () => log.hasUnansweredEarlier,
    mayHaveArrived: () => log.hasUnansweredEarlier || log.last === 'unanswered',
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
