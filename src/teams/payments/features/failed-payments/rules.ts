import type { PaymentHistoryItem } from '@core/features/payment-history/types';

export const isPendingRetry = ({ rawPaymentStatus }: PaymentHistoryItem) =>
  rawPaymentStatus === 'vaccount2_payment_pending_retry';

/** The flows in which a Zelk Card payment reaches a property in the network or a mailed check. */
export const isInNetworkOrCheckPayment = (paymentFlowType?: string) =>
  paymentFlowType === 'IN_NETWORK_CARDLESS' || paymentFlowType === 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK';
