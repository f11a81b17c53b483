import type { PaymentHistoryAnswer, PaymentRecord } from '@core/features/payment-history/types';
import { z } from 'zod';
import { answer, decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { charge } from '../books/transactions.ts';
import { listingOf } from '../residence/buildings.ts';
import { homeOf, homesOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { cancelCheck } from './cancel-check.ts';
import { collectDebit, failDebit, reverseDebit, withDebitOutcome } from './failed-debits.ts';
import { historyOf, isWithin } from './history.ts';
import { checkRecordOf, drawCashedCheck, isAwaitingRefund, isCheckOnItsWay, trackingOf } from './mailed-checks.ts';
import { type Tracked, trackedOf, trackedOfOtherHomes } from './past-payments.ts';
import { parkedRent, rentOf } from './world.ts';

type Request = Pick<Exchange, 'world' | 'memberId' | 'params' | 'query' | 'now'>;

/** The current home's records first. What is owed for another has to be within reach: nobody looks for it there. */
const withinReach = ({ world, memberId }: Request) => [
  trackedOf(world, memberId),
  ...trackedOfOtherHomes(world, memberId).map(([, records]) => records),
];

/** Every payment for one home, in the network or outside it. */
function paymentsFor(request: Request, records: Tracked, ofLedger: PaymentRecord[] = []) {
  const { world, memberId, query, now } = request;
  const others = [...records.payments, ...records.checks.map((check) => checkRecordOf(check, now()))].filter(
    ({ time = '' }) => isWithin(time, query.get('startDate'), query.get('endDate')),
  );
  return [...ofLedger, ...others].map((record) => withDebitOutcome(world, memberId, record, records));
}

/**
 * Payments for other homes that the bank declined, checks in the mail or just canceled, and what hasn't arrived for a home
 * that can't be selected any more. What the bank returned is owed as an invoice.
 */
function unsettledForOtherHomes(request: Request) {
  const { world, memberId, query, now } = request;
  return trackedOfOtherHomes(world, memberId).flatMap(([unitUuid, records]) => {
    const declined = records.failedDebits.filter(({ state }) => state !== 'RETURNED').map(({ paymentId }) => paymentId);
    const mailed = records.checks
      .filter((check) => isCheckOnItsWay(check, now()) || isAwaitingRefund(check, now()))
      .map(({ id }) => id);
    const parked = parkedRent(world).find((known) => known.memberId === memberId && known.unitUuid === unitUuid);
    const isRemoved = !homesOf(world, memberId).connected.some(({ uuid }) => uuid === unitUuid);
    const notArrived = parked?.account.payments.filter(({ status }) => isRemoved && status !== 'POSTED') ?? [];
    const ids = [...declined, ...mailed, ...notArrived.map(({ id }) => id)];
    if (ids.length === 0) return [];
    const ofLedger = parked && historyOf(parked.account, query, listingOf(unitUuid)?.building.name).payments;
    return paymentsFor(request, records, ofLedger).filter(({ id }) => ids.includes(id));
  });
}

/** Every payment for the member's current home, and what may still need them for another one. */
export function paymentHistory(request: Request): Required<PaymentHistoryAnswer> {
  const { world, memberId, query, now } = request;
  const account = rentOf(world, memberId, now());
  const ofHome = account && historyOf(account, query, homeOf(world, memberId)?.propertyName);
  return {
    payments: [
      ...paymentsFor(request, trackedOf(world, memberId), ofHome?.payments),
      ...unsettledForOtherHomes(request),
    ].sort((one, other) => (other.time ?? '').localeCompare(one.time ?? '')),
    processingPaymentRequests: ofHome?.processingPaymentRequests ?? [],
  };
}

function findById<Item extends { id: string }>(items: Item[], id: string | undefined, code: string): Item {
  const found = items.find((item) => item.id === id);
  if (!found) throw refuse({ status: 404, code });
  return found;
}

const paymentOf = (request: Request) =>
  findById(paymentHistory(request).payments, request.params.paymentId, 'PAYMENT_NOT_FOUND');
const checkOf = (request: Request) =>
  findById(
    withinReach(request).flatMap(({ checks }) => checks),
    request.params.checkId,
    'CHECK_NOT_FOUND',
  );
const invoicesOf = (request: Request) => withinReach(request).flatMap(({ invoices }) => invoices);
const invoiceOf = (request: Request) => findById(invoicesOf(request), request.params.invoiceId, 'INVOICE_NOT_FOUND');

function detailOf(request: Request) {
  const { recipientName: name, paymentProgress, status, cancellation } = paymentOf(request);
  return { name, detail: { paymentProgress, status, cancellation } };
}

function cancelMailedCheck(request: Request) {
  const { world, memberId, now } = request;
  const check = checkOf(request);
  if (trackingOf(check, now()).isCashed)
    throw decline('CHECK_ALREADY_CASHED', 'This check has already been cashed.', 409);
  if (check.canceledAt) return checkRecordOf(check, now());
  const debits = withinReach(request).flatMap(({ failedDebits }) => failedDebits);
  const debit = debits.find(({ paymentId }) => paymentId === check.id);
  if (debit?.state === 'RETURNED') {
    const message =
      'Your bank returned this payment, so we sent you an invoice for it. Contact us to cancel the check.';
    throw decline('PAYMENT_RETURNED', message, 409);
  }
  if (debit) reverseDebit(world, memberId, debit);
  else cancelCheck(world, memberId, check);
  return checkRecordOf(check, now());
}

function checkImage(request: Request) {
  const check = checkOf(request);
  const { side } = request.params;
  if ((side !== 'front' && side !== 'back') || !trackingOf(check, request.now()).isCashed) {
    throw refuse({ status: 404, code: 'IMAGE_NOT_FOUND' });
  }
  const body = new TextEncoder().encode(drawCashedCheck(check, side));
  return answer({ status: 200, body, headers: { 'content-type': 'image/svg+xml' } });
}

function waitingDebit(request: Request) {
  const debits = withinReach(request).flatMap(({ failedDebits }) => failedDebits);
  const debit = debits.find(({ paymentId }) => paymentId === request.params.paymentId);
  if (!debit) throw refuse({ status: 404, code: 'PAYMENT_NOT_FOUND' });
  if (debit.state !== 'PENDING_RETRY')
    throw decline('ALREADY_RESOLVED', 'This payment has already been resolved.', 409);
  return debit;
}

function retryPayment(exchange: Exchange<{ bankAccountId: number }>) {
  const { world, memberId, body } = exchange;
  collectDebit(world, memberId, waitingDebit(exchange), body.bankAccountId);
  for (const account of accountsOf(world, memberId).wallet.bankAccounts) {
    account.defaultAccount = account.id === body.bankAccountId;
  }
  return paymentOf(exchange);
}

const invoicePayment = z.strictObject({
  paymentMethodType: z.literal('ach'),
  bankAccountId: z.string(),
  amountCents: z.int().positive(),
});

function payInvoice(exchange: Exchange<z.infer<typeof invoicePayment>>) {
  const { world, memberId, body, now } = exchange;
  const invoice = invoiceOf(exchange);
  if (invoice.status !== 'open') throw decline('INVOICE_NOT_OPEN', 'You’ve already paid this invoice.', 409);
  if (body.amountCents !== invoice.amountRemainingCents)
    throw decline('AMOUNT_CHANGED', 'The amount due has changed.', 409);
  const { bankAccounts } = accountsOf(world, memberId).wallet;
  const bank = bankAccounts.find(({ accountId }) => accountId === body.bankAccountId);
  if (!bank) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This bank account is no longer in your wallet.', 404);
  charge(world, memberId, {
    description: `Invoice ${invoice.invoiceNumber}`,
    category: 'RENT',
    totalCents: body.amountCents,
    tenders: { bank: { id: bank.id, cents: body.amountCents } },
  });
  return Object.assign(invoice, { status: 'processing', paidAt: now().toISOString() });
}

function listInvoices(request: Request) {
  const statuses = request.query.getAll('status').flatMap((list) => list.split(','));
  return { invoices: invoicesOf(request).filter(({ status }) => statuses.includes(status)) };
}

const get = (path: string, handle: (request: Request) => unknown): Route => ({
  host: 'api',
  method: 'GET',
  path,
  handle,
});

export const trackingRoutes: Route[] = [
  get('/payment/history/v2', paymentHistory),
  get('/payment/history/v3', paymentHistory),
  get('/payment/:paymentId/venmo-detail', (request) => {
    const { name, detail } = detailOf(request);
    return { ...detail, recipientDetails: { recipientName: name } };
  }),
  get('/payment/:paymentId/mortgage-detail', (request) => {
    const { name, detail } = detailOf(request);
    return { ...detail, billerName: name };
  }),
  get('/check/:checkId/check-tracking-history', (request) => trackingOf(checkOf(request), request.now())),
  get('/check/:checkId/image/:side', checkImage),
  { host: 'api', method: 'POST', path: '/check/:checkId/cancellation', handle: cancelMailedCheck },
  {
    host: 'api',
    method: 'POST',
    path: '/payment/:paymentId/retry',
    body: z.strictObject({ bankAccountId: z.int() }),
    handle: retryPayment,
  },
  {
    host: 'api',
    method: 'POST',
    path: '/payment/:paymentId/reversal',
    handle: (exchange: Exchange) => {
      reverseDebit(exchange.world, exchange.memberId, waitingDebit(exchange));
      return paymentOf(exchange);
    },
  },
  get('/invoices', listInvoices),
  get('/invoices/:invoiceId', invoiceOf),
  { host: 'api', method: 'POST', path: '/invoices/:invoiceId/payment', body: invoicePayment, handle: payInvoice },
  {
    // The bank's side: it returns the debit behind a member's latest payment that has arrived.
    host: 'partner',
    method: 'POST',
    path: '/bank/returns',
    testOnly: true,
    body: z.strictObject({ memberId: z.string() }),
    handle: ({ world, now, body: { memberId } }: Exchange<{ memberId: string }>) => {
      const payment = rentOf(world, memberId, now())?.payments.find(({ status }) => status === 'POSTED');
      if (!payment) throw refuse({ status: 404, code: 'PAYMENT_NOT_FOUND' });
      failDebit(world, memberId, payment, now().toISOString());
      return { paymentId: payment.id };
    },
  },
];
