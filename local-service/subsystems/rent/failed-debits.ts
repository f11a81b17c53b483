import type { PaymentRecord } from '@core/features/payment-history/types';
import { type Cents, formatCents } from '@core/services/format/money';
import { isAccepted } from '../../kit/answer.ts';
import { easternDayOf } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { cardBalanceOf } from '../books/balances.ts';
import { charge, refund } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { homeOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { cancelCheck } from './cancel-check.ts';
import {
  type CardCharge,
  cardChargeOf,
  cardChargeOfCheck,
  defaultBankOf,
  describePayoff,
  payOff,
  payoffCentsOf,
  returnPayoff,
} from './card-payoffs.ts';
import { chargedCentsOf, paymentsIn, type RentPayment } from './ledger.ts';
import { daysAfter, reachedStep } from './mailed-checks.ts';
import {
  type FailedDebit,
  invoiceFor,
  invoiceIdOf,
  type Tracked,
  tracked,
  trackedByHome,
  trackedOf,
} from './past-payments.ts';
import { cancel, settle } from './settle.ts';
import { allRentAccounts, type RentAccount } from './world.ts';

const DAYS_UNTIL_RETRY = 3;
const DAYS_TO_SETTLE_INVOICE = 3;
const CARD_RETURN_FEE_CENTS = 50_00;

const retryTimeOf = ({ failedAt }: FailedDebit) => daysAfter(failedAt, DAYS_UNTIL_RETRY);

const walletOf = (world: World, memberId: string) => accountsOf(world, memberId).wallet;
const cardIdOf = (world: World, memberId: string, { onCard }: FailedDebit) =>
  onCard?.cardId ?? walletOf(world, memberId).creditCards.find(({ isZelkCard }) => isZelkCard)?.id;

function email(world: World, memberId: string, message: { text: string; link: string }) {
  const to = findMember(world, memberId)?.email;
  if (to) sendMessage(world, { channel: 'EMAIL', to, ...message });
}

function resolve(world: World, debit: FailedDebit, state: FailedDebit['state']) {
  Object.assign(debit, { state, resolvedAt: world.now().toISOString() });
}

/** What a retry may still collect: never more than the card owes. */
function uncollectedCents(world: World, memberId: string, debit: FailedDebit): number {
  const { amountCents, coveredCents = 0, onCard } = debit;
  if (!onCard) return amountCents;
  return Math.max(0, Math.min(amountCents - coveredCents, cardBalanceOf(world, memberId, onCard.cardId)));
}

/**
 * Counts a payment toward a card as one for the failed debits that are on it, the oldest first. One that pays off a
 * single charge, `paidOffId`, counts for no other.
 */
export function coverFailedDebits(
  world: World,
  memberId: string,
  card: { id: number; cents: number },
  paidOffId?: string,
) {
  const waiting = Object.values(tracked(world)[memberId] ?? {})
    .flatMap(({ failedDebits }) => failedDebits)
    .filter(({ state, onCard }) => state === 'PENDING_RETRY' && onCard?.cardId === card.id)
    .filter(({ onCard }) => !paidOffId || onCard?.entryId === paidOffId)
    .sort((one, other) => one.failedAt.localeCompare(other.failedAt));
  let leftCents = card.cents;
  for (const debit of waiting) {
    const { amountCents, coveredCents = 0 } = debit;
    debit.coveredCents = Math.min(amountCents, coveredCents + leftCents);
    leftCents -= debit.coveredCents - coveredCents;
  }
}

function failPayoff(world: World, memberId: string, cardCharge: CardCharge, failedAt: string, records: Tracked) {
  const { paymentId, entryId, cardId, cents } = cardCharge;
  returnPayoff(world, memberId, entryId);
  const onCard = entryId ? { entryId, cardId } : undefined;
  records.failedDebits.push({ paymentId, onCard, failedAt, amountCents: cents, state: 'PENDING_RETRY' });
  const text = `Your bank declined ${formatCents(cents)} for a housing payment with your Zelk Card. Resolve it to avoid a return fee.`;
  email(world, memberId, { text, link: '/rent/payments/failed' });
}

/** The property keeps its money either way: a card payment waits for a retry, a bank payment becomes an invoice. */
export function failDebit(
  world: World,
  memberId: string,
  payment: RentPayment,
  failedAt: string,
  records: Tracked = trackedOf(world, memberId),
) {
  const { id: paymentId, entryId } = payment;
  const { failedDebits, invoices } = records;
  if (failedDebits.some((debit) => debit.paymentId === paymentId)) return;
  const cardCharge = cardChargeOf(payment);
  if (cardCharge) {
    failPayoff(world, memberId, cardCharge, failedAt, records);
    return;
  }
  // Every tender goes back, so the invoice is for the whole payment.
  if (entryId) {
    const entry = refund(world, memberId, entryId);
    entry.description = entry.description.replace('Refund', 'Returned');
  }
  const debit: FailedDebit = { paymentId, failedAt, amountCents: payment.amountCents, state: 'RETURNED' };
  failedDebits.push(debit);
  invoices.unshift(invoiceFor(debit, 'INN_RENT', payment.description));
  const text = `Your bank returned a housing payment of ${formatCents(payment.amountCents)}. Here’s the invoice for it.`;
  email(world, memberId, { text, link: '/rent/invoices' });
}

/** Throws the bank's refusal if the account can't cover the debit. */
export function collectDebit(world: World, memberId: string, debit: FailedDebit, bankAccountId: number) {
  const cents = uncollectedCents(world, memberId, debit);
  charge(world, memberId, {
    description: 'Zelk Card payment',
    category: 'PAYMENT',
    totalCents: cents,
    tenders: { bank: { id: bankAccountId, cents } },
    earn: debit.onCard && { card: { id: debit.onCard.cardId, cents } },
    paysOff: debit.onCard?.entryId,
  });
  resolve(world, debit, 'COLLECTED');
}

/** For whichever home it was made. Payments outside the ledgers aren't found. */
const findPayment = (world: World, wantedId: string) =>
  allRentAccounts(world)
    .flatMap(({ account }) => account.payments)
    .find(({ id }) => id === wantedId);

const findMade = (world: World, memberId: string, wantedId: string) =>
  findPayment(world, wantedId) ??
  trackedByHome(world, memberId)
    .flatMap(([, { payments, checks }]) => [...payments, ...checks])
    .find(({ id }) => id === wantedId);

export function reverseDebit(world: World, memberId: string, debit: FailedDebit) {
  const payment = findPayment(world, debit.paymentId);
  if (payment) cancel(world, memberId, payment);
  const checks = trackedByHome(world, memberId).flatMap(([, records]) => records.checks);
  const check = checks.find(({ id }) => id === debit.paymentId);
  if (check) cancelCheck(world, memberId, check);
  resolve(world, debit, 'REVERSED');
}

function retryAutomatically(world: World, memberId: string, debit: FailedDebit, { invoices }: Tracked) {
  const bank = defaultBankOf(world, memberId);
  if (bank && isAccepted(() => collectDebit(world, memberId, debit, bank.id))) return;

  // A payment with an entry is already on the card.
  const cents = CARD_RETURN_FEE_CENTS + (debit.onCard ? 0 : debit.amountCents);
  const cardId = cardIdOf(world, memberId, debit);
  const chargeName = debit.onCard ? 'Return fee' : 'Returned payment';
  const purchase = { description: chargeName, category: 'PAYMENT', totalCents: cents } as const;
  if (cardId && isAccepted(() => charge(world, memberId, { ...purchase, tenders: { card: { id: cardId, cents } } }))) {
    resolve(world, debit, 'CHARGED_TO_CARD');
    const text =
      'The retry of a housing payment failed, so the balance and a $50 return fee were charged to your Zelk Card.';
    email(world, memberId, { text, link: '/rent/payments' });
    return;
  }
  // Every tender goes back, so the invoice is for the whole payment.
  const amountCents = debit.onCard ? -refund(world, memberId, debit.onCard.entryId).totalCents : debit.amountCents;
  resolve(world, debit, 'RETURNED');
  const { description } = findMade(world, memberId, debit.paymentId) ?? {};
  invoices.unshift(invoiceFor({ ...debit, amountCents }, 'HOUSING_VACCOUNT', description));
  const text = 'The retry of a housing payment failed. Here’s the invoice for it.';
  email(world, memberId, { text, link: '/rent/invoices' });
}

function retriesOf(world: World, memberId: string) {
  const bankAccountId = defaultBankOf(world, memberId)?.id;
  return trackedByHome(world, memberId).flatMap(([unitUuid, { failedDebits }]) =>
    failedDebits
      .filter(({ state }) => state === 'PENDING_RETRY')
      .map((debit) => {
        const payment = findMade(world, memberId, debit.paymentId);
        return {
          id: `retry-${debit.paymentId}`,
          title: `Retry of ${payment?.description ?? 'a declined payment'}`,
          payee: payment?.recipientName,
          unitUuid,
          amountCents: uncollectedCents(world, memberId, debit) as Cents,
          date: easternDayOf(new Date(retryTimeOf(debit))),
          bankAccountId,
          // Without a bank account, what is on the card stays there.
          paidCardId: bankAccountId && debit.onCard?.cardId,
        };
      }),
  );
}

/** Rent that hasn't arrived yet. */
const pendingPaymentsOf = (world: World, memberId: string) =>
  allRentAccounts(world)
    .filter((known) => known.memberId === memberId)
    .flatMap(({ unitUuid = homeOf(world, memberId)?.uuid, account }) =>
      paymentsIn(account, 'PENDING').map((payment) => ({ unitUuid, payment })),
    );

function payoffsOf(world: World, memberId: string) {
  const bankAccountId = defaultBankOf(world, memberId)?.id;
  if (bankAccountId === undefined) return [];
  const charges = [
    ...pendingPaymentsOf(world, memberId).map(({ unitUuid, payment }) => ({
      unitUuid,
      cardCharge: cardChargeOf(payment),
    })),
    ...trackedByHome(world, memberId).flatMap(([unitUuid, records]) =>
      unclearedChecks(records).map((cardCharge) => ({ unitUuid, cardCharge })),
    ),
  ];
  return charges.flatMap(({ unitUuid, cardCharge }) => {
    const amountCents = cardCharge ? payoffCentsOf(world, memberId, cardCharge) : 0;
    if (!cardCharge || amountCents === 0) return [];
    return {
      id: `payoff-${cardCharge.paymentId}`,
      title: describePayoff(cardCharge),
      payee: undefined,
      unitUuid,
      amountCents: amountCents as Cents,
      date: easternDayOf(new Date(cardCharge.settlesAt)),
      bankAccountId,
      paidCardId: cardCharge.cardId,
    };
  });
}

/**
 * What the bank still has to pay for payments that the member has made, whichever home they were for. `paidCardId` is the
 * card whose balance that lowers.
 */
export function bankDebitsOf(world: World, memberId: string) {
  const onTheirWay = pendingPaymentsOf(world, memberId)
    .filter(({ payment }) => payment.bankAccountId !== undefined && chargedCentsOf(payment) > 0)
    .map(({ unitUuid, payment }) => ({
      id: payment.id,
      title: `${payment.description} on its way`,
      payee: payment.recipientName,
      unitUuid,
      amountCents: chargedCentsOf(payment) as Cents,
      date: easternDayOf(new Date(payment.settlesAt)),
      bankAccountId: payment.bankAccountId,
      paidCardId: undefined,
    }));
  return [...retriesOf(world, memberId), ...onTheirWay, ...payoffsOf(world, memberId)];
}

/** False if the bank declines: the default account doesn't cover a card payment, or that of a bank payment is gone. */
function settleWithBank(world: World, memberId: string, payment: RentPayment): boolean {
  const cardCharge = cardChargeOf(payment);
  if (cardCharge) return isAccepted(() => payOff(world, memberId, cardCharge));
  const { bankAccountId } = payment;
  const isDebited = bankAccountId !== undefined && chargedCentsOf(payment) > 0;
  return !isDebited || walletOf(world, memberId).bankAccounts.some(({ id }) => id === bankAccountId);
}

function clearArrived(world: World, memberId: string, account: RentAccount, records: Tracked) {
  for (const payment of paymentsIn(account, 'POSTED')) {
    if (!payment.entryId || records.cleared.includes(payment.id)) continue;
    records.cleared.push(payment.id);
    if (!settleWithBank(world, memberId, payment)) failDebit(world, memberId, payment, payment.settlesAt, records);
  }
}

/** Checks whose charge is yet to be paid off. */
const unclearedChecks = ({ checks, cleared }: Tracked) =>
  checks
    .filter(({ id, canceledAt }) => !canceledAt && !cleared.includes(id))
    .flatMap((check) => cardChargeOfCheck(check) ?? []);

function clearChecks(world: World, memberId: string, records: Tracked) {
  const now = world.now().toISOString();
  for (const cardCharge of unclearedChecks(records)) {
    if (cardCharge.settlesAt > now) continue;
    records.cleared.push(cardCharge.paymentId);
    const isPaidOff = isAccepted(() => payOff(world, memberId, cardCharge));
    if (!isPaidOff) failPayoff(world, memberId, cardCharge, cardCharge.settlesAt, records);
  }
}

function advanceRecords(world: World, memberId: string, records: Tracked) {
  const now = world.now().toISOString();
  clearChecks(world, memberId, records);
  for (const debit of records.failedDebits) {
    if (debit.state !== 'PENDING_RETRY') continue;
    if (uncollectedCents(world, memberId, debit) === 0) resolve(world, debit, 'COVERED');
    else if (retryTimeOf(debit) <= now) retryAutomatically(world, memberId, debit, records);
  }
  for (const invoice of records.invoices) {
    if (!invoice.paidAt || daysAfter(invoice.paidAt, DAYS_TO_SETTLE_INVOICE) > now) continue;
    Object.assign(invoice, { status: 'paid', amountRemainingCents: 0 });
  }
}

/**
 * Runs before each request, so that the bank decides on a debit with the wallet as it is when the payment arrives.
 * Nothing that the member does afterwards changes the outcome.
 */
export function advanceDebits(world: World) {
  settle(world, world.now());
  for (const { memberId, unitUuid, account } of allRentAccounts(world)) {
    clearArrived(world, memberId, account, trackedOf(world, memberId, unitUuid));
  }
  for (const [memberId, byHome] of Object.entries(tracked(world))) {
    for (const records of Object.values(byHome)) advanceRecords(world, memberId, records);
  }
}

/**
 * Without a status of its own, an outcome leaves the payment's as it is: the recipient is paid all the same, and a check
 * may still be in the mail.
 */
const OUTCOMES: Record<FailedDebit['state'], { status?: string; statusMessage?: string; step?: string }> = {
  RETURNED: { status: 'Returned', statusMessage: 'Your bank returned this payment, so we sent you an invoice for it.' },
  PENDING_RETRY: { status: 'Action Required', statusMessage: 'Your bank declined the debit for this payment.' },
  COLLECTED: { step: 'Retry succeeded' },
  COVERED: { step: 'Covered by your card payment' },
  CHARGED_TO_CARD: { step: 'Charged to your Zelk Card with a $50 return fee' },
  REVERSED: { status: 'Reversed', statusMessage: 'You canceled this payment.', step: 'Payment reversed' },
};

export function withDebitOutcome(
  world: World,
  memberId: string,
  record: PaymentRecord,
  { failedDebits, invoices }: Tracked,
): PaymentRecord {
  const debit = failedDebits.find(({ paymentId }) => paymentId === record.id);
  if (!debit) return record;
  const { step, ...outcome } = OUTCOMES[debit.state];
  const invoicePaidAt = invoices.find(({ id }) => id === invoiceIdOf(record.id))?.paidAt;
  const isReturned = debit.state === 'RETURNED';
  const isWaiting = debit.state === 'PENDING_RETRY';
  return {
    ...record,
    ...outcome,
    ...(invoicePaidAt && { statusMessage: 'Your bank returned this payment, and you’ve paid the invoice for it.' }),
    rawPaymentStatus: isWaiting ? 'vaccount2_payment_pending_retry' : undefined,
    // A failed debit has its own way to be retried or reversed.
    allowedActions: [],
    retryAt: isWaiting ? retryTimeOf(debit) : undefined,
    retryCents: isWaiting ? (uncollectedCents(world, memberId, debit) as Cents) : undefined,
    pointsEarned: isReturned ? 0 : record.pointsEarned,
    paymentProgress: [
      ...(record.paymentProgress ?? []).filter(({ isReached, timestamp }) => isReached && timestamp),
      {
        ...reachedStep(isReturned ? 'Returned by your bank' : 'Bank debit failed', debit.failedAt),
        isErrorState: true,
      },
      ...(step && debit.resolvedAt ? [reachedStep(step, debit.resolvedAt)] : []),
      ...(invoicePaidAt ? [reachedStep('Invoice paid', invoicePaidAt)] : []),
    ].sort((one, other) => (one.timestamp ?? '').localeCompare(other.timestamp ?? '')),
  };
}
