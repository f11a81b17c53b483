/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { linkedAccountsOf, parkingAccounts, registerCar, removeCar } from './accounts.ts';

test('a car belongs to one account, is registered once, and can move after it was removed', () => {
  const world = new World();
  const car = { state: 'IL', plateNumber: 'LAKE12' };
  expect(linkedAccountsOf(world, ADA_ID)).toEqual([]);
  expect(() => registerCar(world, ADA_ID, car)).toThrow('already registered');
  expect(linkedAccountsOf(world, ADA_ID)).toEqual([]);

  const bens = parkingAccounts(world)[BEN_ID];
  if (bens) removeCar(bens, car);
  registerCar(world, ADA_ID, car);
  // The first response was lost.
  registerCar(world, ADA_ID, { ...car });
  expect(linkedAccountsOf(world, ADA_ID)).toMatchObject([{ licensePlates: [car] }]);
});
