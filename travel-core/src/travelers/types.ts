import type { IdentityDocumentType, PassengerType } from './enums';

export interface BookingDocument {
  uniqueIdentifier: string;
  type: IdentityDocumentType;
  issuingCountryCode?: string | null;
  expiresOn?: string | null;
}

/** One passenger of a flight booking. */
export interface BookingPassenger {
  /** The passenger's id in the offer. */
  id: string;
  type: PassengerType;
  givenName: string | null;
  middleName: string | null;
  familyName: string | null;
  title: string | null;
  /** "m" or "f" in a booking request. */
  gender: string | null;
  age: number | null;
  fareType: string | null;
  phoneNumber: string | null;
  /** YYYY-MM-DD */
  bornOn: string | null;
  email: string | null;
  /** In the order passport, known traveler number, redress number. */
  identityDocuments: BookingDocument[] | null;
  loyaltyProgrammeAccounts: { airlineIataCode: string; accountNumber: string; loyaltyProgramId?: string }[];
  /** The infant on this adult's lap. */
  infantPassengerId: string | null;
}

export interface SavedLoyaltyProgram {
  id: string;
  frequentFlyerNumber?: string | null;
  airlineIataCode?: string | null;
  airlineName?: string | null;
  /** The program's name. */
  name?: string | null;
  alliance?: string | null;
  logoUrl?: string | null;
}

/** The service may add fields; an update sends them back unchanged. */
export interface SavedIdentityDocument {
  documentType: IdentityDocumentType;
  uniqueIdentifier: string;
  issuingCountryCode?: string | null;
  /** YYYY-MM-DD */
  expiresOn?: string | null;
}

export type WeightUnit = 'POUNDS' | 'KILOGRAMS';

export interface TravelerProfile {
  id: string;
  type?: PassengerType | null;
  firstName?: string | null;
  middleName?: string | null;
  lastName?: string | null;
  title?: string | null;
  gender?: string | null;
  /** YYYY-MM-DD */
  dateOfBirth?: string | null;
  email?: string | null;
  /** In international form. */
  phoneNumber?: string | null;
  weight?: number | null;
  weightUnit?: WeightUnit | null;
  loyaltyPrograms?: SavedLoyaltyProgram[] | null;
  identityDocuments?: SavedIdentityDocument[] | null;
}

export interface FormOption<Id extends string = string> {
  id: Id;
  label: string;
}

/** A day from a picker, as stored (YYYY-MM-DD) or as typed (MM/DD/YYYY). */
export type FormDate = Date | string;

export interface PassengerFormValues {
  firstName?: string;
  middleName?: string;
  lastName?: string;
  title?: { id: string };
  /** "male" or "female". */
  gender?: string;
  dateOfBirth?: FormDate;
  email?: string;
  phoneNumber?: string;
  passportNumber?: string;
  passportCountry?: { code?: string };
  passportExpirationDate?: FormDate;
  /** The option's `id` is the airline's IATA code. */
  loyaltyProgram?: { id: string };
  loyaltyNumber?: string;
  knownTravelerNumber?: string;
  redressNumber?: string;
}

/** One field of a passenger or traveler profile form. */
export interface PassengerFormField {
  /** A saved program's key is `LOYALTY_PROGRAM_PREFIX` and the airline's code. */
  fieldKey: keyof PassengerFormValues | 'weight' | 'weightUnit' | (string & {});
  /** The label, which may end in "*". */
  fieldName?: string;
  fieldType?: 'string' | 'dropdown' | 'radio';
  isRequired?: boolean;
  primaryOnly?: boolean;
  adultOnly?: boolean;
  defaultValue?: string;
}
