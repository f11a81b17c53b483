/** @jest-environment node */
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf, booksOf } from '../books/balances.ts';
import { award } from '../books/transactions.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { grantStatusRewards } from './status-rewards.ts';

test('a higher status brings its credits and each milestone its Zelk Cash, once', () => {
  let now = Date.parse('2027-02-10T15:00:00.000Z');
  const world = new World(() => new Date(now));
  const held = (memberId: string) => [
    ...(['FITNESS', 'HOTEL', 'BLADE'] as const).map((kind) => availableCreditsOf(world, memberId, kind).length),
    balancesOf(world, memberId).zelkCashCents,
  ];
  const run = () => {
    grantStatusRewards(world);
    grantStatusRewards(world);
  };
  const before = [ADA_ID, BEN_ID, CORA_ID].map(held);
  run();
  expect([ADA_ID, BEN_ID, CORA_ID].map(held)).toEqual(before);

  award(world, BEN_ID, 'Bonus', { points: 50_000 });
  run();
  expect(held(BEN_ID)).toEqual([1, 1, 1, 100_00]);
  award(world, BEN_ID, 'Bonus', { points: 50_000 });
  run();
  expect(held(BEN_ID)).toEqual([1, 1, 2, 300_00]);

  now += 31 * DAY_MS;
  run();
  expect(held(BEN_ID)).toEqual([1, 1, 2, 300_00]);
  expect(booksOf(world, BEN_ID).entries.at(-1)?.description).toBe('Free fitness class');
});
