/** @jest-environment node */

import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { runDueAutopays } from '../autopay/run.ts';
import { booksOf } from '../books/balances.ts';
import { messages } from '../identity/messages.ts';
import { suggestPlaces } from '../places/directory.ts';
import { parkedRent, rentOf } from '../rent/world.ts';
import { BEN_ID, DEV_ID, ELI_ID } from '../start/members.ts';
import { LISTINGS, type Listing, toResidentUnit } from './buildings.ts';
import { connectionRoutes } from './connection-routes.ts';
import { homeOf, homesOf } from './homes.ts';
import { removeHome } from './remove-home.ts';
import { connectHome } from './switch-home.ts';
import { redeemUnitCode, sendUnitCode } from './unit-codes.ts';

const listing = LISTINGS.find(({ apartment }) => apartment.name === '3A') as Listing;

test('a code serves only the member who asked for it, and not after five wrong tries', () => {
  const world = new World();
  sendUnitCode(world, ELI_ID, listing, 0);
  const code = messages(world).at(-1)?.code ?? '';
  const redeem = (memberId: string, entered: string) => () =>
    redeemUnitCode(world, memberId, listing.apartment.uuid, entered);
  expect(redeem(BEN_ID, code)).toThrow('expired');
  for (let attempt = 0; attempt < 5; attempt++) expect(redeem(ELI_ID, 'wrong')).toThrow('isn’t right');
  expect(redeem(ELI_ID, code)).toThrow('expired');
});

test('autopay still pays its own home after the member switches to another', () => {
  let now = new Date('2026-03-10T15:00:00Z');
  const world = new World(() => now);
  runDueAutopays(world);
  connectHome(world, BEN_ID, toResidentUnit(listing));
  now = new Date('2026-04-01T20:00:00Z');
  runDueAutopays(world);
  expect(parkedRent(world)[0]?.account.payments[0]).toMatchObject({ isAutoPay: true, amountCents: 1500_00 });
  expect(rentOf(world, BEN_ID, now)?.payments).toEqual([]);
  // As his activity lists it, beside the rent of the other home.
  expect(booksOf(world, BEN_ID).entries.map(({ description }) => description)).toContain('April rent, 12 Harbor Lane');
});

test('homes outside the network come back with their landlords and payments when their addresses are typed again', () => {
  const world = new World();
  const add = connectionRoutes.find(({ path }) => path === '/property/out-of-network-unit');
  const homes = [...homesOf(world, DEV_ID).connected];
  for (const home of homes) {
    removeHome(world, DEV_ID, home.uuid ?? '');
    const [place] = suggestPlaces(world, home.lineOne ?? '');
    expect(place?.city).toMatchObject({ name: home.city, zipCode: home.zip });
    const body = { googlePlaceId: place?.id, unitName: home.name };
    void add?.handle({ world, memberId: DEV_ID, body } as unknown as Exchange<never>);
    expect(homeOf(world, DEV_ID)).toBe(home);
  }
  expect(homes).toHaveLength(2);
});
