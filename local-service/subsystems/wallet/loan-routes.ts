import type { LiabilityAccount, LiabilityPayment } from '@core/features/liabilities/requests';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { ADA_ID, DEV_ID } from '../start/members.ts';

/** A servicer confirms a payment after ten business days. */
const CONFIRMATION_MS = 14 * DAY_MS;

const loans = piece(
  'loans',
  (): Record<string, LiabilityAccount[]> => ({
    [ADA_ID]: [
      { accountId: 'loan-2', name: 'Brightpath Loans ••••7316', balanceCents: 8_942_17, paymentsSupported: true },
      { accountId: 'loan-1', name: 'Hudson Student Aid ••••2204', balanceCents: 12_480_00, paymentsSupported: false },
    ],
    [DEV_ID]: [
      { accountId: 'loan-3', name: 'Lakeshore Servicing ••••5580', balanceCents: 48_20, paymentsSupported: true },
    ],
  }),
);

const payments = piece('loan-payments', (): LiabilityPayment[] => []);

const isOpen = (world: World, { createTime }: LiabilityPayment) =>
  world.now().getTime() - Date.parse(createTime) < CONFIRMATION_MS;

const paymentsOn = (world: World, loan: LiabilityAccount) =>
  payments(world).filter(({ accountId }) => accountId === loan.accountId);

function loansOf(world: World, memberId: string) {
  return (loans(world)[memberId] ?? []).map((loan) => {
    const made = paymentsOn(world, loan);
    const open = made.find((payment) => isOpen(world, payment));
    const paidCents = made
      .filter((payment) => payment !== open)
      .reduce((sum, it) => sum + toCents(it.paymentAmount), 0);
    const pending = open && { isPending: true, paymentAmount: open.paymentAmount, createTime: open.createTime };
    return { ...loan, balanceCents: (loan.balanceCents ?? 0) - paidCents, ...pending };
  });
}

const paymentBody = z.strictObject({
  amount: z.int().positive(),
  sourceType: z.literal('POINTS'),
  correlationId: z.string().min(1),
});

function pay({ world, memberId, params, body }: Exchange<z.infer<typeof paymentBody>>): LiabilityPayment {
  const loan = loansOf(world, memberId).find(({ accountId }) => accountId === params.accountId);
  if (!loan) throw refuse({ status: 404, code: 'LIABILITY_NOT_FOUND', retry: false });
  if (!loan.paymentsSupported || loan.isPending)
    throw refuse({ status: 409, code: 'LIABILITY_NOT_PAYABLE', retry: false });
  const cents = centsOfPoints(body.amount, 'STUDENT_LOAN');
  if (cents > loan.balanceCents) throw refuse({ status: 422, code: 'AMOUNT_EXCEEDS_BALANCE', retry: true });
  const { at } = charge(world, memberId, {
    description: 'Student loan payment',
    category: 'REWARDS',
    totalCents: cents,
    tenders: { points: body.amount },
  });
  const payment = {
    accountId: loan.accountId,
    correlationId: body.correlationId,
    paymentAmount: cents / 100,
    createTime: at,
  };
  payments(world).push(payment);
  return payment;
}

function openPayments({ world, memberId, query }: Exchange) {
  const wanted = query.get('correlationId');
  const own = loansOf(world, memberId).flatMap((loan) => paymentsOn(world, loan));
  return { payments: own.filter((payment) => isOpen(world, payment) && (!wanted || payment.correlationId === wanted)) };
}

export const loanRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/liabilities',
    handle: ({ world, memberId, query }) => ({
      accounts: query.getAll('types').includes('student_loans') ? loansOf(world, memberId) : [],
    }),
  },
  { host: 'api', method: 'GET', path: '/liabilities/payments/open', handle: openPayments },
  { host: 'api', method: 'POST', path: '/wallet/liabilities/:accountId/payments', body: paymentBody, handle: pay },
];
