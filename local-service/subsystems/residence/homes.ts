import type { ResidentUnit } from '@core/features/residence/types';
import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, type Member, members } from '../start/members.ts';

const coordinates = ({ home }: Member) => `(${home.latitude},${home.longitude})`;

function atAlderCourt(member: Member): ResidentUnit {
  const { street, unit, city, state, zipCode } = member.home;
  return {
    id: 5102,
    uuid: '2f1d3a52-8c49-4f7b-9d6e-0a4b1c7e5f02',
    name: unit,
    propertyId: 48,
    propertyUuid: '7a3e9b10-4d5c-4b8f-a2e1-6c0d9f8b3a48',
    propertyName: 'Alder Court',
    propertyMarketingName: 'Alder Court',
    propertyManagerId: 12,
    propertyManagerName: 'Northside Living',
    leaseId: 'lease-5102-2026',
    residentId: 'resident-5102',
    residentCode: 'r0005102',
    tenantCode: 't0005102',
    unitExternalId: 'AC-5B',
    inNetwork: true,
    isMortgage: false,
    platform: 'PORTAL',
    lineOne: street,
    city,
    state,
    zip: zipCode,
    googlePlaceId: 'place-alder-court-48',
    propertyLatitudeLongitude: coordinates(member),
    overPaymentAllowed: true,
    underPaymentAllowed: true,
    propertyStatus: 'ONBOARDED',
    parameters: {},
  };
}

function atHarborLane(member: Member): ResidentUnit {
  const { street, unit, city, state, zipCode } = member.home;
  return {
    id: 1203,
    uuid: '91c0d7e4-52ab-4e0a-8f3d-b7a64c1e2d12',
    name: unit,
    propertyId: 12,
    propertyUuid: '3c5b7d91-0e2f-4a68-b4c3-d9e8f7a61b12',
    propertyName: 'Harbor Lane Lofts',
    propertyManagerId: 31,
    propertyManagerName: 'Lakeview Homes',
    leaseId: 'lease-1203-2026',
    residentId: 'resident-1203',
    residentCode: 'r0001203',
    tenantCode: 't0001203',
    unitExternalId: 'HL-2A',
    inNetwork: true,
    isMortgage: false,
    platform: 'PORTAL',
    lineOne: street,
    city,
    state,
    zip: zipCode,
    propertyLatitudeLongitude: coordinates(member),
    overPaymentAllowed: false,
    underPaymentAllowed: false,
    propertyStatus: 'ONBOARDED',
    parameters: {},
  };
}

const MAKERS: Record<string, (member: Member) => ResidentUnit> = { [ADA_ID]: atAlderCourt, [BEN_ID]: atHarborLane };

/** The current home of each member, by member id. A member who has just joined has none yet. */
export const homes = piece('homes', () => new Map<string, ResidentUnit>());

export function homeOf(world: Parameters<typeof homes>[0], memberId: string): ResidentUnit | undefined {
  const known = homes(world).get(memberId);
  if (known) return known;
  const member = members(world).find(({ id }) => id === memberId);
  const make = MAKERS[memberId];
  if (!member || !make) return undefined;
  const home = make(member);
  homes(world).set(memberId, home);
  return home;
}
