/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { ADA_ID, DEV_ID, members } from '../start/members.ts';
import { rideAccountRoutes } from './routes.ts';

const world = new World(() => new Date('2026-12-28T23:00:00Z'));
const phoneNumber = members(world).find(({ id }) => id === ADA_ID)?.phoneNumber;

function call<Answer = unknown>(path: string, body: object = {}, memberId = ADA_ID) {
  const route = rideAccountRoutes.find((known) => known.path === path && known.method === 'POST');
  return route?.handle({ world, memberId, body: { phoneNumber, ...body } } as unknown as Exchange<never>) as Answer;
}
const claim = () => call('/lyft/benefit', { benefitType: 'ride-credit' });

test('benefits and conversions need a link that the member agreed to, and happen once', () => {
  expect(() => call('/lyft/link-account', {}, DEV_ID)).toThrow('No Lyft account');
  call('/lyft/link-account');
  expect(claim).toThrow('Link your Lyft account');
  call('/lyft/links', { link: 'LINKED' });
  expect(() => call('/lyft/link-account')).toThrow('ACCOUNT_ALREADY_LINKED');
  expect(claim()).toMatchObject({ status: 'CLAIMED' });
  expect(claim).toThrow('already claimed');

  const { points } = balancesOf(world, ADA_ID);
  const convert = () => call('/lyft/conversions', { token: 'press', points: 1000 });
  // The response of the first one was lost.
  convert();
  expect(convert()).toEqual({ points: 1000, cents: 700, cashCents: 1700 });
  expect(balancesOf(world, ADA_ID).points).toBe(points - 1000);
});
