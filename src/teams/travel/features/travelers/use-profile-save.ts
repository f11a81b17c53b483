/*
 * Turns a saved traveler profile into the editor's entries, decides which problems in them count,
 * and saves the member's edits. The entries that getProfileEntries makes are the reference
 * throughout: createProfileSchema compares values with saved ones to ignore problems in untouched
 * fields, and the save uses them to tell edits apart from what was merely shown. A save reads the
 * profiles afresh, merges the edits with the stored profile, lets buildProfileUpdate make the
 * request, sends it, and reads the profiles once more before it resolves.
 */
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { mergeEdits } from '@core/services/submission/content';
import * as z from '@platform/validation/zod.ahead';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { IdentityDocumentType } from '@travel/travelers/enums';
import { getSimpleDateString } from '@travel/travelers/form-dates';
import { getTravelerGender, weightUnitOptions } from '@travel/travelers/form-options';
import { getUpdatedIdentityDocuments } from '@travel/travelers/identity-documents';
import {
  getEditedLoyaltyPrograms,
  getFormForSavedLoyaltyPrograms,
  type LoyaltyProgramValues,
} from '@travel/travelers/loyalty-programs';
import { formatPhoneNumberForSave } from '@travel/travelers/phone';
import type { TravelerProfile } from '@travel/travelers/types';
import { passportGroup } from '@travel/travelers/validation/form-schemas';
import { createFormSchema } from '@travel/travelers/validation/rule';
import { createFullNameLengthValidationSchema } from '@travel/travelers/validation/text-rules';
import type { ZodType } from 'zod';
import {
  getPassengerFieldSchema,
  getPassengerInitialValues,
  PASSENGER_VALUE_KEYS,
  type PassengerValueKey,
  type PassengerValues,
} from './form-rules';
import { type TravelerProfileUpdate, travelerProfilesApi } from './requests';

const SAVE_FAILED = 'Error updating traveler profile. Please try again later.';

interface ProfileEntries {
  values: PassengerValues;
  /** By the field of their program. */
  programNumbers: LoyaltyProgramValues;
}

/** What the editor begins with. */
export function getProfileEntries(profile: TravelerProfile): ProfileEntries {
  // Without documents, or without one of this type, the result is the empty string that a blank
  // text field holds.
  const findNumber = (type: IdentityDocumentType) =>
    profile.identityDocuments?.find(({ documentType }) => documentType === type)?.uniqueIdentifier ?? '';
  // Only the key and the default value of each program's field are kept below, so the result has
  // the same shape as the numbers that the editor hands back.
  const programs = getFormForSavedLoyaltyPrograms(profile.loyaltyPrograms);
  // The spread comes first so that the weight and the two document numbers set after it win. A
  // null weight becomes an empty text, a weight of 70 becomes "70", and a missing or unknown unit
  // falls back to the first option.
  return {
    values: {
      ...getPassengerInitialValues({ savedTravelerProfile: profile }),
      weight: String(profile.weight ?? ''),
      weightUnit: weightUnitOptions.find(({ id }) => id === profile.weightUnit) ?? weightUnitOptions[0],
      knownTravelerNumber: findNumber('known_traveler_number'),
      redressNumber: findNumber('passenger_redress_number'),
    },
    programNumbers: Object.fromEntries(programs.map(({ fieldKey, defaultValue }) => [fieldKey, defaultValue])),
  };
}

/** An empty field is no change unless it was filled before. */
const clearedOr = (value: string, saved?: string | null) => value || (saved ? '' : undefined);

/** Everything that the editor lets the member change, cleared values included. */
export function buildProfileUpdate(
  profile: TravelerProfile,
  values: PassengerValues,
  programNumbers: LoyaltyProgramValues,
): TravelerProfileUpdate {
  const documents = profile.identityDocuments ?? [];
  // The saved number lets clearedOr tell a removal from a field that was never filled: an empty
  // value over a saved "123" gives an empty string, while an empty value with nothing saved gives
  // undefined.
  const savedNumber = (type: string) => documents.find(({ documentType }) => documentType === type)?.uniqueIdentifier;
  // Also true when the member has emptied the number of a saved passport, so that the emptied
  // values are passed on. With no number now or before, a country or date alone is left out.
  const hasPassport = Boolean(values.passportNumber || savedNumber('passport'));
  // Empty texts are sent as null. The unit depends on the weight: "70" is sent as the number 70
  // with its unit, while an empty weight makes both null, so a unit never goes out without a
  // weight.
  return {
    profileId: profile.id,
    firstName: values.firstName || null,
    middleName: values.middleName || null,
    lastName: values.lastName || null,
    dateOfBirth: getSimpleDateString(values.dateOfBirth),
    // The form can't show every gender that a profile may hold.
    gender: getTravelerGender(values.gender) ?? profile.gender ?? null,
    title: values.title?.id,
    email: values.email || null,
    phoneNumber: formatPhoneNumberForSave(values.phoneNumber) || null,
    loyaltyPrograms: getEditedLoyaltyPrograms(profile.loyaltyPrograms ?? [], programNumbers),
    identityDocuments: getUpdatedIdentityDocuments(
      documents,
      {
        knownTravelerNumber: clearedOr(values.knownTravelerNumber, savedNumber('known_traveler_number')),
        redressNumber: clearedOr(values.redressNumber, savedNumber('passenger_redress_number')),
      },
      hasPassport
        ? {
            passportNumber: values.passportNumber,
            passportCountry: values.passportCountry,
            passportExpirationDate: values.passportExpirationDate,
          }
        : {},
    ),
    weight: values.weight ? Number(values.weight) : null,
    weightUnit: (values.weight && (values.weightUnit?.id as TravelerProfile['weightUnit'])) || null,
  };
}

/** Fields that are checked together. */
const FIELD_GROUPS: PassengerValueKey[][] = [
  ['firstName', 'middleName', 'lastName'],
  ['passportNumber', 'passportExpirationDate'],
  ['passportCountry', 'passportNumber'],
];

/** A flight's form asks for it too. */
const passportCountryGroup = z
  .looseObject({})
  .refine(({ passportNumber, passportCountry }) => !passportNumber || passportCountry, {
    message: 'Choose the country that issued your passport',
    path: ['passportCountry'],
  });

/** What was saved before isn't checked again: with an expired passport, a new phone number can still be saved. */
export function createProfileSchema(profile: TravelerProfile, saved: PassengerValues) {
  const input = { savedTravelerProfile: profile, passengerType: profile.type ?? undefined };
  // Pairs of field and rule, which Object.fromEntries turns into the record that the form schema
  // is built from.
  const rules = PASSENGER_VALUE_KEYS.map((fieldKey) => [fieldKey, getPassengerFieldSchema({ fieldKey }, input)]);
  const schema = createFormSchema(
    Object.fromEntries(rules),
    passportGroup,
    passportCountryGroup,
    createFullNameLengthValidationSchema(),
  );
  // This outer schema accepts any object and runs the full one inside, passing on just the issues
  // that concern a change. The inner parse's output is dropped, so the values come out as they
  // were entered.
  const changes = z.looseObject({}).superRefine((values, context) => {
    for (const { path, message } of schema.safeParse(values).error?.issues ?? []) {
      const key = path[0] as PassengerValueKey;
      // The first group that holds the field decides, so the order of the groups matters:
      // passportNumber is judged with the expiration date, passportCountry with the number. A new
      // passport number therefore brings up an issue with an expiration date that wasn't touched.
      // A field without a group stands for itself.
      const group = FIELD_GROUPS.find((keys) => keys.includes(key)) ?? [key];
      // Compared by identity, so a chosen option counts as unchanged only while it is the very
      // same object as in the saved values.
      if (group.some((name) => values[name] !== saved[name])) context.addIssue({ code: 'custom', path, message });
    }
  });
  // The cast changes the type alone: a loose object is typed as a plain record, while the form
  // needs its own value type.
  return changes as unknown as ZodType<PassengerValues, PassengerValues>;
}

export function useSaveProfile() {
  const dispatch = useAppDispatch();
  const { handleError } = useErrorHandler();
  const { updateTravelerProfile, getTravelerProfiles } = travelerProfilesApi.endpoints;
  // Forces a request even when the profiles are cached, and leaves no subscription behind that
  // would have to be released.
  const readProfiles = () =>
    dispatch(getTravelerProfiles.initiate(undefined, { forceRefetch: true, subscribe: false }));
  /** Saves the profile that the editor began with. Resolves to why it wasn't saved, which a toast has told, too. */
  return async (profile: TravelerProfile, entries: ProfileEntries): Promise<string | undefined> => {
    try {
      // The read isn't unwrapped, so a failed one doesn't throw here. If the profile isn't found
      // in the result, the one that the editor began with takes its place.
      const stored = (await readProfiles()).data?.find(({ id }) => id === profile.id) ?? profile;
      // Both versions go through the same function, so that stored and shown values have the same
      // form and a difference between them is a real one.
      const [held, shown] = [getProfileEntries(stored), getProfileEntries(profile)];
      // All three versions are needed: the stored and the entered values alone couldn't show
      // whether a difference comes from the member or from a change made elsewhere since the
      // editor opened.
      const values = mergeEdits(held.values, shown.values, entries.values);
      const programNumbers = mergeEdits(held.programNumbers, shown.programNumbers, entries.programNumbers);
      const update = buildProfileUpdate(stored, values, programNumbers);
      // Unwrapping makes a failed update throw. Without it, the failure would resolve as a result
      // object and the function would report success.
      await dispatch(updateTravelerProfile.initiate(update, { track: false })).unwrap();
      // Until the profiles have been read again, the next form would begin with the former values.
      await readProfiles();
      return undefined;
    } catch (error) {
      const errorMessage = getErrorMessage(error, SAVE_FAILED);
      handleError({
        error,
        errorMessage,
        trackingCode: TravelTrackingEvents.TRAVELER_PROFILE_SAVE_ERROR,
        trackingScreen: TravelTrackingScreens.EDIT_TRAVELER_PROFILE,
      });
      return errorMessage;
    }
  };
}
