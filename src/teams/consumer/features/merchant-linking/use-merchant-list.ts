import { useGetMerchantListQuery } from '@core/features/wallet/knot';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';

/** A merchant takes a while to add a card, and the wallet's page, which shows the list too, stays open meanwhile. */
export function useMerchantList(cardId: string | undefined) {
  const query = useGetMerchantListQuery(
    { cardId },
    { skip: !cardId, refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  useRefetchOnReturn(() => cardId && query.refetch());
  return query;
}
