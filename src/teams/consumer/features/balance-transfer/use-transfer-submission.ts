import { formatCardAmount } from '@core/features/zelk-card/format';
import { CARD_BALANCE_TAGS, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { hasSameContent } from '@core/services/submission/content';
import { findByKey } from '@core/services/submission/find-by-key';
import type { LookUpOptions, Verdict } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useDispatch } from 'react-redux';
import {
  type TransferTerms,
  useCreateBalanceTransferMutation,
  useLazyGetBalanceTransferHistoryQuery,
} from './requests';
import type { BalanceTransfer, BalanceTransferPreview } from './types';

interface TransferOrder extends TransferTerms {
  institutionId: string;
  /** The fee and rates that the member reviewed. */
  preview: BalanceTransferPreview;
}

function readAnswer({ status }: BalanceTransfer): Verdict {
  return status === 'FAILED' || status === 'RETURNED' ? 'refused' : 'accepted';
}

export function useTransferLookUp(cardId: string): LookUpOptions<BalanceTransfer> {
  const dispatch = useDispatch();
  const [getHistory] = useLazyGetBalanceTransferHistoryQuery();
  return {
    name: `balance-transfer:${cardId}`,
    readAnswer,
    lookUp: async (attempt) =>
      findByKey((await getHistory({ cardId }).unwrap()).transfers ?? [], attempt, ({ idempotencyKey, createdAt }) => ({
        key: idempotencyKey,
        madeAt: createdAt,
      })),
    onAccepted: () => dispatch(zelkCardServicingApi.util.invalidateTags([...CARD_BALANCE_TAGS])),
  };
}

export function useTransferSubmission(cardId: string, refetchPreview: () => Promise<BalanceTransferPreview>) {
  const lookUp = useTransferLookUp(cardId);
  const [createBalanceTransfer] = useCreateBalanceTransferMutation();
  return useSubmission({
    ...lookUp,
    send: ({ preview, ...order }: TransferOrder, { idempotencyKey }) =>
      createBalanceTransfer({ ...order, idempotencyKey }).unwrap(),
    describe: ({ amount }) => `${formatCardAmount(amount.amount)} balance transfer`,
    recheck: async ({ preview }) =>
      hasSameContent(await refetchPreview(), preview) ? undefined : 'The fee or rate for this transfer has changed.',
  });
}
