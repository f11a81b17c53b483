/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { homeOf } from '../residence/homes.ts';
import { ADA_ID } from '../start/members.ts';
import { payOverTimeRoutes } from './routes.ts';

test('a partner’s schedule names the same days as the app does, also late in an evening in New York', async () => {
  const now = () => new Date('2027-01-02T02:00:00.000Z');
  const world = new World(now);
  async function post(path: string, body: object) {
    const route = payOverTimeRoutes.find((known) => known.path === path);
    return (await route?.handle({ world, now, memberId: ADA_ID, body } as never)) as { token: string; details: object };
  }
  const { id: unitId, leaseId, residentId } = homeOf(world, ADA_ID) ?? {};
  const { token } = await post('/bnpl/flex/token', { unitId, leaseId, residentId, zelkUserId: ADA_ID });
  const { details } = await post('/flex/plan', { token });
  expect(Object.keys(details)).toEqual(['Jan 1', 'Jan 15']);
});
