import { HOME_COUNTRY } from '@core/services/format/countries';
import { createEmptyPassengersInfo, type PassengerInfo } from '@travel/flights/checkout/passengers';
import { nonstop, offer } from '@travel/flights/fixtures';
import type { IdentityDocumentType } from '@travel/travelers/enums';
import { getFormForSavedLoyaltyPrograms } from '@travel/travelers/loyalty-programs';
import { getPlaceInParty } from '@travel/travelers/state';
import type { TravelerProfile } from '@travel/travelers/types';
import { getRuleError } from '@travel/travelers/validation/rule';
import {
  createPassengerSchema,
  getPassengerFieldSchema,
  getPassengerFields,
  getPassengerInitialValues,
  getValuesFromProfile,
  isPassengerComplete,
} from './form-rules';
import { fitToOffer } from './use-passenger-entries';
import { buildProfileUpdate, createProfileSchema } from './use-profile-save';

const ada: TravelerProfile = {
  id: 'a',
  firstName: 'Ada',
  lastName: 'Moreno',
  dateOfBirth: '1991-04-17',
  title: 'ms',
  gender: 'female',
  phoneNumber: '+12125550148',
  weight: 140,
  weightUnit: 'POUNDS',
  loyaltyPrograms: [
    { id: 'lp1', airlineIataCode: 'UA', frequentFlyerNumber: 'MP482910' },
    { id: 'lp2', airlineIataCode: 'DL', frequentFlyerNumber: null },
  ],
  identityDocuments: [
    { documentType: 'passport', uniqueIdentifier: 'X48210937', issuingCountryCode: 'US', expiresOn: '2031-05-20' },
    { documentType: 'known_traveler_number', uniqueIdentifier: 'TT98124K', issuingCountryCode: 'US' },
    { documentType: 'passenger_redress_number', uniqueIdentifier: '1234567', issuingCountryCode: 'US' },
  ],
};
const united = [{ id: 'UA', label: 'United' }];

test('only the first adult starts with the member’s details, and what was entered wins', () => {
  const member = { firstName: 'Ada', email: 'ada@zelk.test', dateOfBirth: '1991-04-17' };
  const primary = { isPrimaryAdult: true, preFillWithZelkUserInfo: true, member };
  expect(getPassengerInitialValues(primary)).toMatchObject({ firstName: 'Ada', dateOfBirth: '04/17/1991' });
  expect(getPassengerInitialValues(primary).passportCountry).toBeUndefined();
  expect(getPassengerInitialValues({ member })).toMatchObject({ firstName: '', passportCountry: HOME_COUNTRY });
  const entered = { firstName: 'Grace', email: '' };
  expect(getPassengerInitialValues({ ...primary, currentPassengerData: entered })).toMatchObject({
    firstName: 'Grace',
    email: 'ada@zelk.test',
  });
});

test('a name on file with a period is one that the form takes', () => {
  const { firstName, lastName } = getValuesFromProfile(
    { id: 'c', firstName: 'J.R.', lastName: 'St. John, Jr.' },
    { programOptions: [], isPassportRequired: false },
  );
  expect([firstName, lastName]).toEqual(['J R', 'St John Jr']);
});

test('a second traveler leaves no number of the first in the form', () => {
  const target = { programOptions: united, isPassportRequired: true };
  const first = getValuesFromProfile(ada, target);
  expect(first).toMatchObject({
    loyaltyNumber: 'MP482910',
    knownTravelerNumber: 'TT98124K',
    redressNumber: '1234567',
    passportNumber: 'X48210937',
    passportExpirationDate: '05/20/2031',
  });
  const second = { ...first, ...getValuesFromProfile({ id: 'b', firstName: 'Jonah', lastName: 'Reyes' }, target) };
  expect(JSON.stringify(second)).not.toMatch(/MP482910|TT98124K|1234567|X48210937|2031/);
  expect(getValuesFromProfile(ada, { ...target, isPassportRequired: false }).passportNumber).toBe('');
});

test.each([
  ['phoneNumber', '+1 (212) 555-0148', undefined],
  ['phoneNumber', '', undefined],
  ['phoneNumber', '112 555 0148', 'Invalid phone number'],
  ['phoneNumber', '+44 20 7946 0958', undefined],
  ['weight', '0', 'Weight must be at least 1'],
  ['weight', '70.5', 'Weight must be a whole number'],
  ['dateOfBirth', '01/05/2090', 'Please enter a valid date of birth (mm/dd/yyyy)'],
])('%s %s is answered with %s', (fieldKey, value, message) => {
  expect(getRuleError(getPassengerFieldSchema({ fieldKey }, {}), value)).toBe(message);
});

test('a passport is mandatory only where the trip needs one, and nothing is in the editor', () => {
  const field = { fieldKey: 'passportNumber', fieldName: 'Passport number', isRequired: true };
  const trip = { offer: offer([nonstop('JFK-HND', '2026-03-05T09:05:00')]) };
  const errorFor = (input: object) => getRuleError(getPassengerFieldSchema(field, input), '');
  expect(errorFor(trip)).toBeUndefined();
  expect(errorFor({ ...trip, isPassportRequired: true })).toBe('Passport number is required');
  expect(errorFor({ savedTravelerProfile: ada, isPassportRequired: true })).toBeUndefined();
});

test('details that were entered for one flight are checked again for another', () => {
  const passengers = [{ id: 'p1', type: 'child' as const }];
  const trip = (day: string, isAbroad = false, route = 'JFK-HND') => ({
    ...offer([nonstop(route, `${day}T09:05:00`)]),
    passengers,
    passengerIdentityDocumentsRequired: isAbroad,
  });
  const child = createEmptyPassengersInfo(passengers).p1 as PassengerInfo;
  const values = { firstName: 'Mia', lastName: 'Reyes', gender: 'female', title: { id: 'miss', label: 'Miss' } };
  const entry = { ...child, ...values, dateOfBirth: '06/15/2014', route: 'New York to Tokyo' };
  expect(isPassengerComplete(undefined, child, trip('2026-03-05'))).toBe(false);
  expect(isPassengerComplete(entry, child, trip('2026-03-05'))).toBe(true);
  expect(isPassengerComplete(entry, child, trip('2026-07-05'))).toBe(false);
  expect(isPassengerComplete(entry, child, trip('2026-03-05', true))).toBe(false);
  expect(isPassengerComplete(entry, child, trip('2026-03-05', false, 'JFK-LAX'))).toBe(false);
});

test('screening numbers are asked of adults, if the airline takes them', () => {
  const passengers = [
    { id: 'a', type: 'adult' as const },
    { id: 'c', type: 'child' as const },
  ];
  const { a, c } = createEmptyPassengersInfo(passengers) as Record<'a' | 'c', PassengerInfo>;
  const trip = offer([nonstop('JFK-LAX', '2026-03-05T09:05:00')]);
  const keysOf = (passenger: PassengerInfo, documents: IdentityDocumentType[]) =>
    getPassengerFields(passenger, { ...trip, supportedPassengerIdentityDocumentTypes: documents })
      .map(({ fieldKey }) => fieldKey)
      .filter((key) => key.endsWith('Number') && key !== 'phoneNumber');
  expect(keysOf(a, ['known_traveler_number'])).toEqual(['loyaltyNumber', 'knownTravelerNumber']);
  expect(keysOf(c, ['known_traveler_number'])).toEqual(['loyaltyNumber']);
});

test('the editor saves every change, and the birth date as a calendar date', () => {
  const values = {
    ...getPassengerInitialValues({ savedTravelerProfile: ada }),
    weight: '150',
    weightUnit: { id: 'POUNDS', label: 'lb' },
    knownTravelerNumber: '',
    redressNumber: '1234567',
  };
  const update = buildProfileUpdate(ada, values, { loyaltyProgram_UA: '', loyaltyProgram_DL: '900123' });
  expect(update).toMatchObject({ dateOfBirth: '1991-04-17', weight: 150, phoneNumber: '+12125550148' });
  expect(update.loyaltyPrograms.map(({ id, frequentFlyerNumber }) => [id, frequentFlyerNumber])).toEqual([
    ['lp1', ''],
    ['lp2', '900123'],
  ]);
  expect(
    update.identityDocuments.map(({ documentType, uniqueIdentifier }) => [documentType, uniqueIdentifier]),
  ).toEqual([['known_traveler_number', '']]);
});

test('what can’t be entered anymore stays as it was saved', () => {
  const [passport] = ada.identityDocuments ?? [];
  const profile = {
    ...ada,
    gender: 'unspecified',
    loyaltyPrograms: [
      { id: 'lp1', frequentFlyerNumber: '1111' },
      { id: 'lp2', frequentFlyerNumber: '2222' },
    ],
    identityDocuments: passport && [{ ...passport, expiresOn: '2020-05-20' }],
  };
  const saved = getPassengerInitialValues({ savedTravelerProfile: profile });
  const errorsOf = (changes: object) =>
    createProfileSchema(profile, saved)
      .safeParse({ ...saved, ...changes })
      .error?.issues.map(({ path }) => path[0]);
  expect(errorsOf({ phoneNumber: '+1 (212) 555-0199' })).toBeUndefined();
  expect(errorsOf({ phoneNumber: '555' })).toEqual(['phoneNumber']);
  expect(errorsOf({ passportNumber: 'X99999999' })).toContain('passportExpirationDate');
  const withoutCountry = { passportCountry: undefined };
  expect(errorsOf({ passportNumber: 'X99999999', ...withoutCountry })).toContain('passportCountry');
  expect(errorsOf({ phoneNumber: '+1 (212) 555-0199', ...withoutCountry })).toContain('passportCountry');

  const numbers = getFormForSavedLoyaltyPrograms(profile.loyaltyPrograms).map((field) => [
    field.fieldKey,
    field.defaultValue,
  ]);
  expect(buildProfileUpdate(profile, saved, Object.fromEntries(numbers))).toMatchObject({
    gender: 'unspecified',
    loyaltyPrograms: [],
    identityDocuments: [],
  });
});

test('a frequent flyer number needs its program where an airline takes several', () => {
  const [passenger] = Object.values(createEmptyPassengersInfo([{ id: 'a', type: 'adult' }])) as [PassengerInfo];
  const errorsFor = (supportedLoyaltyProgrammes: string[]) =>
    createPassengerSchema(passenger, {
      ...offer([nonstop('JFK-LAX', '2026-03-05T09:05:00')]),
      supportedLoyaltyProgrammes,
    })
      .safeParse({ ...getPassengerInitialValues({ savedTravelerProfile: ada }), loyaltyNumber: 'MP482910' })
      .error?.issues.map(({ path }) => path[0]);
  expect(errorsFor(['UA'])).not.toContain('loyaltyProgram');
  expect(errorsFor(['UA', 'LH'])).toContain('loyaltyProgram');
});

test('what was typed for another flight stays only as far as it fits this one', () => {
  const delta = {
    loyaltyProgram: { id: 'DL', label: 'Delta' },
    loyaltyNumber: '12345678',
    knownTravelerNumber: 'TT98124K',
  };
  const supportedPassengerIdentityDocumentTypes: IdentityDocumentType[] = ['known_traveler_number'];
  // Each search gives the passengers new ids.
  const earlier = Object.values(
    createEmptyPassengersInfo([
      { id: 'earlier-1', type: 'adult' },
      { id: 'earlier-2', type: 'adult' },
    ]),
  );
  const entries = Object.fromEntries(earlier.map((entry) => [getPlaceInParty(entry), { ...entry, ...delta }]));
  const passengers = [
    { id: 'ada', type: 'adult' as const },
    { id: 'second', type: 'child' as const },
  ];
  const airline = { passengers, supportedPassengerIdentityDocumentTypes };
  const fitted = fitToOffer(entries, { ...airline, supportedLoyaltyProgrammes: ['DL', 'AF'] });
  expect(Object.keys(fitted)).toEqual(['ada']);
  expect(fitted.ada).toMatchObject({ id: 'ada', ...delta });
  const { loyaltyNumber, knownTravelerNumber } = fitToOffer(entries, { passengers }).ada ?? {};
  expect([loyaltyNumber, knownTravelerNumber]).toEqual([undefined, undefined]);
});
