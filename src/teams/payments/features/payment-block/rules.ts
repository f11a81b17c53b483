import type { PaymentHome } from '@core/features/bill-pay/types';
import { flowLabel, isInNetworkFlowType } from '@core/features/payment-history/flow-types';
import { displayStatusOf } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { DAY_MS } from '@core/services/time/durations';
import { ownValue } from '@core/services/utilities/own-value';
import type { IconToken } from '@kit/icons/icon-token';

const NOTICE_STATUSES = ['PROCESSING', 'SUBMITTED', 'FAILED', 'CANCELLED'];

export const isSubmittedDatePastDays = (submittedDate: string, days = 7, now = Date.now()) =>
  Math.trunc((now - Date.parse(submittedDate)) / DAY_MS) >= days;

/** The history spells it "Canceled". */
const statusKey = (status = '') => status.toUpperCase().replace(/^CANCELED$/, 'CANCELLED');

/** Whether a payment still gets its notice. */
export const shouldShowPayment = (status: string | undefined, submittedDate: string, now = Date.now()) =>
  NOTICE_STATUSES.includes(statusKey(status)) && !isSubmittedDatePastDays(submittedDate, 7, now);

/** What a payment's notice counts its days from. A mailed check can come back weeks after it was sent. */
export const noticeTimeOf = ({ time, paymentProgress = [] }: PaymentHistoryItem) =>
  paymentProgress.find(({ isReached, isErrorState }) => isReached && isErrorState)?.timestamp ?? time;

export interface NoticeConfig {
  type: 'error' | 'info';
  message: string;
  description?: string;
  iconName: IconToken;
  onPress?: () => void;
}

/** What the receipt says as well. A check takes as long as its mail. */
const ARRIVAL: Partial<Record<PaymentHome, string>> = {
  AI: 'Portal payments are processed within 24–48 hours.',
  CHECK: 'View details to track your check.',
  VENMO: 'Venmo payments are processed within 24–48 hours.',
  RPPS: 'Lenders receive payments within 3 business days.',
};

interface Notice {
  /** Both amounts in dollars. */
  payment?: { status?: string; bundledAmount?: number; amount?: number };
  kind?: PaymentHome;
  onPress?: () => void;
}

export function getPaymentNotificationConfig({ payment, kind, onPress }: Notice): NoticeConfig | undefined {
  if (!payment) return undefined;
  const amount = payment.bundledAmount || payment.amount || 0;
  const subject = amount > 0 ? `Payment of ${toCurrencyString(amount)}` : 'Payment';
  switch (statusKey(payment.status)) {
    case 'FAILED':
      return {
        type: 'error',
        message: 'There was an issue processing your payment.',
        description: 'View details for more information.',
        iconName: 'warning-fill',
        onPress,
      };
    case 'CANCELLED':
      return {
        type: 'info',
        message: `${subject} canceled`,
        description: 'This payment has been canceled.',
        iconName: 'x-circle-fill',
        onPress,
      };
    default:
      return {
        type: 'info',
        message: `${subject} processing`,
        description: (kind && ARRIVAL[kind]) ?? 'Payments typically post in 3–5 business days.',
        iconName: 'hourglass-fill',
        onPress,
      };
  }
}

const KIND_BY_LABEL: Partial<Record<string, PaymentHome>> = { Check: 'CHECK', Venmo: 'VENMO', Mortgage: 'RPPS' };

/** Which way to pay a payment of the history took. */
export function paymentKindOf({ paymentFlowType = '', paymentMethod }: PaymentHistoryItem): PaymentHome | undefined {
  if (isInNetworkFlowType(paymentFlowType)) return undefined;
  if (paymentFlowType.includes('PORTAL')) return 'AI';
  const isDebit = paymentFlowType.includes('VACCOUNT') || paymentMethod === 'VIRTUAL_ACCOUNT';
  return ownValue(KIND_BY_LABEL, flowLabel(paymentFlowType)) ?? (isDebit ? 'VACCOUNT' : undefined);
}

/** The newest payment of a kind, to one recipient if named. The history also lists checks in the mail for other homes. */
export const findLatestPayment = (payments: PaymentHistoryItem[], kind: PaymentHome, payee?: string) =>
  payments.find((payment) => paymentKindOf(payment) === kind && (!payee || (payment.recipientName ?? payee) === payee));

/**
 * The payment that a notice is about: the latest, unless an earlier one has failed since it was made, such as last month's
 * check that came back.
 */
export function findNoticedPayment(payments: PaymentHistoryItem[], kind: PaymentHome, payee?: string) {
  const latest = findLatestPayment(payments, kind, payee);
  const hasFailedSince = (payment: PaymentHistoryItem) =>
    statusKey(displayStatusOf(payment)) === 'FAILED' &&
    Date.parse(noticeTimeOf(payment) ?? '') > Date.parse(latest?.time ?? '');
  return findLatestPayment(payments.filter(hasFailedSince), kind, payee) ?? latest;
}
