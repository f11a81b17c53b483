import type { PaymentHistoryItem } from './types';

type Payment = Pick<PaymentHistoryItem, 'paymentMethodDetails'>;

export const getBnplProviderKey = ({ paymentMethodDetails }: Payment) =>
  paymentMethodDetails?.bnplPaymentDetails?.bnplProvider?.toLowerCase();

const isPaidWith = (provider: string) => (payment: Payment) =>
  payment.paymentMethodDetails?.moneyAccountType === 'BNPL' && getBnplProviderKey(payment) === provider;

export const isLivblePayment = isPaidWith('livble');
export const isFlexPayment = isPaidWith('flex');

const WIDGET_STATUSES = ['Submitted', 'Sent', 'Pending', 'Processing', 'Processed', 'Complete', 'Completed'];

export const isLivbleWidgetVisibleForStatus = (status?: string) => WIDGET_STATUSES.includes(status ?? '');

type UnitId = string | number | null;

/** An id can be a number in one answer and text in another. */
export const isSameUnit = (one?: UnitId, other?: UnitId) => Boolean(one && other) && String(one) === String(other);

/** An account that names no unit belongs to whichever home the member has. */
export function shouldShowLivbleWidgetForUnit(account?: { unitId?: UnitId } | null, unitId?: UnitId): boolean {
  if (!account || !unitId) return false;
  return !account.unitId || isSameUnit(account.unitId, unitId);
}
