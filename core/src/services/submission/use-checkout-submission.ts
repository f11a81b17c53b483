import { useRef } from 'react';
import type { LookUpOptions, SubmissionOptions } from './types';
import { useSubmission } from './use-submission';

type Options<Content, Answer> = SubmissionOptions<Content, Answer> & Required<Pick<LookUpOptions<Answer>, 'lookUp'>>;

/**
 * A submission whose success can also be found out later, by the `OpenAttemptNotice` on the same screen. `onDone` gets
 * what was sent and then confirmed, whichever way it became known.
 */
export function useCheckoutSubmission<Content, Answer>(
  options: Options<Content, Answer>,
  onDone: (sent: Content, answer: Answer | undefined) => void,
) {
  const lastSent = useRef<{ content: Content; idempotencyKey: string }>(undefined);
  const submission = useSubmission<Content, Answer>({
    ...options,
    hasOwnUnknownMessage: 'on-screen',
    send(content, attempt) {
      lastSent.current = { content, idempotencyKey: attempt.idempotencyKey };
      return options.send(content, attempt);
    },
  });

  /** For the notice. */
  const lookUpOptions: LookUpOptions<Answer> = {
    name: options.name,
    readAnswer: options.readAnswer,
    lookUp: options.lookUp,
    async onAccepted(answer, found) {
      const rest = options.onAccepted?.(answer, found);
      // An attempt with other choices is reported by the notice alone.
      const sent = lastSent.current;
      if (sent && sent.idempotencyKey === found?.idempotencyKey) onDone(sent.content, answer);
      await rest;
    },
  };

  return {
    ...submission,
    lookUpOptions,
    async submit(content: Content) {
      const outcome = await submission.submit(content);
      if (outcome.kind === 'accepted') onDone(content, outcome.answer);
      return outcome;
    },
  };
}
