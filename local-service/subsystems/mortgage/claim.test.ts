/** @jest-environment node */
import type { Cents } from '@core/services/format/money';
import { World } from '../../kit/world.ts';
import { billPayHomeOf } from '../bill-pay/homes.ts';
import { findMember } from '../identity/people.ts';
import { searchPlaces } from '../places/directory.ts';
import { homesOf, outOfNetworkFields } from '../residence/homes.ts';
import { DEV_ID } from '../start/members.ts';
import { attemptClaim } from './claim.ts';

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
