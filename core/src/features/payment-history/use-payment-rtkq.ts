import {
  type PaymentHistoryQuestion,
  useCancelCheckPaymentMutation,
  useCancelRentPaymentMutation,
  useDeclareFraudMutation,
  useGetPaymentHistoryQuery,
} from './requests';
import type { PaymentHistoryItem, ProcessingPaymentRequest } from './types';

const NO_PAYMENTS: PaymentHistoryItem[] = [];
const NO_REQUESTS: ProcessingPaymentRequest[] = [];
/** Everybody who asks with this shares one answer. */
const EVERYTHING: PaymentHistoryQuestion = {};

interface Options {
  paymentHistory?: {
    args?: PaymentHistoryQuestion;
    options?: {
      skip?: boolean;
      pollingInterval?: number;
      refetchOnMountOrArgChange?: boolean | number;
      refetchOnFocus?: boolean;
    };
  };
}

/** The member's payments for screens: newest first, with what can be done about them. */
export function usePaymentRTKQ({ paymentHistory = {} }: Options = {}) {
  const { args = EVERYTHING, options } = paymentHistory;
  const { data, refetch, isLoading, isFetching, isError, error } = useGetPaymentHistoryQuery(args, options);
  const [declareFraud, fraud] = useDeclareFraudMutation();
  const [cancelRentPayment, rentCancel] = useCancelRentPaymentMutation();
  const [cancelCheckPayment, checkCancel] = useCancelCheckPaymentMutation();
  const paymentHistoryData = data?.payments ?? NO_PAYMENTS;

  return {
    paymentHistoryData,
    processingPaymentRequests: data?.processingPaymentRequests ?? NO_REQUESTS,
    recentRentPayment: paymentHistoryData[0],
    lastPendingRetryPayment: paymentHistoryData.find(
      ({ rawPaymentStatus }) => rawPaymentStatus === 'vaccount2_payment_pending_retry',
    ),
    getRentPaymentById: (id: string) => paymentHistoryData.find((payment) => payment.id === id),
    refetchPaymentHistory: refetch,
    loadingPaymentHistory: isLoading,
    isFetchingPaymentHistory: isFetching,
    hasPaymentHistoryError: isError,
    paymentHistoryError: error,
    declareFraud,
    loadingDeclareFraud: fraud.isLoading,
    declareFraudError: fraud.error,
    cancelRentPayment,
    loadingCancelPayment: rentCancel.isLoading,
    cancelCheckPayment,
    loadingCancelCheck: checkCancel.isLoading,
  };
}
