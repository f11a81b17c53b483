import { randomUUID } from 'node:crypto';
import type { MortgagePaymentBody, MortgagePaymentResponse } from '@core/features/mortgage/types';
import { formatCents, toCents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import { addDays, DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import {
  amountDueIdOf,
  applyToLoan,
  dollars,
  installmentParts,
  isClosed,
  type Loan,
  type LoanPayment,
  statusOf,
  toLoanFee,
} from './loan.ts';
import { findMethod, pointsEarnedOf, processingCentsOf } from './methods.ts';
import { restrictionOn, WINDOW_DAYS } from './restrictions.ts';

const MIN_POINTS = 1000;
const MAX_PAYMENT_CENTS = 100_000_00;
const MAX_ZELK_CASH_SHARE = 0.03;
const SETTLES_AFTER_MS = DAY_MS;
const NO_PARTS = { principal: 0, interest: 0, escrow: 0 };

const DATE_MESSAGES: Record<string, string> = {
  DAILY_PAYMENT_LIMIT_EXCEEDED: 'You already have a payment scheduled for this day.',
  CONTRACTUAL_PAYMENT_REQUIRED: 'You may only schedule an additional payment once you have made your monthly payment.',
  CONTRACTUAL_PAYMENT_SCHEDULED: 'Your monthly payment is already scheduled.',
  LOAN_NOT_PAYABLE: 'This loan can’t be paid in the app. Please call UWM.',
};

const sum = (amounts: number[]) => amounts.reduce((total, cents) => total + cents, 0);

const towardLoanCents = ({ parts, fees }: LoanPayment) =>
  sum([...Object.values(parts), ...fees.map(({ cents }) => cents)]);

/** What the payment method is asked for, before its own fee. */
export const cashCentsOf = (payment: LoanPayment) => towardLoanCents(payment) - payment.pointsCents;
export const totalCentsOf = (payment: LoanPayment) => cashCentsOf(payment) + payment.processingCents;

function methodKeyOf(kind: string) {
  if (kind === 'ACH') return 'BANK_ACCOUNT';
  return kind === 'THIRD_PARTY_DEBIT_CARD' ? 'DEBIT_CARD' : 'CREDIT_CARD';
}

export function toResponse(payment: LoanPayment): MortgagePaymentResponse {
  const { id, status, statusMessage, source, date, method, parts, processingCents, zelkCashCents } = payment;
  const processing = { type: 'PAYMENT_PROCESSING', reason: 'Transaction fee', charge: dollars(processingCents) };
  return {
    id,
    status,
    statusMessage,
    method: methodKeyOf(method.kind),
    paymentSource: source === 'AUTOPAY' ? 'AUTO_PAY' : source,
    paymentDate: date,
    dueDate: payment.installment,
    paymentMode: payment.installment ? 'contractual' : 'additional',
    isZelk: source !== 'BI_WEEKLY',
    paymentAccountId: method.accountId,
    lastFour: method.lastFour,
    total: dollars(totalCentsOf(payment)),
    breakdown: Object.fromEntries(Object.entries(parts).map(([name, cents]) => [name, cents / 100])),
    fees: [...payment.fees.map(toLoanFee), ...(processingCents > 0 ? [processing] : [])],
    pointsUsed: payment.points,
    pointsUsedCashValue: payment.pointsCents / 100,
    useZelkCash: payment.useZelkCash,
    zelkCashUsed: zelkCashCents && zelkCashCents / 100,
    pointsEarned: payment.pointsEarned,
  };
}

function zelkCashFor(world: World, { memberId }: Loan, payment: LoanPayment, creditCardId: number) {
  if (!payment.useZelkCash || payment.method.kind !== 'ZELK_MASTERCARD') return 0;
  const amountCents = Math.round(cashCentsOf(payment) * MAX_ZELK_CASH_SHARE);
  const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, {
    useCase: 'MORTGAGE',
    amountCents,
    creditCardId,
  });
  return Math.min(eligibleToUseAmountCents, amountCents);
}

/**
 * Points that were spent since the payment was scheduled make its extra principal smaller. The method is charged what
 * was agreed. A payment of points alone has nothing left to make, and is refused for want of them.
 */
export function fitPoints(world: World, loan: Loan, payment: LoanPayment) {
  const { points } = balancesOf(world, loan.memberId);
  if (payment.points <= points) return;
  const usable = points < MIN_POINTS ? 0 : points;
  const pointsCents = centsOfPoints(usable, 'RENT');
  if (usable === 0 && cashCentsOf(payment) === 0) return;
  payment.parts.additionalPrincipal -= payment.pointsCents - pointsCents;
  Object.assign(payment, { points: usable, pointsCents });
}

/** Charges the member and credits the loan. It throws a refusal, and changes nothing, when a tender falls short. */
export function startPayment(world: World, loan: Loan, payment: LoanPayment) {
  const { parts, installment: agreed } = payment;
  // Whichever payment comes first makes the oldest month's.
  const installment = agreed && agreed > loan.nextDue ? loan.nextDue : agreed;
  if (isClosed(loan)) throw decline('LOAN_NOT_PAYABLE', 'This loan no longer takes payments.');
  if (installment) {
    if (installment !== loan.nextDue) throw decline('ALREADY_PAID', 'This monthly payment had already been made.');
    // Extra principal paid since it was scheduled has lowered the interest. The total stays as agreed.
    const interest = Math.min(installmentParts(loan).interest, parts.interest);
    Object.assign(parts, { interest, principal: parts.principal + parts.interest - interest });
  }
  if (parts.principal + parts.additionalPrincipal > loan.principalCents) {
    throw decline('EXCEEDS_BALANCE', 'That’s more than you owe on this loan.');
  }
  const { walletId, kind } = findMethod(world, loan.memberId, payment.method.accountId);
  const zelkCashCents = zelkCashFor(world, loan, payment, walletId);
  const fromMethod = { id: walletId, cents: totalCentsOf(payment) - zelkCashCents };
  const hasGoodStanding = statusOf(world, loan) === 'GOOD_STANDING';
  const pointsEarned = hasGoodStanding ? pointsEarnedOf(payment.method, cashCentsOf(payment), zelkCashCents) : 0;
  const settlesAt = new Date(world.now().getTime() + SETTLES_AFTER_MS).toISOString();
  charge(world, loan.memberId, {
    description: installment ? 'Mortgage payment' : 'Additional mortgage payment',
    category: 'MORTGAGE',
    useCase: 'MORTGAGE',
    totalCents: towardLoanCents(payment) + payment.processingCents,
    tenders: {
      points: payment.points,
      zelkCashCents,
      ...(kind === 'ACH' ? { bank: fromMethod } : { card: fromMethod }),
    },
    earn: { points: pointsEarned },
    postsAt: settlesAt,
  });
  // One that was scheduled for that month now makes this one's.
  const later = loan.payments.find((other) => other.status === 'scheduled' && other.installment === installment);
  if (later && installment !== agreed) later.installment = agreed;
  Object.assign(payment, { status: 'pending', installment, zelkCashCents, pointsEarned, settlesAt });
  applyToLoan(loan, payment);
}

function checkDate(world: World, loan: Loan, body: MortgagePaymentBody, editedId?: string) {
  const { paymentDate, paymentMode } = body;
  const today = todayOf(world);
  if (paymentDate < today) throw decline('DATE_IN_PAST', 'That day has already ended in Eastern time. Choose another.');
  if (paymentDate > addDays(today, WINDOW_DAYS)) {
    throw decline('DATE_TOO_FAR', 'Payment can only be scheduled up to 6 months in advance.');
  }
  const restriction = restrictionOn(world, loan, paymentDate, editedId);
  const rule =
    paymentMode === 'contractual' ? restriction.contractualPayment?.payment : restriction.additionalPrincipalPayment;
  if (rule?.allowed) return restriction;
  const code = rule?.rejectionReason ?? 'DATE_NOT_ALLOWED';
  throw decline(code, DATE_MESSAGES[code] ?? 'This payment can’t be made on that day.', 409);
}

function checkAmounts(world: World, loan: Loan, payment: LoanPayment, body: MortgagePaymentBody) {
  const { parts, points, pointsCents } = payment;
  if (towardLoanCents(payment) < 1_00) throw decline('AMOUNT_BELOW_MINIMUM', 'Payment amount must be at least $1');
  if (towardLoanCents(payment) > MAX_PAYMENT_CENTS) {
    throw decline('AMOUNT_ABOVE_MAXIMUM', 'Payments cannot be greater than $100,000');
  }
  if (parts.principal + parts.additionalPrincipal > loan.principalCents) {
    throw decline('EXCEEDS_BALANCE', 'That’s more than you owe on this loan.');
  }
  if (points > 0 && points < MIN_POINTS)
    throw decline('POINTS_BELOW_MINIMUM', 'Minimum points payment is 1,000 points');
  if (points > balancesOf(world, loan.memberId).points)
    throw decline('INSUFFICIENT_POINTS', 'You don’t have enough points.');
  if (pointsCents > parts.additionalPrincipal) {
    throw decline('POINTS_EXCEED_PRINCIPAL', 'Points can only be applied towards additional principal');
  }
  const total = totalCentsOf(payment);
  if (total !== toCents(body.expectedTotal) || pointsCents !== toCents(body.pointsCashValue ?? 0)) {
    throw decline('AMOUNT_CHANGED', `This payment now comes to ${formatCents(total)}. Review it and try again.`, 409);
  }
}

export function requireScheduled(loan: Loan, paymentId: string | undefined): LoanPayment {
  const payment = loan.payments.find(({ id }) => id === paymentId);
  if (!payment) throw decline('PAYMENT_NOT_FOUND', 'We couldn’t find this payment.', 404);
  if (payment.status !== 'scheduled' || payment.source !== 'ONE_TIME') {
    throw decline('PAYMENT_NOT_EDITABLE', 'This payment can no longer be changed.', 409);
  }
  return payment;
}

/** Schedules a one-time payment, or replaces `edited`. One for today starts at once. */
export function savePayment(
  world: World,
  loan: Loan,
  body: MortgagePaymentBody,
  requestId: string,
  edited?: LoanPayment,
) {
  const isContractual = body.paymentMode === 'contractual';
  if (isContractual && body.amountDueId !== amountDueIdOf(loan)) {
    throw decline('AMOUNT_DUE_CHANGED', 'Your amount due has changed. Review it and try again.', 409);
  }
  const restriction = checkDate(world, loan, body, edited?.id);
  const fees = [...new Set(body.fees?.map(({ description }) => description))].map((description = '') => {
    const fee = loan.fees.find((owed) => owed.description === description);
    if (fee && !restriction.feePayment?.restrictions?.[description]) return fee;
    throw decline('FEE_NOT_PAYABLE', 'One of these fees has already been paid or scheduled.', 409);
  });
  const points = body.points ?? 0;
  const payment: LoanPayment = {
    id: edited?.id ?? randomUUID(),
    requestIds: [...(edited?.requestIds ?? []), requestId],
    status: 'scheduled',
    source: 'ONE_TIME',
    date: body.paymentDate,
    installment: isContractual ? loan.nextDue : undefined,
    method: findMethod(world, loan.memberId, body.paymentAccountId),
    parts: {
      ...(isContractual ? installmentParts(loan) : NO_PARTS),
      additionalPrincipal: toCents(body.additionalPrincipal?.amount ?? 0),
      additionalEscrow: toCents(body.additionalEscrow?.amount ?? 0),
    },
    fees,
    processingCents: 0,
    points,
    pointsCents: centsOfPoints(points, 'RENT'),
    useZelkCash: body.useZelkCash === true,
  };
  payment.processingCents = processingCentsOf(payment.method, cashCentsOf(payment));
  checkAmounts(world, loan, payment, body);
  if (payment.date === todayOf(world)) startPayment(world, loan, payment);
  loan.payments = [...loan.payments.filter((other) => other !== edited), payment];
  return payment;
}

/** The next run of the loan's autopay that has a monthly payment to make. */
export function nextAutopayPayment(loan: Loan): LoanPayment | undefined {
  const { autopay } = loan;
  if (!autopay || isClosed(loan)) return undefined;
  const isCovered = loan.payments.some(
    ({ status, installment }) => status === 'scheduled' && installment === loan.nextDue,
  );
  const installment = dayInMonth(loan.nextDue, isCovered ? 1 : 0, 1);
  const date =
    autopay.nextDate >= installment ? autopay.nextDate : dayInMonth(installment, 0, Number(autopay.nextDate.slice(8)));
  const parts = installmentParts(loan);
  parts.additionalPrincipal = Math.min(autopay.additionalPrincipalCents, loan.principalCents - parts.principal);
  const payment: LoanPayment = {
    id: `${autopay.id}-${date}`,
    requestIds: [],
    status: 'scheduled',
    source: 'AUTOPAY',
    date,
    installment,
    method: autopay.method,
    parts,
    fees: [],
    processingCents: 0,
    points: 0,
    pointsCents: 0,
    useZelkCash: autopay.useZelkCash,
  };
  payment.processingCents = processingCentsOf(payment.method, cashCentsOf(payment));
  return payment;
}
