/** @jest-environment node */
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { charge, refund } from '../books/transactions.ts';
import type { Category } from '../books/types.ts';
import { DEV_ID, ELI_ID } from '../start/members.ts';
import { benefitCreditsOf, renewHotelCredits } from './benefit-credits.ts';
import { creditAccountsOf, issueCard } from './cards.ts';
import { chooseEarnOption, settleCardRewards } from './rewards.ts';

function setUp() {
  let now = Date.parse('2026-03-02T15:00:00Z');
  const world = new World(() => new Date(now));
  const account = issueCard(world, ELI_ID, { cardProduct: 'SAPREL' });
  return {
    world,
    account,
    choose: (option: string) => chooseEarnOption(world, ELI_ID, account, option),
    buy: (category: Category, cents: number) =>
      charge(world, ELI_ID, { description: category, category, tenders: { card: { id: account.walletId, cents } } }),
    /** Points and cents of Zelk Cash after that many days. */
    wait(days: number) {
      now += days * DAY_MS;
      settleCardRewards(world);
      const { points, zelkCashCents } = balancesOf(world, ELI_ID);
      return [points, zelkCashCents];
    },
  };
}

test.each([
  ['FLEXIBLE', 600_00, [0, 24_00]],
  ['HOUSING_ONLY', 600_00, [750, 0]],
  ['HOUSING_ONLY', 1500_00, [1250, 0]],
])('%s with %i cents of dining and $1,000 of rent', (option, dining, earned) => {
  const { choose, buy, wait } = setUp();
  choose(option);
  buy('DINING', dining);
  buy('PAYMENT', 20_00);
  buy('RENT', 1000_00);
  expect([wait(1), wait(1), wait(1)]).toEqual([[0, 0], earned, earned]);
});

test('the same purchases don’t count toward two housing payments', () => {
  const { choose, buy, wait } = setUp();
  choose('HOUSING_ONLY');
  buy('DINING', 600_00);
  buy('RENT', 500_00);
  buy('RENT', 500_00);
  expect(wait(2)).toEqual([750, 0]);
});

test('rent that is given back keeps no housing rewards', () => {
  const { world, choose, buy, wait } = setUp();
  choose('HOUSING_ONLY');
  buy('DINING', 600_00);
  const rent = buy('RENT', 500_00);
  expect(wait(2)).toEqual([625, 0]);
  refund(world, ELI_ID, rent.id);
  expect(wait(0)).toEqual([0, 0]);
});

test('a refunded purchase earns nothing, whether or not it had settled', () => {
  const { world, buy, wait } = setUp();
  const [early, late] = [buy('DINING', 100_00), buy('DINING', 50_00)];
  refund(world, ELI_ID, early.id);
  expect(wait(2)).toEqual([0, 2_00]);
  refund(world, ELI_ID, late.id);
  expect(wait(0)).toEqual([0, 0]);
});

test('after the grace period, a new option starts with the next statement period', () => {
  const { choose, buy, wait } = setUp();
  wait(59);
  choose('HOUSING_ONLY');
  buy('DINING', 100_00);
  wait(1);
  buy('DINING', 100_00);
  expect(wait(3)).toEqual([0, 4_00]);
});

test('a spend boost adds a point per dollar for 30 days', () => {
  const { world, account, buy, wait } = setUp();
  account.boosts = [world.now().toISOString()];
  buy('SHOPPING', 42_50);
  wait(31);
  buy('SHOPPING', 10_00);
  expect(wait(2)[0]).toBe(42);
});

test('a card without a hotel credit shows none of another card’s', () => {
  const world = new World(() => new Date('2026-12-30T15:00:00Z'));
  const [own] = creditAccountsOf(world, DEV_ID);
  const accounts = [own, issueCard(world, DEV_ID, { cardProduct: 'SAPREL' })].flatMap((account) => account ?? []);
  const counts = accounts.map((account) => benefitCreditsOf({ world, memberId: DEV_ID, account }).length);
  expect(counts).toEqual([1, 0]);
});

test('a card with a yearly hotel credit brings a new one each calendar year, whatever is left of the last', () => {
  let now = new Date('2026-12-30T15:00:00Z');
  const world = new World(() => now);
  const account = issueCard(world, ELI_ID, { cardProduct: 'TOLVO' });
  issueCard(world, ELI_ID, { cardProduct: 'SAPREL' });
  const heldOn = (day: string) => {
    now = new Date(day);
    renewHotelCredits(world);
    return availableCreditsOf(world, ELI_ID, 'HOTEL').length;
  };
  expect([heldOn('2026-12-31T12:00:00Z'), heldOn('2027-01-01T04:59:00Z')]).toEqual([1, 1]);
  const id = account.hotelCreditId ?? '';
  charge(world, ELI_ID, { description: 'Stay', category: 'TRAVEL', tenders: { credit: { id, cents: 150_00 } } });
  expect([heldOn('2027-01-01T05:00:00Z'), heldOn('2027-01-02T12:00:00Z')]).toEqual([1, 1]);
  expect(benefitCreditsOf({ world, memberId: ELI_ID, account })).toMatchObject([
    { amountCents: 150_00, isRedeemed: false, currentPeriodEndDate: '2027-12-31' },
  ]);
});
