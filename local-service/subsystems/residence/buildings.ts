import type { ResidentUnit } from '@core/features/residence/types';
import { pictureUrl } from '../pictures/catalog.ts';
import { ADA_HOME, ADA_ID, BEN_ID, CORA_ID, ELI_ID, type Home } from '../start/members.ts';

/** Someone on a lease, as the property's own records have them. */
export interface Tenant {
  firstName: string;
  lastName: string;
  phone?: string;
  email?: string;
  /** The member whose verified contact details match this record. They connect without a code. */
  memberId?: string;
  /** The member whose details match only in part. They see the unit masked and need a code. */
  likelyMemberId?: string;
}

export interface Apartment {
  id: number;
  uuid: string;
  name: string;
  bedrooms: number;
  bathrooms: number;
  squareFeet: number;
  rentCents: number;
  /** The leaseholder first. Empty while the unit is vacant. */
  tenants: Tenant[];
}

/** A partner property. */
export interface Building {
  id: number;
  uuid: string;
  name: string;
  /** Prefix of the property's own unit ids. */
  code: string;
  manager: { id: number; name: string };
  address: Omit<Home, 'unit'>;
  placeId: string;
  timeZone: string;
  acceptsAnyAmount: boolean;
  parameters: NonNullable<ResidentUnit['parameters']>;
  apartments: Apartment[];
}

function apartment(id: number, name: string, bedrooms: number, dollars: number, ...tenants: Tenant[]): Apartment {
  return {
    id,
    uuid: `5e1f7c20-3a64-4b9d-8e52-00000000${id}`,
    name,
    bedrooms,
    bathrooms: Math.max(1, bedrooms - 1),
    squareFeet: 440 + 230 * bedrooms,
    rentCents: dollars * 100,
    tenants,
  };
}

function tenant(name: string, line: string, more?: Partial<Tenant>): Tenant {
  const [firstName = '', lastName = ''] = name.split(' ');
  return { firstName, lastName, phone: `+1${line}`, email: `${firstName.toLowerCase()}@zelk.test`, ...more };
}

const NORTHSIDE_AUTOPAY = {
  CORVANTA_AUTOPAY_ENABLED: { value: true },
  AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true },
  AUTOPAY_PERCENTAGE_SPLIT_ALLOWED: { value: true },
  AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true },
  AUTOPAY_REWARDS_ENABLED: { value: true },
};

/** Ada's building, the only one with amenities and doors that a phone opens. */
export const ALDER_COURT: Building = {
  id: 48,
  uuid: '7a3e9b10-4d5c-4b8f-a2e1-6c0d9f8b3a48',
  name: 'Alder Court',
  code: 'AC',
  manager: { id: 12, name: 'Northside Living' },
  address: ADA_HOME,
  placeId: 'place-alder-court-48',
  timeZone: 'America/New_York',
  acceptsAnyAmount: true,
  parameters: { ...NORTHSIDE_AUTOPAY, QUILLANE_ENABLED: { value: true } },
  apartments: [
    apartment(5011, '1A', 0, 1590, { firstName: 'Walter', lastName: 'Brandt' }),
    apartment(5023, '2C', 1, 1795, tenant('Eli Navarro', '9175550101', { memberId: ELI_ID })),
    apartment(5031, '3A', 1, 1850, tenant('Priya Shah', '7185550131')),
    apartment(5044, '4D', 2, 2090),
    {
      ...apartment(
        5102,
        '5B',
        2,
        2050,
        tenant('Ada Moreno', '2125550148', { memberId: ADA_ID }),
        tenant('Noor Haddad', '6465550172'),
      ),
      uuid: '2f1d3a52-8c49-4f7b-9d6e-0a4b1c7e5f02',
    },
    apartment(5061, '6A', 3, 2840, tenant('Marcus Bell', '3475550119')),
  ],
};

export const HARBOR_LANE: Building = {
  id: 12,
  uuid: '3c5b7d91-0e2f-4a68-b4c3-d9e8f7a61b12',
  name: 'Harbor Lane Lofts',
  code: 'HL',
  manager: { id: 31, name: 'Lakeview Homes' },
  address: {
    street: '12 Harbor Lane',
    city: 'Chicago',
    state: 'IL',
    zipCode: '60614',
    latitude: 41.9227,
    longitude: -87.6533,
  },
  placeId: 'place-harbor-lane-12',
  timeZone: 'America/Chicago',
  acceptsAnyAmount: false,
  parameters: {
    AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true },
    AUTOPAY_PAY_IN_FULL: { value: true },
    AUTOPAY_PAYMENT_DUE_DATE_LIST: { value: '1,2,3,4,5' },
    SERVICE_REQUEST_PICTURES_ALLOWED: { value: false },
  },
  apartments: [
    {
      ...apartment(1203, '2A', 1, 1480, tenant('Ben Okafor', '3125550112', { memberId: BEN_ID })),
      uuid: '91c0d7e4-52ab-4e0a-8f3d-b7a64c1e2d12',
    },
    apartment(1207, '3B', 2, 1920, tenant('Hana Sato', '7735550164')),
  ],
};

export const JUNIPER_HOUSE: Building = {
  id: 214,
  uuid: 'e2b64f07-91ac-4d35-b8f0-3a5c7d19e214',
  name: 'Juniper House',
  code: 'JH',
  manager: ALDER_COURT.manager,
  address: { ...ADA_HOME, street: '214 Juniper Row', latitude: 40.6902, longitude: -73.9852 },
  placeId: 'place-juniper-row-214',
  timeZone: 'America/New_York',
  acceptsAnyAmount: true,
  parameters: NORTHSIDE_AUTOPAY,
  apartments: [
    apartment(
      2133,
      '3C',
      0,
      1425,
      tenant('Ada Moreno', '6465550190', { email: 'amoreno@studio.test', likelyMemberId: ADA_ID }),
    ),
    apartment(2171, '7A', 1, 1960, tenant('Cora Lindqvist', '7185550127', { memberId: CORA_ID })),
    apartment(2182, '8B', 1, 2010),
  ],
};

export const BUILDINGS = [ALDER_COURT, HARBOR_LANE, JUNIPER_HOUSE];

export interface Listing {
  building: Building;
  apartment: Apartment;
}

export const LISTINGS: Listing[] = BUILDINGS.flatMap((building) =>
  building.apartments.map((unit) => ({ building, apartment: unit })),
);

export const listingOf = (unitUuid?: string) => LISTINGS.find((listing) => listing.apartment.uuid === unitUuid);

export const pictureOf = ({ name }: Building) => pictureUrl('home', 'building', name, { width: 720, height: 360 });

export const addressFields = ({ street, unit, city, state, zipCode, latitude, longitude }: Home): ResidentUnit => ({
  name: unit || undefined,
  lineOne: street,
  city,
  state,
  zip: zipCode,
  propertyLatitudeLongitude: `(${latitude},${longitude})`,
});

export function toResidentUnit({ building, apartment: { id, uuid, name } }: Listing): ResidentUnit {
  return {
    ...addressFields({ ...building.address, unit: name }),
    id,
    uuid,
    propertyId: building.id,
    propertyUuid: building.uuid,
    propertyName: building.name,
    propertyMarketingName: building.name,
    propertyImageUrl: pictureOf(building),
    propertyManagerId: building.manager.id,
    propertyManagerName: building.manager.name,
    leaseId: `lease-${id}-2026`,
    residentId: `resident-${id}`,
    residentUuid: `9c4d2e18-7b05-4f6a-a3d1-00000000${id}`,
    residentCode: `r000${id}`,
    tenantCode: `t000${id}`,
    unitExternalId: `${building.code}-${name}`,
    inNetwork: true,
    isMortgage: false,
    platform: 'PORTAL',
    googlePlaceId: building.placeId,
    overPaymentAllowed: building.acceptsAnyAmount,
    underPaymentAllowed: building.acceptsAnyAmount,
    propertyStatus: 'ONBOARDED',
    parameters: structuredClone(building.parameters),
  };
}
