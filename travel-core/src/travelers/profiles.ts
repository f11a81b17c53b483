import { IdentityDocumentType, PassengerType } from './enums';
import { getIdentityDocumentFieldKey } from './identity-documents';
import { getLoyaltyProgramLabel } from './loyalty-programs';
import type { BookingPassenger, TravelerProfile } from './types';

export interface TravelerProfileFormValues {
  firstName: string;
  middleName: string;
  lastName: string;
  title: string;
  gender: string;
  dateOfBirth: string;
  loyaltyPrograms: { programId: string; number: string; airlineLabel: string; airlineIataCode: string }[];
  email: string;
  phoneNumber: string;
  passportNumber: string;
  passportCountry: string;
  passportExpirationDate: string;
  knownTravelerNumber?: string;
  redressNumber?: string;
}

/** The values of a profile's form, under the profile's id. */
export function createTravelerProfileInitialValues(
  profile?: TravelerProfile | null,
): Record<string, TravelerProfileFormValues> {
  if (!profile) return {};
  const values: TravelerProfileFormValues = {
    firstName: profile.firstName ?? '',
    middleName: profile.middleName ?? '',
    lastName: profile.lastName ?? '',
    title: profile.title || 'mr',
    gender: profile.gender || 'male',
    dateOfBirth: profile.dateOfBirth ?? '',
    loyaltyPrograms: (profile.loyaltyPrograms ?? []).map((program) => ({
      programId: program.id,
      number: program.frequentFlyerNumber ?? '',
      airlineLabel: getLoyaltyProgramLabel(program),
      airlineIataCode: program.airlineIataCode ?? '',
    })),
    email: profile.email ?? '',
    phoneNumber: profile.phoneNumber ?? '',
    passportNumber: '',
    passportCountry: 'US',
    passportExpirationDate: '',
  };
  for (const document of profile.identityDocuments ?? []) {
    const fieldKey = getIdentityDocumentFieldKey(document.documentType);
    if (fieldKey) values[fieldKey] = document.uniqueIdentifier;
    if (document.documentType !== IdentityDocumentType.PASSPORT) continue;
    values.passportCountry = document.issuingCountryCode ?? '';
    values.passportExpirationDate = document.expiresOn ?? '';
  }
  return { [profile.id]: values };
}

/** Not ready to book: it keeps the profile's id and its spelled-out gender. */
export const convertProfileToPassenger = (profile: TravelerProfile): BookingPassenger => ({
  id: profile.id,
  type: profile.type ?? PassengerType.ADULT,
  givenName: profile.firstName ?? '',
  middleName: profile.middleName || null,
  familyName: profile.lastName ?? '',
  title: profile.title || 'mr',
  gender: profile.gender || 'male',
  bornOn: profile.dateOfBirth ?? '',
  loyaltyProgrammeAccounts: (profile.loyaltyPrograms ?? []).map((program) => ({
    airlineIataCode: program.airlineIataCode ?? '',
    loyaltyProgramId: program.id,
    accountNumber: program.frequentFlyerNumber ?? '',
  })),
  identityDocuments: (profile.identityDocuments ?? []).map(
    ({ uniqueIdentifier, documentType, issuingCountryCode, expiresOn }) => ({
      uniqueIdentifier,
      type: documentType,
      issuingCountryCode,
      expiresOn,
    }),
  ),
  fareType: null,
  age: null,
  phoneNumber: profile.phoneNumber ?? '',
  email: profile.email ?? '',
  infantPassengerId: null,
});
