/*
 * Settles a rent payment that couldn't be confirmed, either with bank transactions or with a
 * reason. Both ways first find the enrollment and its period to verify, and refuse when there is
 * none. The outcome is stored as the enrollment's exception for that month, which is where the
 * history picks it up. Bank activity isn't stored: it is built from the account and the period on
 * each request, so the ids a member was shown are found again when they are sent back.
 */
import type { BankTransaction, PeriodStatus, RentPeriod } from '@core/features/rent-reporting/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { walletOf } from '../wallet/records.ts';
import { VERIFICATION_FLOW } from './flow.ts';
import { type Enrollment, findPeriodToVerify, historyOf, requireEnrollment } from './world.ts';

const BASE = '/rent-credit-reporting/payment-verification';

const common = { legacyRentCreditReportId: z.string(), remediationStepIds: z.array(z.string()).min(1) };
const proof = z.strictObject({ ...common, bankAccountId: z.int(), transactionIds: z.array(z.string()).min(1) });
const declared = { ...common, remediationFlowId: z.literal('v1'), initiatedBy: z.literal('USER') };
/**
 * The action decides which other fields are allowed. The objects are strict, so an end date sent
 * with a free month is refused.
 */
const amendment = z.discriminatedUnion('action', [
  z.strictObject({ ...declared, action: z.literal('EARLY_LEASE_COMPLETION'), endDate: z.iso.date() }),
  z.strictObject({ ...declared, action: z.literal('LONG_TERM_CONCESSION'), monthlyRent: z.number().gt(100) }),
  z.strictObject({
    ...declared,
    action: z.enum([
      'FREE_MONTH_OF_RENT',
      'SHORT_TERM_CONCESSION',
      'DISCOUNTED_MONTH_OF_RENT',
      'PAID_DIRECT_TO_LANDLORD',
      'ZELK_PROTECT_FORGIVENESS',
      'LAST_MONTH_RENT_ALREADY_PAID',
    ]),
  }),
]);

function requirePeriod({ world }: Exchange, enrollment: Enrollment): RentPeriod {
  const period = findPeriodToVerify(world, enrollment);
  if (!period) throw refuse({ status: 409, code: 'NOTHING_TO_VERIFY' });
  return period;
}

/** The account's activity in the days before the rent was due. The default account is the one that paid it. */
function transactionsOf(exchange: Exchange, accountId: number, { dueOn, amount: rent }: RentPeriod): BankTransaction[] {
  const account = walletOf(exchange).bankAccounts.find(({ id }) => id === accountId);
  // An unknown account and an unverified one get the same answer. An account id that isn't a
  // number becomes NaN, matches nothing and ends here too.
  if (account?.verificationStatus !== 'VERIFIED') throw refuse({ status: 404, code: 'BANK_ACCOUNT_NOT_FOUND' });
  // The id is made of the account, the due date and the number of days, so it comes out the same
  // on every request. Two entries for one account must not share a number of days.
  const entry = (daysBefore: number, description: string, amount: number, isRent = false) => ({
    id: `${accountId}-${dueOn}-${daysBefore}`,
    date: addDays(dueOn, -daysBefore),
    description,
    amount,
    isRent,
  });
  const everyday = [entry(2, 'City Power & Light', 86.42), entry(3, 'Corner Market', 54.17)];
  if (!account.defaultAccount) return everyday;
  // Money coming in is negative, so choosing the payroll deposit lowers the total instead of
  // helping to cover the rent.
  return [entry(0, 'Rent transfer', rent, true), ...everyday, entry(4, 'Payroll deposit', -2840.55)];
}

/**
 * Replaces whatever was stored for that month. The amount falls back to the period's own only when
 * it is left out, so a zero is kept.
 */
function settle(enrollment: Enrollment, period: RentPeriod, periodStatus: PeriodStatus, amount = period.amount) {
  enrollment.exceptions[period.dueOn.slice(0, 7)] = { status: periodStatus, amount };
  return { periodStatus };
}

function verify(exchange: Exchange<z.infer<typeof proof>>) {
  const { legacyRentCreditReportId, bankAccountId, transactionIds } = exchange.body;
  const enrollment = requireEnrollment(exchange, legacyRentCreditReportId);
  const period = requirePeriod(exchange, enrollment);
  const chosen = transactionsOf(exchange, bankAccountId, period).filter(({ id }) => transactionIds.includes(id));
  // Catches ids that don't belong to this account and period. An id sent twice is refused as well,
  // since it matches only one transaction.
  if (chosen.length !== transactionIds.length) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  // Adding whole cents avoids rounding errors. The two everyday purchases come to 14,059 cents, so
  // for a rent of 2,000 they leave the payment pending, while the rent transfer alone covers it
  // exactly and schedules it.
  const paidCents = chosen.reduce((sum, { amount }) => sum + toCents(amount), 0);
  return settle(enrollment, period, paidCents >= toCents(period.amount) ? 'SCHEDULED' : 'PAYMENT_VERIFICATION_PENDING');
}

function amend(exchange: Exchange<z.infer<typeof amendment>>) {
  const { world, body } = exchange;
  const enrollment = requireEnrollment(exchange, body.legacyRentCreditReportId);
  const period = requirePeriod(exchange, enrollment);
  const { lease } = enrollment;
  switch (body.action) {
    case 'EARLY_LEASE_COMPLETION':
      // The new end must fall between the lease's start and its current end, both included.
      // Without a current end the date is compared with itself, so there is no upper limit.
      if (body.endDate < lease.leaseStartDate || body.endDate > (lease.leaseEndDate ?? body.endDate)) {
        throw refuse({ status: 400, code: 'INVALID_LEASE_DATES' });
      }
      lease.leaseEndDate = body.endDate;
      return settle(enrollment, period, 'SCHEDULED');
    case 'LONG_TERM_CONCESSION':
      // Earlier payments, and those that were already reported, keep their amounts.
      for (const { dueOn, amount, status } of historyOf(world, enrollment)) {
        // This has to run before the lease changes, because the history is worked out from it. If
        // the rent drops from 2,000 to 1,800 in March, January and February are stored with 2,000
        // and the status they had.
        if (dueOn < period.dueOn || status === 'REPORTED') settle(enrollment, { dueOn, amount }, status);
      }
      Object.assign(lease, { monthlyRent: body.monthlyRent, concessionFlag: true });
      // The period was read before the lease changed and still has the old amount, so the new rent
      // is passed explicitly.
      return settle(enrollment, period, 'SCHEDULED', body.monthlyRent);
    case 'FREE_MONTH_OF_RENT':
      return settle(enrollment, period, 'SCHEDULED', 0);
    case 'PAID_DIRECT_TO_LANDLORD':
      // The member's word isn't enough here, so the payment waits instead of being scheduled.
      return settle(enrollment, period, 'PAYMENT_VERIFICATION_PENDING');
    // Covers a temporary concession, a discount, a month paid by Zelk Protect and a prepaid last
    // month. The amount and the lease stay as they are.
    default:
      return settle(enrollment, period, 'SCHEDULED');
  }
}

export const verificationRoutes: Route[] = [
  { host: 'api', method: 'GET', path: `${BASE}/flow`, handle: () => VERIFICATION_FLOW },
  {
    host: 'api',
    method: 'GET',
    path: '/rent-credit-reporting/enrollments/:id/bank-accounts/:accountId/transactions',
    handle: (exchange) => {
      const period = requirePeriod(exchange, requireEnrollment(exchange));
      return { transactions: transactionsOf(exchange, Number(exchange.params.accountId), period) };
    },
  },
  { host: 'api', method: 'POST', path: `${BASE}/transactions`, body: proof, handle: verify },
  { host: 'api', method: 'POST', path: `${BASE}/amendments`, body: amendment, handle: amend },
];
