import { formatPhoneNumberE164 } from '@core/services/format/phone';
import { email } from '@core/services/text/patterns';
import * as z from '@platform/validation/zod.ahead';
import { flightLoyaltyProgramValidationStrings, travelValidationStrings as messages } from '../../texts/travelers';
import { LOYALTY_PROGRAM_PREFIX } from '../loyalty-programs';
import { getFullName } from '../names';
import { createFormSchema, createRule, isEmpty, optionalText } from './rule';

/** Letters of any alphabet. Phone keyboards type the curly apostrophe. */
const NAME = /^[\p{L}\p{M} '‘’-]+$/u;
const LETTERS_AND_DIGITS = /^[A-Za-z0-9]+$/;
const LOYALTY_NUMBER = /^[A-Za-z0-9]{4,20}$/;
const MAX_EMAIL_LENGTH = 254;
const MAX_FULL_NAME_LENGTH = 40;

const nameText = z.string().regex(NAME, messages.PASSENGER_NAME);

export const nameValidation = optionalText(nameText.trim().min(2, messages.PASSENGER_NAME_MIN));

/** An initial is enough. */
export const middleNameValidation = optionalText(nameText);

export const emailValidation = optionalText(
  z.string().max(MAX_EMAIL_LENGTH, messages.PASSENGER_EMAIL_MAX).regex(email, messages.PASSENGER_EMAIL),
);

export const intlPhoneValidation = optionalText(
  z.string().refine((text) => formatPhoneNumberE164(text, 'US') !== null, messages.PASSENGER_PHONE),
);

export const passportNumberValidation = optionalText(
  z
    .string()
    .regex(LETTERS_AND_DIGITS, messages.PASSPORT_NUMBER)
    .min(6, messages.PASSPORT_NUMBER_MIN)
    .max(9, messages.PASSPORT_NUMBER_MAX),
);

export const knownTravelerNumberValidation = optionalText(
  z
    .string()
    .regex(LETTERS_AND_DIGITS, messages.KNOWN_TRAVELER_NUMBER)
    .min(8, messages.KNOWN_TRAVELER_NUMBER_MIN)
    .max(10, messages.KNOWN_TRAVELER_NUMBER_MAX),
);

export const redressNumberValidation = optionalText(z.string().regex(/^\d{7}$/, messages.REDRESS_NUMBER));

export const weightValidation = createRule((value) => {
  if (isEmpty(value)) return undefined;
  const weight = Number(value);
  if (!Number.isFinite(weight)) return 'Weight must be a number';
  if (!Number.isInteger(weight)) return 'Weight must be a whole number';
  return weight < 1 ? 'Weight must be at least 1' : undefined;
});

/** Checks a whole passenger, and reports under `lastName`. */
export const createFullNameLengthValidationSchema = () =>
  z.looseObject({}).refine((name) => getFullName(name).length <= MAX_FULL_NAME_LENGTH, {
    message: messages.PASSENGER_FULLNAME_LENGTH,
    path: ['lastName'],
  });

/** Formats differ between airlines and over time, so only what none of them issues is refused. */
export const createDynamicLoyaltyProgramValidation = () =>
  optionalText(z.string().regex(LOYALTY_NUMBER, flightLoyaltyProgramValidationStrings.INVALID));

export function createSavedLoyaltyProgramFieldSchema(fieldKey: string) {
  const { INVALID, INVALID_FOR_AIRLINE } = flightLoyaltyProgramValidationStrings;
  const airlineCode = fieldKey.slice(LOYALTY_PROGRAM_PREFIX.length);
  const isCode = /^[A-Z\d]{2}$/.test(airlineCode);
  return optionalText(z.string().regex(LOYALTY_NUMBER, isCode ? INVALID_FOR_AIRLINE(airlineCode) : INVALID));
}

/** Checks the `loyaltyPrograms` list of a profile form. */
export const createLoyaltyProgramsValidationSchema = () =>
  z.looseObject({
    loyaltyPrograms: z.array(createFormSchema({ number: createDynamicLoyaltyProgramValidation() })).nullish(),
  });
