import { useState, useSyncExternalStore } from 'react';
import { useAttempts } from './open-attempts';
import { isRunning, submit, subscribeToRunning } from './submission';
import type { Outcome, SubmissionOptions } from './types';

/** The state of a submission for any screen, including one that doesn't send it. */
export function useSubmissionStatus(name: string) {
  const isSubmitting = useSyncExternalStore(subscribeToRunning, () => isRunning(name));
  const { attempts, openAttempts } = useAttempts(name);
  return {
    isSubmitting,
    /** Includes the attempt that is being sent. */
    openAttempts,
    /** Also attempts that were refused, but may have been carried out all the same. */
    isOutcomeProven: attempts.length === 0,
  };
}

/**
 * The one way for a screen to move money, points or a booking. The sheets for an open earlier attempt, a changed review
 * and an unknown outcome show by themselves; the screen handles "accepted" and "refused".
 *
 *   const { submit, isSubmitting } = useSubmission({
 *     name: 'gift-card',
 *     send: (order: Order, { headers }) => buyGiftCard({ order, headers }).unwrap(),
 *     readAnswer: ({ status }) => (status === 'ISSUED' ? 'accepted' : 'unknown'),
 *     describe: (order) => `${order.brand} gift card for ${formatNumber(order.points)} points`,
 *     recheck: async (order) => ((await refetch().unwrap()).points === order.points ? undefined : PRICE_CHANGED),
 *   });
 *
 *   const outcome = await submit(order);
 *   if (outcome.kind === 'accepted') showReceipt(outcome.answer);
 *   if (outcome.kind === 'refused') showError(outcome.error);
 */
export function useSubmission<Content, Answer>(options: SubmissionOptions<Content, Answer>) {
  const status = useSubmissionStatus(options.name);
  const [outcome, setOutcome] = useState<Outcome<Answer>>();

  return {
    ...status,
    /** Of the last press. */
    outcome,
    /** Why the last press was refused, for the text at the button. Where the reason may pass, `reset` takes it back. */
    refusal: outcome?.kind === 'refused' ? outcome.error : undefined,
    reset: () => setOutcome(undefined),
    async submit(content: Content): Promise<Outcome<Answer>> {
      const next = await submit(options, content);
      if (next.kind !== 'busy') setOutcome(next);
      return next;
    },
  };
}
