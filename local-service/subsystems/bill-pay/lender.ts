import { randomUUID } from 'node:crypto';
import type { Biller } from '@core/features/bill-pay/types';
import { formatAccountName } from '@core/services/format/account-number';
import type { Cents } from '@core/services/format/money';
import { toCents } from '@core/services/format/money';
import { hasWords, wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import { answer, decline, RefusalError, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { dayInMonth, nextRunOf, todayOf } from '../autopay/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { recordOf } from '../rent/history.ts';
import { recordFailure } from '../rent/past-payments.ts';
import { MAX_PAYMENT_CENTS, type Payer } from '../rent/pay.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { homesOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { accountsOf } from '../wallet/accounts.ts';
import {
  billPayHomeOf,
  billPayHomes,
  type LenderAutopay,
  type LenderLoan,
  requireBillPayHome,
  toMortgageLoan,
} from './homes.ts';
import { type BillPayment, findZelkCard, idempotencyKeyOf, sendBillPayment } from './payments.ts';

const biller = (name: string, location: string, loanNumberLength: number): Biller => ({
  id: name.toLowerCase().replace(/\W+/g, '-'),
  name,
  location,
  loanNumberLength,
});

const BILLERS = [
  biller('Bayline Mortgage', 'Tampa, FL', 10),
  biller('Cedar Ridge Credit Union', 'Boise, ID', 8),
  biller('First Meridian Bank', 'Columbus, OH', 10),
  biller('Granite Home Loans', 'Concord, NH', 10),
  biller('Harbor Federal Savings', 'Baltimore, MD', 9),
  biller('Keystone Loan Servicing', 'Harrisburg, PA', 10),
  biller('Lakeshore Home Lending', 'Milwaukee, WI', 12),
  biller('Northfield Mortgage', 'St. Paul, MN', 10),
  biller('Prairie State Bank', 'Omaha, NE', 9),
  biller('Summit Trail Lending', 'Denver, CO', 10),
];

function billerOf(id?: string) {
  const found = BILLERS.find((known) => known.id === id);
  if (!found) throw decline('BILLER_NOT_FOUND', 'We couldn’t find that lender.', 404);
  return found;
}

const loanNotFound = () => decline('LOAN_NOT_FOUND', 'This loan is no longer connected to your home.', 404);

function loanOf(exchange: Exchange, loanId = exchange.params.loanId) {
  const loan = requireBillPayHome(exchange).billPay.loans.find(({ id }) => id === loanId);
  if (!loan) throw loanNotFound();
  return loan;
}

/** Autopay goes on for a home that isn't selected, and can be turned off there too. */
function loanOfAnyHome({ world, memberId, params }: Exchange) {
  const homes = homesOf(world, memberId).connected.filter(({ inNetwork }) => !inNetwork);
  const loans = homes.flatMap(({ uuid = '' }) => billPayHomeOf(world, memberId, uuid).loans);
  const loan = loans.find(({ id }) => id === params.loanId);
  if (!loan) throw loanNotFound();
  return loan;
}

const loanRequest = z.strictObject({
  billerDirectoryId: z.string(),
  loanAccountNumber: z.string().min(1),
  methodLoanId: z.string().optional(),
  suggestedPaymentAmount: z.number().nonnegative().optional(),
  unitId: z.string(),
});

/** Verifying the same loan again returns it, so a retry adds no second one. */
function verifyLoan(exchange: Exchange, body: z.infer<typeof loanRequest>) {
  const { billerDirectoryId, loanAccountNumber, suggestedPaymentAmount, unitId } = body;
  const { loans } = requireBillPayHome({ ...exchange, params: { unitUuid: unitId } }).billPay;
  const { name, loanNumberLength } = billerOf(billerDirectoryId);
  if (!/^\d+$/.test(loanAccountNumber) || loanAccountNumber.length !== loanNumberLength) {
    throw decline('INVALID_LOAN_NUMBER', `${name} doesn’t recognize that loan number. Check it and try again.`);
  }
  const known = loans.find(
    (loan) => loan.billerDirectoryId === billerDirectoryId && loan.loanAccountNumber === loanAccountNumber,
  );
  const loan = known ?? {
    id: randomUUID(),
    billerDirectoryId,
    billerName: name,
    loanAccountNumber,
    loanNumberLastFour: loanAccountNumber.slice(-4),
  };
  if (suggestedPaymentAmount) loan.suggestedPaymentCents = toCents(suggestedPaymentAmount) as Cents;
  if (!known) loans.push(loan);
  return toMortgageLoan(loan);
}

function removeLoan(exchange: Exchange) {
  const { billPay } = requireBillPayHome(exchange);
  billPay.loans = billPay.loans.filter(({ id }) => id !== exchange.params.loanId);
  return answer({ status: 204 });
}

/** A home may have two loans, also with one lender. */
const describePayment = ({ loanNumberLastFour }: LenderLoan) =>
  formatAccountName('Mortgage payment', loanNumberLastFour);

interface LenderTerms extends Omit<BillPayment, 'description' | 'category'> {
  isAutoPay?: true;
  forcePaymentInitiation?: true;
}

const payLender = (payer: Payer, loan: LenderLoan, terms: LenderTerms) =>
  sendBillPayment(payer, {
    ...terms,
    description: describePayment(loan),
    category: 'MORTGAGE',
    flow: 'OUT_OF_NETWORK_RPPS',
    recipientName: loan.billerName,
  });

const paymentRequest = z.strictObject({
  loanId: z.string(),
  amountCents: z.int().positive(),
  bankAccountId: z.string().optional(),
  creditCardId: z.string().optional(),
  useZelkCash: z.boolean(),
  useCredit: z.boolean(),
  userConsent: z.literal(true).optional(),
  forcePaymentInitiation: z.literal(true).optional(),
});

function payOnce(exchange: Exchange, body: z.infer<typeof paymentRequest>) {
  const terms = { ...body, cardId: body.creditCardId, requestId: idempotencyKeyOf(exchange) };
  return recordOf(payLender(exchange, loanOf(exchange, body.loanId), terms));
}

const autopayRequest = z.strictObject({
  flowType: z.literal('OON_RPPS'),
  amountType: z.literal('FIXED'),
  amountCents: z.int().min(1_00),
  paymentMethodId: z.uuid(),
  paymentMethodType: z.literal('ZELK_CARD'),
  frequency: z.literal('MONTHLY'),
  scheduleDay: z.int().min(1).max(31),
  contextId: z.string(),
  groupId: z.string(),
  contextType: z.literal('LOAN'),
  effectiveDate: z.iso.date(),
  noPresetLimitAcknowledged: z.literal(true),
  useZelkCash: z.boolean().optional(),
});

/** A loan has one autopay, which a save replaces. */
function saveAutopay(exchange: Exchange, body: z.infer<typeof autopayRequest>): LenderAutopay {
  const { world, memberId } = exchange;
  const { amountCents, paymentMethodId, scheduleDay, useZelkCash = false } = body;
  const loan = loanOf({ ...exchange, params: { unitUuid: body.groupId } }, body.contextId);
  findZelkCard(exchange, paymentMethodId);
  if (amountCents > MAX_PAYMENT_CENTS) throw refuse({ status: 422, code: 'PAYMENT_AMOUNT_EXCEEDS_MAXIMUM' });
  if (!accountsOf(world, memberId).wallet.bankAccounts.some(({ defaultAccount }) => defaultAccount)) {
    throw refuse({ status: 422, code: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND' });
  }
  loan.autopay = {
    id: loan.autopay?.id ?? randomUUID(),
    loanId: loan.id,
    amountCents: amountCents as Cents,
    paymentMethodId,
    scheduleDay,
    useZelkCash,
    nextPaymentDate: nextRunOf(scheduleDay, todayOf(world), loan.lastAutopayDate),
  };
  return loan.autopay;
}

function runAutopay(payer: Payer, loan: LenderLoan, autopay: LenderAutopay) {
  const { nextPaymentDate: date, amountCents, paymentMethodId: cardId, useZelkCash = false } = autopay;
  const requestId = `${autopay.id}-${date}`;
  autopay.nextPaymentDate = dayInMonth(date, 1, autopay.scheduleDay);
  autopay.lastFailure = undefined;
  try {
    const terms = { requestId, amountCents, cardId, useZelkCash, useCredit: true };
    payLender(payer, loan, { ...terms, isAutoPay: true, forcePaymentInitiation: true });
    loan.lastAutopayDate = date;
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    autopay.lastFailure = { date, reason: error.message };
    const to = findMember(payer.world, payer.memberId)?.email ?? '';
    const text = `Your autopay to ${loan.billerName} didn’t go through. ${error.message} Make a one-time payment in the app.`;
    sendMessage(payer.world, { channel: 'EMAIL', to, text });
    recordFailure(payer.world, payer.memberId, {
      id: requestId,
      step: 'Autopay failed',
      reason: error.message,
      isAutoPay: true,
      paymentFlowType: 'OUT_OF_NETWORK_RPPS',
      description: describePayment(loan),
      recipientName: loan.billerName,
      amountCents,
    });
  }
}

/** Pays each loan once for every scheduled day that has come. */
export function runDueLenderAutopays(world: World) {
  const today = todayOf(world);
  for (const [memberId, byHome] of Object.entries(billPayHomes(world))) {
    for (const [unitUuid, { loans }] of Object.entries(byHome)) {
      // Connecting a removed home again must not pay the months in between.
      if (!homesOf(world, memberId).connected.some(({ uuid }) => uuid === unitUuid)) {
        for (const loan of loans) loan.autopay = undefined;
        continue;
      }
      const isDue = ({ autopay }: LenderLoan) => autopay !== undefined && autopay.nextPaymentDate <= today;
      if (!loans.some(isDue)) continue;
      withHome(world, memberId, unitUuid, () => {
        for (const loan of loans) {
          while (loan.autopay && isDue(loan)) runAutopay({ world, memberId, now: world.now }, loan, loan.autopay);
        }
      });
    }
  }
}

export const lenderRoutes: Route[] = [
  apiRoute('GET', '/rpps/billers', ({ query }) => {
    const wanted = wordsOf(query.get('name') ?? '');
    return { billers: BILLERS.filter(({ name }) => hasWords(name, wanted)) };
  }),
  apiRoute('GET', '/rpps/billers/:billerId', ({ params }) => billerOf(params.billerId)),
  apiRoute('POST', '/rpps/loans', verifyLoan, loanRequest),
  apiRoute('DELETE', '/rpps/loans/:loanId', removeLoan),
  apiRoute('POST', '/rpps/payments', payOnce, paymentRequest),
  apiRoute('POST', '/rpps/autopay', saveAutopay, autopayRequest),
  apiRoute('GET', '/rpps/loans/:loanId/autopay', (exchange) => {
    const { autopay: config, lastAutopayDate: lastPaymentDate } = loanOfAnyHome(exchange);
    return { config, lastPaymentDate };
  }),
  apiRoute('DELETE', '/rpps/loans/:loanId/autopay', (exchange) => {
    loanOfAnyHome(exchange).autopay = undefined;
    return answer({ status: 204 });
  }),
];
