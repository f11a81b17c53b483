/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { award, charge, refund } from '../books/transactions.ts';
import { ADA_ID } from '../start/members.ts';
import { requireMembership } from './accounts.ts';
import { enableDirectEarn, runDirectEarn } from './direct-earn.ts';
import { AEROPLAN } from './partners.ts';

function optIn() {
  const world = new World(() => new Date('2026-03-10T15:00:00Z'));
  const ada = { world, memberId: ADA_ID };
  const account = requireMembership(ada, AEROPLAN);
  const [held, atPartner] = [balancesOf(world, ADA_ID).points, account.memberDetails.balance];
  enableDirectEarn(ada, AEROPLAN);
  return {
    ada,
    account,
    earn: (points: number) => award(world, ADA_ID, 'Bonus', { points }),
    /** Runs the job, and says how both balances differ from when the member opted in. */
    run() {
      runDirectEarn(world);
      return [balancesOf(world, ADA_ID).points - held, account.memberDetails.balance - atPartner];
    },
  };
}

test('new points go to the partner once, in full thousands', () => {
  const { ada, earn, run } = optIn();
  expect(run()).toEqual([0, 0]);
  earn(2600);
  expect([run(), run()]).toEqual([
    [600, 2000],
    [600, 2000],
  ]);
  enableDirectEarn(ada, AEROPLAN);
  earn(400);
  expect(run()).toEqual([0, 3000]);
});

test('refunded points stay, and nothing goes to an account in another name', () => {
  const { ada, account, earn, run } = optIn();
  const purchase = charge(ada.world, ADA_ID, {
    description: 'Gift card',
    category: 'REWARDS',
    tenders: { points: 5000 },
  });
  refund(ada.world, ADA_ID, purchase.id);
  expect(run()).toEqual([0, 0]);
  account.firstName = 'Jordan';
  earn(1000);
  expect(run()).toEqual([1000, 0]);
});
