import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { Attempt } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { type ReplacementOrder, useLazyFindReplacementsQuery, useReplaceCardMutation } from './requests';

/** Orders a new card or a new virtual number. A second press while the first runs is ignored. */
export function useReplaceCard(cardId: string) {
  const [replaceCard] = useReplaceCardMutation();
  const [findReplacements] = useLazyFindReplacementsQuery();

  async function send(order: ReplacementOrder, { idempotencyKey }: Pick<Attempt, 'idempotencyKey'>) {
    const answer = await replaceCard({ ...order, idempotencyKey }).unwrap();
    if (answer.newCardId) return answer;
    // The response may not name the new card, and the old one's number has stopped working.
    const { data = [] } = await findReplacements({ cardId, idempotencyKey });
    return data.length === 1 ? { ...answer, ...data[0] } : answer;
  }

  return useSubmission({
    name: 'card-replacement',
    send,
    readAnswer: acceptAnyAnswer,
    // The wallet shows the new card by then, so the same wish would count as another order.
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await findReplacements({ cardId, idempotencyKey }).unwrap()),
    describe: ({ reason }) => (reason === 'OTHER' ? 'A new virtual card number' : 'A replacement card'),
  });
}
