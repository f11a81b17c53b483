/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { advanceDebits } from '../rent/failed-debits.ts';
import { tenantLedger } from '../rent/history.ts';
import { dueOf } from '../rent/ledger.ts';
import { payRent } from '../rent/pay.ts';
import { postMonthlyRent, rentOf } from '../rent/world.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { runDueAutopays } from './run.ts';
import { saveAutopay, type Terms } from './save.ts';
import { autopaysOf, nextRunOf } from './world.ts';

/**
 * `moveTo` and some tests reassign `now`, and the world reads it through the function passed to
 * its constructor, so one assignment moves the world's clock.
 */
let world: World;
let now: Date;

function account(memberId: string) {
  const found = rentOf(world, memberId, now);
  if (!found) throw new Error('no rent');
  return found;
}
/**
 * Payments made by hand are left out, so an empty list means that no run paid. The newest payment
 * comes first.
 */
const runsOf = (memberId: string) => account(memberId).payments.filter(({ isAutoPay }) => isAutoPay);
const save = (terms: Partial<Terms>, memberId = ADA_ID) =>
  saveAutopay(world, memberId, { method: 'ACH', paymentDayOfMonth: 1, ...terms });

/**
 * `autopaysOf` hands out the stored records, so clearing `isOn` here takes effect in the world.
 * The record keeps its `lastRun`, which a later save reads.
 */
function turnOff(memberId: string) {
  for (const autopay of autopaysOf(world, memberId)) autopay.isOn = false;
}

function moveTo(moment: string) {
  now = new Date(moment);
  // Runs go before the monthly posting, because each run posts rent only through its own scheduled
  // date. Posting first after a long jump would let the first run find later months' rent due as
  // well.
  runDueAutopays(world);
  postMonthlyRent(world);
}

beforeEach(() => {
  world = new World(() => now);
  moveTo('2026-12-27T15:00:00Z');
  // These calls are made for their effect: a run skips a member whose ledger has not been opened,
  // yet still moves `nextRun` on.
  account(ADA_ID);
  account(BEN_ID);
});

test('runs when the day begins in New York, and only once', () => {
  // New York is five hours behind UTC in January, so this is 23:59 on 31 December and the next
  // move is 00:01 on 1 January.
  moveTo('2027-01-01T04:59:00Z');
  expect(runsOf(BEN_ID)).toEqual([]);
  moveTo('2027-01-01T05:01:00Z');
  account(BEN_ID).charges.push({ id: 'parking', description: 'Parking', amountCents: 600_00, date: '2027-01-01' });
  turnOff(BEN_ID);
  // Day 3 is still ahead on 1 January, but the record's `lastRun` is in January, so the new
  // autopay starts on 3 February and the parking charge stays unpaid here.
  save({ payInFull: true, paymentDayOfMonth: 3 }, BEN_ID);
  moveTo('2027-01-04T15:00:00Z');
  expect(runsOf(BEN_ID)).toMatchObject([{ amountCents: 1500_00, feeCents: 1_95 }]);
});

test.each([
  ['day by day', ['2027-01-02', '2027-01-19', '2027-01-20', '2027-02-01', '2027-02-21']],
  ['in one jump', ['2027-02-21']],
])('each month’s rent is posted once and paid by its own run, %s', (_, days) => {
  for (const day of days) moveTo(`${day}T15:00:00Z`);
  expect(runsOf(BEN_ID)).toMatchObject([
    { description: 'February rent', amountCents: 1515_00 },
    { description: 'January rent', amountCents: 1500_00 },
  ]);
  // Both runs have paid their own month, so what remains is one further month's rent.
  expect(dueOf(account(BEN_ID))).toBe(1515_00);
});

test('after a failed run, a later day of the same month still pays the rent', () => {
  const { funds } = accountsOf(world, BEN_ID);
  funds[3201] = 0;
  moveTo('2027-01-02T15:00:00Z');
  expect(runsOf(BEN_ID)).toEqual([]);
  funds[3201] = 2000_00;
  // The failed run set no `lastRun`, so saving day 4 on 2 January gives 4 January and not 4
  // February.
  save({ payInFull: true, paymentDayOfMonth: 4 }, BEN_ID);
  moveTo('2027-01-04T15:00:00Z');
  expect(runsOf(BEN_ID)).toMatchObject([{ amountCents: 1500_00 }]);
});

test('pays nothing when the rent is already on its way, or autopay is off', () => {
  payRent({ world, memberId: BEN_ID, now: world.now }, { amount: 1500, requestId: 'by-hand', accountId: 3201 });
  save({ percentageOfBalance: 60 });
  turnOff(ADA_ID);
  moveTo('2027-01-02T15:00:00Z');
  expect([...runsOf(BEN_ID), ...runsOf(ADA_ID)]).toEqual([]);
  // With nothing due, the run returns before it tries to pay, so it records no failure either.
  expect(autopaysOf(world, BEN_ID)[0]?.lastFailure).toBeUndefined();
});

test('a complete split settles the balance to the cent and earns its bonus once the payment arrives', () => {
  // The extra cent makes 214001 cents due. The roommate's 40% is 85600.4, booked as 85600, which
  // leaves 128401 for the member.
  account(ADA_ID).charges.push({ id: 'key', description: 'Key', amountCents: 1, date: '2026-12-27' });
  save({ percentageOfBalance: 60 });
  const { points } = balancesOf(world, ADA_ID);
  moveTo('2027-01-01T15:00:00Z');
  expect(runsOf(ADA_ID)).toMatchObject([{ amountCents: 1284_01 }]);
  expect(dueOf(account(ADA_ID))).toBe(0);
  expect(balancesOf(world, ADA_ID).points).toBe(points);
  moveTo('2027-01-05T15:00:00Z');
  moveTo('2027-01-06T15:00:00Z');
  // The total is exact, so it would also fail if the second move gave the 100 points again.
  expect(balancesOf(world, ADA_ID).points).toBe(points + (runsOf(ADA_ID)[0]?.pointsEarned ?? 0) + 100);
});

test('a roommate’s share counts as a credit for its own month only', () => {
  save({ percentageOfBalance: 60 });
  const creditsOn = (day: string) => {
    moveTo(`${day}T15:00:00Z`);
    return tenantLedger(account(ADA_ID), now).creditsTotal;
  };
  // The days must ascend, because `creditsOn` moves the clock as it reads. 856 is 40% of the 2140
  // rent, in dollars.
  expect(['2027-01-02', '2027-01-21', '2027-02-02'].map(creditsOn)).toEqual([856, 0, 856]);
});

test('a payment that the bank returns earns no bonus', () => {
  save({ percentageOfBalance: 60 });
  const { points } = balancesOf(world, ADA_ID);
  moveTo('2027-01-01T15:00:00Z');
  accountsOf(world, ADA_ID).wallet.bankAccounts = [];
  // The clock is set without `moveTo` so that `advanceDebits` marks the debit as returned before
  // `runDueAutopays` looks at the bonus.
  now = new Date('2027-01-05T15:00:00Z');
  advanceDebits(world);
  moveTo('2027-01-05T15:00:00Z');
  expect(balancesOf(world, ADA_ID).points).toBe(points);
});

test('an incomplete split runs for nobody', () => {
  // 59 and the roommate's 40 make 99, so the group stays pending and not even the roommate's
  // credit is booked.
  save({ percentageOfBalance: 59 });
  moveTo('2027-01-01T15:00:00Z');
  expect(dueOf(account(ADA_ID))).toBe(2140_00);
});

test('a run that finds too little money leaves the share due and says why', () => {
  const autopay = save({ percentageOfBalance: 60, bankAccountId: '3102' });
  moveTo('2027-01-09T15:00:00Z');
  // The failure carries the scheduled date, not 9 January when the clock arrived, and the day is
  // not tried again. The roommate's 856 was credited first, which leaves 1284.
  expect(autopay.lastFailure).toEqual({ date: '2027-01-01', reason: 'There isn’t enough money in this account.' });
  expect(autopay.nextRun).toBe('2027-02-01');
  expect(dueOf(account(ADA_ID))).toBe(1284_00);
});

test.each<[Partial<Terms>, string, string]>([
  [{ percentageOfBalance: 61 }, ADA_ID, 'Maximum 60% available'],
  [{ amount: 500 }, ADA_ID, 'split the rent the same way'],
  [{ percentageOfBalance: 60, paymentDayOfMonth: 2 }, ADA_ID, 'same day'],
  [{ percentageOfBalance: 60, bankAccountId: '3103' }, ADA_ID, 'PLAID_NOT_LINKED'],
  [{ payInFull: true, bankAccountId: '3101' }, BEN_ID, 'DEFAULT_BANK_ACCOUNT_NOT_FOUND'],
  [{ amount: 500 }, BEN_ID, 'full balance'],
  [{ payInFull: true, paymentDayOfMonth: 6 }, BEN_ID, 'on this day'],
])('refuses %j', (terms, memberId, message) => {
  expect(() => save(terms, memberId)).toThrow(message);
});

test('a demo that begins on a month’s last evening in New York pays no rent a month early', () => {
  // This is 22:30 on 31 December in New York. Taking the UTC date, 1 January, as today would push
  // the next run to 1 February.
  now = new Date('2027-01-01T03:30:00Z');
  world = new World(() => now);
  const { nextRun } = autopaysOf(world, BEN_ID)[0] ?? {};
  const saved = save({ payInFull: true }, BEN_ID);
  expect([account(BEN_ID).charges.at(-1)?.date, nextRun, saved.nextRun]).toEqual(Array(3).fill('2027-01-01'));
});

test('a short month runs on its last day', () => {
  expect(nextRunOf(31, '2027-01-31')).toBe('2027-02-28');
  // Day 31 is still greater than 28, so only the `lastRun` argument keeps this from giving 28
  // February again.
  expect(nextRunOf(31, '2027-02-28', '2027-02-28')).toBe('2027-03-31');
});
