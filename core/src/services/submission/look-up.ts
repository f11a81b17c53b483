import { handleError } from '@core/services/errors/handle-error';
import { countLeftOut } from '@core/services/network/schema';
import { MINUTE_MS } from '@core/services/time/durations';
import { finishScreen } from './finished-screens';
import { closeAttempt, getAttempts, markAnnounced } from './open-attempts';
import { judgeAnswer } from './outcome';
import type { LookUpOptions, OpenAttempt, Verdict } from './types';

/** A slow request can still reach the service this long after it was sent; until then "not found" proves nothing. */
export const IN_FLIGHT_MS = 2 * MINUTE_MS;

export interface ResolvedAttempt<Answer> {
  attempt: OpenAttempt;
  verdict: Exclude<Verdict, 'unknown'>;
  answer?: Answer;
}

export async function notifyAccepted<Answer>(
  { name, onAccepted }: LookUpOptions<Answer>,
  answer: Answer | undefined,
  found?: OpenAttempt,
) {
  try {
    await onAccepted?.(answer, found);
  } catch (err) {
    handleError({ err, tags: { operationId: `${name}:onAccepted` } });
  }
}

/** The attempt's record, or `undefined` if there is none. Rejects if an entry that couldn't be read may be it. */
export async function findRecord<Answer>(
  { lookUp }: LookUpOptions<Answer>,
  attempt: OpenAttempt,
): Promise<Answer | undefined> {
  const before = countLeftOut();
  const record = await lookUp?.(attempt);
  if (record === undefined && countLeftOut() > before) throw new Error('The record may be one that was left out');
  return record;
}

export async function resolveAttempt<Answer>(
  options: LookUpOptions<Answer>,
  attempt: OpenAttempt,
): Promise<ResolvedAttempt<Answer> | undefined> {
  if (!options.lookUp) return undefined;
  // What was found before and is gone has been canceled.
  const hasArrived = options.omitsCanceled && attempt.wasAnnounced;
  const mayStillArrive = !hasArrived && Date.now() - attempt.lastSentAt < IN_FLIGHT_MS;
  try {
    const answer = await findRecord(options, attempt);
    if (answer === undefined) return mayStillArrive ? undefined : { attempt, verdict: 'refused' };
    const verdict = judgeAnswer(answer, options.readAnswer);
    return verdict === 'unknown' ? undefined : { attempt, verdict, answer };
  } catch {
    // The request has reported its own failure or mismatch; the attempt stays open.
    return undefined;
  }
}

/**
 * Looks up the open attempts, then closes and returns those whose outcome is now known. Never rejects. The look-up may
 * end after the member has left: while `canTell` is false, every attempt stays open for the next screen. Closed unheard,
 * a success would be paid for again.
 */
export async function resolveOpenAttempts<Answer>(
  options: LookUpOptions<Answer>,
  canTell: () => boolean,
  closeAccepted = closeAttempt,
): Promise<ResolvedAttempt<Answer>[]> {
  const results = await Promise.all(getAttempts(options.name).map((attempt) => resolveAttempt(options, attempt)));
  if (!canTell()) return [];
  const findOpen = ({ idempotencyKey }: OpenAttempt) =>
    getAttempts(options.name).find((open) => open.idempotencyKey === idempotencyKey);
  const wasSentAgain = (attempt: OpenAttempt) => (findOpen(attempt)?.lastSentAt ?? 0) > attempt.lastSentAt;
  const resolved = results
    .filter((result) => result !== undefined)
    .filter(({ attempt, verdict }) => verdict === 'accepted' || !wasSentAgain(attempt));
  for (const { attempt, verdict, answer } of resolved) {
    // Another look-up that ran at the same time may have reported it already.
    const isNews = findOpen(attempt) !== undefined;
    const close = verdict === 'accepted' ? closeAccepted : closeAttempt;
    close(attempt.idempotencyKey);
    if (verdict !== 'accepted' || !isNews) continue;
    finishScreen(attempt);
    void notifyAccepted(options, answer, attempt);
  }
  return resolved;
}

/**
 * For a screen that says by itself what became of an attempt: in a notice, beside a button that may still hold the same
 * content, or by opening the receipt. The attempt is kept until the member has left what tells them.
 */
export const announceOpenAttempts = <Answer>(options: LookUpOptions<Answer>, canTell: () => boolean) =>
  resolveOpenAttempts(options, canTell, markAnnounced);
