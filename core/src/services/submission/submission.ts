import { handleError } from '@core/services/errors/handle-error';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { on } from '@core/services/events/event-bus';
import { useState, useSyncExternalStore } from 'react';
import { closeAttempt, hasSameContent, openAttempt } from './open-attempts';
import { judgeFailure, type RefusalRule } from './outcome';
import { followKey, forgetKey, IDEMPOTENCY_KEY, isEarlierOpen, mayHaveArrived, noteSent } from './sent-requests';

/** What the request must carry, so that the service knows a repeated submission again. */
export interface Attempt {
  idempotencyKey: string;
  /** For `extraHeaders`, where the service takes the key from a header. */
  headers: Record<typeof IDEMPOTENCY_KEY, string>;
  /** Only a road beside the fetcher (the card vault) calls this, before it sends. */
  sent(): void;
}

export type Outcome<Input, Result> =
  /** `submitted` is what was carried out; `isEarlier` when it was the press before this one. */
  | { kind: 'accepted'; result: Result; submitted: Input; isEarlier: boolean }
  /** Nothing was carried out. */
  | { kind: 'refused'; error: ZelkErrorDetails }
  /** The answer was lost. Say so, never "failed"; the next `submit` finds out. */
  | { kind: 'unknown'; error: ZelkErrorDetails }
  /** A second press while the first is under way. Nothing was sent, and nothing is to be said. */
  | { kind: 'busy' };

export interface SubmissionDescription<Input, Result> {
  /** One at a time by this name, in the whole app: `rent-payment`, `gift-card:${cardId}`. */
  name: string;
  send: (input: Input, attempt: Attempt) => Promise<Result>;
  /** Refetches, tracking and the like. The submission has succeeded whatever becomes of this. */
  afterwards?: (result: Result, input: Input) => unknown;
  /** For a service with a rule of its own on which of its answers end an attempt. */
  isRefusal?: RefusalRule;
}

interface OpenSubmission {
  input: unknown;
  key: string;
}

/** By name, so that a screen opened twice or left and opened again can't send what is still open. */
const running = new Set<string>();
const unsettled = new Map<string, OpenSubmission>();
const followers = new Set<() => void>();

/** Counts the members' stays. The next member must not send on what the last one left open. */
let stay = 0;
on('onSessionEnded', () => {
  unsettled.clear();
  stay += 1;
});

function setRunning(name: string, isRunning: boolean) {
  if (isRunning) running.add(name);
  else running.delete(name);
  for (const redraw of [...followers]) redraw();
}

function followRunning(redraw: () => void) {
  followers.add(redraw);
  return () => followers.delete(redraw);
}

async function follow<Input, Result>(
  { name, afterwards }: SubmissionDescription<Input, Result>,
  result: Result,
  input: Input,
) {
  try {
    await afterwards?.(result, input);
  } catch (err) {
    handleError({ err, tags: { operationId: `${name}:afterwards` } });
  }
}

async function attemptOnce<Input, Result>(
  description: SubmissionDescription<Input, Result>,
  input: Input,
  key: string,
  isEarlier: boolean,
): Promise<Outcome<Input, Result>> {
  const { name, send, isRefusal } = description;
  const settle = () => {
    unsettled.delete(name);
    closeAttempt(name);
    forgetKey(key);
  };
  unsettled.set(name, { input, key });
  followKey(key, isEarlier);
  try {
    const headers = { [IDEMPOTENCY_KEY]: key } as Attempt['headers'];
    const result = await send(input, { idempotencyKey: key, headers, sent: () => noteSent(key) });
    settle();
    void follow(description, result, input);
    return { kind: 'accepted', result, submitted: input, isEarlier };
  } catch (failure) {
    const sent = { isEarlierOpen: isEarlierOpen(key), mayHaveArrived: mayHaveArrived(key) };
    const { isRefused, error } = judgeFailure(failure, sent, isRefusal);
    if (!isRefused) return { kind: 'unknown', error };
    settle();
    return { kind: 'refused', error };
  }
}

/**
 * Sends what moves money, points or a booking. An earlier attempt whose outcome is still unknown is settled first,
 * with its own key and content; what the member asks for now is sent only if that one came to nothing.
 */
export async function submit<Input, Result>(
  description: SubmissionDescription<Input, Result>,
  input: Input,
): Promise<Outcome<Input, Result>> {
  const { name } = description;
  if (running.has(name)) return { kind: 'busy' };
  setRunning(name, true);
  const begunIn = stay;
  try {
    const open = unsettled.get(name);
    if (open) {
      const earlier = await attemptOnce(description, open.input as Input, open.key, true);
      if (earlier.kind !== 'refused' || hasSameContent(open.input, input) || stay !== begunIn) return earlier;
    }
    const { key, isRepeated } = openAttempt(name, input);
    return await attemptOnce(description, input, key, isRepeated);
  } finally {
    setRunning(name, false);
  }
}

/** `submit` for a screen: it knows whether one is under way and what became of the last. */
export function useSubmission<Input, Result>(description: SubmissionDescription<Input, Result>) {
  const isSubmitting = useSyncExternalStore(followRunning, () => running.has(description.name));
  const [outcome, setOutcome] = useState<Outcome<Input, Result>>();

  return {
    isSubmitting,
    outcome,
    reset: () => setOutcome(undefined),
    async submit(input: Input): Promise<Outcome<Input, Result>> {
      const next = await submit(description, input);
      if (next.kind !== 'busy') setOutcome(next);
      return next;
    },
  };
}
