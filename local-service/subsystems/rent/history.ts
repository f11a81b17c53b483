import type { TenantLedger } from '@core/features/pay-rent/types';
import type { PaymentAction, PaymentHistoryAnswer, PaymentRecord } from '@core/features/payment-history/types';
import type { Cents } from '@core/services/format/money';
import { easternDayOf } from '../../kit/clock.ts';
import { balanceOf, chargedCentsOf, openCharges, paymentsIn, type RentPayment, sumOf } from './ledger.ts';
import type { RentAccount } from './world.ts';

const STATUS = { PENDING: 'Processing', POSTED: 'Completed', CANCELED: 'Cancelled' } as const;

const stepsOf = ({ recipientName }: RentPayment) => [
  'Payment submitted',
  recipientName ? 'Payment delivered' : 'Received by your property',
];

/**
 * A charge to the program's card is final, as its checkout says. A check or a partner's loan is paid from outside the
 * member's books, so only that side could stop it.
 */
export const isCancelable = ({ status, entryId, method }: RentPayment) =>
  status === 'PENDING' && entryId !== undefined && method.moneyAccountType !== 'ZELK_CARD';

function allowedActionsOf(payment: RentPayment): PaymentAction[] {
  const canReport = payment.status !== 'CANCELED' && !payment.reportedAt;
  return [...(isCancelable(payment) ? (['CANCEL'] as const) : []), ...(canReport ? (['REPORT'] as const) : [])];
}

const REPORTED = 'You told us that you didn’t make this payment. We’re looking into it.';

export const recordOf = (payment: RentPayment, recipientName?: string): PaymentRecord => ({
  id: payment.id,
  requestId: payment.requestId,
  status: STATUS[payment.status],
  paymentFlowType: payment.flow,
  isAutoPay: payment.isAutoPay === true,
  paymentMethodDetails: payment.method,
  paymentProgress: stepsOf(payment).map((name, index) => ({
    name,
    isReached: index === 0 || payment.status === 'POSTED',
    isErrorState: false,
    timestamp: [payment.madeAt, payment.status === 'POSTED' ? payment.settlesAt : undefined][index],
  })),
  time: payment.madeAt,
  description: payment.description,
  recipientName: payment.recipientName ?? recipientName,
  amountCents: payment.amountCents as Cents,
  feeCents: payment.feeCents as Cents,
  chargedCents: chargedCentsOf(payment) as Cents,
  cancellation: payment.canceledAt
    ? { canceledAt: payment.canceledAt, refundCents: chargedCentsOf(payment) }
    : undefined,
  pointsEarned: payment.status === 'CANCELED' ? 0 : payment.pointsEarned,
  statusMessage: payment.reportedAt && REPORTED,
  allowedActions: allowedActionsOf(payment),
});

export const isWithin = (time: string, from: string | null, to: string | null) =>
  (!from || time.slice(0, 10) >= from.slice(0, 10)) && (!to || time.slice(0, 10) <= to.slice(0, 10));

export function historyOf(account: RentAccount, query: URLSearchParams, recipientName?: string): PaymentHistoryAnswer {
  const made = account.payments.map((payment) => recordOf(payment, recipientName));
  const payments = [...made, ...account.formerPayments]
    .filter(({ time = '' }) => isWithin(time, query.get('startDate'), query.get('endDate')))
    .sort((one, other) => (other.time ?? '').localeCompare(one.time ?? ''));
  const pending = account.hearsOfPending ? [] : paymentsIn(account, 'PENDING');
  return {
    payments,
    processingPaymentRequests: pending.map(({ id, amountCents }) => ({ id, amountCents: amountCents as Cents })),
  };
}

const inDollars = ({ amountCents, ...entry }: { amountCents: number }) => ({ ...entry, amount: amountCents / 100 });

/** A pending payment is named here or by the payment service, never by both: the app takes the two off the balance. */
export function tenantLedger(account: RentAccount, now: Date): TenantLedger {
  const pending = account.hearsOfPending ? paymentsIn(account, 'PENDING') : [];
  const latestDue = account.charges.at(-1)?.date ?? '';
  return {
    total: balanceOf(account) / 100,
    charges: openCharges(account).map(inDollars),
    // Those of earlier months have nothing to do with what is due now.
    creditsTotal: sumOf(account.credits.filter(({ date }) => date >= latestDue)) / 100,
    dirty: false,
    lastRetrievedAt: now.toISOString(),
    minimumAmount: account.minimumCents / 100,
    pendingPayments: pending.map(({ id, amountCents, madeAt }) => ({
      id,
      amount: amountCents / 100,
      createdOn: madeAt,
    })),
    pendingPaymentsTotal: sumOf(pending) / 100,
    standingState: 'CURRENT',
    acceptablePaymentMethods: account.accepts,
  };
}

/** Every movement of the lease account, newest first. */
export function ledgerEntries(account: RentAccount) {
  const of = (type: 'CHARGE' | 'CREDIT', entries: RentAccount['charges']) =>
    entries.map((entry) => ({ type, ...inDollars(entry) }));
  const posted = paymentsIn(account, 'POSTED').map(({ id, description, amountCents, madeAt }) => ({
    type: 'PAYMENT' as const,
    id,
    description,
    amount: amountCents / 100,
    date: easternDayOf(new Date(madeAt)),
  }));
  return [...posted, ...of('CREDIT', account.credits), ...of('CHARGE', account.charges)].sort((one, other) =>
    String((other as { date?: string }).date).localeCompare(String((one as { date?: string }).date)),
  );
}
