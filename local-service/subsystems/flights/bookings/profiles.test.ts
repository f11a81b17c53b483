/** @jest-environment node */
import type { BookingPassenger, TravelerProfile } from '@travel/travelers/types';
import type { Exchange } from '../../../kit/types.ts';
import { World } from '../../../kit/world.ts';
import { ADA_ID, ELI_ID, type Member, members } from '../../start/members.ts';
import { completeProfiles, profileRoutes } from './profiles.ts';

/**
 * The method alone picks the route, which works while profileRoutes has one GET and one POST. The
 * handler is called directly, so the body isn't checked against its schema.
 */
function call(world: World, memberId: string, method: string, body?: object) {
  const route = profileRoutes.find((candidate) => candidate.method === method);
  return route?.handle({ world, memberId, body } as Partial<Exchange> as Exchange<never>);
}
const readOwn = (world: World, memberId: string) => (call(world, memberId, 'GET') as TravelerProfile[])[0];

test('a member’s own profile follows their account in all that they haven’t saved otherwise', () => {
  const world = new World();
  const account = members(world).find(({ id }) => id === ELI_ID) as Member;
  // Without a date of birth in the account, the form below sends null for something that the
  // account doesn't know either.
  account.dateOfBirth = undefined;

  const { id, type, firstName, lastName, email, phoneNumber } = readOwn(world, ELI_ID) ?? {};
  const person = { firstName, middleName: null, lastName, dateOfBirth: null, gender: 'male', email, phoneNumber };
  const rest = { loyaltyPrograms: [], identityDocuments: [], weight: 170, weightUnit: 'POUNDS' };
  // The form sends all fields back, as a client does, but only the phone number differs from the
  // account.
  call(world, ELI_ID, 'POST', { profileId: id, ...person, phoneNumber: '+12125550199', ...rest });

  // Changes the account after saving: fields that were sent back unchanged must follow it, and the
  // phone number must not.
  Object.assign(account, { dateOfBirth: '2000-07-08', email: 'eli.navarro@zelk.test', phoneNumber: '+12125550100' });
  expect(readOwn(world, ELI_ID)).toMatchObject({
    ...{ type, firstName, weight: 170, dateOfBirth: '2000-07-08', email: 'eli.navarro@zelk.test' },
    phoneNumber: '+12125550199',
  });
});

test('what a booking tells of a saved traveler fills what their profile lacks, and changes nothing in it', () => {
  const world = new World();
  const told = {
    ...{ title: 'mr', gender: 'm', bornOn: '2000-07-08' },
    loyaltyProgrammeAccounts: [{ airlineIataCode: 'UA', accountNumber: 'MP555' }],
    identityDocuments: [{ type: 'known_traveler_number', uniqueIdentifier: 'TT55512K5' }],
  };
  completeProfiles(world, ELI_ID, [{ givenName: 'Eli', familyName: 'Navarro', ...told } as BookingPassenger]);
  // The list has a program for each known airline, so the test looks only for the one that was
  // filled.
  expect(readOwn(world, ELI_ID)).toMatchObject({
    ...{ title: 'mr', gender: 'm', dateOfBirth: '2000-07-08' },
    loyaltyPrograms: expect.arrayContaining([expect.objectContaining({ frequentFlyerNumber: 'MP555' })]),
    identityDocuments: [{ documentType: 'known_traveler_number', uniqueIdentifier: 'TT55512K5' }],
  });

  // The copy is needed because a listed profile shares its nested lists with the stored one.
  // Without it, a change to them would show up in both and go unnoticed.
  const before = structuredClone(readOwn(world, ADA_ID));
  // Ada already has a title, a gender, a UA number and a known traveler number, so nothing told
  // here may replace them.
  completeProfiles(world, ADA_ID, [{ givenName: 'Ada', familyName: 'Moreno', ...told } as BookingPassenger]);
  expect(readOwn(world, ADA_ID)).toEqual(before);
});
