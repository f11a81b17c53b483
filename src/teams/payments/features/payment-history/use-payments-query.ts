import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import type { QueryResult } from '@kit/screen/QueryView';

/** The payment history, in the shape that `QueryView` reads. */
export function usePaymentsQuery(options?: Parameters<typeof usePaymentRTKQ>[0]): QueryResult<PaymentHistoryItem[]> {
  const history = usePaymentRTKQ(options);
  return {
    currentData: history.loadingPaymentHistory ? undefined : history.paymentHistoryData,
    isError: history.hasPaymentHistoryError,
    refetch: history.refetchPaymentHistory,
  };
}
