import { isPendingRetry } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { PaymentStatusMap } from '@core/features/wallet/payment-labels';
import type { Verdict } from '@core/services/submission/types';
import { ownValue } from '@core/services/utilities/own-value';

/** The flows in which a Zelk Card payment reaches a property in the network or a mailed check. */
export const isInNetworkOrCheckPayment = (paymentFlowType?: string) =>
  paymentFlowType === 'IN_NETWORK_CARDLESS' || paymentFlowType === 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK';

/** What the bank is asked for: the card's share of the payment and its fee, without points and credits. */
export const debitCentsOf = ({ chargedCents, amountCents }: PaymentHistoryItem) => chargedCents ?? amountCents;

/** What a retry collects; part of the debit may have been covered since. */
export const retryCentsOf = (payment: PaymentHistoryItem) => payment.retryCents ?? debitCentsOf(payment);

const RESOLVED_STATUSES = {
  retry: ['Pending', 'Processing', 'Processed', 'Submitted', 'Success', 'Complete', 'Completed'],
  cancel: ['Reversed', 'Canceled', 'Cancelled', 'Refunded'],
};
const SETTLED_OTHERWISE = ['Failed', 'Returned', ...RESOLVED_STATUSES.retry, ...RESOLVED_STATUSES.cancel];

/** A payment in another status may still need the member, so it isn't called resolved. */
export const isKnownAsSettled = ({ status = '' }: Pick<PaymentHistoryItem, 'status'>) =>
  status === 'Sent' ||
  SETTLED_OTHERWISE.includes(status) ||
  ownValue(PaymentStatusMap, status.toLowerCase()) !== undefined;

export type Resolution = keyof typeof RESOLVED_STATUSES;

/** Only the status that the member asked for counts as success. */
export function readResolution(kind: Resolution, payment: PaymentHistoryItem): Verdict {
  const { status = '' } = payment;
  if (isPendingRetry(payment)) return 'refused';
  if (RESOLVED_STATUSES[kind].includes(status)) return 'accepted';
  return SETTLED_OTHERWISE.includes(status) ? 'refused' : 'unknown';
}
