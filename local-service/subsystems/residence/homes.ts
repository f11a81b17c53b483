import type { ResidentUnit } from '@core/features/residence/types';
import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID, type Home, members } from '../start/members.ts';

const addressOf = ({ street, unit, city, state, zipCode, latitude, longitude }: Home): ResidentUnit => ({
  name: unit || undefined,
  lineOne: street,
  city,
  state,
  zip: zipCode,
  propertyLatitudeLongitude: `(${latitude},${longitude})`,
});

function atAlderCourt(home: Home): ResidentUnit {
  return {
    ...addressOf(home),
    id: 5102,
    uuid: '2f1d3a52-8c49-4f7b-9d6e-0a4b1c7e5f02',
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
    googlePlaceId: 'place-alder-court-48',
    overPaymentAllowed: true,
    underPaymentAllowed: true,
    propertyStatus: 'ONBOARDED',
    parameters: {
      CORVANTA_AUTOPAY_ENABLED: { value: true },
      AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true },
      AUTOPAY_PERCENTAGE_SPLIT_ALLOWED: { value: true },
      AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true },
      AUTOPAY_REWARDS_ENABLED: { value: true },
    },
  };
}

function atHarborLane(home: Home): ResidentUnit {
  return {
    ...addressOf(home),
    id: 1203,
    uuid: '91c0d7e4-52ab-4e0a-8f3d-b7a64c1e2d12',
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
    overPaymentAllowed: false,
    underPaymentAllowed: false,
    propertyStatus: 'ONBOARDED',
    parameters: {
      AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true },
      AUTOPAY_PAY_IN_FULL: { value: true },
      AUTOPAY_PAYMENT_DUE_DATE_LIST: { value: '1,2,3,4,5' },
    },
  };
}

function atLindenPlace(home: Home): ResidentUnit {
  return {
    ...addressOf(home),
    id: 2701,
    uuid: '6b8e2c40-1f7a-4d93-9c05-e3a7d5b1f827',
    propertyId: 27,
    propertyUuid: '0d4f6a18-9b2e-4c71-85a3-7f1c9e0b2d27',
    propertyName: home.street,
    inNetwork: false,
    isMortgage: true,
    loanUuid: 'a57c1e93-3d60-4b28-bf14-82e9c6d0a727',
    googlePlaceId: 'place-linden-place-27',
    parameters: {},
  };
}

function atMillStreet(home: Home): ResidentUnit {
  return {
    ...addressOf(home),
    id: 1633,
    uuid: '48f0b6d2-c7e5-4a19-a2b8-5d3e1f9c0163',
    propertyId: 163,
    propertyUuid: 'b19d7e35-6a80-4f42-9e67-c0a4f8d2e163',
    propertyName: home.street,
    propertyManagerName: 'Rosa Petrakis',
    inNetwork: false,
    isMortgage: false,
    googlePlaceId: 'place-mill-street-163',
    parameters: {},
  };
}

const MAKERS: Record<string, (home: Home) => ResidentUnit> = {
  [ADA_ID]: atAlderCourt,
  [BEN_ID]: atHarborLane,
  [CORA_ID]: atLindenPlace,
  [DEV_ID]: atMillStreet,
};

/** The current home of each member, by member id. A member who has just joined has none yet. */
export const homes = piece('homes', () => new Map<string, ResidentUnit>());

export function homeOf(world: Parameters<typeof homes>[0], memberId: string): ResidentUnit | undefined {
  const known = homes(world).get(memberId);
  if (known) return known;
  const member = members(world).find(({ id }) => id === memberId);
  const make = MAKERS[memberId];
  if (!member?.home || !make) return undefined;
  const home = make(member.home);
  homes(world).set(memberId, home);
  return home;
}
