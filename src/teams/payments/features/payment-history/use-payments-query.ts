import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import type { QueryResult } from '@kit/screen/QueryView';

/** The payment history, in the shape that `QueryView` reads. */
export function usePaymentsQuery(options?: typeof FRESH): QueryResult<PaymentHistoryItem[]> {
  const { currentData, ...query } = useGetPaymentHistoryQuery({}, options);
  return { ...query, currentData: currentData?.payments };
}

/**
 * Members come to see whether a payment has arrived, so an answer older than ten seconds is refetched, and any when they
 * return to the app.
 */
export const FRESH = { refetchOnMountOrArgChange: 10, refetchOnFocus: true };

/** One payment of the history; `null` when the member has none with this id, which an older answer can't tell. */
export function usePaymentQuery(id: string): QueryResult<PaymentHistoryItem | null> {
  const { currentData, ...query } = usePaymentsQuery(FRESH);
  const found = currentData?.find((payment) => payment.id === id);
  const isMissing = currentData !== undefined && !query.isFetching;
  return { ...query, currentData: found ?? (isMissing ? null : undefined) };
}
