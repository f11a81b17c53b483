import { getSimpleDateString } from './form-dates';
import { filterPassengerFields } from './form-options';
import { getPassportFormInfo, getUpdatedIdentityDocuments } from './identity-documents';
import {
  getChangedLoyaltyPrograms,
  getEditedLoyaltyPrograms,
  getTravelerProfileLoyaltyProgram,
  getUpdatedLoyaltyPrograms,
  LOYALTY_PROGRAM_PREFIX,
} from './loyalty-programs';
import { findDuplicatePassengerIndices, sanitizeInput } from './names';
import { formatPhoneNumberForSave, formatPhoneNumberWithUSCode, getTravelerProfilePhoneNumber } from './phone';
import { createTravelerProfileInitialValues } from './profiles';
import { getPassengerTravelerDetails } from './traveler-details';
import type { BookingPassenger, SavedLoyaltyProgram } from './types';

test.each([
  [new Date(1990, 4, 4), '1990-05-04'],
  [new Date(1990, 4, 4, 23, 59), '1990-05-04'],
  ['1990-05-04', '1990-05-04'],
  ['1990-05-04T00:00:00.000Z', '1990-05-04'],
  ['5/4/1990', '1990-05-04'],
  ['02/30/1990', null],
  [new Date(Number.NaN), null],
])('%p is stored as %s', (date, stored) => {
  expect(getSimpleDateString(date)).toBe(stored);
});

test.each([
  ['', '+1'],
  ['+1', '+1 '],
  ['+1415', '+1 415'],
  ['41555', '+1 (415) 55'],
  ['415555267199', '+1 (415) 555-2671'],
])('"%s" is shown as "%s" while typing', (typed, shown) => {
  expect(formatPhoneNumberWithUSCode(typed)).toBe(shown);
});

test.each([
  ['+14155552671', '+1 (415) 555-2671'],
  ['+442079460958', '+44 20 7946 0958'],
  ['', ''],
])('the saved phone "%s" is shown as "%s" and saved unchanged', (saved, shown) => {
  expect(getTravelerProfilePhoneNumber(saved)).toBe(shown);
  expect(formatPhoneNumberForSave(shown)).toBe(saved);
});

test('names that would read the same on a ticket are duplicates', () => {
  const passengers = [
    { firstName: 'José', lastName: 'O’Neil' },
    { firstName: 'Jose', middleName: 'Luis', lastName: 'ONeil' },
    { firstName: ' JOSE', middleName: '', lastName: "O'Neil" },
    {},
    {},
  ];
  expect([...findDuplicatePassengerIndices(passengers)]).toEqual([0, 2]);
  expect(sanitizeInput(' Mary\u200b\t O’Neil <')).toBe("Mary O'Neil");
});

test('two travelers who differ by their middle name do so on the booking, too', () => {
  const traveler = { id: 'p', type: 'adult', givenName: 'John', familyName: 'Cole' };
  const nameOf = (middleName: string | null) =>
    getPassengerTravelerDetails({ ...traveler, middleName } as BookingPassenger, null, null).Adult;
  expect(['Ray', 'Lee', null].map(nameOf)).toEqual(['John Ray Cole', 'John Lee Cole', 'John Cole']);
});

test('a passenger sees only the fields that apply, a profile all for its age', () => {
  const fields = [
    { fieldKey: 'email', primaryOnly: true },
    { fieldKey: 'title', adultOnly: true },
    { fieldKey: 'redressNumber' },
    { fieldKey: 'knownTravelerNumber' },
  ];
  const keys = (options: Omit<Parameters<typeof filterPassengerFields>[0], 'fields'>) =>
    filterPassengerFields({ fields, ...options }).map(({ fieldKey }) => fieldKey);
  expect(keys({ isAdult: true, isPrimary: true })).toEqual(['email', 'title']);
  expect(keys({ isAdult: false, supportedIdentityDocs: ['known_traveler_number'] })).toEqual(['knownTravelerNumber']);
  expect(keys({ isAdult: false, isForTravelerProfile: true })).toEqual([
    'email',
    'redressNumber',
    'knownTravelerNumber',
  ]);
});

test("a profile's form has defaults, labeled programs and the last of each document", () => {
  const { empty } = createTravelerProfileInitialValues({ id: 'empty' });
  expect(empty).toMatchObject({
    title: 'mr',
    gender: 'male',
    passportCountry: 'US',
    passportNumber: '',
    loyaltyPrograms: [],
  });
  expect(empty).not.toHaveProperty('redressNumber');

  const { full } = createTravelerProfileInitialValues({
    id: 'full',
    loyaltyPrograms: [
      { id: '1', airlineName: 'DL Air', name: 'Miles' },
      { id: '2', name: 'Club' },
      { id: '3', airlineIataCode: 'UA' },
      { id: '4' },
    ],
    identityDocuments: [
      { documentType: 'passport', uniqueIdentifier: 'OLD123', issuingCountryCode: 'DE', expiresOn: '2027-01-01' },
      { documentType: 'passport', uniqueIdentifier: 'NEW123' },
      { documentType: 'passenger_redress_number', uniqueIdentifier: '1234567' },
    ],
  });
  expect(full).toMatchObject({
    passportNumber: 'NEW123',
    passportCountry: '',
    passportExpirationDate: '',
    redressNumber: '1234567',
  });
  expect(full?.loyaltyPrograms.map(({ airlineLabel }) => airlineLabel)).toEqual([
    'DL Air Miles',
    'Club',
    'Airline UA',
    'Unknown Program',
  ]);
});

describe('frequent flyer numbers', () => {
  const saved = Object.entries({ AA: 'same', DL: 'old', UA: 'cleared', AF: null, KL: 'untouched' }).map(
    ([code, frequentFlyerNumber]) => ({ id: `id-${code}`, airlineIataCode: code, frequentFlyerNumber }),
  );
  const values = Object.fromEntries(
    Object.entries({ AA: 'same', DL: 'new', UA: '', AF: 'first', BA: 'added' }).map(([code, number]) => [
      `${LOYALTY_PROGRAM_PREFIX}${code}`,
      number,
    ]),
  );
  const list = (programs: SavedLoyaltyProgram[]) =>
    programs.map(({ id, frequentFlyerNumber }) => `${id}=${frequentFlyerNumber}`);

  test('each list of changes holds its own kinds of edit', () => {
    expect(list(getUpdatedLoyaltyPrograms(saved, values))).toEqual(['id-DL=new']);
    expect(list(getEditedLoyaltyPrograms(saved, values))).toEqual(['id-DL=new', 'id-UA=', 'id-AF=first']);
    expect(list(getChangedLoyaltyPrograms({ ...values, firstName: 'Ada' }, saved))).toEqual([
      'id-DL=new',
      'id-AF=first',
      '=added',
    ]);
  });

  test('the first option with a saved number is filled in', () => {
    expect(getTravelerProfileLoyaltyProgram([{ id: 'AF' }, { id: 'KL' }, { id: 'AA' }], saved)).toEqual({
      programOption: { id: 'KL' },
      programNumber: 'untouched',
    });
  });
});

test('only changed documents are sent, with the fields that the service added', () => {
  const passport = {
    id: 'doc1',
    documentType: 'passport',
    uniqueIdentifier: 'X1234567',
    issuingCountryCode: 'DE',
    expiresOn: '2030-01-31',
  } as const;
  const documents = [passport, { documentType: 'known_traveler_number', uniqueIdentifier: '98765432' } as const];
  const form = getPassportFormInfo(passport);
  expect(form.passportCountry).toEqual({ label: 'Germany', id: 'DEU', code: 'DE' });
  expect(getUpdatedIdentityDocuments(documents, { knownTravelerNumber: '98765432' }, form)).toEqual([]);
  expect(getUpdatedIdentityDocuments([], {}, {})).toEqual([]);
  const unlisted = { ...passport, issuingCountryCode: 'XK' };
  expect(getUpdatedIdentityDocuments([unlisted], {}, getPassportFormInfo(unlisted))).toEqual([]);
  expect(
    getUpdatedIdentityDocuments(
      documents,
      { knownTravelerNumber: '' },
      { ...form, passportExpirationDate: new Date(2031, 0, 1) },
    ),
  ).toEqual([
    { documentType: 'known_traveler_number', uniqueIdentifier: '', issuingCountryCode: 'US', expiresOn: null },
    { ...passport, expiresOn: '2031-01-01' },
  ]);
});
