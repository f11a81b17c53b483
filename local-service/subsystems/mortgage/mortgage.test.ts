/** @jest-environment node */
import type { MortgagePaymentBody } from '@core/features/mortgage/types';
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { homeOf } from '../residence/homes.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { autopayOf, saveAutopay } from './autopay.ts';
import { amountDueOf, installmentParts, type Loan, loanOf, statusOf } from './loan.ts';
import { savePayment } from './pay.ts';
import { serviceLoans } from './run.ts';

const CHECKING = 'b0a1c2d3-0000-4000-8000-000000003301';
const MONTHLY = 3184_62;

let world: World;
let now: Date;
let loan: Loan;
let opening: number;

const funds = () => accountsOf(world, CORA_ID).funds;
const debited = () => opening - (funds()[3301] ?? 0);
const usd = (amount: number) => ({ amount, currencyCode: 'USD' as const });

function moveTo(moment: string) {
  now = new Date(moment);
  serviceLoans(world);
}

function pay(body: Partial<MortgagePaymentBody> = {}) {
  const { id: amountDueId, total } = amountDueOf(loan);
  const monthly = { paymentDate: '2027-03-10', paymentAccountId: CHECKING, paymentMode: 'contractual' };
  return savePayment(world, loan, { ...monthly, amountDueId, expectedTotal: total.amount, ...body }, 'key');
}

function enroll(paymentDate: string) {
  const recurringPayment = { escrowPayment: { totalAmount: 681.26 } };
  saveAutopay(world, loan, { paymentAccountId: CHECKING, paymentDate, recurringPayment }, 'key');
}

beforeEach(() => {
  world = new World(() => now);
  now = new Date('2027-03-10T15:00:00Z');
  loan = loanOf(world, CORA_ID, homeOf(world, CORA_ID)?.loanUuid);
  opening = funds()[3301] ?? 0;
});

test('a loan is open only to its borrower', () => {
  expect(() => loanOf(world, ADA_ID, loan.id)).toThrow('LOAN_NOT_FOUND');
});

test('extra principal lowers the next interest, and points cover part of it', () => {
  const [owed, before, { points }] = [loan.principalCents, installmentParts(loan), balancesOf(world, CORA_ID)];
  pay({
    paymentMode: 'additional',
    additionalPrincipal: usd(9600),
    points: 2000,
    pointsCashValue: 11,
    expectedTotal: 9589,
  });
  expect([owed - loan.principalCents, debited()]).toEqual([9600_00, 9589_00]);
  expect(installmentParts(loan)).toMatchObject({
    interest: before.interest - 49_00,
    principal: before.principal + 49_00,
  });
  moveTo('2027-03-11T15:01:00Z');
  expect(balancesOf(world, CORA_ID).points).toBe(points - 2000 + 100);
});

test.each<[string, Partial<MortgagePaymentBody>, RegExp]>([
  ['another total than the member saw', { expectedTotal: 3000 }, /now comes to \$3,184.62/],
  ['an amount due that has been paid', { amountDueId: 'due-2027-03-01' }, /amount due has changed/],
  ['a past day', { paymentDate: '2027-03-09' }, /already ended/],
  ['points beyond the extra principal', { points: 1000, pointsCashValue: 5.5 }, /only be applied/],
  ['under a dollar', { paymentMode: 'additional', additionalEscrow: usd(0.99), expectedTotal: 0.99 }, /at least \$1/],
  [
    'extra money before the monthly payment',
    { paymentMode: 'additional', paymentDate: '2027-04-02' },
    /once you have made/,
  ],
])('%s is refused, and nothing is paid', (_, body, message) => {
  expect(() => pay(body)).toThrow(message);
  expect([debited(), loan.nextDue]).toEqual([0, '2027-04-01']);
});

test('a scheduled payment is drawn when its day begins in New York, and autopay skips that month', () => {
  enroll('2027-04-05');
  pay({ paymentDate: '2027-03-20' });
  expect(() => pay({ paymentDate: '2027-03-21' })).toThrow('already scheduled');
  moveTo('2027-03-20T03:59:00Z');
  expect(debited()).toBe(0);
  moveTo('2027-03-20T04:01:00Z');
  expect(debited()).toBe(MONTHLY);
  moveTo('2027-06-06T15:00:00Z');
  expect(loan.payments.slice(-3).map(({ date }) => date)).toEqual(['2027-03-20', '2027-05-05', '2027-06-05']);
  expect([debited(), loan.nextDue]).toEqual([3 * MONTHLY, '2027-07-01']);
});

test('points spent before a scheduled payment leave out the principal that they were for', () => {
  const { processingCents } = pay({
    paymentDate: '2027-03-20',
    additionalPrincipal: usd(55),
    points: 10_000,
    pointsCashValue: 55,
  });
  const { points } = balancesOf(world, CORA_ID);
  charge(world, CORA_ID, { description: 'Transfer', category: 'TRANSFER', tenders: { points: points - 4000 } });
  moveTo('2027-03-20T15:00:00Z');
  expect(debited()).toBe(MONTHLY + processingCents);
  expect(loan.payments.at(-1)).toMatchObject({
    status: 'pending',
    points: 4000,
    parts: { additionalPrincipal: 22_00 },
  });
  expect(balancesOf(world, CORA_ID).points).toBe(0);
});

test('an autopay without funds fails once a month, and the loan falls behind and earns nothing', () => {
  enroll('2027-04-05');
  funds()[3301] = 0;
  moveTo('2027-04-17T15:00:00Z');
  moveTo('2027-04-18T15:00:00Z');
  expect(loan.payments.filter(({ status }) => status === 'failed')).toHaveLength(1);
  expect(loan.fees).toContainEqual({ description: 'Late fee', cents: 125_17 });
  moveTo('2027-06-01T15:00:00Z');
  expect(statusOf(world, loan)).toBe('DELINQUENT');
  funds()[3301] = opening;
  moveTo('2027-06-05T15:00:00Z');
  expect(loan.payments.at(-1)).toMatchObject({ status: 'pending', pointsEarned: 0 });
});

test.each([
  ['canceled', '2027-04-08T15:00:00Z'],
  ['failed', '2027-04-10T15:00:00Z'],
])(
  'a month that the member pays themselves isn’t drawn after autopay’s day if that payment is %s',
  (ending, moment) => {
    enroll('2027-04-05');
    const own = pay({ paymentDate: '2027-04-10' });
    if (ending === 'failed') funds()[3301] = 0;
    moveTo(moment);
    if (ending === 'canceled') own.status = 'cancellation completed';
    funds()[3301] = opening;
    moveTo('2027-05-04T15:00:00Z');
    expect([debited(), autopayOf(world, loan).autopaymentConfig?.nextPaymentDate]).toEqual([0, '2027-05-05']);
    moveTo('2027-05-05T15:00:00Z');
    expect([debited(), loan.payments.at(-1)?.installment]).toEqual([MONTHLY, '2027-04-01']);
  },
);

test('nothing more is drawn once the loan has moved to another servicer', () => {
  enroll('2027-04-05');
  const scheduled = pay({ paymentDate: '2027-03-20' });
  loan.status = 'OUTBOUND_TRANSFER';
  moveTo('2027-05-20T15:00:00Z');
  expect([debited(), scheduled.status, loan.fees.length]).toEqual([0, 'failed', 1]);
});

test('autopay’s first payment is the first one that it really makes', () => {
  pay({ paymentDate: '2027-03-20' });
  enroll('2027-04-05');
  expect(autopayOf(world, loan).autopaymentConfig?.firstPaymentDate).toBe('2027-05-05');
});

test('autopay makes the oldest month’s payment, also if the member has scheduled that one for later', () => {
  enroll('2027-04-05');
  pay({ paymentDate: '2027-05-20' });
  moveTo('2027-05-05T15:00:00Z');
  expect([debited(), loan.nextDue]).toEqual([MONTHLY, '2027-05-01']);
  moveTo('2027-05-20T15:00:00Z');
  expect([debited(), loan.nextDue]).toEqual([2 * MONTHLY, '2027-06-01']);
});

test('a payment that was scheduled for a month stays that month’s when autopay fails before it', () => {
  enroll('2027-04-05');
  const own = pay({ paymentDate: '2027-05-20' });
  funds()[3301] = 0;
  moveTo('2027-05-05T15:00:00Z');
  expect([loan.payments.at(-1)?.status, own.installment]).toEqual(['failed', loan.nextDue]);
});
