import type { FeePaymentRule, MortgageDateRestriction, PaymentRule } from '@core/features/mortgage/types';
import type { World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { type Loan, type LoanPayment, statusOf } from './loan.ts';

export const WINDOW_DAYS = 183;

const ruleOf = (rejectionReason?: string): PaymentRule =>
  rejectionReason ? { allowed: false, rejectionReason } : { allowed: true };

const isLive = ({ status }: LoanPayment) => status === 'scheduled' || status === 'pending' || status === 'completed';

/** The payments that count against a new one, or against an edit of `editedId`. */
const otherPayments = (loan: Loan, editedId?: string) =>
  loan.payments.filter((payment) => payment.id !== editedId && isLive(payment));

function contractualReason(loan: Loan, others: LoanPayment[], date: string) {
  if (others.some(({ installment }) => installment === loan.nextDue)) return 'CONTRACTUAL_PAYMENT_SCHEDULED';
  // A monthly payment can be made at most a month ahead.
  return date < dayInMonth(loan.nextDue, -1, 1) ? 'CONTRACTUAL_PAYMENT_NOT_DUE' : undefined;
}

/** Extra money is taken only while every monthly payment due by then is made or scheduled. */
function additionalReason(loan: Loan, others: LoanPayment[], date: string) {
  const { autopay, nextDue } = loan;
  if (autopay && autopay.nextDate < date) return undefined;
  const isScheduled = others.some((payment) => payment.installment === nextDue && payment.date < date);
  return date < dayInMonth(nextDue, isScheduled ? 1 : 0, 1) ? undefined : 'CONTRACTUAL_PAYMENT_REQUIRED';
}

/** What the servicer accepts for a one-time payment on a day. */
export function restrictionOn(world: World, loan: Loan, date: string, editedId?: string): MortgageDateRestriction {
  const others = otherPayments(loan, editedId);
  const isTaken = others.some((payment) => payment.date === date) || loan.autopay?.nextDate === date;
  const closed = statusOf(world, loan) === 'GOOD_STANDING' ? undefined : 'LOAN_NOT_PAYABLE';
  const blocked = closed ?? (isTaken ? 'DAILY_PAYMENT_LIMIT_EXCEEDED' : undefined);
  const contractual = ruleOf(blocked ?? contractualReason(loan, others, date));
  const additional = ruleOf(blocked ?? additionalReason(loan, others, date));

  const scheduledFees = others.filter(({ status }) => status === 'scheduled').flatMap(({ fees }) => fees);
  const restrictions = Object.fromEntries(
    scheduledFees.map(({ description }) => [description, ruleOf('FEE_PAYMENT_ALREADY_SCHEDULED')]),
  );
  // The app reads a refused `feePayment` as "no fee can be paid that day", whatever the kind of payment.
  const feePayment: FeePaymentRule = { allowed: contractual.allowed || additional.allowed, restrictions };
  return {
    contractualPayment: {
      payment: contractual,
      additionalPrincipal: contractual,
      additionalEscrow: contractual,
      feePayment: { ...contractual, restrictions },
    },
    additionalPrincipalPayment: additional,
    additionalEscrowPayment: additional,
    feePayment,
    feeRestrictions: additional,
    paymentMethods: ['BANK_ACCOUNT', 'PAYMENT_CARD', 'ZELK_POINTS'],
  };
}

/** What it accepts for the first day of an autopay. */
export function autopayRestrictionOn(world: World, loan: Loan, date: string): MortgageDateRestriction {
  const isTaken = otherPayments(loan).some((payment) => payment.date === date);
  const taken = isTaken ? 'DAILY_PAYMENT_LIMIT_EXCEEDED' : undefined;
  return { contractualPayment: { payment: ruleOf(date === todayOf(world) ? 'SAME_DAY_AUTOPAYMENT' : taken) } };
}
