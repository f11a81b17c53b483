import { isNotFound } from '@core/services/errors/error-checks';
import { format, INVALID_RESPONSE, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { emit, on } from '@core/services/events/event-bus';
import { pauseBeforeRetry } from '@core/services/network/retry';
import { randomUuid } from '@platform/random';
import { followAnnouncements, takeAnnounced } from './announcements';
import { hashContent } from './content';
import { findFinished, finishElsewhere, finishScreen, getScreenKey, takeFinishedElsewhere } from './finished-screens';
import { findRecord, notifyAccepted, resolveAttempt, resolveOpenAttempts } from './look-up';
import {
  closeAttempt,
  closeAttempts,
  getAttempts,
  getOpenAttempts,
  isRecent,
  readAttempt,
  saveAttempt,
  updateAttempt,
} from './open-attempts';
import { DECLINED, isAbandonedCheck, judgeAnswer, judgeFailure, KEY_REUSED } from './outcome';
import { expectPrompts, type SubmissionPrompt, showPrompt } from './prompts';
import { IDEMPOTENCY_KEY, isOutdated, noteSent, trackRequests } from './sent-requests';
import type { Attempt, LookUpOptions, OpenAttempt, Outcome, SubmissionOptions, Verdict } from './types';

expectPrompts();

const STOPPED = { kind: 'stopped' } as const;

const ANSWER_ERRORS = {
  refused: { code: DECLINED, message: 'This didn’t go through. Please try again.' },
  unknown: { code: 'SUBMISSION_UNCONFIRMED', message: 'The response does not state an outcome' },
} satisfies Record<string, ZelkErrorDetails>;

/** By name, so that a screen that is opened twice can't send twice. */
const running = new Set<string>();
const listeners = new Set<() => void>();

function setRunning(name: string, isNowRunning: boolean) {
  if (isNowRunning) running.add(name);
  else running.delete(name);
  for (const listener of [...listeners]) listener();
}

export const isRunning = (name: string) => running.has(name);

/** Whether the member has just pressed a button that moves money, points or a booking. */
export const isAnyRunning = () => running.size > 0;

export function subscribeToRunning(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Bumped at logout, so that a running submission can't continue as the next member. */
let sessionGeneration = 0;
on('onSessionEnded', () => {
  sessionGeneration += 1;
});

/** One press of the button. */
interface Press<Content, Answer> {
  options: SubmissionOptions<Content, Answer>;
  content: Content;
  contentHash: string;
  summary?: string;
  /** Where the member pressed. */
  screenKey?: string;
  /** When the member pressed, or last chose to go on. */
  agreedAt: number;
  hasSessionEnded: () => boolean;
  /** `prepare` has run. */
  isPrepared?: boolean;
}

function toAttempt({ idempotencyKey, pinned }: OpenAttempt): Attempt {
  return {
    idempotencyKey,
    headers: { [IDEMPOTENCY_KEY]: idempotencyKey },
    markSent: () => noteSent(idempotencyKey),
    pin(value) {
      if (pinned) return pinned as typeof value;
      updateAttempt(idempotencyKey, { pinned: value });
      return value;
    },
  };
}

/** Whether sending the press would be recognized by the service as a repeat of the open attempt. */
const isRetryOf = <Content, Answer>({ options, contentHash }: Press<Content, Answer>, attempt: OpenAttempt) =>
  !options.hasNoKey &&
  attempt.contentHash === contentHash &&
  // The key of a flow stays the same, such as that of a check's cancellation.
  (isRecent(attempt) || attempt.idempotencyKey === options.flowKey);

/** The attempt to store for a press, and the open one that already has its key. */
function planAttempt<Content, Answer>(press: Press<Content, Answer>): { attempt: OpenAttempt; earlier?: OpenAttempt } {
  const { options, contentHash, summary, screenKey } = press;
  const { name, flowKey } = options;
  const now = Date.now();
  const same = getAttempts(name).find((attempt) => isRetryOf(press, attempt));
  if (same) {
    const repeated = { ...same, screenKey, lastSentAt: now, isAcknowledged: false, wasRefused: false };
    return { attempt: repeated, earlier: same };
  }

  const idempotencyKey = flowKey ?? randomUuid();
  const attempt = { name, idempotencyKey, contentHash, summary, screenKey, openedAt: now, lastSentAt: now };
  const earlier = getOpenAttempts(name).find((other) => other.idempotencyKey === idempotencyKey);
  if (!earlier) return { attempt };
  const either = summary && earlier.summary && `${earlier.summary} or ${summary}`;
  return { attempt: { ...attempt, summary: either, isAmbiguous: true }, earlier };
}

interface Sent<Answer> {
  attempt: OpenAttempt;
  outcome: Outcome<Answer>;
  /** Tells the member why nothing was carried out. The screen stays as it is. */
  prompt?: SubmissionPrompt;
  /** See `Judgment`. */
  provesNothing?: boolean;
}

async function request<Content, Answer>(
  press: Press<Content, Answer>,
  attempt: OpenAttempt,
  earlier?: OpenAttempt,
): Promise<Sent<Answer>> {
  const { options, content, hasSessionEnded } = press;
  const { idempotencyKey: key, isAmbiguous } = attempt;
  const isEarlier = earlier !== undefined;
  function conclude(verdict: Exclude<Verdict, 'unknown'>, answer: Answer | undefined): Sent<Answer> {
    if (verdict === 'accepted') return { attempt, outcome: { kind: verdict, answer, isEarlier } };
    const prompt = verdict === 'canceled' ? ({ kind: 'earlier-canceled', earlier: attempt } as const) : undefined;
    return { attempt, outcome: { kind: 'refused', error: ANSWER_ERRORS.refused }, prompt };
  }
  /** The service may have a record of what its response didn't tell. Without one, nothing is known yet. */
  async function findOutcome(): Promise<Sent<Answer> | undefined> {
    const found = isAmbiguous ? undefined : await resolveAttempt(options, readAttempt(attempt));
    return found?.answer === undefined ? undefined : conclude(found.verdict, found.answer);
  }
  let staleReview: SubmissionPrompt | undefined;
  const requests = trackRequests(key, {
    isRetry: isEarlier && !earlier.wasRefused,
    keepRefusal: (wasRefused) => updateAttempt(key, { wasRefused }),
    async isReviewCurrent() {
      const unanswered = requests.hasUnansweredEarlier() ? attempt : undefined;
      // If an earlier request was carried out, the repeated one only replays its response. A browser may have sent one
      // that nobody knows of: it repeats a request by itself when the connection closes.
      const found = await resolveAttempt(options, readAttempt(attempt));
      if (found?.verdict !== 'accepted') staleReview = await findStaleReview(press, unanswered);
      return !staleReview && !hasSessionEnded();
    },
  });
  try {
    const answer = await options.send(content, toAttempt(attempt));
    const verdict = judgeAnswer(answer, options.readAnswer);
    if (verdict !== 'unknown') return conclude(verdict, answer);
    return (await findOutcome()) ?? { attempt, outcome: { kind: verdict, error: ANSWER_ERRORS.unknown } };
  } catch (failure) {
    const { verdict, error, provesNothing } = judgeFailure(failure, requests, options);
    // Other content of the flow has used up the key. Left open, this content would be credited with that success.
    const isKeySpent = error.code === KEY_REUSED && key === options.flowKey && (isAmbiguous || !isEarlier);
    const kind = isKeySpent ? 'refused' : verdict;
    if (kind === 'accepted') return { attempt, outcome: { kind, answer: undefined, isEarlier } };
    const isAbandoned = kind === 'refused' && isAbandonedCheck(error);
    const prompt = staleReview ?? (isAbandoned ? { kind: 'check-abandoned' } : undefined);
    const mayHaveSucceeded = provesNothing && !options.hasNoKey;
    const sent: Sent<Answer> = { attempt, outcome: { kind, error }, prompt, provesNothing: mayHaveSucceeded };
    // The refusal may be of the browser's own repetition, after a success whose response was lost.
    const isRefusalInDoubt = kind === 'refused' && mayHaveSucceeded && !prompt;
    // A success may come without the record that the receipt shows, and what is outdated isn't sent again.
    const needsRecord = kind === 'unknown' && (error.code === INVALID_RESPONSE || isOutdated(attempt.lastSentAt));
    return isRefusalInDoubt || needsRecord ? ((await findOutcome()) ?? sent) : sent;
  } finally {
    requests.stop();
  }
}

/** A repeated key replays the first response, also when what it confirms has been canceled since. */
async function isCanceledSince<Answer>(options: LookUpOptions<Answer>, attempt: OpenAttempt): Promise<boolean> {
  try {
    const record = await findRecord(options, attempt);
    if (record !== undefined) return judgeAnswer(record, options.readAnswer) === 'canceled';
    return options.omitsCanceled === true;
  } catch {
    return false;
  }
}

/** Stores the attempt before the request leaves, and closes it once the outcome is proven. */
async function sendOnce<Content, Answer>(press: Press<Content, Answer>): Promise<Sent<Answer>> {
  const { attempt, earlier } = planAttempt(press);
  const { idempotencyKey: key, isAmbiguous } = attempt;
  saveAttempt(attempt);

  const sent = await request(press, attempt, earlier);
  const { kind } = sent.outcome;
  // Looked up before the attempt closes: the session may end meanwhile.
  if (kind === 'accepted' && earlier && (await isCanceledSince(press.options, attempt))) {
    sent.prompt = { kind: 'earlier-canceled', earlier: attempt };
  }
  if (kind === 'unknown' || (kind === 'accepted' && press.hasSessionEnded())) {
    // Whoever has signed out meanwhile doesn't hear of a success, and may press again after the next sign-in.
    updateAttempt(key, { lastSentAt: Date.now(), wasRefused: false });
  } else if (kind === 'refused' && isAmbiguous) {
    // The refusal says nothing about the other content, whose attempt stays open.
    updateAttempt(key, { isAmbiguous: false, pinned: undefined, ...earlier });
  } else if (kind === 'refused' && sent.provesNothing) {
    updateAttempt(key, { lastSentAt: Date.now(), wasRefused: true });
  } else {
    closeAttempt(key);
  }
  return sent;
}

async function sendWithResends<Content, Answer>(press: Press<Content, Answer>): Promise<Outcome<Answer>> {
  const { options, summary, screenKey, hasSessionEnded } = press;
  const { name, resends = 0, hasNoKey, hasOwnUnknownMessage } = options;
  let sent = await sendOnce(press);
  // Whoever has closed an identity check would get the same one again.
  const isWorthResending = ({ outcome, prompt }: Sent<Answer>) =>
    outcome.kind === 'unknown' && !prompt && !isAbandonedCheck(outcome.error);
  for (let count = 0; isWorthResending(sent) && count < resends; count += 1) {
    await pauseBeforeRetry(count);
    if (isOutdated(sent.attempt.lastSentAt)) break;
    // An attempt that was closed meanwhile would get a new key.
    if (hasSessionEnded() || !getOpenAttempts(name).some((attempt) => isRetryOf(press, attempt))) break;
    sent = await sendOnce(press);
  }
  const { attempt, outcome, prompt } = sent;
  // The next member may be signed in by now, and must not get this receipt or error.
  if (hasSessionEnded()) return STOPPED;
  if (prompt) return stopWith(prompt);
  if (outcome.kind === 'accepted') {
    // This one went through, so no earlier one did.
    if (options.isOnceOnly) closeAttempts(name);
    finishScreen(attempt);
    finishElsewhere(attempt);
    void notifyAccepted(options, outcome.answer);
  }
  const isTold = hasOwnUnknownMessage === 'on-screen' ? getScreenKey() === screenKey : hasOwnUnknownMessage;
  if (outcome.kind === 'unknown' && !isTold) void showPrompt({ kind: 'unknown', name, summary, hasNoKey });
  if (outcome.kind === 'refused') emit('onSubmissionRefused', undefined);
  return outcome;
}

async function findStaleReview<Content, Answer>(
  { options, content }: Press<Content, Answer>,
  earlier?: OpenAttempt,
): Promise<SubmissionPrompt | undefined> {
  try {
    const message = await options.recheck?.(content);
    return message ? { kind: 'changed', message, earlier } : undefined;
  } catch (failure) {
    const error = format(failure);
    // The service has told why, such as a pickup that is too soon by now.
    if (error.humanReadableMessage) return { kind: 'changed', message: error.message, earlier };
    if (isNotFound(failure)) return { kind: 'changed', message: 'This may no longer be available.', earlier };
    return !earlier && isAbandonedCheck(error) ? { kind: 'check-abandoned' } : { kind: 'recheck-failed', earlier };
  }
}

function stopWith(prompt: SubmissionPrompt) {
  void showPrompt(prompt);
  return STOPPED;
}

async function run<Content, Answer>(press: Press<Content, Answer>): Promise<Outcome<Answer>> {
  const { options, contentHash, summary, screenKey, agreedAt, hasSessionEnded } = press;
  const finished = findFinished({ name: options.name, screenKey });
  if (finished) return stopWith({ kind: 'finished', summary: finished.summary });

  const resolved = await resolveOpenAttempts(options, () => !hasSessionEnded());
  const accepted = resolved.filter(({ verdict }) => verdict === 'accepted');
  if (hasSessionEnded()) return STOPPED;
  const same = accepted.find(
    ({ attempt }) =>
      attempt.contentHash === contentHash && isRecent(attempt) && !attempt.isAmbiguous && !attempt.wasAnnounced,
  );
  const news = same ?? accepted[0];
  // The member hears of one at a time. Closed unheard, the others would be paid for again.
  for (const { attempt } of accepted) if (attempt !== news?.attempt) saveAttempt({ ...attempt, wasAnnounced: true });
  if (same) {
    // The member may have opened the checkout anew since they sent it.
    if (same.attempt.screenKey !== screenKey) finishScreen({ ...same.attempt, screenKey });
    return { kind: 'accepted', answer: same.answer, isEarlier: true };
  }
  const earlier =
    news?.attempt ?? takeAnnounced(options.name, contentHash) ?? takeFinishedElsewhere(options.name, screenKey);
  if (earlier) return stopWith({ kind: 'earlier-accepted', earlier });
  const canceled = resolved.find(({ verdict }) => verdict === 'canceled')?.attempt;
  if (canceled) return stopWith({ kind: 'earlier-canceled', earlier: canceled });

  const latest = getOpenAttempts(options.name).at(-1);
  const staleReview = await findStaleReview(press, latest);
  if (hasSessionEnded()) return STOPPED;
  if (staleReview) return stopWith(staleReview);
  if (isOutdated(agreedAt)) return stopWith({ kind: 'recheck-failed', earlier: latest });

  // No await between this check and the request, so an attempt that another window just opened is seen.
  const other = getOpenAttempts(options.name).find((open) => !isRetryOf(press, open) && !open.isAcknowledged);
  if (!other || options.isOnceOnly) {
    if (!options.prepare || press.isPrepared) return sendWithResends(press);
    await options.prepare();
    return run({ ...press, isPrepared: true });
  }

  const isConfirmed = await showPrompt({ kind: 'earlier-open', earlier: other, summary });
  if (!isConfirmed || hasSessionEnded()) return STOPPED;
  updateAttempt(other.idempotencyKey, { isAcknowledged: true });
  // The question may have been open for a long time, so everything is checked again.
  return run({ ...press, agreedAt: Date.now() });
}

/**
 * Sends something that moves money, points or a booking; screens use `useSubmission`. `content` is what the member
 * agreed to, as plain JSON. Only this content is ever sent: an earlier attempt is looked up or asked about, never
 * replayed in its place.
 */
export async function submit<Content, Answer>(
  options: SubmissionOptions<Content, Answer>,
  content: Content,
): Promise<Outcome<Answer>> {
  if (isRunning(options.name)) return { kind: 'busy' };
  setRunning(options.name, true);
  emit('onSubmissionStarted', undefined);
  const startedIn = sessionGeneration;
  const announced = followAnnouncements();
  try {
    const outcome = await run({
      options,
      content,
      contentHash: hashContent(content),
      summary: options.describe?.(content),
      screenKey: getScreenKey(),
      agreedAt: Date.now(),
      hasSessionEnded: () => sessionGeneration !== startedIn,
    });
    if (outcome.kind === 'accepted') announced.end();
    return outcome;
  } finally {
    setRunning(options.name, false);
  }
}
