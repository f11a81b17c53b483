import { randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import { worldAt } from '../../kit/world.ts';
import { todayOf } from '../autopay/world.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import {
  autopayTimeOf,
  billingOf,
  type CardPayment,
  centsDue,
  collect,
  dueDateAfter,
  nextAutopayDueDate,
  scheduledOf,
} from './payments.ts';

const PROCESSING_MS = 2 * DAY_MS;
/** A day more than the app offers, since its day may be another zone's. */
const MAX_SCHEDULE_MS = 62 * DAY_MS;
const CLOCK_TOLERANCE_MS = 10 * MINUTE_MS;

export const dollarAmount = z.number().positive().max(100_000).multipleOf(0.01);

const terms = { amount: dollarAmount.optional(), bankAccountId: z.string(), idempotencyKey: z.string().min(1) };
const hasAmountOnlyIfFixed = ({ amountType, amount }: { amountType: string; amount?: number }) =>
  (amountType === 'FIXED_AMOUNT') === (amount !== undefined);

const paymentBody = z
  .strictObject({
    ...terms,
    cardId: z.string(),
    amountType: z.enum(['MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'CURRENT_BALANCE', 'FIXED_AMOUNT']),
    scheduledAt: z.iso.datetime({ precision: 3 }),
    confirmPotentialDuplicate: z.literal(true).optional(),
  })
  .refine(hasAmountOnlyIfFixed);

const autopayBody = z
  .strictObject({
    ...terms,
    amountType: z.enum(['MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'FIXED_AMOUNT']),
    daysBeforeDue: z.int().min(0).max(10),
  })
  .refine(hasAmountOnlyIfFixed);

const shown = ({ card }: CardExchange, { cents, idempotencyKey, ...payment }: CardPayment) => ({
  ...payment,
  cardId: card.cardId,
  amount: cents / 100,
});

function checkBankAccount({ world, memberId }: CardExchange, bankAccountId: string) {
  const bank = accountsOf(world, memberId).wallet.bankAccounts.find(({ id }) => String(id) === bankAccountId);
  if (!bank) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This bank account is no longer in your wallet.', 404);
  if (bank.verificationStatus !== 'VERIFIED')
    throw decline('BANK_ACCOUNT_NOT_VERIFIED', 'Verify this bank account before you pay with it.');
}

function incompleteOf(exchange: CardExchange): CardPayment[] {
  const since = new Date(exchange.now().getTime() - PROCESSING_MS).toISOString();
  return billingOf(exchange).payments.filter(
    ({ status, scheduledAt }) => status === 'SCHEDULED' || (status === 'PAID' && scheduledAt > since),
  );
}

function createPayment(exchange: CardExchange<z.infer<typeof paymentBody>>) {
  const { world, now, body } = exchange;
  const { amountType, bankAccountId, idempotencyKey } = body;
  const billing = billingOf(exchange);
  checkBankAccount(exchange, bankAccountId);

  const wait = Date.parse(body.scheduledAt) - now().getTime();
  if (wait > MAX_SCHEDULE_MS) throw decline('DATE_TOO_LATE', 'Choose a date within the next 60 days.');
  const isNow = wait < CLOCK_TOLERANCE_MS || todayOf(worldAt(world, body.scheduledAt)) === todayOf(world);
  const scheduledAt = isNow ? now().toISOString() : body.scheduledAt;

  const cents = centsDue(world, billing, amountType, body.amount && toCents(body.amount));
  if (cents <= 0) throw decline('NOTHING_DUE', 'There’s nothing left to pay.');
  if (cents > centsDue(world, billing, 'CURRENT_BALANCE'))
    throw decline('AMOUNT_OVER_BALANCE', 'You can’t pay more than your card balance.');

  const isRepeat = incompleteOf(exchange).some(
    (other) =>
      other.cents === cents && Math.abs(Date.parse(other.scheduledAt) - Date.parse(scheduledAt)) < PROCESSING_MS,
  );
  if (isRepeat && !body.confirmPotentialDuplicate) {
    const message = 'You already have a payment for this amount around the same date.';
    throw decline('DUPLICATE_PAYMENT_CONFIRMATION_REQUIRED', message, 409);
  }

  const payment: CardPayment = {
    paymentId: randomUUID(),
    idempotencyKey,
    paymentType: 'ONE_TIME',
    amountType,
    cents,
    bankAccountId,
    scheduledAt,
    status: 'SCHEDULED',
  };
  if (isNow) collect(world, billing, payment);
  billing.payments.push(payment);
  return shown(exchange, payment);
}

function findPayments(exchange: CardExchange) {
  const key = exchange.query.get('idempotencyKey');
  const found = billingOf(exchange).payments.filter(({ idempotencyKey }) => idempotencyKey === key);
  return found.map((payment) => shown(exchange, payment));
}

function cancelPayment(exchange: CardExchange) {
  const payment = billingOf(exchange).payments.find(({ paymentId }) => paymentId === exchange.params.paymentId);
  if (!payment) throw decline('PAYMENT_NOT_FOUND', 'We couldn’t find this payment.', 404);
  if (payment.status === 'PAID') throw decline('ALREADY_PAID', 'This payment has already been made.', 409);
  payment.status = 'CANCELED';
}

function shownAutopay(exchange: CardExchange) {
  const { autopay } = billingOf(exchange);
  if (!autopay) return undefined;
  const { cents, dueDate, ...rest } = autopay;
  return { ...rest, amount: cents && cents / 100, nextPaymentAt: autopayTimeOf(autopay) };
}

function listScheduled(exchange: CardExchange) {
  const billing = billingOf(exchange);
  const autopay = shownAutopay(exchange);
  const nextAutopay = autopay && {
    paymentId: `autopay-${billing.autopay?.dueDate}`,
    cardId: exchange.card.cardId,
    paymentType: 'AUTOPAY',
    amountType: autopay.amountType,
    amount: autopay.amount,
    bankAccountId: autopay.bankAccountId,
    scheduledAt: autopay.nextPaymentAt,
    status: 'SCHEDULED',
  };
  const oneTime = scheduledOf(billing).map((payment) => shown(exchange, payment));
  return {
    scheduledPayments: nextAutopay ? [...oneTime, nextAutopay] : oneTime,
    autopay,
  };
}

function saveAutopay(exchange: CardExchange<z.infer<typeof autopayBody>>) {
  const { world, body } = exchange;
  const { amountType, bankAccountId, daysBeforeDue } = body;
  checkBankAccount(exchange, bankAccountId);
  const billing = billingOf(exchange);
  const first = nextAutopayDueDate(world, billing);
  const isTooLate = autopayTimeOf({ dueDate: first, daysBeforeDue }).slice(0, 10) <= todayOf(world);
  const dueDate = isTooLate ? dueDateAfter(first) : first;
  billing.autopay = { amountType, cents: body.amount && toCents(body.amount), bankAccountId, daysBeforeDue, dueDate };
  return shownAutopay(exchange);
}

function turnOffAutopay(exchange: CardExchange) {
  billingOf(exchange).autopay = undefined;
}

export const paymentRoutes: Route[] = [
  cardRoute('POST', '/account/payments', createPayment, paymentBody),
  cardRoute('GET', '/account/payments', findPayments),
  cardRoute('GET', '/account/incomplete-payments', (exchange) =>
    incompleteOf(exchange).map((payment) => shown(exchange, payment)),
  ),
  cardRoute('GET', '/account/scheduled-payments', listScheduled),
  cardRoute('DELETE', '/account/scheduled-payments/:paymentId', cancelPayment),
  cardRoute('PUT', '/account/autopay', saveAutopay, autopayBody),
  cardRoute('DELETE', '/account/autopay', turnOffAutopay),
];
