import { useBalanceTransfer } from './BalanceTransferProvider';
import { useGetBalanceTransferHistoryQuery } from './requests';
import { getHasTransferHistory } from './rules';

/** The summary may leave this out, and then the list itself says it. */
export function useHasTransferHistory(): boolean {
  const { cardId, summary } = useBalanceTransfer();
  const { currentData } = useGetBalanceTransferHistoryQuery(
    { cardId },
    {
      skip: summary?.transferHistoryAvailable === true,
    },
  );
  return getHasTransferHistory(currentData, summary);
}
