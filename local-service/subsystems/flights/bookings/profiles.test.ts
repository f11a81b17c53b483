/** @jest-environment node */
import type { TravelerProfile } from '@travel/travelers/types';
import type { Exchange } from '../../../kit/types.ts';
import { World } from '../../../kit/world.ts';
import { ELI_ID, type Member, members } from '../../start/members.ts';
import { profileRoutes } from './profiles.ts';

test('a member’s own profile follows their account in all that they haven’t saved otherwise', () => {
  const world = new World();
  const call = (method: string, body?: object) =>
    profileRoutes
      .find((route) => route.method === method)
      ?.handle({ world, memberId: ELI_ID, body, now: world.now } as Partial<Exchange> as Exchange<never>);
  const read = () => (call('GET') as TravelerProfile[])[0] as TravelerProfile;
  const account = members(world).find(({ id }) => id === ELI_ID) as Member;
  account.dateOfBirth = undefined;

  const { id, type, firstName, lastName, email, phoneNumber } = read();
  const person = { firstName, middleName: null, lastName, dateOfBirth: null, gender: 'male', email, phoneNumber };
  const rest = { loyaltyPrograms: [], identityDocuments: [], weight: 170, weightUnit: 'POUNDS' };
  call('POST', { profileId: id, ...person, phoneNumber: '+12125550199', ...rest });

  Object.assign(account, { dateOfBirth: '2000-07-08', email: 'eli.navarro@zelk.test', phoneNumber: '+12125550100' });
  expect(read()).toMatchObject({
    ...{ type, firstName, weight: 170, dateOfBirth: '2000-07-08', email: 'eli.navarro@zelk.test' },
    phoneNumber: '+12125550199',
  });
});
