import type { HousingInvoice } from '@core/features/invoices/types';
import type { PaymentRecord } from '@core/features/payment-history/types';
import type { Cents } from '@core/services/format/money';
import { easternDayOf } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { dayInMonth } from '../autopay/world.ts';
import { firstHomeUuidOf, homeOf } from '../residence/homes.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { daysAfter, type MailedCheck, reachedStep } from './mailed-checks.ts';

/** A bank debit that didn't go through after the recipient had been paid. */
export interface FailedDebit {
  paymentId: string;
  amountCents: number;
  failedAt: string;
  /** For a payment that is on a Zelk Card: its entry in the books, and the card's wallet id. */
  onCard?: { entryId: string; cardId: number };
  /** What payments toward that card have covered since. */
  coveredCents?: number;
  /** RETURNED: a bank payment, now owed as an invoice. The others belong to Zelk Card payments. */
  state: 'RETURNED' | 'PENDING_RETRY' | 'COLLECTED' | 'COVERED' | 'CHARGED_TO_CARD' | 'REVERSED';
  resolvedAt?: string;
}

/** What is known of the payments for one home beyond its ledger. */
export interface Tracked {
  payments: PaymentRecord[];
  checks: MailedCheck[];
  failedDebits: FailedDebit[];
  invoices: (HousingInvoice & { paidAt?: string })[];
  /** Ids of payments and checks that the bank has already paid or declined. */
  cleared: string[];
}

const RETURN_FEE_CENTS = 25_00;
const DAYS_TO_PAY_INVOICE = 10;

export const invoiceIdOf = (paymentId: string) => `invoice-${paymentId}`;

export function invoiceFor(
  { paymentId, amountCents, failedAt }: FailedDebit,
  invoiceType: string,
  description = 'Rent',
): HousingInvoice {
  const totalCents = (amountCents + RETURN_FEE_CENTS) as Cents;
  return {
    id: invoiceIdOf(paymentId),
    invoiceNumber: `INV-${failedAt.slice(2, 10).replaceAll('-', '')}-${String(amountCents).slice(0, 4)}`,
    status: 'open',
    invoiceType,
    totalAmountCents: totalCents,
    amountRemainingCents: totalCents,
    lineItems: [
      { type: 'payment', description, amountCents: amountCents as Cents },
      { type: 'fee', description: 'Return fee', amountCents: RETURN_FEE_CENTS as Cents },
    ],
    initiatedAt: failedAt,
    dueAt: daysAfter(failedAt, DAYS_TO_PAY_INVOICE),
  };
}

const firstOfMonth = (now: Date, monthsAgo: number) =>
  new Date(`${dayInMonth(easternDayOf(now), -monthsAgo, 1)}T15:00:00Z`);

const monthName = (date: Date) => date.toLocaleString('en-US', { month: 'long', timeZone: 'UTC' });

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);

type CheckTerms = Pick<MailedCheck, 'recipientName' | 'amountCents' | 'bank'> & Partial<MailedCheck>;

const check = (number: number, createdAt: string, description: string, terms: CheckTerms): MailedCheck => ({
  id: `check-${number}`,
  number: String(number),
  description,
  shippingCents: 0,
  refundMethod: 'ORIGINAL_METHOD',
  createdAt,
  ...terms,
});

/** Sent nine days ahead, so that it is cashed by the first. */
function rentCheck(number: number, due: Date, terms: CheckTerms) {
  return check(number, daysAfter(due, -9), `${monthName(due)} rent`, terms);
}

type PaymentTerms = Omit<PaymentRecord, 'id' | 'amountCents'> & { amountCents: number };

const completed = (id: string, time: string, { amountCents, ...terms }: PaymentTerms): PaymentRecord => ({
  id,
  status: 'Completed',
  time,
  amountCents: amountCents as Cents,
  paymentProgress: [reachedStep('Payment submitted', time), reachedStep('Payment delivered', daysAfter(time, 1))],
  allowedActions: [],
  ...terms,
});

const fromBank = ({ name, lastFour }: MailedCheck['bank']) =>
  ({ moneyAccountType: 'BANK_ACCOUNT', name, lastFour }) as const;

/** Before Alder Court: 14 months of mailed checks, and before that a room paid by Venmo. */
function ofAda(now: Date): Partial<Tracked> {
  const bank = { id: 3101, name: 'Checking', lastFour: '4321' };
  const terms = { recipientName: 'Delancey Realty', amountCents: 1780_00, bank };
  const checks = range(12, 25).map((ago) => rentCheck(7140 - ago, firstOfMonth(now, ago), terms));
  const lost = rentCheck(7101, firstOfMonth(now, 16), terms);
  const payments = range(26, 34).map((ago) => {
    const due = firstOfMonth(now, ago);
    return completed(`venmo-${ago}`, due.toISOString(), {
      description: `${monthName(due)} rent`,
      recipientName: 'Priya Nair',
      amountCents: 1320_00,
      paymentFlowType: 'OUT_OF_NETWORK_VENMO',
      paymentMethodDetails: fromBank(bank),
      pointsEarned: 250,
    });
  });
  const failedAt = daysAfter(firstOfMonth(now, 30), 3);
  const returned: FailedDebit = { paymentId: 'venmo-30', amountCents: 1320_00, failedAt, state: 'RETURNED' };
  return {
    payments,
    checks: [
      ...checks,
      { ...lost, createdAt: daysAfter(lost.createdAt, -5), canceledAt: daysAfter(lost.createdAt, -1) },
    ],
    failedDebits: [returned],
    invoices: [{ ...invoiceFor(returned, 'HOUSING_VENMO'), status: 'processing', paidAt: daysAfter(failedAt, 1) }],
  };
}

/** The last check to a former landlord is in the mail and can still be stopped. */
const ofBen = (now: Date): Partial<Tracked> => ({
  checks: [
    check(8801, daysAfter(now, -3), 'Final rent, Pier Street', {
      recipientName: 'J. Whitlock',
      amountCents: 960_00,
      shippingCents: 19_95,
      bank: { id: 3201, name: 'Everyday', lastFour: '2207' },
    }),
  ],
});

/** Her bank declined the debit behind a Zelk Card payment yesterday. */
function ofCora(now: Date): Partial<Tracked> {
  const dues = completed('dues-1', daysAfter(now, -3), {
    description: 'HOA dues',
    recipientName: 'Linden Place HOA',
    amountCents: 640_00,
    paymentFlowType: 'OUT_OF_NETWORK_CARDLESS',
    paymentMethod: 'VIRTUAL_ACCOUNT',
    paymentMethodDetails: { moneyAccountType: 'ZELK_CARD', name: 'Zelk Card', lastFour: '4412', cardId: 2301 },
    postingData: [{ achCompanyName: 'LINDEN PLACE HOA', companyDiscretionaryData: 'QUARTERLY DUES' }],
  });
  return {
    payments: [dues],
    failedDebits: [{ paymentId: dues.id, amountCents: 640_00, failedAt: daysAfter(now, -1), state: 'PENDING_RETRY' }],
  };
}

/** He pays by mailed check, and owes an invoice for a Venmo payment that his bank returned. */
function ofDev(now: Date): Partial<Tracked> {
  const bank = { id: 3401, name: 'Checking', lastFour: '1596' };
  const terms = { recipientName: 'Rosa Petrakis', amountCents: 1650_00, bank };
  const parking = completed('venmo-parking', daysAfter(now, -7), {
    description: 'Garage rent',
    recipientName: terms.recipientName,
    amountCents: 180_00,
    paymentFlowType: 'OUT_OF_NETWORK_VENMO',
    paymentMethodDetails: fromBank(bank),
  });
  const failedAt = daysAfter(now, -4);
  const returned: FailedDebit = { paymentId: parking.id, amountCents: 180_00, failedAt, state: 'RETURNED' };
  return {
    payments: [parking],
    checks: range(0, 5).map((ago) => rentCheck(5210 - ago, firstOfMonth(now, ago), terms)),
    failedDebits: [returned],
    invoices: [invoiceFor(returned, 'HOUSING_VENMO', parking.description)],
  };
}

const SEEDS: Record<string, (now: Date) => Partial<Tracked>> = {
  [ADA_ID]: ofAda,
  [BEN_ID]: ofBen,
  [CORA_ID]: ofCora,
  [DEV_ID]: ofDev,
};

/** By member, then by home. */
export const tracked = piece('trackedPayments', (): Record<string, Record<string, Tracked>> => ({}));

const NO_HOME = 'none';

/** The records of a home, by default the current one. The demo's past belongs to the home that they start out in. */
export function trackedOf(
  world: World,
  memberId: string,
  unitUuid = homeOf(world, memberId)?.uuid ?? NO_HOME,
): Tracked {
  const all = tracked(world);
  const byHome = all[memberId] ?? {};
  all[memberId] = byHome;
  byHome[unitUuid] ??= {
    payments: [],
    checks: [],
    failedDebits: [],
    invoices: [],
    cleared: [],
    ...(unitUuid === firstHomeUuidOf(memberId) && SEEDS[memberId]?.(world.now())),
  };
  return byHome[unitUuid];
}

/** The records of every home that the member has or had, by its uuid. */
export function trackedByHome(world: World, memberId: string): [unitUuid: string, records: Tracked][] {
  trackedOf(world, memberId, firstHomeUuidOf(memberId));
  return Object.entries(tracked(world)[memberId] ?? {});
}

/** The records of all homes but the current one, also of removed ones. */
export function trackedOfOtherHomes(world: World, memberId: string) {
  const current = trackedOf(world, memberId);
  return trackedByHome(world, memberId).filter(([, records]) => records !== current);
}

interface Failure
  extends Pick<
    PaymentRecord,
    'id' | 'isAutoPay' | 'paymentFlowType' | 'description' | 'recipientName' | 'amountCents'
  > {
  step: string;
  reason: string;
}

/** Nothing was charged, so it appears in the current home's payment history but not in its ledger. */
export function recordFailure(world: World, memberId: string, { step, reason, ...payment }: Failure) {
  const time = world.now().toISOString();
  trackedOf(world, memberId).payments.unshift({
    ...payment,
    status: 'Failed',
    statusMessage: `${reason} Nothing was charged.`,
    paymentProgress: [{ name: step, isReached: true, isErrorState: true, timestamp: time }],
    time,
  });
}
