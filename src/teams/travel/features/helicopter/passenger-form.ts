import type { UserState } from '@core/features/user/types';
import {
  type BladePassengerForms,
  type BladePassengerFormValues,
  isBladePassengerComplete,
  toBladeFormGender,
} from '@travel/blade/passengers';
import { formatDateLabel } from '@travel/dates';
import { travelValidationStrings } from '@travel/texts/travelers';
import { getSimpleDateString, getToday } from '@travel/travelers/form-dates';
import { getTravelerProfileGender, getTravelerProfileTitle, weightUnitOptions } from '@travel/travelers/form-options';
import { arePassengerNamesDuplicate, sanitizeInput } from '@travel/travelers/names';
import { formatPhoneNumberForSave } from '@travel/travelers/phone';
import type { FormDate, FormOption, TravelerProfile } from '@travel/travelers/types';
import { createFormSchema, createRule, type FieldRule, required } from '@travel/travelers/validation/rule';
import { createFullNameLengthValidationSchema } from '@travel/travelers/validation/text-rules';
import type { ZodType } from 'zod';
import { getPassengerFieldSchema, getPassengerInitialValues, type PassengerValues } from '../travelers/form-rules';

/** The fields that stay open on a passenger whose identity is prefilled. */
export const BLADE_CHECKOUT_EDITABLE_FIELD_KEYS = ['middleName', 'title', 'gender', 'weight', 'weightUnit'] as const;

export const BLADE_PREFILL_LOCKED_FIELDS = ['firstName', 'lastName', 'email', 'phoneNumber', 'dateOfBirth'] as const;

export const getPassengerIds = (count: number) => Array.from({ length: count }, (_, index) => `passenger-${index + 1}`);

const getId = (choice?: string | FormOption) => (typeof choice === 'object' ? choice.id : choice);

/** The entries as the form's fields hold them. */
export const toFormFields = (entry: BladePassengerFormValues = {}): PassengerValues => ({
  ...getPassengerInitialValues({}),
  firstName: entry.firstName ?? '',
  middleName: entry.middleName ?? '',
  lastName: entry.lastName ?? '',
  title: getTravelerProfileTitle(getId(entry.title)),
  gender: getTravelerProfileGender(entry.gender),
  dateOfBirth: formatDateLabel(getSimpleDateString(entry.dateOfBirth) ?? undefined),
  email: entry.email ?? '',
  phoneNumber: entry.phoneNumber ?? '',
  weight: entry.weight ?? '',
  weightUnit: weightUnitOptions.find(({ id }) => id === getId(entry.weightUnit)) ?? weightUnitOptions[0],
});

export const fromFormFields = (values: PassengerValues): BladePassengerFormValues => ({
  firstName: sanitizeInput(values.firstName),
  middleName: sanitizeInput(values.middleName),
  lastName: sanitizeInput(values.lastName),
  title: values.title?.id,
  gender: toBladeFormGender(values.gender),
  dateOfBirth: getSimpleDateString(values.dateOfBirth) ?? undefined,
  email: values.email,
  phoneNumber: formatPhoneNumberForSave(values.phoneNumber),
  weight: values.weight,
  weightUnit: values.weightUnit?.id,
});

/** Children fly too, so any day in the past will do. */
const birthDate = createRule((value) => {
  const day = getSimpleDateString(value as FormDate);
  return day && day <= getToday() ? undefined : travelValidationStrings.PASSENGER_INVALID_DATE_OF_BIRTH;
});

/**
 * The partner reaches the party through its first passenger. Fields that are locked are the member's own and only shown, so
 * nobody could answer an error of theirs.
 */
export function createPassengerSchema(isLead: boolean, lockedFields: ReadonlySet<string> = new Set()) {
  const fields = [
    { fieldKey: 'firstName', fieldName: 'First name', isRequired: true },
    { fieldKey: 'middleName', fieldName: 'Middle name' },
    { fieldKey: 'lastName', fieldName: 'Last name', isRequired: true },
    { fieldKey: 'email', fieldName: 'Email', isRequired: isLead },
    { fieldKey: 'phoneNumber', fieldName: 'Phone number', isRequired: isLead },
    { fieldKey: 'weight', fieldName: 'Weight', isRequired: true },
  ];
  const rules: [string, FieldRule][] = [
    ...fields.map((field): [string, FieldRule] => [field.fieldKey, getPassengerFieldSchema(field, {})]),
    ['dateOfBirth', required(birthDate, 'Date of birth is required')],
  ];
  return createFormSchema(
    Object.fromEntries(rules.filter(([key]) => !lockedFields.has(key))),
    ...(lockedFields.has('lastName') ? [] : [createFullNameLengthValidationSchema()]),
  ) as unknown as ZodType<PassengerValues, PassengerValues>;
}

const isSameName = (a?: string | null, b?: string | null) => a?.toLowerCase() === b?.toLowerCase();
const isSameDay = (a: string, b: string) => getSimpleDateString(a) === getSimpleDateString(b);

interface PrefillInput {
  /** The free flight of the top status pays for the first passenger, who must be the member. */
  isRodedizaCreditEnabled: boolean;
  user: Partial<Pick<UserState, 'firstName' | 'lastName' | 'email' | 'phoneNumber' | 'dateOfBirth'>>;
  travelerProfilesData?: TravelerProfile[];
  isTravelerProfilesLoading?: boolean;
  firstPassengerId: string;
}

/** What the first passenger's form is filled with, and which of its fields are then locked. */
export function useBladePassengerPrefill({
  isRodedizaCreditEnabled,
  user,
  travelerProfilesData = [],
  isTravelerProfilesLoading = false,
  firstPassengerId,
}: PrefillInput) {
  const hasName = Boolean(user.firstName && user.lastName);
  // A parent may have the member's name.
  const isOwnBirth = (born?: string | null) => !born || !user.dateOfBirth || isSameDay(born, user.dateOfBirth);
  const matches = travelerProfilesData.filter(
    ({ firstName, lastName, dateOfBirth }) =>
      hasName &&
      isSameName(firstName, user.firstName) &&
      isSameName(lastName, user.lastName) &&
      isOwnBirth(dateOfBirth),
  );
  const matchingProfile = matches.find(({ weight }) => weight) ?? matches[0];
  const shouldPrefill = isRodedizaCreditEnabled && hasName;
  const isIdentityKnown = shouldPrefill && !isTravelerProfilesLoading;
  const read = (key: (typeof BLADE_PREFILL_LOCKED_FIELDS)[number]) => matchingProfile?.[key] || user[key] || '';
  return {
    matchingProfile,
    mappedGender: getTravelerProfileGender(matchingProfile?.gender),
    mappedTitle: getTravelerProfileTitle(matchingProfile?.title),
    shouldPrefill,
    prefillIdentity: isIdentityKnown
      ? {
          firstName: read('firstName'),
          lastName: read('lastName'),
          email: read('email'),
          phoneNumber: read('phoneNumber'),
          dateOfBirth: read('dateOfBirth'),
        }
      : undefined,
    profilePrefill:
      shouldPrefill && matchingProfile?.middleName ? { middleName: matchingProfile.middleName } : undefined,
    disabledFieldsByPassenger: isIdentityKnown
      ? { [firstPassengerId]: new Set<string>(BLADE_PREFILL_LOCKED_FIELDS) }
      : undefined,
  };
}

/**
 * Lays the member's identity over what they entered for themselves. Another person's weight, say from an earlier search,
 * must not fly under their name.
 */
export function applyPrefill(
  entry: BladePassengerFormValues | undefined,
  prefill: ReturnType<typeof useBladePassengerPrefill>,
): BladePassengerFormValues | undefined {
  const { prefillIdentity, profilePrefill, matchingProfile, mappedGender, mappedTitle } = prefill;
  if (!prefillIdentity) return entry;
  const known = Object.fromEntries(Object.entries(prefillIdentity).filter(([, value]) => value));
  const isOwnEntry =
    isSameName(entry?.firstName, sanitizeInput(prefillIdentity.firstName)) &&
    isSameName(entry?.lastName, sanitizeInput(prefillIdentity.lastName));
  return {
    ...profilePrefill,
    title: mappedTitle?.id,
    gender: toBladeFormGender(mappedGender),
    weight: matchingProfile?.weight ? String(matchingProfile.weight) : undefined,
    weightUnit: matchingProfile?.weightUnit ?? undefined,
    ...(isOwnEntry && Object.fromEntries(Object.entries(entry ?? {}).filter(([, value]) => value))),
    ...known,
    // Whatever the route, it is the member who flies.
    route: undefined,
  };
}

/** With the free flight the member has the first seat, so what was entered for another seat in their name doesn't count. */
export function applyPrefillToForms(
  entries: BladePassengerForms,
  firstId: string,
  prefill: ReturnType<typeof useBladePassengerPrefill>,
): BladePassengerForms {
  const first = applyPrefill(entries[firstId], prefill);
  if (!first || !prefill.prefillIdentity) return entries;
  const others = Object.entries(entries).filter(([, entry]) => !entry || !arePassengerNamesDuplicate(entry, first));
  return { ...Object.fromEntries(others), [firstId]: first };
}

/** A locked field that is still empty could never be filled in. */
export const getLockedFields = (locked: ReadonlySet<string> | undefined, entry: BladePassengerFormValues = {}) =>
  new Set([...(locked ?? [])].filter((key) => entry[key as keyof BladePassengerFormValues]));

/** What the app filled in by itself has passed no form yet, so it may lack what the partner needs. */
export const isPassengerReady = (entry: BladePassengerFormValues | undefined, locked?: ReadonlySet<string>) =>
  isBladePassengerComplete(entry) && getLockedFields(locked, entry).size === (locked?.size ?? 0);
