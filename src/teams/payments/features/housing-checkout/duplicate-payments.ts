import { displayStatusOf } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { HOUR_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';

/** The money came back or never left: paying again is no repeat. */
const UNDONE = new Set(['Failed', 'Cancelled', 'Canceled', 'Reversed', 'Refunded', 'Returned']);

export const isUndone = (payment: Parameters<typeof displayStatusOf>[0]) => UNDONE.has(displayStatusOf(payment));

/** Whether the member's newest payment was this amount, less than a day ago. Amounts are dollars. */
export function checkIsDuplicatePayment({
  rentPayments,
  amount,
  now = timeService.unixTimestamp,
}: {
  /** Newest first. */
  rentPayments: Pick<PaymentHistoryItem, 'status' | 'paymentFlowType' | 'paymentProgress' | 'amount' | 'time'>[];
  amount: number;
  now?: number;
}): boolean {
  const newest = rentPayments.find((payment) => !isUndone(payment));
  if (newest?.amount === undefined || !newest.time) return false;
  const hoursAgo = (now - Date.parse(newest.time)) / HOUR_MS;
  return newest.amount.toFixed(2) === amount.toFixed(2) && hoursAgo < 24;
}

export const DUPE_SHEET_TITLE = 'Duplicate payment detected';
export const DUPE_SHEET_CONFIRM_LABEL = 'Yes, confirm & pay';
export const DUPE_SHEET_CANCEL_LABEL = 'Cancel';
export const DUPE_SHEET_DEFAULT_MESSAGE =
  'You have a pending payment that is being processed. Would you still like to make this additional payment?';
