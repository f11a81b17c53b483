import type { UserState } from '@core/features/user/types';
import { type Country, HOME_COUNTRY } from '@core/services/format/countries';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import * as z from '@platform/validation/zod.ahead';
import { formatDateLabel } from '@travel/dates';
import type { PassengerInfo } from '@travel/flights/checkout/passengers';
import { getFlightSummary } from '@travel/flights/itinerary';
import type { FlightOffer, Itinerary } from '@travel/flights/types';
import { travelValidationStrings } from '@travel/texts/travelers';
import { PassengerType } from '@travel/travelers/enums';
import { getSimpleDateString, getToday } from '@travel/travelers/form-dates';
import {
  filterPassengerFields,
  getTravelerProfileGender,
  getTravelerProfileTitle,
  weightUnitOptions,
} from '@travel/travelers/form-options';
import { getIdentityDocumentFieldKey, getPassportFormInfo } from '@travel/travelers/identity-documents';
import {
  findMatchingProgram,
  getTravelerProfileLoyaltyProgram,
  LOYALTY_PROGRAM_PREFIX,
} from '@travel/travelers/loyalty-programs';
import { toTravelerName } from '@travel/travelers/names';
import { getTravelerProfilePhoneNumber } from '@travel/travelers/phone';
import type { FormDate, FormOption, PassengerFormField, TravelerProfile } from '@travel/travelers/types';
import {
  createFlightAdultDobValidation,
  createFlightChildDobValidation,
  createFlightInfantDobValidation,
} from '@travel/travelers/validation/birth-date';
import {
  createPassportExpiryValidation,
  passportExpirationDateValidation,
} from '@travel/travelers/validation/expiry-date';
import { passportGroup } from '@travel/travelers/validation/form-schemas';
import {
  anyValue,
  createFormSchema,
  createRule,
  type FieldRule,
  getRuleError,
  isEmpty,
  required,
} from '@travel/travelers/validation/rule';
import {
  createDynamicLoyaltyProgramValidation,
  createFullNameLengthValidationSchema,
  createSavedLoyaltyProgramFieldSchema,
  emailValidation,
  intlPhoneValidation,
  knownTravelerNumberValidation,
  middleNameValidation,
  nameValidation,
  passportNumberValidation,
  redressNumberValidation,
  weightValidation,
} from '@travel/travelers/validation/text-rules';
import type { ZodType } from 'zod';

/** The values of a passenger or traveler profile form. Dates are typed as MM/DD/YYYY. */
export interface PassengerValues {
  firstName: string;
  middleName: string;
  lastName: string;
  title?: FormOption;
  gender?: string;
  dateOfBirth: string;
  email: string;
  phoneNumber: string;
  weight: string;
  weightUnit?: FormOption;
  passportNumber: string;
  passportCountry?: Country;
  passportExpirationDate: string;
  loyaltyProgram?: FormOption;
  loyaltyNumber: string;
  knownTravelerNumber: string;
  redressNumber: string;
}
export type PassengerValueKey = keyof PassengerValues;

const PERSONAL_KEYS: PassengerValueKey[] = [
  'firstName',
  'middleName',
  'lastName',
  'title',
  'gender',
  'dateOfBirth',
  'email',
  'phoneNumber',
  'weight',
  'weightUnit',
];

/** The rest of the form: what belongs to one traveler alone and must not stay when another is chosen. */
const DOCUMENT_KEYS: PassengerValueKey[] = [
  'passportNumber',
  'passportCountry',
  'passportExpirationDate',
  'loyaltyProgram',
  'loyaltyNumber',
  'knownTravelerNumber',
  'redressNumber',
];

export const PASSENGER_VALUE_KEYS = [...PERSONAL_KEYS, ...DOCUMENT_KEYS];

const OPTION_KEYS = new Set<PassengerValueKey>(['title', 'gender', 'weightUnit', 'passportCountry', 'loyaltyProgram']);

/** A text field can't be controlled without a text. */
const emptyOf = (key: PassengerValueKey) => (OPTION_KEYS.has(key) ? undefined : '');

const toTypedDate = (date?: FormDate | null) => formatDateLabel(getSimpleDateString(date) ?? undefined);

/** The fields of a flight's passenger. An airline needs one way to reach the party. */
export const PASSENGER_FIELDS: PassengerFormField[] = [
  { fieldKey: 'firstName', fieldName: 'First name', isRequired: true },
  { fieldKey: 'middleName', fieldName: 'Middle name' },
  { fieldKey: 'lastName', fieldName: 'Last name', isRequired: true },
  { fieldKey: 'title', fieldName: 'Title', isRequired: true },
  { fieldKey: 'gender', fieldName: 'Gender', isRequired: true },
  { fieldKey: 'dateOfBirth', fieldName: 'Date of birth', isRequired: true },
  { fieldKey: 'email', fieldName: 'Email', isRequired: true, primaryOnly: true },
  { fieldKey: 'phoneNumber', fieldName: 'Phone number', isRequired: true, primaryOnly: true },
  { fieldKey: 'passportNumber', fieldName: 'Passport number', isRequired: true },
  { fieldKey: 'passportCountry', fieldName: 'Issuing country', isRequired: true },
  { fieldKey: 'passportExpirationDate', fieldName: 'Expiration date', isRequired: true },
  { fieldKey: 'loyaltyProgram', fieldName: 'Program' },
  { fieldKey: 'loyaltyNumber', fieldName: 'Frequent flyer number' },
  { fieldKey: 'knownTravelerNumber', fieldName: 'Known traveler number', adultOnly: true },
  { fieldKey: 'redressNumber', fieldName: 'Redress number', adultOnly: true },
];

interface InitialValueInput {
  /** Given in the profile editor. */
  savedTravelerProfile?: TravelerProfile;
  /** What was entered for this passenger before. */
  currentPassengerData?: Partial<PassengerInfo>;
  isPrimaryAdult?: boolean;
  preFillWithZelkUserInfo?: boolean;
  member?: Partial<Pick<UserState, 'firstName' | 'lastName' | 'email' | 'phoneNumber' | 'dateOfBirth'>>;
  programOptions?: FormOption[];
  currentAirlineIataCode?: string;
}

function getMemberValue(key: string, { member = {}, programOptions = [], currentAirlineIataCode }: InitialValueInput) {
  switch (key) {
    case 'firstName':
    case 'lastName':
      return toTravelerName(member[key]);
    case 'email':
      return member[key] ?? '';
    case 'phoneNumber':
      return member.phoneNumber || undefined;
    case 'dateOfBirth':
      return member.dateOfBirth ? toTypedDate(member.dateOfBirth) : undefined;
    case 'loyaltyProgram':
      return programOptions.length === 1
        ? programOptions[0]
        : findMatchingProgram(currentAirlineIataCode, programOptions);
    default:
      return undefined;
  }
}

function getSavedValue(key: string, defaultValue: unknown, profile: TravelerProfile): unknown {
  const passport = profile.identityDocuments?.find(({ documentType }) => documentType === 'passport');
  const passportInfo = passport && getPassportFormInfo(passport);
  switch (key) {
    case 'title':
      return getTravelerProfileTitle(profile.title);
    case 'gender':
      return getTravelerProfileGender(profile.gender);
    case 'dateOfBirth':
      return profile.dateOfBirth ? toTypedDate(profile.dateOfBirth) : undefined;
    case 'phoneNumber':
      return getTravelerProfilePhoneNumber(profile.phoneNumber);
    case 'middleName':
      return profile.middleName ?? '';
    case 'passportNumber':
    case 'passportCountry':
      return passportInfo?.[key];
    case 'passportExpirationDate':
      return passportInfo?.passportExpirationDate && toTypedDate(passportInfo.passportExpirationDate);
    default:
      return isEmpty(defaultValue) ? (profile as unknown as Record<string, unknown>)[key] : defaultValue;
  }
}

/** What a field of the passenger form or the profile editor starts with. */
export function getPassengerFieldInitialValue(key: string, defaultValue: unknown, input: InitialValueInput): unknown {
  const { savedTravelerProfile, currentPassengerData = {}, isPrimaryAdult, preFillWithZelkUserInfo } = input;
  if (savedTravelerProfile) return getSavedValue(key, defaultValue, savedTravelerProfile);
  const entered = (currentPassengerData as Record<string, unknown>)[key];
  if (!isEmpty(entered)) return entered;
  if (isPrimaryAdult && preFillWithZelkUserInfo) return getMemberValue(key, input);
  if (key === 'passportCountry') return HOME_COUNTRY;
  if (key === 'weightUnit') return weightUnitOptions[0];
  return key === 'dateOfBirth' || key === 'passportExpirationDate' ? undefined : '';
}

export const getPassengerInitialValues = (input: InitialValueInput): PassengerValues =>
  Object.fromEntries(
    PASSENGER_VALUE_KEYS.map((key) => {
      const value = getPassengerFieldInitialValue(key, undefined, input);
      return [key, isEmpty(value) ? emptyOf(key) : value];
    }),
  ) as unknown as PassengerValues;

const phoneValidation = createRule((value) => {
  if (isEmpty(value)) return undefined;
  // A saved traveler may live abroad.
  if (/^\+(?!1)/.test(String(value))) return getRuleError(intlPhoneValidation, value);
  const digits = String(value).replace('+1', '').replace(/\D/g, '');
  return /^[2-9]\d{9}$/.test(digits) ? undefined : 'Invalid phone number';
});

/** The age rules of a trip accept a birth that is still to come. */
const bornBy = (rule: FieldRule): FieldRule =>
  createRule((value) => {
    const day = getSimpleDateString(value as FormDate);
    return day && day > getToday()
      ? travelValidationStrings.PASSENGER_INVALID_DATE_OF_BIRTH
      : getRuleError(rule, value);
  });

interface SchemaInput {
  savedTravelerProfile?: TravelerProfile;
  passengerType?: PassengerType;
  /** Absent outside a flight booking. */
  offer?: Itinerary | null;
  isPassportRequired?: boolean;
}

function getBirthDateRule({ passengerType, offer }: SchemaInput): FieldRule {
  if (passengerType === PassengerType.CHILD) return bornBy(createFlightChildDobValidation(offer));
  if (passengerType === PassengerType.INFANT) return bornBy(createFlightInfantDobValidation(offer));
  return bornBy(createFlightAdultDobValidation(offer));
}

function getBaseRule({ fieldKey, fieldName }: PassengerFormField, input: SchemaInput): FieldRule {
  const { offer } = input;
  if (fieldKey.startsWith(LOYALTY_PROGRAM_PREFIX)) return createSavedLoyaltyProgramFieldSchema(fieldKey);
  switch (fieldKey) {
    case 'email':
      return emailValidation;
    case 'phoneNumber':
      return phoneValidation;
    case 'firstName':
    case 'lastName':
      return nameValidation;
    case 'middleName':
      return middleNameValidation;
    case 'dateOfBirth':
      return getBirthDateRule(input);
    case 'passportNumber':
      return passportNumberValidation;
    case 'passportExpirationDate':
      return offer ? createPassportExpiryValidation({ fieldName, offer }) : passportExpirationDateValidation;
    case 'knownTravelerNumber':
      return knownTravelerNumberValidation;
    case 'redressNumber':
      return redressNumberValidation;
    case 'loyaltyNumber':
      return createDynamicLoyaltyProgramValidation();
    case 'weight':
      return weightValidation;
    default:
      return anyValue;
  }
}

/** The rule of one field. In the profile editor no field is mandatory. */
export function getPassengerFieldSchema(field: PassengerFormField, input: SchemaInput): FieldRule {
  const isPassportField = field.fieldKey.startsWith('passport');
  const isMandatory =
    !input.savedTravelerProfile && field.isRequired && (!isPassportField || input.isPassportRequired === true);
  const rule = getBaseRule(field, input);
  return isMandatory ? required(rule, `${field.fieldName} is required`) : rule;
}

type FlightPassenger = Pick<PassengerInfo, 'passengerType' | 'passengerIndex'>;

/** The fields that a flight's passenger sees. */
export function getPassengerFields(
  { passengerType, passengerIndex }: FlightPassenger,
  offer: FlightOffer,
): PassengerFormField[] {
  const isAdult = passengerType === PassengerType.ADULT;
  return filterPassengerFields({
    fields: PASSENGER_FIELDS,
    isAdult,
    isPrimary: isAdult && passengerIndex === 0,
    supportedIdentityDocs: offer.supportedPassengerIdentityDocumentTypes,
  }).filter(({ fieldKey }) => offer.passengerIdentityDocumentsRequired || !fieldKey.startsWith('passport'));
}

/** Sent under another airline's program, a number would earn nothing. */
const programGroup = z.looseObject({}).refine(({ loyaltyNumber, loyaltyProgram }) => !loyaltyNumber || loyaltyProgram, {
  message: 'Choose the program of your number',
  path: ['loyaltyProgram'],
});

export function createPassengerSchema(passenger: FlightPassenger, offer: FlightOffer) {
  const isPassportRequired = offer.passengerIdentityDocumentsRequired === true;
  const { passengerType } = passenger;
  const rules = getPassengerFields(passenger, offer).map((field) => [
    field.fieldKey,
    getPassengerFieldSchema(field, { passengerType, offer, isPassportRequired }),
  ]);
  return createFormSchema(
    Object.fromEntries(rules),
    ...(isPassportRequired ? [passportGroup] : []),
    ...((offer.supportedLoyaltyProgrammes?.length ?? 0) > 1 ? [programGroup] : []),
    createFullNameLengthValidationSchema(),
  ) as unknown as ZodType<PassengerValues, PassengerValues>;
}

/**
 * Details that were entered for another flight may lack a passport here, or be of a child who is too old by then. On
 * another route, somebody else may travel.
 */
export const isPassengerComplete = (
  entry: Partial<PassengerInfo> | undefined,
  passenger: PassengerInfo,
  offer: FlightOffer,
): boolean =>
  entry?.type === passenger.type &&
  entry.route === getFlightSummary(offer.slices).originToDestinationTitle &&
  createPassengerSchema(passenger, offer).safeParse(entry).success;

interface ProfileTarget {
  programOptions: FormOption[];
  isPassportRequired: boolean;
  needsWeight?: boolean;
}

/** The form's values for a saved traveler. Numbers of whoever was chosen before are emptied first. */
export function getValuesFromProfile(
  profile: TravelerProfile,
  { programOptions, isPassportRequired, needsWeight = false }: ProfileTarget,
): Partial<PassengerValues> {
  const values: Partial<PassengerValues> = {
    ...Object.fromEntries(DOCUMENT_KEYS.map((key) => [key, emptyOf(key)])),
    ...(isPassportRequired && { passportCountry: HOME_COUNTRY }),
    ...(programOptions.length === 1 && { loyaltyProgram: programOptions[0] }),
    firstName: toTravelerName(profile.firstName),
    middleName: toTravelerName(profile.middleName),
    lastName: toTravelerName(profile.lastName),
    email: profile.email ?? '',
    phoneNumber: profile.phoneNumber ?? '',
    dateOfBirth: profile.dateOfBirth ? toTypedDate(profile.dateOfBirth) : '',
    gender: getTravelerProfileGender(profile.gender),
    title: getTravelerProfileTitle(profile.title),
    ...(needsWeight && {
      weight: String(profile.weight ?? ''),
      weightUnit: weightUnitOptions.find(({ id }) => id === profile.weightUnit) ?? weightUnitOptions[0],
    }),
  };

  const { programOption, programNumber } = getTravelerProfileLoyaltyProgram(
    programOptions,
    profile.loyaltyPrograms ?? [],
  );
  if (programOption && programNumber) {
    values.loyaltyProgram = programOption;
    values.loyaltyNumber = programNumber;
  }
  for (const document of profile.identityDocuments ?? []) {
    const fieldKey = getIdentityDocumentFieldKey(document.documentType);
    if (document.documentType !== 'passport') {
      if (fieldKey) values[fieldKey] = document.uniqueIdentifier;
    } else if (isPassportRequired) {
      const { passportNumber, passportCountry, passportExpirationDate } = getPassportFormInfo(document);
      values.passportNumber = passportNumber;
      values.passportCountry = passportCountry;
      values.passportExpirationDate = toTypedDate(passportExpirationDate);
    }
  }
  return values;
}

/** The fields of a hotel's guest form for a saved traveler, or for none. Only the primary guest gives contact details. */
export function getGuestFromProfile(profile: TravelerProfile | undefined, isPrimaryGuest: boolean) {
  return {
    firstName: toTravelerName(profile?.firstName),
    lastName: toTravelerName(profile?.lastName),
    initialProfileId: profile?.id,
    ...(isPrimaryGuest && {
      email: profile?.email ?? '',
      phoneNumber: profile?.phoneNumber ? formatPhoneNumberIntl(profile.phoneNumber) : '',
    }),
  };
}
