/** @jest-environment node */
import type { SpendBoostStatus } from '@core/features/zelk-card/types';
import { World } from '../../kit/world.ts';
import { charge } from '../books/transactions.ts';
import { messages } from '../identity/messages.ts';
import { ADA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { accountSummaryOf, cardLinesOf, centsOfMoney, statementsOf } from './account.ts';
import { creditAccountsOf } from './cards.ts';
import { billingOf, runDueCardPayments } from './payments.ts';
import { zelkCardRoutes } from './routes.ts';

/** Ada on March 10, with February's statement unpaid and due on the 25th. */
function setUp() {
  let now = '2026-03-10T15:00:00.000Z';
  const world = new World(() => new Date(now));
  const [account] = creditAccountsOf(world, ADA_ID);
  const cardId = account?.cards[0]?.cardId;
  if (!account || !cardId) throw new Error('Ada has no card');
  const summary = () => accountSummaryOf(world, ADA_ID, account);
  summary();

  function call(method: string, path: string, body?: object) {
    const route = zelkCardRoutes.find(
      (it) => it.method === method && it.path === `/zelk-card/cards/:cardId/account/${path}`,
    );
    return route?.handle({ world, memberId: ADA_ID, now: world.now, params: { cardId }, body } as never);
  }
  return {
    world,
    account,
    boostStatus: () => (call('GET', 'spend-boost') as SpendBoostStatus).status,
    summary,
    billing: billingOf({ world, memberId: ADA_ID, account }),
    pay: (terms: object) => call('POST', 'payments', { bankAccountId: '3101', scheduledAt: now, ...terms }),
    autopay: (terms: object) => call('PUT', 'autopay', { bankAccountId: '3101', daysBeforeDue: 0, ...terms }),
    moveTo(day: string) {
      now = `${day}T15:00:00.000Z`;
      runDueCardPayments(world);
    },
    paymentsSince: (day: string) =>
      cardLinesOf(world, ADA_ID, account)
        .filter(({ entry, cents }) => cents < 0 && entry.at >= day)
        .map(({ entry, cents }) => [entry.at.slice(0, 10), -cents]),
  };
}

test('autopay pays each statement on its own day, however far the clock jumps', () => {
  const { world, account, autopay, moveTo, summary, paymentsSince } = setUp();
  const [owed, funds] = [centsOfMoney(summary().currentBalance), accountsOf(world, ADA_ID).funds[3101] ?? 0];
  const february = centsOfMoney(summary().statementBalance);
  autopay({ amountType: 'STATEMENT_BALANCE', daysBeforeDue: 3 });
  moveTo('2026-06-02');
  expect(paymentsSince('2026-03-10')).toEqual([
    ['2026-03-22', february],
    ['2026-04-22', owed - february],
  ]);
  expect(accountsOf(world, ADA_ID).funds[3101]).toBe(funds - owed);
  expect(statementsOf(world, ADA_ID, account)[0]?.statementBalance.amount).toBe(0);
  expect(summary()).toMatchObject({ accountStatus: 'ACTIVE', currentBalance: { amount: 0 } });
});

test('moving the autopay day after a run does not pay that bill again', () => {
  const { autopay, moveTo, paymentsSince } = setUp();
  autopay({ amountType: 'FIXED_AMOUNT', amount: 50, daysBeforeDue: 10 });
  moveTo('2026-03-16');
  autopay({ amountType: 'FIXED_AMOUNT', amount: 50 });
  moveTo('2026-04-26');
  expect(paymentsSince('2026-03-10')).toEqual([
    ['2026-03-15', 50_00],
    ['2026-04-25', 50_00],
  ]);
});

test('a scheduled payment takes no more than is owed on its day', () => {
  const { pay, moveTo, summary } = setUp();
  pay({ amountType: 'CURRENT_BALANCE', scheduledAt: '2026-03-20T12:00:00.000Z' });
  pay({ amountType: 'FIXED_AMOUNT', amount: 20 });
  moveTo('2026-03-21');
  expect(summary().currentBalance.amount).toBe(0);
});

test('a payment that the bank refuses changes nothing, and the member is told', () => {
  const { world, pay, moveTo, summary, billing } = setUp();
  const before = summary().currentBalance;
  pay({ amountType: 'FIXED_AMOUNT', amount: 20, scheduledAt: '2026-03-20T12:00:00.000Z' });
  const bank = { id: 3101, cents: accountsOf(world, ADA_ID).funds[3101] ?? 0 };
  charge(world, ADA_ID, { description: 'Everything', category: 'SHOPPING', tenders: { bank } });
  moveTo('2026-03-21');
  expect([summary().currentBalance, billing.payments[0]?.status]).toEqual([before, 'FAILED']);
  expect(messages(world).at(-1)?.text).toContain('didn’t go through');
});

test.each([
  [{ amountType: 'FIXED_AMOUNT', amount: 99_999 }, 'more than your card balance'],
  [{ amountType: 'STATEMENT_BALANCE', bankAccountId: '3103' }, 'Verify this bank account'],
  [{ amountType: 'STATEMENT_BALANCE', bankAccountId: '3201' }, 'no longer in your wallet'],
])('%j is refused', (terms, message) => {
  expect(() => setUp().pay(terms)).toThrow(message);
});

test('an unpaid minimum is overdue, then freezes the account until a day after it is paid', () => {
  const { world, account, pay, moveTo, summary, boostStatus } = setUp();
  account.boosts = [world.now().toISOString()];
  const buy = () =>
    charge(world, ADA_ID, { description: 'Rent', category: 'RENT', tenders: { card: { id: 2101, cents: 1 } } });
  const minimum = summary().minimumPaymentDue.amount;
  const standingOn = (day: string) => {
    moveTo(day);
    return [summary().accountStatus, summary().overdueAmount?.amount];
  };
  expect(standingOn('2026-03-25')).toEqual(['ACTIVE', 0]);
  expect(standingOn('2026-03-26')).toEqual(['ACTIVE', minimum]);
  expect(standingOn('2026-04-02')).toEqual(['DELINQUENT', minimum]);
  expect(buy).toThrow('account is frozen');
  expect(boostStatus()).toBe('PAUSED');
  pay({ amountType: 'FIXED_AMOUNT', amount: minimum });
  expect(standingOn('2026-04-02')).toEqual(['DELINQUENT', 0]);
  expect(standingOn('2026-04-04')).toEqual(['ACTIVE', 0]);
  expect(buy).not.toThrow();
  expect(boostStatus()).toBe('ACTIVE');
});
