import { randomUUID } from 'node:crypto';
import type { MortgageAutopay, UpdateAutopayBody } from '@core/features/mortgage/types';
import { toCents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { todayOf } from '../autopay/world.ts';
import { isClosed, type Loan, lateDateOf, statusOf } from './loan.ts';
import { findMethod } from './methods.ts';
import { nextAutopayPayment } from './pay.ts';
import { autopayRestrictionOn, WINDOW_DAYS } from './restrictions.ts';

const LAST_AUTOPAY_DAY = 16;

/** A borrower who is behind has to catch up first. */
const isAllowed = (world: World, loan: Loan) =>
  statusOf(world, loan) === 'GOOD_STANDING' && todayOf(world) < lateDateOf(loan.nextDue);

export function autopayOf(world: World, loan: Loan): MortgageAutopay {
  const autopay = isClosed(loan) ? undefined : loan.autopay;
  // A month that the member pays themselves is skipped, also when it would have been the first.
  const nextDate = nextAutopayPayment(loan)?.date;
  return {
    isAllowed: autopay !== undefined || isAllowed(world, loan),
    externalAutopaymentConfig: loan.externalAutopay,
    autopaymentConfig: autopay && {
      id: autopay.id,
      requestId: autopay.requestId,
      paymentAccountId: autopay.method.accountId,
      firstPaymentDate: (autopay.firstDate === autopay.nextDate && nextDate) || autopay.firstDate,
      nextPaymentDate: nextDate ?? autopay.nextDate,
      additionalPrincipal: autopay.additionalPrincipalCents / 100,
      useZelkCash: autopay.useZelkCash,
    },
  };
}

export function saveAutopay(world: World, loan: Loan, body: UpdateAutopayBody, requestId: string) {
  const { paymentDate, recurringPayment } = body;
  const today = todayOf(world);
  if (!autopayOf(world, loan).isAllowed)
    throw decline('AUTOPAY_NOT_ALLOWED', 'Autopay isn’t available for this loan.', 409);
  if (Number(paymentDate.slice(8)) > LAST_AUTOPAY_DAY) {
    throw decline('AUTOPAY_DAY_INVALID', 'Autopay can only be scheduled between the 1st and 16th of the month');
  }
  const isInWindow = paymentDate > today && paymentDate <= addDays(today, WINDOW_DAYS);
  if (!isInWindow || !autopayRestrictionOn(world, loan, paymentDate).contractualPayment?.payment?.allowed) {
    throw decline('DATE_NOT_ALLOWED', 'This date is not available for payment scheduling', 409);
  }
  if (toCents(recurringPayment.escrowPayment.totalAmount) !== loan.monthlyEscrowCents) {
    throw decline('AMOUNT_CHANGED', 'Your monthly payment has changed. Review it and try again.', 409);
  }
  loan.autopay = {
    id: loan.autopay?.id ?? randomUUID(),
    method: findMethod(world, loan.memberId, String(body.paymentAccountId)),
    requestId,
    firstDate: paymentDate,
    nextDate: paymentDate,
    additionalPrincipalCents: toCents(recurringPayment.additionalPrincipalPayment?.totalAmount ?? 0),
    useZelkCash: body.useZelkCash === true,
  };
}
