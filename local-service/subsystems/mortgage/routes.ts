/*
 * Declares the HTTP routes for a member's mortgage: amounts due, payments, the days a payment may
 * be made, autopay and the servicer's own changes. A handler gets its loan through `requireLoan`,
 * then reads it or changes that same object in place, so later requests in the same world see the
 * result. New and edited payments both go through `savePayment`, and both autopay writes go
 * through `saveAutopay`. The zod bodies fix the accepted shape before those functions get the
 * data.
 */
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { todayOf } from '../autopay/world.ts';
import { centsOfPoints, pointsForCents } from '../loyalty/rates.ts';
import { homeOf } from '../residence/homes.ts';
import { autopayOf, saveAutopay } from './autopay.ts';
import { amountDueOf, detailsOf, type Loan, type LoanPayment, loanOf, requireLoan } from './loan.ts';
import { FEE_RULES } from './methods.ts';
import { nextAutopayPayment, requireScheduled, savePayment, toResponse } from './pay.ts';
import { autopayRestrictionOn, restrictionOn, WINDOW_DAYS } from './restrictions.ts';
import { servicerSignInRoutes } from './servicer-sign-in.ts';
import { servicerSiteRoutes } from './servicer-site.ts';

const LOAN = '/mortgage/loans/:loanId';

/**
 * Dollars in whole cents: 0 and 10.25 pass, while -1 and 10.255 fail.
 */
const dollarAmount = z.number().nonnegative().multipleOf(0.01);
const money = z.strictObject({ amount: dollarAmount, currencyCode: z.literal('USD') });
const totalAmount = z.strictObject({ totalAmount: dollarAmount.max(100_000) });

/**
 * Shared by the POST and PUT payment routes, so an edit sends the whole payment again, not a
 * patch. Unknown keys are refused at the top level, but a fee may carry more than its type and
 * description.
 */
const paymentBody = z.strictObject({
  paymentDate: z.iso.date(),
  paymentAccountId: z.string(),
  amountDueId: z.string(),
  paymentMode: z.enum(['contractual', 'additional']),
  additionalPrincipal: money.optional(),
  additionalEscrow: money.optional(),
  fees: z.array(z.looseObject({ type: z.string(), description: z.string() })).optional(),
  points: z.int().positive().optional(),
  pointsCashValue: dollarAmount.optional(),
  useZelkCash: z.boolean().optional(),
  expectedTotal: dollarAmount,
});

const updateAutopayBody = z.strictObject({
  recurringPayment: z.strictObject({ additionalPrincipalPayment: totalAmount.optional(), escrowPayment: totalAmount }),
  paymentAccountId: z.union([z.string(), z.number()]),
  paymentDate: z.iso.date(),
  useZelkCash: z.boolean().optional(),
});

/**
 * The literals leave one kind of autopay to create: the contractual payment, every month, until
 * canceled. An update can't send these fields, because the body it is checked against is strict
 * and lacks them.
 */
const createAutopayBody = updateAutopayBody.extend({
  frequency: z.literal('FIXED_DAY_EVERY_N_MONTHS'),
  recurrenceSchedule: z.strictObject({ everyNth: z.literal(1) }),
  recurringPaymentType: z.literal('CONTRACTUAL'),
  durationType: z.literal('UNTIL_CANCELED'),
  isExternalTransfer: z.literal(true).optional(),
});

const servicerBody = z.strictObject({
  status: z.string().optional(),
  outageMessage: z.string().optional(),
  externalRecurrence: z.string().optional(),
});

const keyOf = ({ headers, body }: Exchange) => idempotencyKeyOf(headers, body);

function listPayments(request: Exchange) {
  const loan = requireLoan(request);
  const { query } = request;
  const requestId = query.get('requestId');
  // A lookup by request needs no dates and ignores the window. It returns an empty list if no
  // payment carries that id, and it also finds canceled payments, because they stay on the loan.
  if (requestId) return loan.payments.filter(({ requestIds }) => requestIds.includes(requestId));
  // The window's ends are Eastern midnights, which fall on the same date in UTC.
  const [from, to] = [query.get('startDate')?.slice(0, 10), query.get('endDate')?.slice(0, 10)];
  if (!from || !to) throw refuse({ status: 400, code: 'WINDOW_REQUIRED' });
  const autopay = nextAutopayPayment(loan);
  // The next autopay payment is worked out from the loan and joins `loan.payments` when it is
  // drawn, so it has to be added here to be listed. Both ends of the window count, and plain
  // string comparison works because the dates are year-first.
  return [...loan.payments, ...(autopay ? [autopay] : [])].filter(({ date }) => date >= from && date <= to);
}

function listRestrictions(request: Exchange) {
  const { world, query } = request;
  const loan = requireLoan(request);
  const [from, to] = [query.get('fromDate') ?? '', query.get('toDate') ?? ''];
  // Today is index 0, so the extra one makes the list run through today plus 183 days, 184 dates
  // in all.
  const days = Array.from({ length: WINDOW_DAYS + 1 }, (_, index) => addDays(todayOf(world), index));
  // An edit passes the id of the payment being changed so that its own day and month don't count
  // as taken.
  const on = (date: string) =>
    query.get('isAutopay') === 'true'
      ? autopayRestrictionOn(world, loan, date)
      : restrictionOn(world, loan, date, query.get('editPaymentId') ?? undefined);
  return Object.fromEntries(days.filter((date) => date >= from && date <= to).map((date) => [date, on(date)]));
}

/** Half of the monthly payment, drawn by the servicer itself. */
function biweeklyPayment(loan: Loan, date: string): LoanPayment | undefined {
  // The latest entry that paid a monthly installment serves as the model for the split. A loan
  // without one gets no biweekly payment.
  const last = loan.payments.findLast(({ installment }) => installment);
  if (!last) return undefined;
  // An odd cent rounds up, so 100,001 cents become 50,001.
  const half = (cents: number) => Math.round(cents / 2);
  const { principal, interest, escrow } = last.parts;
  const halves = { principal: half(principal), interest: half(interest), escrow: half(escrow) };
  const parts = { ...halves, additionalPrincipal: 0, additionalEscrow: 0 };
  // Clearing `installment` keeps this half payment from counting as the month's payment in the
  // restrictions. The new arrays matter too: the spread below would otherwise share `requestIds`
  // and `fees` with the copied payment.
  const changes = { installment: undefined, requestIds: [], fees: [], pointsEarned: 0, date, parts };
  // As a scheduled payment it takes up its day for one-time payments, but the daily run doesn't
  // draw it, because that picks up `ONE_TIME` entries and the loan's own autopay.
  return { ...last, ...changes, id: `bi-weekly-${date}`, status: 'scheduled', source: 'BI_WEEKLY' };
}

const get = (path: string, handle: (request: Exchange) => unknown): Route => ({
  host: 'api',
  method: 'GET',
  path,
  handle,
});

export const mortgageRoutes: Route[] = [
  ...servicerSiteRoutes,
  ...servicerSignInRoutes,
  get(`${LOAN}/amount-due`, (request) => amountDueOf(requireLoan(request))),
  get(`${LOAN}/details`, (request) => detailsOf(request.world, requireLoan(request))),
  get(`${LOAN}/payments`, (request) => ({ payments: listPayments(request).map(toResponse) })),
  get(`${LOAN}/payment-restrictions`, (request) => ({ restrictions: listRestrictions(request) })),
  get(`${LOAN}/autopay`, (request) => autopayOf(request.world, requireLoan(request))),
  get('/mortgage/fee-schedule', () => ({ feeSchedule: FEE_RULES, walletFeeSchedule: [] })),
  get('/payment/rent/points', ({ query }) => {
    // A missing parameter becomes 0 here, because `Number(null)` is 0.
    const [points, dollars] = [Number(query.get('pointAmount')), Number(query.get('dollarAmount'))];
    // Points win when both are given. Zero or unreadable points fall through to the dollar amount.
    const pointsUsed = points || pointsForCents(toCents(dollars), 'RENT');
    // This one check turns away NaN, fractions, zero and negative numbers from either input.
    if (!Number.isSafeInteger(pointsUsed) || pointsUsed <= 0) throw refuse({ status: 400, code: 'INVALID_AMOUNT' });
    return { pointsUsed, pointsValue: centsOfPoints(pointsUsed, 'RENT') / 100 };
  }),
  {
    host: 'api',
    method: 'POST',
    path: `${LOAN}/syncs`,
    body: z.strictObject({}),
    // The answer carries the current time as the sync time; the handler itself writes nothing to
    // the loan.
    handle: (request: Exchange) => ({ loanId: requireLoan(request).id, syncedAt: request.now().toISOString() }),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${LOAN}/payments`,
    body: paymentBody,
    handle: (request: Exchange<z.infer<typeof paymentBody>>) =>
      toResponse(savePayment(request.world, requireLoan(request), request.body, keyOf(request))),
  },
  {
    host: 'api',
    method: 'PUT',
    path: `${LOAN}/payments/:paymentId`,
    body: paymentBody,
    handle: (request: Exchange<z.infer<typeof paymentBody>>) => {
      const loan = requireLoan(request);
      const edited = requireScheduled(loan, request.params.paymentId);
      // Passing the existing payment as the last argument is what makes this an edit rather than a
      // new payment.
      return toResponse(savePayment(request.world, loan, request.body, keyOf(request), edited));
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: `${LOAN}/payments/:paymentId`,
    handle: (request: Exchange) => {
      const payment = requireScheduled(requireLoan(request), request.params.paymentId);
      // The payment stays in the list with a status that the restrictions don't count as live,
      // which frees its day and its month for another payment.
      payment.status = 'cancellation completed';
      // Recording the key lets the payments route find this cancellation by its `requestId`.
      payment.requestIds.push(keyOf(request));
      return toResponse(payment);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: `${LOAN}/autopay`,
    body: createAutopayBody,
    handle: (request: Exchange<z.infer<typeof createAutopayBody>>) => {
      const { world, body } = request;
      const loan = requireLoan(request);
      const external = loan.externalAutopay;
      // Autopay already held here always blocks a new one. One held at the servicer gives way if
      // the body says it is a transfer, unless it is biweekly, which can't be moved.
      if (loan.autopay || (external && (!body.isExternalTransfer || external.recurrence === 'BI_WEEKLY'))) {
        throw decline('AUTOPAY_EXISTS', 'This loan already has autopay.', 409);
      }
      saveAutopay(world, loan, body, keyOf(request));
      // Cleared after the save, so a refusal thrown by `saveAutopay` leaves the servicer's autopay
      // in place.
      loan.externalAutopay = undefined;
      return autopayOf(world, loan);
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: `${LOAN}/autopay`,
    body: updateAutopayBody,
    handle: (request: Exchange<z.infer<typeof updateAutopayBody>>) => {
      const loan = requireLoan(request);
      if (!loan.autopay) throw decline('AUTOPAY_NOT_FOUND', 'Autopay has been turned off for this loan.', 404);
      saveAutopay(request.world, loan, request.body, keyOf(request));
      return autopayOf(request.world, loan);
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: `${LOAN}/autopay`,
    handle: (request: Exchange) => {
      const loan = requireLoan(request);
      // Turning off autopay that is already off succeeds as well. Payments it has already drawn
      // stay on the loan.
      loan.autopay = undefined;
      return autopayOf(request.world, loan);
    },
  },
  {
    // The servicer's side: what it does to a member's loan outside the app.
    host: 'partner',
    method: 'PUT',
    path: '/servicer/borrowers/:memberId/loan',
    testOnly: true,
    body: servicerBody,
    handle: ({ world, params: { memberId = '' }, body }: Exchange<z.infer<typeof servicerBody>>) => {
      const loan = loanOf(world, memberId, homeOf(world, memberId)?.loanUuid);
      const { status, outageMessage, externalRecurrence: recurrence } = body;
      const paymentAccount = { type: 'BANK_ACCOUNT', accountInformation: { accountType: 'SAVINGS', last4: '5120' } };
      const externalAutopay = recurrence && { recurrence, nextPaymentDate: loan.nextDue, paymentAccount };
      // `Object.assign` copies undefined values too, so a field left out of the body clears what
      // an earlier call set. An empty body therefore removes the status, the outage message and
      // the external autopay.
      Object.assign(loan, { status, outageMessage, externalAutopay });
      if (status === 'PAID_IN_FULL') loan.principalCents = 0;
      // The old biweekly entry goes first, so repeated calls don't pile them up, and a change to
      // another recurrence removes it.
      loan.payments = loan.payments.filter(({ source }) => source !== 'BI_WEEKLY');
      const biweekly = recurrence === 'BI_WEEKLY' && biweeklyPayment(loan, addDays(todayOf(world), 7));
      if (biweekly) loan.payments.push(biweekly);
      return body;
    },
  },
];
