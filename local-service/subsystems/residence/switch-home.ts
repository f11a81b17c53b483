import type { ResidentUnit } from '@core/features/residence/types';
import type { World } from '../../kit/world.ts';
import { openRentAccount, parkedRent, rent, rentOf } from '../rent/world.ts';
import { type Home, members } from '../start/members.ts';
import { listingOf } from './buildings.ts';
import { homeOf, homesOf } from './homes.ts';

function addressOf({ lineOne = '', name = '', city = '', state = '', zip = '', ...home }: ResidentUnit): Home {
  const [latitude = 0, longitude = 0] = (home.propertyLatitudeLongitude ?? '').slice(1, -1).split(',').map(Number);
  return { street: lineOne, unit: name, city, state, zipCode: zip, latitude, longitude };
}

/** Each home has its own ledger: the former one is put aside until the member switches back. */
function swapRentAccount(world: World, memberId: string, fromUuid?: string, toUuid?: string) {
  const former = rentOf(world, memberId, world.now());
  const parked = parkedRent(world);
  if (former && fromUuid) parked.push({ memberId, unitUuid: fromUuid, account: former });
  const at = parked.findIndex((entry) => entry.memberId === memberId && entry.unitUuid === toUuid);
  const [kept] = at < 0 ? [] : parked.splice(at, 1);
  rent(world)[memberId] = kept?.account ?? openRentAccount(world.now(), listingOf(toUuid)?.apartment.rentCents);
}

function makeCurrent(world: World, memberId: string, home: ResidentUnit | undefined) {
  const homes = homesOf(world, memberId);
  if (homes.currentUuid === home?.uuid) return;
  swapRentAccount(world, memberId, homes.currentUuid, home?.uuid);
  homes.currentUuid = home?.uuid;
  const member = members(world).find(({ id }) => id === memberId);
  if (member) member.home = home && addressOf(home);
}

/** Adds the home if it is new to the member, and makes it their current one. */
export function connectHome(world: World, memberId: string, home: ResidentUnit) {
  const { connected } = homesOf(world, memberId);
  if (!connected.some(({ uuid }) => uuid === home.uuid)) connected.push(home);
  makeCurrent(world, memberId, home);
}

/** Removing the current home leaves none selected, even if the member has others. */
export function disconnectHome(world: World, memberId: string, unitUuid: string) {
  const homes = homesOf(world, memberId);
  if (homes.currentUuid === unitUuid) makeCurrent(world, memberId, undefined);
  homes.removed.push(...homes.connected.filter(({ uuid }) => uuid === unitUuid));
  homes.connected = homes.connected.filter(({ uuid }) => uuid !== unitUuid);
}

/** Runs `work` with one of the member's homes as the current one, as autopay must. Does nothing for a removed home. */
export function withHome<Result>(world: World, memberId: string, unitUuid: string, work: () => Result) {
  const current = homeOf(world, memberId);
  const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === unitUuid);
  if (!home) return undefined;
  makeCurrent(world, memberId, home);
  try {
    return work();
  } finally {
    makeCurrent(world, memberId, current);
  }
}
