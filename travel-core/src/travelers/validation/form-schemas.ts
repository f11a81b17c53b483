import * as z from '@platform/validation/zod.ahead';
import type { Itinerary } from '../../flights/types';
import { travelValidationStrings } from '../../texts/travelers';
import { PassengerType } from '../enums';
import type { PassengerFormField, TravelerProfile } from '../types';
import {
  createFlightAdultDobValidation,
  createFlightChildDobValidation,
  createFlightInfantDobValidation,
} from './birth-date';
import { createPassportExpiryValidation, passportExpirationDateValidation } from './expiry-date';
import { anyValue, createFormSchema, type FieldRule, getRequiredMessage, getRuleError, required } from './rule';
import {
  createDynamicLoyaltyProgramValidation,
  createFullNameLengthValidationSchema,
  createLoyaltyProgramsValidationSchema,
  emailValidation,
  intlPhoneValidation,
  knownTravelerNumberValidation,
  middleNameValidation,
  nameValidation,
  passportNumberValidation,
  redressNumberValidation,
  weightValidation,
} from './text-rules';

const FIXED_RULES = new Map<string, FieldRule>([
  ['firstName', nameValidation],
  ['middleName', middleNameValidation],
  ['lastName', nameValidation],
  ['email', emailValidation],
  ['phoneNumber', intlPhoneValidation],
  ['passportNumber', passportNumberValidation],
  ['knownTravelerNumber', knownTravelerNumberValidation],
  ['redressNumber', redressNumberValidation],
  ['loyaltyNumber', createDynamicLoyaltyProgramValidation()],
  ['weight', weightValidation],
]);

interface PassengerField {
  field: PassengerFormField;
  passengerType: PassengerType;
  isPrimaryPassenger: boolean;
  offer?: Itinerary | null;
}

function getBaseRule({ field: { fieldKey, fieldName }, passengerType, offer }: PassengerField): FieldRule {
  if (fieldKey === 'passportExpirationDate') return createPassportExpiryValidation({ fieldName, offer });
  if (fieldKey !== 'dateOfBirth') return FIXED_RULES.get(fieldKey) ?? anyValue;
  if (passengerType === PassengerType.INFANT) return createFlightInfantDobValidation(offer);
  if (passengerType === PassengerType.CHILD) return createFlightChildDobValidation(offer);
  return createFlightAdultDobValidation(offer);
}

/** A field that the passenger doesn't see accepts anything. */
export function getSchemaForFieldType(options: PassengerField): FieldRule {
  const { field, passengerType, isPrimaryPassenger } = options;
  if (field.primaryOnly && !isPrimaryPassenger) return anyValue;
  if (field.adultOnly && passengerType !== PassengerType.ADULT) return anyValue;
  const rule = getBaseRule(options);
  return field.isRequired ? required(rule, getRequiredMessage(field.fieldName || field.fieldKey)) : rule;
}

const PROFILE_FIELDS: PassengerFormField[] = [
  { fieldKey: 'firstName', fieldName: 'First name', isRequired: true, fieldType: 'string' },
  { fieldKey: 'middleName', fieldName: 'Middle name', isRequired: false, fieldType: 'string' },
  { fieldKey: 'lastName', fieldName: 'Last name', isRequired: true, fieldType: 'string' },
  { fieldKey: 'title', fieldName: 'Title', isRequired: true, fieldType: 'dropdown' },
  { fieldKey: 'gender', fieldName: 'Gender', isRequired: true, fieldType: 'radio' },
  { fieldKey: 'dateOfBirth', fieldName: 'Date of birth', isRequired: true, fieldType: 'dropdown' },
  { fieldKey: 'email', fieldName: 'Email', isRequired: true, fieldType: 'string' },
  { fieldKey: 'phoneNumber', fieldName: 'Phone number', isRequired: true, fieldType: 'string' },
];

const requiredExpiry = required(
  passportExpirationDateValidation,
  travelValidationStrings.PASSPORT_EXPIRY_DATE_REQUIRED,
);

/** A passport number needs its expiration date. */
export const passportGroup = z.looseObject({}).superRefine(({ passportNumber, passportExpirationDate }, context) => {
  if (!String(passportNumber ?? '').trim()) return;
  const message = getRuleError(requiredExpiry, passportExpirationDate);
  if (message) context.addIssue({ code: 'custom', path: ['passportExpirationDate'], message });
});

const documentsGroup = createFormSchema({
  knownTravelerNumber: knownTravelerNumberValidation,
  redressNumber: redressNumberValidation,
});

/** The schema of a profile's form, under the profile's id like its values. A field that a group also checks must pass both. */
export function createProfileFormSchema(
  profile?: TravelerProfile | null,
  { fields = PROFILE_FIELDS, passengerType }: { fields?: PassengerFormField[]; passengerType?: PassengerType } = {},
) {
  if (!profile) return null;
  const passenger = { passengerType: passengerType ?? profile.type ?? PassengerType.ADULT, isPrimaryPassenger: true };
  const rules = Object.fromEntries(
    fields.map((field) => [
      field.fieldKey,
      getSchemaForFieldType({ ...passenger, field: { ...field, adultOnly: false } }),
    ]),
  );
  return z.object({
    [profile.id]: createFormSchema(
      rules,
      passportGroup,
      documentsGroup,
      createFullNameLengthValidationSchema(),
      createLoyaltyProgramsValidationSchema(),
    ),
  });
}
