/** Payments toward a card's bill. One that is made now moves the books at once; the others wait for their day. */
import { randomUUID } from 'node:crypto';
import type { AutopayPaymentAmountType, PaymentAmountType } from '@core/features/zelk-card/vocabulary';
import { RefusalError } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { piece, type World, worldAt } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { cardBalanceOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { coverFailedDebits } from '../rent/failed-debits.ts';
import { accountSummaryOf, centsOfMoney, DUE_DAY, statementsOf } from './account.ts';
import type { CreditAccount } from './state.ts';

export interface CardPayment {
  paymentId: string;
  idempotencyKey?: string;
  paymentType: 'ONE_TIME' | 'AUTOPAY';
  amountType: PaymentAmountType;
  cents: number;
  bankAccountId: string;
  scheduledAt: string;
  status: 'SCHEDULED' | 'PAID' | 'CANCELED' | 'FAILED';
}

export interface AutopayTerms {
  amountType: AutopayPaymentAmountType;
  /** For a fixed amount. */
  cents?: number;
  bankAccountId: string;
  daysBeforeDue: number;
}

export interface Billing {
  memberId: string;
  account: CreditAccount;
  payments: CardPayment[];
  /** `dueDate` is that of the bill which it pays next. */
  autopay?: AutopayTerms & { dueDate: string };
  /** Outlives the set-up, so that changing it or turning it off and on can't pay one bill twice. */
  lastAutopaidDueDate?: string;
}

const billings = piece('card-payments', (): Record<string, Billing> => ({}));

export function billingOf({ world, memberId, account }: { world: World } & Pick<Billing, 'memberId' | 'account'>) {
  const all = billings(world);
  const billing = all[`${memberId}/${account.accountId}`] ?? { memberId, account, payments: [] };
  all[`${memberId}/${account.accountId}`] = billing;
  return billing;
}

/** For each of a member's card accounts that has been billed or paid. */
export const billingsOf = (world: World, memberId: string) =>
  Object.values(billings(world)).filter((billing) => billing.memberId === memberId);

const AMOUNT_FIELDS = {
  MINIMUM_PAYMENT_DUE: 'minimumPaymentDue',
  STATEMENT_BALANCE: 'remainingStatementBalance',
  CURRENT_BALANCE: 'currentBalance',
} as const;

export function centsDue(world: World, { memberId, account }: Billing, amountType: PaymentAmountType, fixedCents = 0) {
  if (amountType === 'FIXED_AMOUNT') return fixedCents;
  return centsOfMoney(accountSummaryOf(world, memberId, account)[AMOUNT_FIELDS[amountType]]);
}

/** Throws the bank's refusal. */
export function collect(world: World, { memberId, account }: Billing, payment: CardPayment) {
  const { cents, paymentType, bankAccountId } = payment;
  charge(world, memberId, {
    description: paymentType === 'AUTOPAY' ? 'Zelk Card autopay' : 'Zelk Card payment',
    category: 'PAYMENT',
    totalCents: cents,
    tenders: { bank: { id: Number(bankAccountId), cents } },
    earn: { card: { id: account.walletId, cents } },
  });
  coverFailedDebits(world, memberId, { id: account.walletId, cents });
  payment.status = 'PAID';
}

export const autopayTimeOf = ({ dueDate, daysBeforeDue }: { dueDate: string; daysBeforeDue: number }) =>
  new Date(Date.parse(`${dueDate}T12:00:00Z`) - daysBeforeDue * DAY_MS).toISOString();

export const dueDateAfter = (dueDate: string) => dayInMonth(dueDate, 1, DUE_DAY);

/** The first bill that autopay can still pay. */
export function nextAutopayDueDate(world: World, { memberId, account, lastAutopaidDueDate = '' }: Billing) {
  const today = todayOf(world);
  const dueDate = statementsOf(world, memberId, account)[0]?.dueDate ?? dueDateAfter(today);
  return dueDate > today && dueDate > lastAutopaidDueDate ? dueDate : dueDateAfter(dueDate);
}

function runScheduled(today: World, billing: Billing, payment: CardPayment) {
  const world = worldAt(today, payment.scheduledAt);
  const { memberId, account } = billing;
  // The member may have paid since, and is never charged more than they owe.
  payment.cents = Math.min(payment.cents, cardBalanceOf(world, memberId, account.walletId));
  if (payment.cents <= 0) {
    payment.status = 'CANCELED';
    return;
  }
  try {
    collect(world, billing, payment);
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    payment.status = 'FAILED';
    const to = findMember(world, memberId)?.email ?? '';
    sendMessage(world, { channel: 'EMAIL', to, text: `Your Zelk Card payment didn’t go through. ${error.message}` });
  }
}

function runAutopay(world: World, billing: Billing, autopay: NonNullable<Billing['autopay']>) {
  const { amountType, bankAccountId, dueDate } = autopay;
  const scheduledAt = autopayTimeOf(autopay);
  const payment: CardPayment = {
    paymentId: randomUUID(),
    paymentType: 'AUTOPAY',
    amountType,
    cents: centsDue(worldAt(world, scheduledAt), billing, amountType, autopay.cents),
    bankAccountId,
    scheduledAt,
    status: 'SCHEDULED',
  };
  billing.payments.push(payment);
  billing.lastAutopaidDueDate = dueDate;
  autopay.dueDate = dueDateAfter(dueDate);
  runScheduled(world, billing, payment);
}

export const scheduledOf = ({ payments }: Billing) =>
  payments
    .filter(({ status }) => status === 'SCHEDULED')
    .sort((one, other) => one.scheduledAt.localeCompare(other.scheduledAt));

/** Makes the earliest payment whose time has come, if there is one. */
function runNext(world: World, billing: Billing): boolean {
  const now = world.now().toISOString();
  const { autopay } = billing;
  const payment = scheduledOf(billing).find(({ scheduledAt }) => scheduledAt <= now);
  const autopayAt = autopay && autopayTimeOf(autopay);
  if (payment && !(autopayAt && autopayAt < payment.scheduledAt)) runScheduled(world, billing, payment);
  else if (autopay && autopayAt && autopayAt <= now) runAutopay(world, billing, autopay);
  else return false;
  return true;
}

/** Makes the payments in order, each dated and sized as of its own day, however far the clock has jumped. */
export function runDueCardPayments(world: World) {
  for (const billing of Object.values(billings(world))) {
    while (runNext(world, billing));
  }
}
