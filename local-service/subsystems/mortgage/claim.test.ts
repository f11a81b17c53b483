/** @jest-environment node */
import type { Cents } from '@core/services/format/money';
import { World } from '../../kit/world.ts';
import { billPayHomeOf } from '../bill-pay/homes.ts';
import { messages } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { searchPlaces } from '../places/directory.ts';
import { homeOf, homesOf, outOfNetworkFields } from '../residence/homes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { announceAccessibleLoans, attemptClaim, claimStatus } from './claim.ts';

test.each([
  { isPaidByAutopay: false, outcome: 'AUTO_DISCONNECT', stays: false },
  { isPaidByAutopay: true, outcome: 'NEEDS_USER_CONFIRMATION', stays: true },
])('a duplicate of the claimed home with autopay $isPaidByAutopay: $outcome', ({ isPaidByAutopay, outcome, stays }) => {
  const world = new World(() => new Date('2027-03-10T15:00:00Z'));
  const [place] = searchPlaces(world, '71 Linden Place');
  if (!place) throw new Error('no such place');
  const uuid = 'duplicate';
  const address = { ...place, street: '71 Linden Place', unit: '', city: '', state: '', zipCode: '' };
  homesOf(world, DEV_ID).connected.push({ ...outOfNetworkFields(address), uuid, googlePlaceId: place.id });
  const autopay = {
    id: 'autopay',
    loanId: 'loan',
    amountCents: 1184_50 as Cents,
    paymentMethodId: 'card',
    scheduleDay: 1,
    nextPaymentDate: '2027-04-01',
  };
  const loan = {
    id: 'loan',
    billerName: 'UWM',
    billerDirectoryId: 'uwm',
    loanAccountNumber: '1',
    loanNumberLastFour: '1',
  };
  billPayHomeOf(world, DEV_ID, uuid).loans.push({ ...loan, autopay: isPaidByAutopay ? autopay : undefined });

  const dateOfBirth = findMember(world, DEV_ID)?.dateOfBirth ?? '';
  const message = attemptClaim(world, DEV_ID, { zipCode: place.city.zipCode, dateOfBirth });
  expect(JSON.parse(message ?? '')).toMatchObject({ units: [{ unitUuid: uuid, outcome }] });
  expect(homesOf(world, DEV_ID).connected.some((home) => home.uuid === uuid)).toBe(stays);
});

test('whoever tries to claim a loan too early gets one email once it is accessible', () => {
  let now = new Date('2027-03-10T15:00:00Z');
  const world = new World(() => now);
  const zipCode = searchPlaces(world, '118 Mill Street')[0]?.city.zipCode ?? '';
  attemptClaim(world, BEN_ID, { zipCode, dateOfBirth: findMember(world, BEN_ID)?.dateOfBirth ?? '' });
  announceAccessibleLoans(world);
  expect([claimStatus({ world, memberId: BEN_ID }).blocked, messages(world)]).toEqual([true, []]);

  now = new Date('2027-03-22T15:00:00Z');
  announceAccessibleLoans(world);
  announceAccessibleLoans(world);
  expect(messages(world)).toMatchObject([{ channel: 'EMAIL', link: '/mortgage/invite/UWM-9T3X8B' }]);
});

test('a home that was removed can be connected with its loan again', () => {
  const world = new World(() => new Date('2027-03-10T15:00:00Z'));
  const { uuid = '', loanUuid, googlePlaceId, zip = '' } = homeOf(world, CORA_ID) ?? {};
  removeHome(world, CORA_ID, uuid);
  attemptClaim(world, CORA_ID, { zipCode: zip, dateOfBirth: findMember(world, CORA_ID)?.dateOfBirth ?? '' });
  expect(homeOf(world, CORA_ID)).toMatchObject({ uuid, loanUuid, googlePlaceId, isMortgage: true });
});
