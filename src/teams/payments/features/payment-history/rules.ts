import type { LedgerHistoryEntry } from '@core/features/payment/types';
import { flowLabel, isInNetworkFlowType } from '@core/features/payment-history/flow-types';
import { displayStatusOf, getPaymentInfo } from '@core/features/payment-history/status';
import type { PaymentAction, PaymentHistoryItem, PaymentProgressStep } from '@core/features/payment-history/types';
import type { ResidentUnit } from '@core/features/residence/types';
import { toLocalDay, toPastDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { sortBy } from '@core/services/utilities/sort-by';

export const DAY_PATTERN = 'MMM D, YYYY';

export const formatTime = (time: string | undefined, pattern = DAY_PATTERN) =>
  time ? formatDate(toPastDay(time), pattern) : '';

export const titleOf = (payment: PaymentHistoryItem) => payment.description ?? getPaymentInfo(payment);

export const flowOf = ({ paymentFlowType = '' }: PaymentHistoryItem) => flowLabel(paymentFlowType);

const CAME_BACK = ['Canceled', 'Reversed', 'Refunded', 'Returned'];

/** The money is the member's again. A payment that failed may have been charged in another way. */
export const hasComeBack = (payment: PaymentHistoryItem) => CAME_BACK.includes(displayStatusOf(payment));

export const yearOf = ({ time }: PaymentHistoryItem) => formatTime(time, 'YYYY') || 'Undated';

export const STATUS_FILTERS = {
  Paid: ['Completed', 'Complete', 'Success', 'Processed'],
  'In progress': ['Pending', 'Processing', 'Submitted', 'Action Required'],
  'Not completed': ['Failed', 'Canceled', 'Reversed', 'Refunded', 'Returned'],
};
export type StatusFilter = keyof typeof STATUS_FILTERS;

export function matchesStatus(payment: PaymentHistoryItem, filter: StatusFilter): boolean {
  const status = displayStatusOf(payment);
  // A Venmo payment ends at "Sent"; a check that was sent is still in the mail.
  if (status === 'Sent') return filter === (flowOf(payment) === 'Venmo' ? 'Paid' : 'In progress');
  return STATUS_FILTERS[filter].includes(status);
}

/** After a link the home hasn't loaded yet, but a payment to a property in the network implies a ledger, too. */
export const hasLedger = (home?: Pick<ResidentUnit, 'inNetwork'>, newest?: PaymentHistoryItem) =>
  home ? home.inNetwork === true : isInNetworkFlowType(newest?.paymentFlowType ?? '');

/** Where the service doesn't say what can be done. It refuses what it can't do; a check is canceled where it is tracked. */
export function actionsOf(payment: PaymentHistoryItem): PaymentAction[] {
  const status = displayStatusOf(payment);
  if (payment.allowedActions || flowOf(payment) === 'Check') return payment.allowedActions ?? [];
  if (status === 'Pending' || status === 'Processing') return ['CANCEL', 'REPORT'];
  return matchesStatus(payment, 'Paid') ? ['REPORT'] : [];
}

const isPortalPayment = ({ paymentMethod, paymentFlowType }: PaymentHistoryItem) =>
  paymentMethod === 'VIRTUAL_ACCOUNT' || paymentFlowType === 'OUT_OF_NETWORK_PORTAL';

/** Bill-pay portal payments, then the rent payments. */
export const toExportList = (payments: PaymentHistoryItem[]) => [
  ...payments.filter(isPortalPayment),
  ...payments.filter((payment) => !isPortalPayment(payment)),
];

export function getPaymentsRangeLabel(payments: Pick<PaymentHistoryItem, 'time'>[] = []): string {
  if (payments.length === 0) return 'No Payments';
  const times = payments.flatMap(({ time }) => time ?? []).sort((a, b) => Date.parse(a) - Date.parse(b));
  const [first, last] = [times[0], times.at(-1)];
  if (!first) return 'All Payments';
  if (payments.length === 1) return `Payment on ${formatTime(first)}`;
  const share = (pattern: string) => formatTime(first, pattern) === formatTime(last, pattern);
  if (share(DAY_PATTERN)) return `All Payments on ${formatTime(first)}`;
  if (share('YYYY-MM')) return `All Payments in ${formatTime(first, 'MMMM YYYY')}`;
  if (share('YYYY')) return `All Payments in ${formatTime(first, 'YYYY')}`;
  return `All Payments between ${formatTime(first)} and ${formatTime(last)}`;
}

/** The separate record of a Venmo or mortgage payment. */
export interface FetchedDetail extends Pick<PaymentHistoryItem, 'status' | 'paymentProgress' | 'cancellation'> {
  recipientDetails?: { recipientName?: string };
  billerName?: string;
}

export interface PaymentDetail {
  paymentProgress: PaymentProgressStep[];
  /** Names the other party. */
  paymentInfo: string[];
  paymentStatus: string;
  cancellation: PaymentHistoryItem['cancellation'];
}

const PAYMENT_CANCELED = ['Payment cancelled', 'Payment canceled'];

const marksCancellation = ({ name, isCheckCanceled }: PaymentProgressStep) =>
  isCheckCanceled === true || name === 'Check canceled' || PAYMENT_CANCELED.includes(name);

/** Ends the timeline at the cancellation, which takes the place and the time of the first error. */
function withCancellation(steps: PaymentProgressStep[]): PaymentProgressStep[] {
  if (steps.length === 0 || steps.some(marksCancellation)) return steps;
  const reached = steps.filter(({ isReached }) => isReached);
  const timestamp = reached.find(({ isErrorState }) => isErrorState)?.timestamp;
  return [
    ...reached.filter(({ isErrorState }) => !isErrorState),
    { name: 'Payment canceled', isReached: true, isErrorState: false, isCheckCanceled: true, timestamp },
  ];
}

function partyOf(payment: PaymentHistoryItem, fetched: FetchedDetail): (string | undefined)[] {
  if (flowOf(payment) === 'Venmo') return [fetched.recipientDetails?.recipientName];
  if (flowOf(payment) === 'Mortgage') return [fetched.billerName];
  return (payment.postingData ?? []).flatMap((entry) => [
    entry.achCompanyName,
    entry.companyDiscretionaryData,
    entry.individualName,
  ]);
}

export function derivePaymentDetail(payment: PaymentHistoryItem, fetched: FetchedDetail = {}): PaymentDetail {
  const source = ['Venmo', 'Mortgage'].includes(flowOf(payment)) ? fetched : payment;
  const steps = source.paymentProgress ?? [];
  const status = source.status ?? payment.status ?? '';
  const recordsCancellation =
    payment.paymentProgress?.some(({ isReached, isCheckCanceled }) => isReached && isCheckCanceled) ||
    steps.some(({ isReached, name }) => isReached && PAYMENT_CANCELED.includes(name));
  // A reversed payment stays one, as in the list.
  const isCanceled =
    status === 'Cancelled' || status === 'Canceled' || (status !== 'Reversed' && recordsCancellation === true);
  return {
    paymentProgress: isCanceled ? withCancellation(steps) : steps,
    paymentInfo: partyOf(payment, fetched).flatMap((text) => text || []),
    paymentStatus: isCanceled ? 'Canceled' : status,
    cancellation: source.cancellation,
  };
}

export const formatEntryDate = ({ date }: Pick<LedgerHistoryEntry, 'date'>, pattern: string) =>
  formatDate(toLocalDay(date.slice(0, 10)), pattern);

/** The ledger's entries, newest first, with a heading before each month. */
export const withMonths = <Entry extends Pick<LedgerHistoryEntry, 'date'>>(entries: Entry[]): (string | Entry)[] =>
  sortBy(entries, ({ date }) => -Date.parse(date)).flatMap((entry, index, sorted) =>
    sorted[index - 1]?.date.slice(0, 7) === entry.date.slice(0, 7)
      ? [entry]
      : [formatEntryDate(entry, 'MMMM YYYY'), entry],
  );
