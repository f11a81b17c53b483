import { piece } from '../../kit/world.ts';

/** A person who has an account. What else is known of them is kept by the subsystem that it belongs to. */
export interface Member {
  id: string;
  email: string;
  password: string;
  firstName: string;
  lastName: string;
  /** E.164. */
  phoneNumber: string;
  /** YYYY-MM-DD */
  dateOfBirth: string;
  accountCreatedOn: string;
  home: Home;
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

/** Signed in by `npm start`, by pictures of screens and by most journeys. */
export const ADA_ID = '5d0c6c1e-6f0b-4a53-9f5e-2f6a0a7d4b01';
/** The next member on the same phone: nothing of Ada's may be left when he signs in. */
export const BEN_ID = '8b7f2d94-31c6-4f0e-8a52-7c1e9b3d6a02';

export const members = piece('members', (): Member[] => [
  {
    id: ADA_ID,
    email: 'ada@zelk.test',
    password: 'alder-court-48',
    firstName: 'Ada',
    lastName: 'Moreno',
    phoneNumber: '+12125550148',
    dateOfBirth: '1991-04-17',
    accountCreatedOn: '2023-02-06T15:20:00.000Z',
    home: {
      street: '48 Alder Court',
      unit: '5B',
      city: 'Brooklyn',
      state: 'NY',
      zipCode: '11201',
      latitude: 40.6943,
      longitude: -73.9903,
    },
  },
  {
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
]);
