import type { PaymentRecord } from '@core/features/payment-history/types';
import { RefusalError } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { charge, refund } from '../books/transactions.ts';
import { homesOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { paymentsIn, type RentPayment } from './ledger.ts';
import { daysAfter, reachedStep } from './mailed-checks.ts';
import { type FailedDebit, invoiceFor, trackedOf } from './past-payments.ts';
import { cancel, settle } from './settle.ts';
import { rentOf } from './world.ts';

const DAYS_UNTIL_RETRY = 3;
const DAYS_TO_SETTLE_INVOICE = 3;
const CARD_RETURN_FEE_CENTS = 50_00;

const retryTimeOf = ({ failedAt }: FailedDebit) => daysAfter(failedAt, DAYS_UNTIL_RETRY);

const walletOf = (world: World, memberId: string) => accountsOf(world, memberId).wallet;
const zelkCardOf = (world: World, memberId: string) =>
  walletOf(world, memberId).creditCards.find(({ isZelkCard }) => isZelkCard);
const defaultBankOf = (world: World, memberId: string) =>
  walletOf(world, memberId).bankAccounts.find(({ defaultAccount }) => defaultAccount);

function resolve(world: World, debit: FailedDebit, state: FailedDebit['state']) {
  Object.assign(debit, { state, resolvedAt: world.now().toISOString() });
}

/** The property keeps its money either way: a card payment waits for a retry, a bank payment becomes an invoice. */
export function failDebit(world: World, memberId: string, payment: RentPayment, failedAt: string) {
  const { failedDebits, invoices } = trackedOf(world, memberId);
  const { id: paymentId, entryId, funding, feeCents } = payment;
  if (failedDebits.some((debit) => debit.paymentId === paymentId)) return;
  if (payment.method.moneyAccountType === 'ZELK_CARD') {
    const amountCents = funding.methodCents + feeCents;
    failedDebits.push({ paymentId, entryId, failedAt, amountCents, state: 'PENDING_RETRY' });
    return;
  }
  // Every tender goes back, so the invoice is for the whole payment.
  if (entryId) refund(world, memberId, entryId);
  const debit: FailedDebit = { paymentId, failedAt, amountCents: payment.amountCents, state: 'RETURNED' };
  failedDebits.push(debit);
  invoices.unshift(invoiceFor(debit, 'INN_RENT', payment.description));
}

/** Throws the bank's refusal if the account can't cover the debit. */
export function collectDebit(world: World, memberId: string, debit: FailedDebit, bankAccountId: number) {
  const cents = debit.amountCents;
  const card = debit.entryId ? zelkCardOf(world, memberId) : undefined;
  charge(world, memberId, {
    description: 'Zelk Card payment',
    category: 'PAYMENT',
    totalCents: cents,
    tenders: { bank: { id: bankAccountId, cents } },
    earn: card && { card: { id: card.id, cents } },
  });
  resolve(world, debit, 'COLLECTED');
}

export function reverseDebit(world: World, memberId: string, debit: FailedDebit) {
  const payment = rentOf(world, memberId, world.now())?.payments.find(({ id }) => id === debit.paymentId);
  if (payment) cancel(world, memberId, payment);
  resolve(world, debit, 'REVERSED');
}

function succeeds(work: () => void): boolean {
  try {
    work();
    return true;
  } catch (error) {
    if (error instanceof RefusalError) return false;
    throw error;
  }
}

function retryAutomatically(world: World, memberId: string, debit: FailedDebit) {
  const bank = defaultBankOf(world, memberId);
  if (bank && succeeds(() => collectDebit(world, memberId, debit, bank.id))) return;

  // A payment with an entry is already on the card.
  const cents = CARD_RETURN_FEE_CENTS + (debit.entryId ? 0 : debit.amountCents);
  const card = zelkCardOf(world, memberId);
  const purchase = { description: 'Returned payment', category: 'PAYMENT', totalCents: cents } as const;
  if (card && succeeds(() => charge(world, memberId, { ...purchase, tenders: { card: { id: card.id, cents } } }))) {
    resolve(world, debit, 'CHARGED_TO_CARD');
    return;
  }
  if (debit.entryId) refund(world, memberId, debit.entryId);
  resolve(world, debit, 'RETURNED');
  trackedOf(world, memberId).invoices.unshift(invoiceFor(debit, 'HOUSING_VACCOUNT'));
}

/** A card payment needs a default account that covers it; a bank payment, an account that is still linked. */
function isDebitDeclined(world: World, memberId: string, { method, bankAccountId, funding }: RentPayment): boolean {
  const { wallet, funds } = accountsOf(world, memberId);
  if (method.moneyAccountType === 'ZELK_CARD') {
    const bank = defaultBankOf(world, memberId);
    return bank !== undefined && (funds[bank.id] ?? 0) < funding.methodCents;
  }
  return bankAccountId !== undefined && !wallet.bankAccounts.some(({ id }) => id === bankAccountId);
}

function advanceCurrentHome(world: World, memberId: string) {
  const now = world.now();
  const { cleared, failedDebits, invoices } = trackedOf(world, memberId);
  const account = rentOf(world, memberId, now);
  for (const payment of account ? paymentsIn(account, 'POSTED') : []) {
    if (!payment.entryId || cleared.includes(payment.id)) continue;
    cleared.push(payment.id);
    const failedAt = new Date(Math.min(Date.parse(payment.settlesAt), now.getTime())).toISOString();
    if (isDebitDeclined(world, memberId, payment)) failDebit(world, memberId, payment, failedAt);
  }
  for (const debit of failedDebits) {
    const isDue = debit.state === 'PENDING_RETRY' && retryTimeOf(debit) <= now.toISOString();
    if (isDue) retryAutomatically(world, memberId, debit);
  }
  for (const invoice of invoices) {
    if (!invoice.paidAt || daysAfter(invoice.paidAt, DAYS_TO_SETTLE_INVOICE) > now.toISOString()) continue;
    Object.assign(invoice, { status: 'paid', amountRemainingCents: 0 });
  }
}

/** Brings a member's debits and invoices up to the service's clock, also those of homes that aren't selected. */
export function advanceDebits(world: World, memberId: string) {
  settle(world, world.now());
  for (const { uuid = '' } of homesOf(world, memberId).connected) {
    withHome(world, memberId, uuid, () => advanceCurrentHome(world, memberId));
  }
}

const OUTCOMES: Record<FailedDebit['state'], { status: string; statusMessage?: string; step?: string }> = {
  RETURNED: { status: 'Returned', statusMessage: 'Your bank returned this payment, so we sent you an invoice for it.' },
  PENDING_RETRY: { status: 'Action Required', statusMessage: 'Your bank declined the debit for this payment.' },
  COLLECTED: { status: 'Completed', step: 'Retry succeeded' },
  CHARGED_TO_CARD: {
    status: 'Failed',
    statusMessage: 'The retry failed, so the balance and a $50 return fee were charged to your Zelk Card.',
    step: 'Charged to your Zelk Card',
  },
  REVERSED: { status: 'Reversed', statusMessage: 'You canceled this payment.', step: 'Payment reversed' },
};

export function withDebitOutcome(record: PaymentRecord, debit: FailedDebit | undefined): PaymentRecord {
  if (!debit) return record;
  const { step, ...outcome } = OUTCOMES[debit.state];
  const isReturned = debit.state === 'RETURNED';
  const isWaiting = debit.state === 'PENDING_RETRY';
  return {
    ...record,
    ...outcome,
    rawPaymentStatus: isWaiting ? 'vaccount2_payment_pending_retry' : undefined,
    // A failed debit has its own way to be retried or reversed.
    allowedActions: undefined,
    retryAt: isWaiting ? retryTimeOf(debit) : undefined,
    pointsEarned: isReturned ? 0 : record.pointsEarned,
    paymentProgress: [
      ...(record.paymentProgress ?? []).filter(({ isReached, timestamp }) => isReached && timestamp),
      {
        ...reachedStep(isReturned ? 'Returned by your bank' : 'Bank debit failed', debit.failedAt),
        isErrorState: true,
      },
      ...(step && debit.resolvedAt ? [reachedStep(step, debit.resolvedAt)] : []),
    ],
  };
}
