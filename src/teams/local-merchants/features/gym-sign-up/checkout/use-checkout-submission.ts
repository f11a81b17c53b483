import type { LookUpOptions, SubmissionOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useRef } from 'react';

type Options<Content, Answer> = SubmissionOptions<Content, Answer> & Required<Pick<LookUpOptions<Answer>, 'lookUp'>>;

/**
 * A submission whose success can also be found out later, by the `OpenAttemptNotice` on the same screen. `onDone` gets
 * what was sent, once, whichever way it became known.
 */
export function useCheckoutSubmission<Content, Answer>(
  options: Options<Content, Answer>,
  onDone: (sent: Content, answer: Answer | undefined) => void,
) {
  const sent = useRef<{ content: Content }>(undefined);
  const lookUpOptions: LookUpOptions<Answer> = {
    name: options.name,
    readAnswer: options.readAnswer,
    lookUp: options.lookUp,
    async onAccepted(answer) {
      await options.onAccepted?.(answer);
      // An attempt of an earlier visit belongs to other choices; the notice alone reports it.
      const own = sent.current;
      sent.current = undefined;
      if (own) onDone(own.content, answer);
    },
  };
  const submission = useSubmission<Content, Answer>({
    ...options,
    ...lookUpOptions,
    hasOwnUnknownMessage: true,
    send(content, attempt) {
      sent.current = { content };
      return options.send(content, attempt);
    },
  });
  return { ...submission, lookUpOptions };
}
