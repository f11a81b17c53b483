import { IdentityDocumentType, PassengerType } from '../../travelers/enums';
import { getSimpleDateString } from '../../travelers/form-dates';
import { sanitizeInput } from '../../travelers/names';
import { formatPhoneNumberForSave } from '../../travelers/phone';
import type { BookingDocument, BookingPassenger, PassengerFormValues } from '../../travelers/types';
import type { OfferPassenger } from '../types';

/** One passenger's entry in the passengers form. */
export interface PassengerInfo extends PassengerFormValues {
  id: string;
  passengerId: string;
  type: PassengerType;
  passengerType: PassengerType;
  /** Counted from 0 within the passenger's type. */
  passengerIndex: number;
  /** The infant on this adult's lap. */
  infantPassengerId: string | null;
  /** Where the flight goes for which the member saved the entry: "New York to Los Angeles". */
  route?: string;
}

const ofType = (passengers: OfferPassenger[], type: PassengerType) =>
  passengers.filter((passenger) => passenger.type === type);

/** The nth infant travels with the nth adult. */
function findLapInfantId(passengers: OfferPassenger[], passenger: OfferPassenger): string | null {
  const adultIndex = ofType(passengers, PassengerType.ADULT).indexOf(passenger);
  return ofType(passengers, PassengerType.INFANT)[adultIndex]?.id ?? null;
}

export function createEmptyPassengersInfo(passengers: OfferPassenger[]): Record<string, PassengerInfo> {
  const entries: Record<string, PassengerInfo> = {};
  for (const passenger of passengers) {
    const { id, type } = passenger;
    if (!Object.values(PassengerType).includes(type)) continue;
    entries[id] = {
      id,
      passengerId: id,
      type,
      passengerType: type,
      passengerIndex: ofType(passengers, type).indexOf(passenger),
      infantPassengerId: findLapInfantId(passengers, passenger),
    };
  }
  return entries;
}

const usDocument = (type: IdentityDocumentType, uniqueIdentifier?: string | null): BookingDocument[] =>
  uniqueIdentifier ? [{ uniqueIdentifier, type, issuingCountryCode: 'US', expiresOn: null }] : [];

const getScreeningDocuments = (values: Pick<PassengerFormValues, 'knownTravelerNumber' | 'redressNumber'>) => [
  ...usDocument(IdentityDocumentType.KNOWN_TRAVELER_NUMBER, values.knownTravelerNumber),
  ...usDocument(IdentityDocumentType.PASSENGER_REDRESS_NUMBER, values.redressNumber),
];

function getCompletePassport({
  passportNumber,
  passportCountry,
  passportExpirationDate,
}: PassengerFormValues): BookingDocument[] {
  if (!passportNumber || !passportCountry || !passportExpirationDate) return [];
  return [
    {
      uniqueIdentifier: passportNumber,
      type: IdentityDocumentType.PASSPORT,
      issuingCountryCode: passportCountry.code ?? null,
      expiresOn: getSimpleDateString(passportExpirationDate),
    },
  ];
}

const getLoyaltyAccounts = (airlineIataCode?: string | null, accountNumber?: string | null) =>
  airlineIataCode && accountNumber ? [{ airlineIataCode, accountNumber }] : [];

/** The name rule lets through the curly apostrophe and the trailing blank that phone keyboards add. */
const cleanName = (name?: string) => (typeof name === 'string' ? sanitizeInput(name) : null);

/** Booking passengers from the filled form. The form must require a gender: a missing one is sent as "m". */
export const getPassengersForCheckout = (entries: PassengerInfo[], isPassportRequired: boolean): BookingPassenger[] =>
  entries.map((entry) => ({
    id: entry.passengerId,
    type: entry.passengerType,
    givenName: cleanName(entry.firstName),
    middleName: cleanName(entry.middleName) || null,
    familyName: cleanName(entry.lastName),
    title: entry.title?.id ?? null,
    gender: entry.gender === 'female' ? 'f' : 'm',
    age: 0,
    fareType: null,
    phoneNumber: formatPhoneNumberForSave(entry.phoneNumber) || null,
    bornOn: getSimpleDateString(entry.dateOfBirth),
    email: entry.email ?? null,
    identityDocuments: [...(isPassportRequired ? getCompletePassport(entry) : []), ...getScreeningDocuments(entry)],
    loyaltyProgrammeAccounts: getLoyaltyAccounts(entry.loyaltyProgram?.id, entry.loyaltyNumber),
    infantPassengerId: entry.infantPassengerId,
  }));

/** Form values with every option and date already turned into the text to send. */
export type FlatPassengerValues = { [Key in keyof PassengerFormValues]?: string } & { age?: number | string };

/**
 * Sends the values as they stand, even an empty passport, and the literal fare type "string".
 * @deprecated Use `getPassengersForCheckout`.
 */
export const formatPassengersForBooking = (
  passengers: OfferPassenger[],
  valuesById: Record<string, FlatPassengerValues>,
  isPassportRequired: boolean,
): BookingPassenger[] =>
  passengers.map((passenger) => {
    const values = valuesById[passenger.id] ?? {};
    const passport: BookingDocument = {
      uniqueIdentifier: values.passportNumber ?? '',
      type: IdentityDocumentType.PASSPORT,
      issuingCountryCode: values.passportCountry ?? null,
      expiresOn: values.passportExpirationDate ?? null,
    };
    const documents = [...(isPassportRequired ? [passport] : []), ...getScreeningDocuments(values)];
    return {
      id: passenger.id,
      type: passenger.type,
      givenName: values.firstName ?? null,
      middleName: values.middleName || null,
      familyName: values.lastName ?? null,
      title: values.title || null,
      gender: values.gender ?? null,
      age: values.age === undefined ? null : Number(values.age),
      fareType: 'string',
      phoneNumber: values.phoneNumber || null,
      bornOn: values.dateOfBirth ?? null,
      email: values.email || null,
      identityDocuments: documents.length > 0 ? documents : null,
      loyaltyProgrammeAccounts: getLoyaltyAccounts(values.loyaltyProgram, values.loyaltyNumber),
      infantPassengerId: findLapInfantId(passengers, passenger),
    };
  });

const createPlaceholders = (count: number, idPrefix: string, type: PassengerType): BookingPassenger[] =>
  Array.from({ length: count }, (_, index) => ({
    id: `${idPrefix}-${index}`,
    type,
    givenName: null,
    middleName: null,
    familyName: null,
    title: null,
    gender: null,
    age: null,
    fareType: null,
    phoneNumber: null,
    bornOn: null,
    email: null,
    identityDocuments: null,
    loyaltyProgrammeAccounts: [],
    infantPassengerId: null,
  }));

/** Nameless passengers, for a screen that knows only how many travel. */
export const createMockPassengers = (adults: number, children: number, infants: number): BookingPassenger[] => [
  ...createPlaceholders(adults, 'adult', PassengerType.ADULT),
  ...createPlaceholders(children, 'child', PassengerType.CHILD),
  ...createPlaceholders(infants, 'infant', PassengerType.INFANT),
];

/** Passengers as the seats and bags component takes them. */
export const convertPassengersType = (passengers: BookingPassenger[]) =>
  passengers.map((passenger) => {
    const accounts = passenger.loyaltyProgrammeAccounts.map(({ airlineIataCode, accountNumber }) => ({
      airline_iata_code: airlineIataCode,
      account_number: accountNumber,
    }));
    return {
      id: passenger.id,
      email: passenger.email ?? '',
      phone_number: passenger.phoneNumber ?? '',
      born_on: passenger.bornOn ?? '',
      family_name: passenger.familyName ?? '',
      given_name: passenger.givenName ?? '',
      title: passenger.title || 'mr',
      gender: passenger.gender || 'm',
      ...(passenger.type ? { type: passenger.type } : {}),
      ...(passenger.infantPassengerId ? { infant_passenger_id: passenger.infantPassengerId } : {}),
      ...(accounts.length > 0 ? { loyalty_programme_accounts: accounts } : {}),
    };
  });
