import { dismissFreezeNotice } from '@app/teams/consumer/features/card-page/freeze-notice';
import { useAppDispatch } from '@core/features/store/hooks';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { CardReplacementReason } from '@core/features/zelk-card/vocabulary';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { renameAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { Attempt, LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import {
  REPLACEMENT_TAGS,
  type Replacement,
  type ReplacementOrder,
  useLazyFindReplacementsQuery,
  useReplaceCardMutation,
} from './requests';

interface PinnedOrder extends Pick<ReplacementOrder, 'cardId' | 'reason'> {
  /** The notice of a frozen card is about the member's own, not about an authorized user's. */
  isOwnCard: boolean;
}

export function useReplacementLookUp(cardId: string): LookUpOptions<Replacement | undefined> {
  const dispatch = useAppDispatch();
  const [findReplacements] = useLazyFindReplacementsQuery();
  return {
    name: 'card-replacement',
    readAnswer: acceptAnyAnswer,
    // The wallet shows the new card by then, so the same wish would count as another order. The page may be another card's.
    lookUp: async ({ idempotencyKey, pinned }) =>
      getOnlyRecord(await findReplacements({ cardId, ...pinned, idempotencyKey }).unwrap()),
    onAccepted(answer, found) {
      const { cardId: oldId = cardId, isOwnCard, reason } = (found?.pinned ?? {}) as Partial<PinnedOrder>;
      // Payments, credits and transfers that are still open belong to the account, which goes on with the new card.
      if (answer?.newCardId) renameAttempts(oldId, answer.newCardId);
      if (!found) return;
      dispatch(zelkCardServicingApi.util.invalidateTags([...REPLACEMENT_TAGS]));
      // A new virtual number alone leaves the card frozen.
      if (isOwnCard && reason !== CardReplacementReason.OTHER) dismissFreezeNotice();
    },
  };
}

/** Orders a new card or a new virtual number. A second press while the first runs is ignored. */
export function useReplaceCard(cardId: string, isOwnCard = true) {
  const lookUp = useReplacementLookUp(cardId);
  const [replaceCard] = useReplaceCardMutation();
  const [findReplacements] = useLazyFindReplacementsQuery();

  async function send(order: ReplacementOrder, { idempotencyKey, pin }: Attempt): Promise<Replacement | undefined> {
    pin<PinnedOrder>({ cardId, reason: order.reason, isOwnCard });
    const answer = await replaceCard({ ...order, idempotencyKey }).unwrap();
    if (answer.newCardId) return answer;
    // The response may not name the new card, and the old one's number has stopped working.
    const { data = [] } = await findReplacements({ cardId, idempotencyKey });
    return data.length === 1 ? { ...answer, ...data[0] } : answer;
  }

  return useSubmission({
    ...lookUp,
    send,
    describe: ({ reason }) => (reason === 'OTHER' ? 'A new virtual card number' : 'A replacement card'),
  });
}
