import { MINUTE_MS } from '@core/services/time/durations';

export const IDEMPOTENCY_KEY = 'Idempotency-Key';

/**
 * A phone that falls asleep goes on hours later with what a press has begun. By then nobody waits for that ride, and its
 * price may be another.
 */
const PRESS_HOLDS_MS = 5 * MINUTE_MS;

/** Screens show it as the refusal. */
const NOT_SENT = { code: 'PRESS_OUTDATED', message: 'This didn’t go through. Please try again.' };

/** When the member last passed an identity check. That can take minutes, and they are still waiting for their press. */
let lastCheckAt = 0;

/** Called by the network layer. */
export function noteIdentityCheck() {
  lastCheckAt = Date.now();
}

export const isOutdated = (since: number) => Date.now() - Math.max(since, lastCheckAt) > PRESS_HOLDS_MS;

/** For what runs before a submission. Fails if the phone has slept meanwhile. */
export async function whileAwake<Answer>(work: () => Promise<Answer>): Promise<Answer> {
  const startedAt = Date.now();
  const answer = await work();
  if (isOutdated(startedAt)) throw new Error('The phone fell asleep before the request was sent');
  return answer;
}

/** One attempt can make several requests under its key: retries, a renewed token, a passed challenge. */
interface RequestLog {
  /** A request before the last one may have been processed. */
  hasUnansweredEarlier: boolean;
  last: 'none' | 'unanswered' | 'refused';
  /** Of the last request; before the first, when the press was ready to send it. */
  lastSentAt: number;
  isReviewCurrent: Tracking['isReviewCurrent'];
  keepRefusal: Tracking['keepRefusal'];
}

const logs = new Map<string, RequestLog>();

const findLog = (key: unknown) => (typeof key === 'string' ? logs.get(key) : undefined);

interface Tracking {
  /** An earlier press used the key too, and its outcome is unknown. */
  isRetry: boolean;
  /** Whether the member would still see the same price, balance and availability. */
  isReviewCurrent: () => Promise<boolean>;
  /** Stores whether the service has refused all that was sent: the app may be closed while the member is being checked. */
  keepRefusal: (wasRefused: boolean) => void;
}

/** Starts recording what the network layer sends under the key. */
export function trackRequests(key: string, { isRetry, ...tracking }: Tracking) {
  const log: RequestLog = { hasUnansweredEarlier: isRetry, last: 'none', lastSentAt: Date.now(), ...tracking };
  logs.set(key, log);
  return {
    hasUnansweredEarlier: () => log.hasUnansweredEarlier,
    mayHaveArrived: () => log.hasUnansweredEarlier || log.last === 'unanswered',
    wasRefused: () => log.last === 'refused',
    stop: () => void logs.delete(key),
  };
}

export type TrackedRequests = ReturnType<typeof trackRequests>;

/** Called by the network layer right before a request leaves the device. Throws if the press is outdated. */
export function noteSent(key: unknown) {
  const log = findLog(key);
  if (!log) return;
  if (isOutdated(log.lastSentAt)) throw NOT_SENT;
  if (log.last === 'refused') log.keepRefusal(false);
  log.hasUnansweredEarlier ||= log.last === 'unanswered';
  log.last = 'unanswered';
  log.lastSentAt = Date.now();
}

/** Called by the network layer when the service has refused the last request. */
export function noteRefused(key: unknown) {
  const log = findLog(key);
  if (!log) return;
  log.last = 'refused';
  if (!log.hasUnansweredEarlier) log.keepRefusal(true);
}

/**
 * Called by the network layer before it repeats a request that was refused until the member or the session had been
 * checked. That can take minutes. Rejects if the member would now see something else than at the press.
 */
export async function confirmReview(key: unknown) {
  const log = findLog(key);
  if (log && !(await log.isReviewCurrent())) throw new Error('The review changed before the request was repeated');
}
