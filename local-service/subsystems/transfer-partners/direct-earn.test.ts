/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { award, charge, refund } from '../books/transactions.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { requireMembership } from './accounts.ts';
import { enableDirectEarn, runDirectEarn } from './direct-earn.ts';
import { AEROPLAN, FLYING_BLUE, partnerOf } from './partners.ts';
import { bonusOf } from './transfers.ts';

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

test('an automatic transfer uses up the month’s bonus like any other', () => {
  const cora = { world: new World(() => new Date('2026-03-10T15:00:00Z')), memberId: CORA_ID };
  enableDirectEarn(cora, FLYING_BLUE);
  award(cora.world, CORA_ID, 'Bonus', { points: 2600 });
  runDirectEarn(cora.world);
  expect(bonusOf(cora, partnerOf(FLYING_BLUE))).toMatchObject({ usage: 2000, pointsLeft: 48_000 });
});
