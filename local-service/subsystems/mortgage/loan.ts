import type {
  ExternalAutopayConfig,
  MortgageLoanBalance,
  MortgageLoanDetails,
  MortgageLoanFee,
} from '@core/features/mortgage/types';
import { refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { homesOf } from '../residence/homes.ts';
import { members } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';

export interface LoanFee {
  description: string;
  cents: number;
}

/** What a payment puts toward the loan, in cents. */
export interface Parts {
  principal: number;
  interest: number;
  escrow: number;
  additionalPrincipal: number;
  additionalEscrow: number;
}

export interface Method {
  /** The wallet item's uuid. */
  accountId: string;
  /** Its fee kind: "ACH", "THIRD_PARTY_DEBIT_CARD" … */
  kind: string;
  lastFour: string;
  earnsNothing?: boolean;
}

export interface LoanPayment {
  id: string;
  /** The idempotency keys of the requests that made and edited it. */
  requestIds: string[];
  status: 'scheduled' | 'pending' | 'completed' | 'failed' | 'cancellation completed';
  statusMessage?: string;
  source: 'ONE_TIME' | 'AUTOPAY' | 'BI_WEEKLY';
  date: string;
  /** The due date of the monthly payment that it makes; absent for an additional payment. */
  installment?: string;
  method: Method;
  parts: Parts;
  fees: LoanFee[];
  processingCents: number;
  points: number;
  pointsCents: number;
  useZelkCash: boolean;
  zelkCashCents?: number;
  pointsEarned?: number;
  settlesAt?: string;
}

export interface LoanAutopay {
  id: string;
  method: Method;
  requestId: string;
  firstDate: string;
  nextDate: string;
  additionalPrincipalCents: number;
  useZelkCash: boolean;
}

export interface Loan {
  id: string;
  memberId: string;
  number: string;
  /** Set by the servicer; otherwise the standing follows from the payments. */
  status?: string;
  outageMessage?: string;
  ratePercent: number;
  originalCents: number;
  firstDue: string;
  /** Principal and interest. */
  installmentCents: number;
  monthlyEscrowCents: number;
  principalCents: number;
  escrowCents: number;
  /** The oldest monthly payment that hasn't been made. */
  nextDue: string;
  fees: LoanFee[];
  /** The latest due date that has been charged a late fee. */
  lateFeeThrough?: string;
  payments: LoanPayment[];
  autopay?: LoanAutopay;
  externalAutopay?: ExternalAutopayConfig;
}

const TERM_MONTHS = 360;
const MONTHS_PAID = 38;
const LATE_DAY = 17;
/** The extra principal in the loan's past, by the number of the monthly payment that carried it. */
const PAST_EXTRAS: Record<number, number> = { 19: 500_00, 24: 2_000_00, 29: 250_00, 33: 1_200_00, 36: 400_00 };

export const dollars = (cents: number) => ({ amount: cents / 100 });
export const lateDateOf = (due: string) => dayInMonth(due, 0, LATE_DAY);
export const lateFeeCentsOf = (loan: Loan) => Math.round(loan.installmentCents * 0.05);

/** The next monthly payment: a month's interest on what is owed, and the rest to principal. */
export function installmentParts(loan: Loan): Parts {
  const interest = Math.round((loan.principalCents * loan.ratePercent) / 1200);
  const principal = Math.min(loan.installmentCents - interest, loan.principalCents);
  const escrow = loan.principalCents > 0 ? loan.monthlyEscrowCents : 0;
  return { principal, interest, escrow, additionalPrincipal: 0, additionalEscrow: 0 };
}

export function applyToLoan(loan: Loan, { parts, fees, installment }: LoanPayment) {
  loan.principalCents -= parts.principal + parts.additionalPrincipal;
  loan.escrowCents += parts.escrow + parts.additionalEscrow;
  loan.fees = loan.fees.filter((fee) => !fees.some(({ description }) => description === fee.description));
  if (!installment) return;
  loan.nextDue = dayInMonth(loan.nextDue, 1, 1);
  // Taxes and insurance are paid out of escrow twice a year.
  if (['01', '07'].includes(installment.slice(5, 7))) {
    loan.escrowCents = Math.max(0, loan.escrowCents - 6 * loan.monthlyEscrowCents);
  }
}

export const loanNumberOf = (id: string) =>
  `04${String(Number.parseInt(id.replace(/[^0-9a-f]/g, '').slice(0, 8), 16) || 0)
    .padStart(8, '0')
    .slice(-8)}`;

/** A 30-year loan that has been paid on time through this month. */
function seedLoan(world: World, memberId: string, id: string): Loan {
  const [originalCents, ratePercent] = [412_000_00, 6.125];
  const rate = ratePercent / 1200;
  const firstDue = dayInMonth(todayOf(world), 1 - MONTHS_PAID, 1);
  const loan: Loan = {
    id,
    memberId,
    number: loanNumberOf(id),
    ratePercent,
    originalCents,
    firstDue,
    installmentCents: Math.round((originalCents * rate) / (1 - (1 + rate) ** -TERM_MONTHS)),
    monthlyEscrowCents: 681_26,
    principalCents: originalCents,
    escrowCents: 4_210_00,
    nextDue: firstDue,
    fees: [{ description: 'Recording fee', cents: 18_00 }],
    payments: [],
  };
  const bank = accountsOf(world, memberId).wallet.bankAccounts[0];
  for (let month = 1; month <= MONTHS_PAID; month++) {
    const payment: LoanPayment = {
      id: `payment-${month}`,
      requestIds: [],
      status: 'completed',
      source: 'ONE_TIME',
      date: addDays(loan.nextDue, -((month * 3) % 5) - 1),
      installment: loan.nextDue,
      method: { accountId: String(bank?.accountId ?? ''), kind: 'ACH', lastFour: bank?.achAccount ?? '' },
      parts: { ...installmentParts(loan), additionalPrincipal: PAST_EXTRAS[month] ?? 0 },
      fees: [],
      processingCents: 0,
      points: 0,
      pointsCents: 0,
      useZelkCash: false,
      pointsEarned: 100,
    };
    applyToLoan(loan, payment);
    loan.payments.push(payment);
  }
  return loan;
}

export const loans = piece('mortgage', (): Record<string, Loan> => ({}));

/** The loan of one of the member's mortgage homes. Connecting a home with a `loanUuid` is all it takes to have one. */
export function loanOf(world: World, memberId: string, loanId: string | undefined): Loan {
  const isOwn = homesOf(world, memberId).connected.some((home) => home.isMortgage && home.loanUuid === loanId);
  if (!loanId || !isOwn) throw refuse({ status: 404, code: 'LOAN_NOT_FOUND' });
  const all = loans(world);
  all[loanId] ??= seedLoan(world, memberId, loanId);
  return all[loanId];
}

export const requireLoan = ({ world, memberId, params }: Exchange) => loanOf(world, memberId, params.loanId);

/** Paid off, or no longer with this servicer: nothing more is drawn or charged. */
export const isClosed = ({ status = '', principalCents }: Loan) =>
  principalCents <= 0 || ['INACTIVE', 'PAID_IN_FULL', 'OUTBOUND_TRANSFER'].includes(status);

export function statusOf(world: World, loan: Loan): string {
  if (loan.status) return loan.status;
  if (loan.principalCents <= 0) return 'PAID_IN_FULL';
  return todayOf(world) >= dayInMonth(loan.nextDue, 2, 1) ? 'DELINQUENT' : 'GOOD_STANDING';
}

export const toLoanFee = ({ description, cents }: LoanFee): MortgageLoanFee => ({
  type: 'BALANCE',
  description,
  charge: dollars(cents),
});

export const amountDueIdOf = (loan: Loan) => `due-${loan.nextDue}`;

export function amountDueOf(loan: Loan): MortgageLoanBalance {
  if (isClosed(loan)) throw refuse({ status: 404, code: 'NOTHING_DUE' });
  const { principal, interest, escrow } = installmentParts(loan);
  return {
    id: amountDueIdOf(loan),
    dueDate: loan.nextDue,
    lateDate: lateDateOf(loan.nextDue),
    lateFee: dollars(lateFeeCentsOf(loan)),
    total: dollars(principal + interest + escrow),
    principal: dollars(principal),
    interest: dollars(interest),
    escrow: dollars(escrow),
    fees: loan.fees.map(toLoanFee),
  };
}

export function detailsOf(world: World, loan: Loan): MortgageLoanDetails {
  const member = members(world).find(({ id }) => id === loan.memberId);
  return {
    status: statusOf(world, loan),
    interestRate: loan.ratePercent,
    loanNumber: loan.number,
    borrowerName: member && `${member.firstName} ${member.lastName}`,
    originalAmount: dollars(loan.originalCents),
    principalBalance: dollars(loan.principalCents),
    escrowBalance: dollars(loan.escrowCents),
    originationDate: dayInMonth(loan.firstDue, -2, 18),
    maturityDate: dayInMonth(loan.firstDue, TERM_MONTHS - 1, 1),
    originator: {
      name: 'Granite Home Loans',
      officerName: 'Miriam Okafor',
      nmlsId: '1840277',
      phone: '(718) 555-0164',
      email: 'miriam@granitehomeloans.test',
      address: '210 Orchard Street, Brooklyn, NY 11201',
    },
    outageMessage: loan.outageMessage,
  };
}
