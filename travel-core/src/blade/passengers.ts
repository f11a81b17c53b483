import { formatCalendarDate } from '@core/services/time/calendar-date';
import { ownValue } from '@core/services/utilities/own-value';
import { bladeStrings } from '../texts/ground-transport';
import { getSimpleDateString } from '../travelers/form-dates';
import { getTravelerProfileGender, getTravelerProfileTitle, weightUnitOptions } from '../travelers/form-options';
import type { FormDate, FormOption } from '../travelers/types';
import { BladePassengerGender, BladeWeightUnit } from './enums';
import type { BladePassenger } from './types';

/** The entries for one passenger, as the form keeps them. */
export interface BladePassengerFormValues {
  firstName?: string;
  middleName?: string;
  lastName?: string;
  title?: string | FormOption;
  /** "m" or "f" */
  gender?: string;
  dateOfBirth?: FormDate;
  weight?: string;
  weightUnit?: string | FormOption;
  phoneNumber?: string;
  email?: string;
  loyaltyProgram?: string;
  loyaltyNumber?: string;
  knownTravelerNumber?: string;
  redressNumber?: string;
  /** Where the flight goes for which the member saved the entry. */
  route?: string;
}

/** By the passenger's id in the form. */
export type BladePassengerForms = Partial<Record<string, BladePassengerFormValues>>;

const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

const getId = (choice?: string | { id: string } | null) => (typeof choice === 'object' ? choice?.id : choice);

const GENDERS: Partial<Record<string, BladePassengerGender>> = {
  m: BladePassengerGender.MALE,
  f: BladePassengerGender.FEMALE,
};

/** The form's code for a saved or booked gender. */
export function toBladeFormGender(gender?: string | null): 'm' | 'f' | undefined {
  const known = getTravelerProfileGender(gender);
  return known && (known === 'male' ? 'm' : 'f');
}

/** The form's title for a booked one, as in "Mr". */
export const toBladeFormTitle = (title?: string | null): string | undefined => getTravelerProfileTitle(title)?.id;

export const extractWeightUnitId = getId;

/** The weight as a number; 0 for anything that isn't one. */
export function readWeight(weight?: string): number {
  const value = Number(weight?.trim() || 0);
  return Number.isFinite(value) ? value : 0;
}

function toPassenger(form: BladePassengerFormValues = {}): BladePassenger {
  const { firstName = '', lastName = '', middleName, gender, dateOfBirth, phoneNumber = '', email = '' } = form;
  const title = capitalize(getId(form.title) ?? '');
  const birthday = getSimpleDateString(dateOfBirth);
  return {
    name: `${firstName} ${lastName}`.trim(),
    ...(title && { title }),
    firstName,
    ...(middleName && { middleName }),
    lastName,
    ...(birthday && { birthday }),
    ...(gender && { gender: ownValue(GENDERS, gender) ?? gender }),
    weight: readWeight(form.weight),
    weightUnit:
      getId(form.weightUnit) === BladeWeightUnit.KILOGRAMS ? BladeWeightUnit.KILOGRAMS : BladeWeightUnit.POUNDS,
    phone: phoneNumber,
    email,
  };
}

/** One passenger for each entry, in the map's order. */
export const buildBladePassengers = (forms: BladePassengerForms): BladePassenger[] =>
  Object.values(forms).map((form) => toPassenger(form));

export const buildBladePassengersFromFormValues = (ids: readonly string[], values: BladePassengerForms) =>
  ids.map((id) => toPassenger(values[id]));

/** The pilot balances the aircraft by weight, so nobody flies without one. */
export const isBladePassengerComplete = (form?: BladePassengerFormValues): boolean =>
  Boolean(form?.firstName?.trim() && form.lastName?.trim()) && readWeight(form?.weight) > 0;

/** What a booking says about a passenger, without what it doesn't know. */
export function getPassengerDetails({ birthday, gender, weight, weightUnit, phone, email }: Partial<BladePassenger>) {
  const unit = weightUnitOptions.find(({ id }) => id === weightUnit)?.label ?? weightUnit ?? '';
  const rows: { label: string; value?: string }[] = [
    { label: bladeStrings.DATE_OF_BIRTH, value: birthday && formatCalendarDate(birthday, 'MMM D, YYYY') },
    { label: bladeStrings.GENDER, value: gender && capitalize(gender) },
    { label: bladeStrings.WEIGHT, value: typeof weight === 'number' ? `${weight} ${unit}`.trim() : undefined },
    { label: bladeStrings.PHONE, value: phone },
    { label: bladeStrings.EMAIL, value: email },
  ];
  return rows.flatMap(({ label, value }) => (value ? [{ label, value }] : []));
}
