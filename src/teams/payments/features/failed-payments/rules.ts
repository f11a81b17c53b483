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

/** How each choice ends. */
const ENDS = {
  retry: ['Processed', 'Success', 'Complete', 'Completed'],
  cancel: ['Reversed', 'Canceled', 'Cancelled', 'Refunded'],
};
const ENDED = ['Failed', 'Returned', ...ENDS.retry, ...ENDS.cancel];
const SETTLED = ['Pending', 'Processing', 'Submitted', 'Sent', ...ENDED];

/** A payment in another status may still need the member, so it isn't called resolved. */
export const isKnownAsSettled = ({ status = '' }: Pick<PaymentHistoryItem, 'status'>) =>
  SETTLED.includes(status) || ownValue(PaymentStatusMap, status.toLowerCase()) !== undefined;

type Resolution = keyof typeof ENDS;

/** A payment that still waits for a choice, or that ended in another way, was not resolved as the member asked. */
export function readResolution(kind: Resolution, payment: Partial<PaymentHistoryItem>): Verdict {
  const { status = '' } = payment;
  const hasEndedOtherwise = ENDED.includes(status) && !ENDS[kind].includes(status);
  return isPendingRetry(payment) || hasEndedOtherwise ? 'refused' : 'accepted';
}
