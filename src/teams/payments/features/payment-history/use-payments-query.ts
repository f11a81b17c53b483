import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import type { QueryResult } from '@kit/screen/QueryView';

/** The payment history, in the shape that `QueryView` reads. */
export function usePaymentsQuery(options?: Parameters<typeof usePaymentRTKQ>[0]): QueryResult<PaymentHistoryItem[]> {
  const history = usePaymentRTKQ(options);
  return {
    currentData: history.loadingPaymentHistory ? undefined : history.paymentHistoryData,
    isError: history.hasPaymentHistoryError,
    error: history.paymentHistoryError,
    isFetching: history.isFetchingPaymentHistory,
    refetch: history.refetchPaymentHistory,
  };
}

/**
 * Members come to see whether a payment has arrived, so an answer older than ten seconds is refetched, and any when they
 * return to the app.
 */
export const FRESH = { paymentHistory: { options: { refetchOnMountOrArgChange: 10, refetchOnFocus: true } } };

/** One payment of the history; `null` when the member has none with this id, which an older answer can't tell. */
export function usePaymentQuery(id: string): QueryResult<PaymentHistoryItem | null> {
  const { currentData, ...query } = usePaymentsQuery(FRESH);
  const found = currentData?.find((payment) => payment.id === id);
  const isMissing = currentData !== undefined && !query.isFetching;
  return { ...query, currentData: found ?? (isMissing ? null : undefined) };
}
