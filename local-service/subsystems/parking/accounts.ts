import { randomUUID } from 'node:crypto';
import { decline } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { BEN_ID, CORA_ID, members } from '../start/members.ts';

interface LicensePlate {
  state: string;
  plateNumber: string;
}

interface ParkingAccount {
  /** Stands for the member on the operator's website. */
  token: string;
  licensePlates: LicensePlate[];
}

const newAccount = (...licensePlates: LicensePlate[]): ParkingAccount => ({ token: randomUUID(), licensePlates });

/** By member id. */
export const parkingAccounts = piece(
  'parking-accounts',
  (): Record<string, ParkingAccount> => ({
    [BEN_ID]: newAccount({ state: 'IL', plateNumber: 'FK48210' }, { state: 'IL', plateNumber: 'LAKE12' }),
    [CORA_ID]: newAccount({ state: 'NY', plateNumber: 'KDL7741' }),
  }),
);

const isSame = (one: LicensePlate) => (other: LicensePlate) =>
  one.state === other.state && one.plateNumber === other.plateNumber;

export function linkedAccountsOf(world: World, memberId: string) {
  const account = parkingAccounts(world)[memberId];
  if (!account) return [];
  const phoneNumber = members(world).find(({ id }) => id === memberId)?.phoneNumber;
  const { token, licensePlates } = account;
  return [{ provider: 'METROPOLIS', phoneNumber, licensePlates, manageUrl: `/-/partner/parking/accounts/${token}` }];
}

/** Opens the account with the first car. Registering a car again changes nothing. */
export function registerCar(world: World, memberId: string, plate: LicensePlate) {
  const accounts = parkingAccounts(world);
  const owner = Object.keys(accounts).find((id) => accounts[id]?.licensePlates.some(isSame(plate)));
  if (owner && owner !== memberId) {
    throw decline('LICENSE_PLATE_TAKEN', 'This car is already registered to another parking account.', 409);
  }
  accounts[memberId] ??= newAccount();
  if (!owner) accounts[memberId].licensePlates.push(plate);
}

export const accountByToken = (world: World, token = '') =>
  Object.values(parkingAccounts(world)).find((account) => account.token === token);

export function removeCar({ licensePlates }: ParkingAccount, plate: LicensePlate) {
  const index = licensePlates.findIndex(isSame(plate));
  if (index >= 0) licensePlates.splice(index, 1);
}
