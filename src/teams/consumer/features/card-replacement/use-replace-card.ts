import { useSubmission } from '@core/services/submission/use-submission';
import { type ReplacementOrder, useReplaceCardMutation } from './requests';

/** Orders a new card or a new virtual number. A second press while the first runs is ignored. */
export function useReplaceCard({ isVirtual = false } = {}) {
  const [replaceCard] = useReplaceCardMutation();
  return useSubmission({
    name: 'card-replacement',
    send: (order: ReplacementOrder, { idempotencyKey }) => replaceCard({ ...order, idempotencyKey }).unwrap(),
    // A new virtual number may come without a new id; a shipped card never does.
    readAnswer: ({ newCardId }) => (newCardId || isVirtual ? 'accepted' : 'unknown'),
    describe: ({ reason }) => (reason === 'OTHER' ? 'A new virtual card number' : 'A replacement card'),
  });
}
