import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { type ReplacementOrder, useLazyFindReplacementsQuery, useReplaceCardMutation } from './requests';

/** Orders a new card or a new virtual number. A second press while the first runs is ignored. */
export function useReplaceCard(cardId: string) {
  const [replaceCard] = useReplaceCardMutation();
  const [findReplacements] = useLazyFindReplacementsQuery();
  return useSubmission({
    name: 'card-replacement',
    send: (order: ReplacementOrder, { idempotencyKey }) => replaceCard({ ...order, idempotencyKey }).unwrap(),
    readAnswer: acceptAnyAnswer,
    // The wallet shows the new card by then, so the same wish would count as another order.
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await findReplacements({ cardId, idempotencyKey }).unwrap()),
    describe: ({ reason }) => (reason === 'OTHER' ? 'A new virtual card number' : 'A replacement card'),
  });
}
