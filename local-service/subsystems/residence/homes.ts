import type { ResidentUnit } from '@core/features/residence/types';
import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { CORA_ID, DEMO_MEMBERS, DEV_ID, ELI_ID, type Home } from '../start/members.ts';
import { addressFields, LISTINGS, listingOf, toResidentUnit } from './buildings.ts';

export const outOfNetworkFields = (home: Home): ResidentUnit => ({
  ...addressFields(home),
  propertyName: home.street,
  propertyImageUrl: pictureUrl('home', home.unit ? 'building' : 'house', home.street, { width: 720, height: 360 }),
  inNetwork: false,
  isMortgage: false,
  parameters: {},
});

/** Cora's home and the loan for it. */
export const LINDEN_PLACE = {
  uuid: '6b8e2c40-1f7a-4d93-9c05-e3a7d5b1f827',
  loanUuid: 'a57c1e93-3d60-4b28-bf14-82e9c6d0a727',
};

const atLindenPlace = (home: Home): ResidentUnit => ({
  ...outOfNetworkFields(home),
  ...LINDEN_PLACE,
  id: 2701,
  propertyId: 27,
  propertyUuid: '0d4f6a18-9b2e-4c71-85a3-7f1c9e0b2d27',
  isMortgage: true,
  googlePlaceId: 'place-linden-place-27',
});

const atMillStreet = (home: Home): ResidentUnit => ({
  ...outOfNetworkFields(home),
  id: 1633,
  uuid: '48f0b6d2-c7e5-4a19-a2b8-5d3e1f9c0163',
  propertyId: 163,
  propertyUuid: 'b19d7e35-6a80-4f42-9e67-c0a4f8d2e163',
  propertyManagerName: 'Rosa Petrakis',
  propertyManagerPaymentMethod: 'PHYSICAL_CHECK',
  landlord: {
    name: 'Rosa Petrakis',
    checkMemo: 'Rent, 163 Mill Street 3R',
    address: { lineOne: '163 Mill Street', lineTwo: '1F', city: 'Brooklyn', state: 'NY', zip: '11201' },
  },
  googlePlaceId: 'place-mill-street-163',
});

export const BIRCH_HOLLOW_UUID = '9c3e7a51-2d84-4f6b-b0a9-6e5f1d8c3009';

/** A cabin whose lender is outside the network. */
export const BIRCH_HOLLOW: Home = {
  street: '9 Birch Hollow Road',
  unit: '',
  city: 'Kingston',
  state: 'NY',
  zipCode: '12401',
  latitude: 41.9412,
  longitude: -74.0318,
};

const atBirchHollow = (): ResidentUnit => ({
  ...outOfNetworkFields(BIRCH_HOLLOW),
  id: 901,
  uuid: BIRCH_HOLLOW_UUID,
  propertyId: 909,
  propertyUuid: '5a1d8f26-7c39-4e0b-93d4-b8e2c6f0a909',
  googlePlaceId: 'place-birch-hollow-road-9',
});

const OUT_OF_NETWORK: Record<string, (home: Home) => ResidentUnit> = {
  [CORA_ID]: atLindenPlace,
  [DEV_ID]: atMillStreet,
};

/** The partner units whose records match the member's contact details. */
export const listingsMatching = (memberId: string) =>
  LISTINGS.filter(({ apartment }) => apartment.tenants.some((tenant) => tenant.memberId === memberId));

export interface MemberHomes {
  connected: ResidentUnit[];
  /** What belongs to one, such as its payments, comes back with it. */
  removed: ResidentUnit[];
  currentUuid?: string;
}

function seedHomes(memberId: string): MemberHomes {
  // Eli has a lease, but he hasn't connected it yet.
  if (memberId === ELI_ID) return { connected: [], removed: [] };
  const address = DEMO_MEMBERS.find(({ id }) => id === memberId)?.home;
  const own = address && OUT_OF_NETWORK[memberId]?.(address);
  const connected = [...(own ? [own] : []), ...listingsMatching(memberId).map(toResidentUnit)];
  if (memberId === DEV_ID) connected.push(atBirchHollow());
  return { connected, removed: [], currentUuid: connected[0]?.uuid };
}

/** The home that a demo member starts out in. */
export const firstHomeUuidOf = (memberId: string) => seedHomes(memberId).currentUuid;

const homes = piece('homes', (): Record<string, MemberHomes> => ({}));

export function homesOf(world: World, memberId: string): MemberHomes {
  const all = homes(world);
  all[memberId] ??= seedHomes(memberId);
  return all[memberId];
}

/** The member's current home. */
export function homeOf(world: World, memberId: string): ResidentUnit | undefined {
  const { connected, currentUuid } = homesOf(world, memberId);
  return connected.find(({ uuid }) => uuid === currentUuid);
}

/**
 * For the routes of resident services: the member's current home, with its building and apartment. Refuses a member
 * outside the network, and a `:propertyUuid` or `:residentUuid` in the path that isn't theirs.
 */
export function requireResident({ world, memberId, params }: Pick<Exchange, 'world' | 'memberId' | 'params'>) {
  const home = homeOf(world, memberId);
  const listing = listingOf(home?.uuid);
  const { propertyUuid = home?.propertyUuid, residentUuid = home?.residentUuid } = params;
  if (!home || !listing || propertyUuid !== home.propertyUuid || residentUuid !== home.residentUuid) {
    throw refuse({ status: 403, code: 'NOT_A_RESIDENT' });
  }
  return { home, ...listing };
}
