import { nonstop } from '../../flights/fixtures';
import { travelValidationStrings as messages } from '../../texts/travelers';
import type { PassengerType } from '../enums';
import { createPassportExpiryValidation } from './expiry-date';
import { createProfileFormSchema, getSchemaForFieldType } from './form-schemas';
import { getRuleError } from './rule';

jest.mock('@core/services/time/current-time', () => ({
  getCurrentTimestamp: () => new Date(2025, 0, 15, 12).getTime(),
}));

const roundTrip = (returning: string) => ({
  slices: [nonstop('JFK-HND', '2022-01-02T09:00:00'), nonstop('HND-JFK', returning)],
});

const check = (fieldKey: string, value: unknown, passengerType: PassengerType = 'adult', returning?: string) =>
  getRuleError(
    getSchemaForFieldType({
      field: { fieldKey },
      passengerType,
      isPrimaryPassenger: true,
      offer: returning ? roundTrip(returning) : undefined,
    }),
    value,
  );

test.each([
  ['infant_without_seat', '2023-06-15', '2025-06-14T23:59:00', undefined],
  ['infant_without_seat', '2023-06-15', '2025-06-15T00:01:00', messages.PASSENGER_UNDER_TWO_BY_DEPARTURE],
  ['infant_without_seat', '2020-02-29', '2022-02-28T10:00:00', undefined],
  ['infant_without_seat', '2020-02-29', '2022-03-01T10:00:00', messages.PASSENGER_UNDER_TWO_BY_DEPARTURE],
  ['infant_without_seat', '2025-07-01', '2025-06-15T08:00:00', undefined],
  ['child', new Date(2023, 5, 15), '2025-06-15T08:00:00', undefined],
  ['child', '2023-06-16', '2025-06-15T08:00:00', messages.PASSENGER_UNDER_TWELVE_BY_DEPARTURE],
  ['child', '2013-06-15', '2025-06-15T08:00:00', messages.PASSENGER_UNDER_TWELVE_BY_DEPARTURE],
  ['adult', '06/15/2013', '2025-06-15T08:00:00', undefined],
  ['adult', '2013-06-16', '2025-06-15T08:00:00', messages.PASSENGER_AT_LEAST_TWELVE_BY_DEPARTURE],
  ['adult', '01/01/9998', '2025-06-15T08:00:00', messages.PASSENGER_AT_LEAST_TWELVE_BY_DEPARTURE],
  ['adult', undefined, '2025-06-15T08:00:00', messages.PASSENGER_AT_LEAST_TWELVE_BY_DEPARTURE],
  ['adult', '1899-12-31', '2025-06-15T08:00:00', 'Date cannot be before 1900'],
  ['adult', 'yesterday', '2025-06-15T08:00:00', messages.PASSENGER_INVALID_DATE_OF_BIRTH],
  // Without a trip, ages count as of today.
  ['adult', '2013-01-16', undefined, messages.PASSENGER_AT_LEAST_TWELVE],
  ['child', '2023-01-16', undefined, messages.PASSENGER_AT_LEAST_TWO],
  ['infant_without_seat', '2025-01-16', undefined, messages.PASSENGER_INVALID_DATE_OF_BIRTH],
] as const)('%s born %p, last departure %s', (type, bornOn, returning, message) => {
  expect(check('dateOfBirth', bornOn, type, returning)).toBe(message);
});

test.each([
  ['2025-06-16', '2025-06-15T23:30:00', undefined],
  ['2025-06-15', '2025-06-15T08:00:00', messages.PASSPORT_EXPIRY_DATE_AFTER_LATEST_DEPARTURE],
  [new Date(2025, 5, 15), '2025-06-15T00:00:00', undefined],
  ['2035-01-16', '2025-06-15T08:00:00', messages.PASSPORT_EXPIRATION_DATE_MAX],
  ['soon', '2025-06-15T08:00:00', messages.PASSPORT_INVALID_DATE],
  ['', '2025-06-15T08:00:00', undefined],
  ['2025-01-15', undefined, messages.PASSPORT_EXPIRATION_DATE_FUTURE],
  ['2035-01-15', undefined, undefined],
])('a passport expiring %p, last departure %s', (expiry, returning, message) => {
  expect(check('passportExpirationDate', expiry, 'adult', returning)).toBe(message);
});

test.each([
  ['firstName', 'Zoë O’Neil-Li', undefined],
  ['firstName', 'A ', messages.PASSENGER_NAME_MIN],
  ['lastName', 'R2', messages.PASSENGER_NAME],
  ['middleName', 'J', undefined],
  ['email', 'ada@example', messages.PASSENGER_EMAIL],
  ['phoneNumber', '+44 20 7946 0958', undefined],
  ['phoneNumber', '+1 (415) 555', messages.PASSENGER_PHONE],
  ['passportNumber', 'X123', messages.PASSPORT_NUMBER_MIN],
  ['passportNumber', 'X12 34567', messages.PASSPORT_NUMBER],
  ['knownTravelerNumber', '12345678901', messages.KNOWN_TRAVELER_NUMBER_MAX],
  ['redressNumber', '123456A', messages.REDRESS_NUMBER],
  ['weight', 'heavy', 'Weight must be a number'],
  ['weight', '0.5', 'Weight must be a whole number'],
  ['weight', 0, 'Weight must be at least 1'],
])('%s of %p', (fieldKey, value, message) => {
  expect(check(fieldKey, value)).toBe(message);
});

test('a field is required only of passengers who see it', () => {
  const field = { fieldKey: 'email', fieldName: 'Email*', isRequired: true, primaryOnly: true, adultOnly: true };
  const errorFor = (passengerType: PassengerType, isPrimaryPassenger: boolean) =>
    getRuleError(getSchemaForFieldType({ field, passengerType, isPrimaryPassenger }), ' ');
  expect([errorFor('adult', true), errorFor('adult', false), errorFor('child', true)]).toEqual([
    'Email is required',
    undefined,
    undefined,
  ]);
  expect(getRuleError(createPassportExpiryValidation({ isRequired: true }), null)).toBe(
    'Passport expiry date is required',
  );
});

test('a profile form reports all its problems at once, each at its field', () => {
  const errors = (values: object) =>
    Object.fromEntries(
      createProfileFormSchema({ id: 'p1' })
        ?.safeParse({ p1: values })
        .error?.issues.map(({ path, message }) => [path.join('.'), message]) ?? [],
    );
  const valid = {
    firstName: 'Ada',
    lastName: 'Park',
    title: 'ms',
    gender: 'female',
    dateOfBirth: '1990-05-04',
    email: 'ada@example.com',
    phoneNumber: '+14155552671',
    passportNumber: '  ',
  };
  expect(errors(valid)).toEqual({});

  const { title: _title, ...untitled } = valid;
  expect(
    errors({
      ...untitled,
      middleName: 'M'.repeat(32),
      passportNumber: 'X',
      redressNumber: '1',
      loyaltyPrograms: [{ number: '' }, { number: '#' }],
    }),
  ).toEqual({
    'p1.title': 'Title is required',
    'p1.lastName': messages.PASSENGER_FULLNAME_LENGTH,
    'p1.passportExpirationDate': messages.PASSPORT_EXPIRY_DATE_REQUIRED,
    'p1.redressNumber': messages.REDRESS_NUMBER,
    'p1.loyaltyPrograms.1.number': 'Enter 4 to 20 letters and numbers',
  });
});
