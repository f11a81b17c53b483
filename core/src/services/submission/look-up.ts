import { handleError } from '@core/services/errors/handle-error';
import { countLeftOut } from '@core/services/network/schema';
import { MINUTE_MS } from '@core/services/time/durations';
import { navigationRef } from '../navigation/navigation-ref';
import { finishScreen } from './finished-screens';
import { closeAttempt, getAnnouncedAttempts, getAttempts, markAnnounced, reopenAttempt } from './open-attempts';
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
  const mayStillArrive = Date.now() - attempt.lastSentAt < IN_FLIGHT_MS;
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
  const wasSentAgain = ({ idempotencyKey, lastSentAt }: OpenAttempt) =>
    getAttempts(options.name).some((now) => now.idempotencyKey === idempotencyKey && now.lastSentAt > lastSentAt);
  const resolved = results
    .filter((result) => result !== undefined)
    .filter(({ attempt, verdict }) => verdict === 'accepted' || !wasSentAgain(attempt));
  for (const { attempt, verdict, answer } of resolved) {
    const close = verdict === 'accepted' ? closeAccepted : closeAttempt;
    close(attempt.idempotencyKey);
    if (verdict !== 'accepted') continue;
    finishScreen(attempt);
    void notifyAccepted(options, answer, attempt);
    noteWhereTold(attempt.idempotencyKey);
  }
  return resolved;
}

/** Whoever is gone again sooner may not have seen what the screen said, or has met a receipt that was still loading. */
export const READING_MS = 1500;

/** Since when, and on which screen, the member can read that an attempt went through. By key. */
const told = new Map<string, { since: number; screen: string | undefined }>();

const getScreen = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

function announce(key: string) {
  markAnnounced(key);
  told.set(key, { since: Date.now(), screen: getScreen() });
}

/** How much longer the member needs to have read of it. */
function getReadingTimeLeft(key: string): number {
  const telling = told.get(key);
  return telling ? telling.since + READING_MS - Date.now() : 0;
}

/** The receipt may have opened by now. */
function noteWhereTold(key: string) {
  const telling = told.get(key);
  if (telling) telling.screen = getScreen();
}

function forget(key: string) {
  told.delete(key);
  closeAttempt(key);
}

/**
 * For a screen that says by itself what became of an attempt: in a notice, beside a button that may still hold the same
 * content, or by opening the receipt.
 */
export const announceOpenAttempts = <Answer>(options: LookUpOptions<Answer>, canTell: () => boolean) =>
  resolveOpenAttempts(options, canTell, announce);

/** Once the member has left the receipt, the same content is a new order. */
export function forgetAnnounced(name: string) {
  for (const { idempotencyKey } of getAnnouncedAttempts(name)) forget(idempotencyKey);
}

/**
 * For a notice that is no longer on screen: the member has left it, or the receipt has taken its place, in which case it
 * was never drawn. What they had no time to read stays open, or they would pay for it again.
 */
export function leaveAnnounced(name: string, wasDrawn: boolean) {
  for (const { idempotencyKey: key } of getAnnouncedAttempts(name)) {
    const left = getReadingTimeLeft(key);
    if (left <= 0) {
      forget(key);
      continue;
    }
    const telling = told.get(key);
    const isElsewhere = () => getScreen() !== telling?.screen;
    // Whoever comes back at once no longer finds the notice. The next step of a flow can be on the same screen.
    const hasLeft = wasDrawn || isElsewhere();
    setTimeout(() => {
      // A press has asked about it meanwhile.
      if (told.get(key) !== telling) return;
      if (!hasLeft && !isElsewhere()) return forget(key);
      told.delete(key);
      reopenAttempt(key);
    }, left);
  }
}

/**
 * The announced attempt that a press would repeat. Until the member had time to read of it, any press may: its content
 * also changes with a price or balance. It is returned once: the next press is meant.
 */
export function takeAnnounced(name: string, contentHash: string): OpenAttempt | undefined {
  const repeated = getAnnouncedAttempts(name).find(
    ({ contentHash: announced, isAmbiguous, idempotencyKey }) =>
      announced === contentHash || isAmbiguous || getReadingTimeLeft(idempotencyKey) > 0,
  );
  if (repeated) forget(repeated.idempotencyKey);
  // The press has cleared the notice of the others.
  leaveAnnounced(name, true);
  return repeated;
}
