import { formatCents } from '@core/services/format/money';
import { RefusalError } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { members } from '../start/members.ts';
import { isClosed, type Loan, type LoanAutopay, type LoanPayment, lateDateOf, lateFeeCentsOf, loans } from './loan.ts';
import { fitPoints, nextAutopayPayment, startPayment } from './pay.ts';

function email(world: World, loan: Loan, text: string) {
  const to = members(world).find(({ id }) => id === loan.memberId)?.email;
  if (to) sendMessage(world, { channel: 'EMAIL', to, text });
}

function draw(world: World, loan: Loan, payment: LoanPayment) {
  const agreedCents = payment.pointsCents;
  try {
    fitPoints(world, loan, payment);
    startPayment(world, loan, payment);
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    payment.status = 'failed';
    payment.statusMessage = `${error.message} Nothing was charged.`;
    email(world, loan, `Your mortgage payment didn’t go through. ${payment.statusMessage}`);
    return;
  }
  const missingCents = agreedCents - payment.pointsCents;
  if (missingCents === 0) return;
  const less = `${formatCents(missingCents)} less toward your principal`;
  email(world, loan, `Your mortgage payment was made with ${less}, because you no longer had enough points.`);
}

/** A loan carries one "Late fee" line, which grows with each late month. */
function assessLateFee(loan: Loan, date: string) {
  if (date < lateDateOf(loan.nextDue) || loan.lateFeeThrough === loan.nextDue || isClosed(loan)) return;
  loan.lateFeeThrough = loan.nextDue;
  const earlier = loan.fees.find(({ description }) => description === 'Late fee');
  const fee = { description: 'Late fee', cents: lateFeeCentsOf(loan) + (earlier?.cents ?? 0) };
  loan.fees = [...loan.fees.filter((other) => other !== earlier), fee];
}

function earliestDue(loan: Loan, today: string) {
  const scheduled = loan.payments.filter(({ status, source }) => status === 'scheduled' && source === 'ONE_TIME');
  return [...scheduled, nextAutopayPayment(loan)]
    .filter((payment) => payment !== undefined && payment.date <= today)
    .sort((a, b) => (a?.date ?? '').localeCompare(b?.date ?? ''))[0];
}

/**
 * Autopay leaves out a month that the member pays themselves. If that payment is canceled or fails after autopay's day,
 * the month stays theirs to pay: nothing may be drawn for a day that has passed.
 */
function passAutopayDay(autopay: LoanAutopay | undefined, date: string) {
  while (autopay && autopay.nextDate < date) {
    const next = dayInMonth(autopay.nextDate, 1, Number(autopay.nextDate.slice(8)));
    if (autopay.firstDate === autopay.nextDate) autopay.firstDate = next;
    autopay.nextDate = next;
  }
}

function serviceLoan(world: World, loan: Loan) {
  const today = todayOf(world);
  // In date order, so that a jump of the clock ends as the days would have.
  for (let payment = earliestDue(loan, today); payment; payment = earliestDue(loan, today)) {
    if (payment.source === 'ONE_TIME') passAutopayDay(loan.autopay, payment.date);
    if (payment.source === 'AUTOPAY' && loan.autopay) {
      loan.autopay.nextDate = dayInMonth(payment.date, 1, Number(payment.date.slice(8)));
      loan.payments.push(payment);
    }
    assessLateFee(loan, payment.date);
    draw(world, loan, payment);
  }
  passAutopayDay(loan.autopay, today);
  assessLateFee(loan, today);
  for (const payment of loan.payments) {
    const hasSettled = payment.settlesAt !== undefined && new Date(payment.settlesAt) <= world.now();
    if (payment.status === 'pending' && hasSettled) payment.status = 'completed';
  }
}

/** Draws the scheduled payments and autopays whose Eastern day has come, and charges late fees. */
export function serviceLoans(world: World) {
  for (const loan of Object.values(loans(world))) serviceLoan(world, loan);
}
