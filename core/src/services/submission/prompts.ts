import { on } from '@core/services/events/event-bus';
import type { OpenAttempt } from './types';

/** What a submission has to tell or ask the member. One host near the app's root shows it. */
export type SubmissionPrompt =
  /** The only question: send `summary` although `earlier` may have gone through? */
  | { kind: 'earlier-open'; earlier: OpenAttempt; summary?: string }
  | { kind: 'earlier-accepted'; earlier: OpenAttempt }
  | { kind: 'earlier-canceled'; earlier: OpenAttempt }
  /** The screen's submission went through before the browser's history reopened it. */
  | { kind: 'finished'; summary?: string }
  /** The member closed the identity check that the service had asked for. */
  | { kind: 'check-abandoned' }
  | { kind: 'changed'; message: string; earlier?: OpenAttempt }
  | { kind: 'recheck-failed'; earlier?: OpenAttempt }
  | { kind: 'unknown'; name: string; summary?: string; hasNoKey?: boolean };

let current: { prompt: SubmissionPrompt; resolve: (isConfirmed: boolean) => void } | undefined;
const listeners = new Set<() => void>();

function setCurrent(next: typeof current) {
  current = next;
  for (const listener of [...listeners]) listener();
}

let markExpected = () => {};

/** Resolves once code that can submit has loaded, so that the host fetches its sheet before the first press. */
export const promptsExpected = new Promise<void>((resolve) => {
  markExpected = resolve;
});

export const expectPrompts = () => markExpected();

export const getPrompt = () => current?.prompt;

export function answerPrompt(isConfirmed: boolean) {
  if (!current) return;
  current.resolve(isConfirmed);
  setCurrent(undefined);
}

/**
 * Resolves to whether the member chose to continue; when replaced by another prompt, they didn't. In the app's first
 * moments, the prompt waits for its host.
 */
export function showPrompt(prompt: SubmissionPrompt): Promise<boolean> {
  answerPrompt(false);
  return new Promise((resolve) => setCurrent({ prompt, resolve }));
}

/** The outcome has become known, and the sheet would hide the receipt that opens by itself. */
export function withdrawUnknown(name: string) {
  if (current?.prompt.kind === 'unknown' && current.prompt.name === name) answerPrompt(false);
}

export function subscribeToPrompts(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

on('onSessionEnded', () => answerPrompt(false));
