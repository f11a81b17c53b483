import { DAY_MS } from '../../kit/clock.ts';
import { piece } from '../../kit/world.ts';

/** A member's account. Each subsystem keeps its own records about them, by `id`. */
export interface Member {
  id: string;
  email: string;
  password: string;
  firstName: string;
  lastName: string;
  /** E.164. */
  phoneNumber: string;
  /** YYYY-MM-DD. Absent after the sign-up, which doesn't ask for it. */
  dateOfBirth?: string;
  accountCreatedOn: string;
  /** The referral code of the friend whose link they joined with. */
  invitedWith?: string;
  /** Absent until the member adds a home. */
  home?: Home;
}

export interface Home {
  street: string;
  unit: string;
  city: string;
  state: string;
  zipCode: string;
  latitude: number;
  longitude: number;
}

/** The default member of `npm start`, screenshots and most journeys. */
export const ADA_ID = '5d0c6c1e-6f0b-4a53-9f5e-2f6a0a7d4b01';
/** Journeys sign him in after Ada, to check that nothing of hers is left on the device. */
export const BEN_ID = '8b7f2d94-31c6-4f0e-8a52-7c1e9b3d6a02';
export const CORA_ID = 'c41a9e07-52d8-4b6c-b3f1-0e8d7a5c2f03';
export const DEV_ID = 'd92e5b38-7a14-4c90-a6d2-4f1b8c0e9a04';
export const ELI_ID = 'e63f8a52-0b9d-47e1-8c45-9a2d6e7b1c05';

export interface DemoMember extends Omit<Member, 'accountCreatedOn'> {
  /** Short name for command lines and URLs. */
  key: string;
  /** What this member is good for trying, in one line. */
  description: string;
  /** Absent for a member who joined yesterday, by the service's clock. */
  accountCreatedOn?: string;
}

const BROOKLYN = { city: 'Brooklyn', state: 'NY', zipCode: '11201' };

export const ADA_HOME: Home = {
  ...BROOKLYN,
  street: '48 Alder Court',
  unit: '5B',
  latitude: 40.6943,
  longitude: -73.9903,
};

/** The members every world starts with. */
export const DEMO_MEMBERS: readonly DemoMember[] = [
  {
    key: 'ada',
    description: 'Rents in the network, with the Zelk Card and Silver status',
    id: ADA_ID,
    email: 'ada@zelk.test',
    password: 'alder-court-48',
    firstName: 'Ada',
    lastName: 'Moreno',
    phoneNumber: '+12125550148',
    dateOfBirth: '1991-04-17',
    accountCreatedOn: '2023-02-06T15:20:00.000Z',
    home: ADA_HOME,
  },
  {
    key: 'ben',
    description: 'Rents in Chicago, on autopay, from a property with strict payment rules',
    id: BEN_ID,
    email: 'ben@zelk.test',
    password: 'harbor-lane-12',
    firstName: 'Ben',
    lastName: 'Okafor',
    phoneNumber: '+13125550112',
    dateOfBirth: '1987-11-02',
    accountCreatedOn: '2024-08-19T18:05:00.000Z',
    home: {
      street: '12 Harbor Lane',
      unit: '2A',
      city: 'Chicago',
      state: 'IL',
      zipCode: '60614',
      latitude: 41.9227,
      longitude: -87.6533,
    },
  },
  {
    key: 'cora',
    description: 'Owns her home, with a mortgage, the Zelk Card and Gold status',
    id: CORA_ID,
    email: 'cora@zelk.test',
    password: 'linden-place-27',
    firstName: 'Cora',
    lastName: 'Lindqvist',
    phoneNumber: '+17185550127',
    dateOfBirth: '1982-09-23',
    accountCreatedOn: '2022-10-11T13:45:00.000Z',
    home: { ...BROOKLYN, street: '27 Linden Place', unit: '', latitude: 40.6918, longitude: -73.9931 },
  },
  {
    key: 'dev',
    description: 'Pays a landlord and a lender outside the network, with the Morvane card and its lounges',
    id: DEV_ID,
    email: 'dev@zelk.test',
    password: 'mill-street-163',
    firstName: 'Dev',
    lastName: 'Raman',
    phoneNumber: '+13475550163',
    dateOfBirth: '1996-01-29',
    accountCreatedOn: '2025-06-03T22:10:00.000Z',
    home: { ...BROOKLYN, street: '163 Mill Street', unit: '3R', latitude: 40.6961, longitude: -73.9868 },
  },
  {
    key: 'eli',
    description: 'Just joined, with no home, no card and no points',
    id: ELI_ID,
    email: 'eli@zelk.test',
    password: 'just-joined-01',
    firstName: 'Eli',
    lastName: 'Navarro',
    phoneNumber: '+19175550101',
    dateOfBirth: '2000-07-08',
  },
];

export const members = piece('members', (world): Member[] => {
  const yesterday = new Date(world.now().getTime() - DAY_MS).toISOString();
  return DEMO_MEMBERS.map(({ key, description, ...member }) => ({
    accountCreatedOn: yesterday,
    ...structuredClone(member),
  }));
});
