import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { spellOutCode } from '@core/services/text/words';
import { flowLabel, isPaymentFlowType } from './flow-types';
import type { PaymentProgressStep } from './types';

const CANCELED_STEPS = ['Payment cancelled', 'Payment canceled'];

const recordsCancellation = ({ isReached, isCheckCanceled, name }: PaymentProgressStep) =>
  isReached && (isCheckCanceled === true || CANCELED_STEPS.includes(name));

/** The status that a member reads; the first rule that fits decides. */
export function alignStatus(
  status: string,
  paymentFlowType?: string,
  paymentProgress: PaymentProgressStep[] = [],
): string {
  const label = paymentFlowType && flowLabel(paymentFlowType);
  if (status === 'Reversed') return status;
  if (status === 'Cancelled' || paymentProgress.some(recordsCancellation)) return 'Canceled';
  if (label === 'Venmo') {
    const hasFailed = paymentProgress.some(({ isReached, isErrorState }) => isReached && isErrorState);
    if (hasFailed && (status === 'Submitted' || status === 'Sent')) return 'Canceled';
    if (status === 'Completed') return 'Sent';
  }
  return label === 'Mortgage' && status === 'Refunded' ? 'Returned' : spellOutCode(status);
}

/** What rules have to judge by, too: the status of a canceled check may still be "Sent", and only its steps tell. */
export const displayStatusOf = ({
  status = '',
  paymentFlowType,
  paymentProgress,
}: Pick<PaymentHistoryItem, 'status' | 'paymentFlowType' | 'paymentProgress'>) =>
  alignStatus(status, paymentFlowType, paymentProgress);

export interface PaymentStatusStyle {
  textType: 'positive' | 'warning' | 'negative' | 'secondary';
  badgeType: 'positive' | 'warning' | 'negative' | 'transparent';
}

export function getPaymentStatusStyle(status?: string): PaymentStatusStyle {
  if (['Completed', 'Success', 'Submitted', 'Sent'].includes(status ?? '')) {
    return { textType: 'positive', badgeType: 'positive' };
  }
  if (status === 'Action Required') return { textType: 'warning', badgeType: 'warning' };
  if (status === 'Failed') return { textType: 'negative', badgeType: 'negative' };
  return { textType: 'secondary', badgeType: 'transparent' };
}

/** What kind of payment it was. */
export function getPaymentInfo({
  isAutoPay,
  paymentFlowType,
  paymentMethod,
}: Pick<PaymentHistoryItem, 'isAutoPay' | 'paymentFlowType' | 'paymentMethod'>): string {
  if (isPaymentFlowType(paymentFlowType)) return flowLabel(paymentFlowType);
  if (paymentMethod === 'VIRTUAL_ACCOUNT') return 'Online';
  return isAutoPay ? 'AutoPay' : 'One-time payment';
}

/** A canceled check's timeline: the step takes the place of an earlier one of its name, else it comes last. */
export function updateCheckPaymentProgress(
  progress: PaymentProgressStep[],
  step: PaymentProgressStep,
): PaymentProgressStep[] {
  const isKnown = progress.some(({ name }) => name === step.name);
  return isKnown ? progress.map((known) => (known.name === step.name ? step : known)) : [...progress, step];
}

export const isPendingRetry = ({ rawPaymentStatus }: Partial<PaymentHistoryItem>) =>
  rawPaymentStatus === 'vaccount2_payment_pending_retry';
