/** @jest-environment node */
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { payRent } from '../rent/pay.ts';
import { cancel } from '../rent/settle.ts';
import { postRentThrough, rentOf } from '../rent/world.ts';
import { LISTINGS, type Listing, toResidentUnit } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { connectHome } from '../residence/switch-home.ts';
import { ELI_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { checklistRoutes } from './checklist.ts';

test('move-in charges are done while they are paid, whatever rent comes after them', () => {
  let now = new Date('2026-12-27T15:00:00.000Z');
  const world = new World(() => now);
  connectHome(world, ELI_ID, toResidentUnit(LISTINGS.find(({ apartment }) => apartment.name === '2C') as Listing));
  const accounts = accountsOf(world, ELI_ID);
  const bank = accountsOf(world, 'ada').wallet.bankAccounts[0];
  accounts.wallet.bankAccounts.push({ ...bank, id: 1, name: 'Checking', verificationStatus: 'VERIFIED' } as never);
  accounts.funds[1] = 10_000_00;

  const list = checklistRoutes.find(({ path }) => path === '/leases/:leaseId/checklist');
  const params = { leaseId: homeOf(world, ELI_ID)?.leaseId };
  const isDone = () => {
    const answer = list?.handle({ world, memberId: ELI_ID, params, now: () => now } as never);
    const { items = [] } = (answer ?? {}) as { items?: { id: string; completionTime?: string | null }[] };
    return Boolean(items.find(({ id }) => id === 'charges')?.completionTime);
  };
  const account = rentOf(world, ELI_ID, now);
  if (!account) throw new Error('no rent');
  const amount = account.charges.reduce((sum, { amountCents }) => sum + amountCents, 0) / 100;
  const pay = (requestId: string) =>
    payRent({ world, memberId: ELI_ID, now: () => now }, { amount, requestId, accountId: 1 });

  expect(isDone()).toBe(false);
  const payment = pay('first');
  expect(isDone()).toBe(true);
  cancel(world, ELI_ID, payment);
  expect(isDone()).toBe(false);
  pay('second');
  now = new Date(now.getTime() + 30 * DAY_MS);
  postRentThrough(account, '2027-01-26');
  expect(isDone()).toBe(true);
});
