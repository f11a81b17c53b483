/** @jest-environment node */
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { award, charge, refund } from '../books/transactions.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { BEN_ID, ELI_ID, members } from '../start/members.ts';
import { friendsOf, rewardInviters } from './friends.ts';

test('a friend brings one bonus, for the first payment that stays', () => {
  // The world reads this variable each time it asks for the time, so changing it moves the clock.
  let now = Date.parse('2027-02-10T15:00:00.000Z');
  const world = new World(() => new Date(now));
  const eli = members(world).find(({ id }) => id === ELI_ID);
  if (eli) eli.invitedWith = loyaltyUserOf(world, BEN_ID).referral.code;
  // Fifty dollars covers the three ten-dollar payments below.
  award(world, ELI_ID, 'Bonus', { zelkCashCents: 50_00 });
  const before = balancesOf(world, BEN_ID).points;
  // Every call runs the reward step again, so the last check also proves that a second payment
  // brings no second bonus.
  const earned = () => {
    rewardInviters(world);
    return balancesOf(world, BEN_ID).points - before;
  };
  const pay = (postsAt?: string) =>
    charge(world, ELI_ID, {
      description: 'Rent',
      category: 'RENT',
      totalCents: 10_00,
      tenders: { zelkCashCents: 10_00 },
      postsAt,
    });

  expect(friendsOf(world, BEN_ID)).toEqual([eli]);
  refund(world, ELI_ID, pay().id);
  expect(earned()).toBe(0);
  // This payment posts a day from now. It is pending, and doesn't count, until the clock moves two
  // days on.
  pay(new Date(now + DAY_MS).toISOString());
  expect(earned()).toBe(0);
  now += 2 * DAY_MS;
  expect(earned()).toBe(2500);
  pay();
  expect(earned()).toBe(2500);
});
