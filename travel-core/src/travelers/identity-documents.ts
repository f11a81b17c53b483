import { allCountries, type Country } from '@core/services/format/countries';
import { travelerProfileStrings } from '../texts/travelers';
import { IdentityDocumentType } from './enums';
import { getSimpleDateString } from './form-dates';
import type { FormDate, PassengerFormField, PassengerFormValues, SavedIdentityDocument } from './types';

const { PASSPORT, KNOWN_TRAVELER_NUMBER, PASSENGER_REDRESS_NUMBER } = IdentityDocumentType;

/** Numbers that the US issues for airport screening. They don't expire. */
const SCREENING_NUMBERS = [
  { documentType: KNOWN_TRAVELER_NUMBER, fieldKey: 'knownTravelerNumber' },
  { documentType: PASSENGER_REDRESS_NUMBER, fieldKey: 'redressNumber' },
] as const;

export type DocumentValues = Pick<PassengerFormValues, 'knownTravelerNumber' | 'redressNumber'>;
export type PassportValues = Pick<PassengerFormValues, 'passportNumber' | 'passportCountry' | 'passportExpirationDate'>;

export function getDocumentTypeLabel(documentType: IdentityDocumentType): string {
  if (documentType === PASSPORT) return travelerProfileStrings.PASSPORT_NUMBER;
  if (documentType === PASSENGER_REDRESS_NUMBER) return travelerProfileStrings.REDRESS_NUMBER;
  if (documentType === KNOWN_TRAVELER_NUMBER) return travelerProfileStrings.KNOWN_TRAVELER_NUMBER;
  return travelerProfileStrings.DOCUMENT_NUMBER;
}

export function getIdentityDocumentFieldKey(documentType: IdentityDocumentType) {
  if (documentType === PASSPORT) return 'passportNumber';
  return SCREENING_NUMBERS.find((number) => number.documentType === documentType)?.fieldKey;
}

/** A code that the picker doesn't list is kept: dropping it would erase the country at the next save. */
function toCountryOption(code?: string | null): Country | undefined {
  if (!code) return undefined;
  return allCountries().find((country) => country.code === code) ?? { id: code, code, label: code };
}

export const getPassportFormInfo = (
  passport: SavedIdentityDocument,
): { passportNumber: string; passportCountry?: Country; passportExpirationDate?: FormDate } => ({
  passportNumber: passport.uniqueIdentifier,
  passportCountry: toCountryOption(passport.issuingCountryCode),
  passportExpirationDate: getSimpleDateString(passport.expiresOn) ?? undefined,
});

type SavedDocuments = SavedIdentityDocument[] | null | undefined;

const findDocument = (documents: SavedDocuments, type: IdentityDocumentType) =>
  documents?.find(({ documentType }) => documentType === type);

export const getFormForSavedIdentityDocuments = (documents?: SavedDocuments): PassengerFormField[] =>
  SCREENING_NUMBERS.map(({ documentType, fieldKey }) => ({
    fieldKey,
    fieldName: getDocumentTypeLabel(documentType),
    fieldType: 'string',
    isRequired: false,
    primaryOnly: false,
    adultOnly: true,
    defaultValue: findDocument(documents, documentType)?.uniqueIdentifier,
  }));

/** Null and undefined are both absent, but an empty text is a value. */
const differs = (a?: string | null, b?: string | null) => (a ?? null) !== (b ?? null);

/** The documents that the member changed. A cleared number is sent as "". */
export function getUpdatedIdentityDocuments(
  documents: SavedDocuments,
  values: DocumentValues,
  { passportNumber, passportCountry, passportExpirationDate }: PassportValues,
): SavedIdentityDocument[] {
  const changed: SavedIdentityDocument[] = [];
  for (const { documentType, fieldKey } of SCREENING_NUMBERS) {
    const saved = findDocument(documents, documentType);
    if (!differs(values[fieldKey], saved?.uniqueIdentifier)) continue;
    changed.push({
      ...saved,
      documentType,
      uniqueIdentifier: values[fieldKey] ?? '',
      issuingCountryCode: 'US',
      expiresOn: null,
    });
  }

  const passport = findDocument(documents, PASSPORT);
  const expiresOn = getSimpleDateString(passportExpirationDate);
  if (
    differs(passportNumber, passport?.uniqueIdentifier) ||
    differs(passportCountry?.code, passport?.issuingCountryCode) ||
    differs(expiresOn, passport?.expiresOn)
  ) {
    changed.push({
      ...passport,
      documentType: PASSPORT,
      uniqueIdentifier: passportNumber ?? '',
      issuingCountryCode: passportCountry?.code ?? '',
      expiresOn,
    });
  }
  return changed;
}
