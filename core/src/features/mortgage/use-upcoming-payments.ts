import { isPaymentSourceAutopay, isPaymentSourceBiweekly } from '@core/features/wallet/payment-labels';
import { addDays } from 'date-fns/addDays';
import { PAYMENT_WINDOW_DAYS } from './dates';
import { paymentWindow, toEasternDay, useTodayInET } from './eastern-time';
import { useGetPaymentHistoryQuery } from './requests';
import type { MortgagePaymentRecord } from './types';

/** For payments that recur. One that the member has scheduled themselves is always listed. */
const LISTED_DAYS = 31;
/** A payment stays pending for days after its own. Until the servicer counts it, the loan looks as if nothing was paid. */
const SETTLING_DAYS = 7;
const PAST_DAYS = 31;

const isUpcoming = ({ paymentStatus }: MortgagePaymentRecord) => ['Scheduled', 'Pending'].includes(paymentStatus.value);

const ON_ITS_WAY = ['Pending', 'Initiated', 'Retry Scheduled', 'Retry Started'];
/** Sent, or sent again after the bank returned it. One that is being returned isn't. */
const isOnItsWay = ({ paymentStatus }: MortgagePaymentRecord) => ON_ITS_WAY.includes(paymentStatus.value);

/** Earliest first. Of the payments made outside the app, only bi-weekly ones count. */
export const upcomingPayments = (payments: MortgagePaymentRecord[] = []) =>
  payments
    .filter((payment) => isUpcoming(payment) && (payment.isZelk || isPaymentSourceBiweekly(payment.paymentSource)))
    .sort((a, b) => a.paymentDate.localeCompare(b.paymentDate));

/**
 * Up to the last day that a payment can be scheduled for. The Rent tab shows those `listed`. `onTheirWay` has those made
 * with the servicer too, `all` the past week’s, and `sinceLastMonth` the past month’s.
 */
export function useUpcomingPayments(loanId: string | undefined) {
  const today = useTodayInET();
  const { currentData, isFetching, isError } = useGetPaymentHistoryQuery(
    { loanId: loanId ?? '', ...paymentWindow(-PAST_DAYS, PAYMENT_WINDOW_DAYS + 1, today) },
    { skip: !loanId },
  );
  const isLoading = isFetching && !currentData && !isError;
  const sinceLastMonth = currentData?.payments ?? [];
  const firstDay = addDays(today, -SETTLING_DAYS);
  const all = sinceLastMonth.filter(({ paymentDate }) => toEasternDay(paymentDate) >= firstDay);
  const payments = upcomingPayments(all);
  const listed = payments.filter(
    ({ paymentDate, paymentSource }) =>
      !(isPaymentSourceAutopay(paymentSource) || isPaymentSourceBiweekly(paymentSource)) ||
      toEasternDay(paymentDate) < addDays(today, LISTED_DAYS),
  );
  return { payments, listed, onTheirWay: all.filter(isOnItsWay), all, sinceLastMonth, isLoading, isFetching, isError };
}

export function useHasBiweeklyPayment(loanId: string | undefined) {
  const { payments, isLoading } = useUpcomingPayments(loanId);
  return {
    hasBiweeklyPayment: payments.some(({ paymentSource }) => isPaymentSourceBiweekly(paymentSource)),
    isLoading,
  };
}
