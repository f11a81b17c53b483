import {
  type BladePassengerForms,
  type BladePassengerFormValues,
  buildBladePassengers,
  extractWeightUnitId,
  toBladeFormGender,
  toBladeFormTitle,
} from './passengers';
import type { BladePassenger } from './types';

/** What is known of one passenger of a booking. */
export interface BladePassengerMatch extends Omit<BladePassengerFormValues, 'weight'> {
  /** The passenger's position in the booking. */
  passengerIndex: number;
  weight?: number | string | null;
}

interface ModificationInput {
  passengerInitialValues: BladePassengerForms;
  passengerMatchMap: Record<string, BladePassengerMatch>;
  /** The form ids, in the booking's order. */
  passengerIds: readonly string[];
  /** The flight that comes with the top status paid for the first passenger. */
  rodedizaCreditUsedInOriginal: boolean;
  originalPassengers: readonly Partial<BladePassenger>[];
}

const isKnown = (value: unknown) => value !== undefined && value !== null && value !== '';

/** Lays the known fields over the others. */
const overlay = <Values extends object>(values: Values, known: Partial<Values>): Values => ({
  ...values,
  ...Object.fromEntries(Object.entries(known).filter(([, value]) => isKnown(value))),
});

function fromMatch({ passengerIndex: _, weight, weightUnit, gender, ...match }: BladePassengerMatch) {
  return {
    ...match,
    gender: toBladeFormGender(gender),
    weight: isKnown(weight) ? String(weight) : undefined,
    weightUnit: extractWeightUnitId(weightUnit),
  };
}

/** A booked passenger's details as form entries. */
export const toBladeFormValues = (booked: Partial<BladePassenger>): BladePassengerFormValues => ({
  firstName: booked.firstName,
  lastName: booked.lastName,
  middleName: booked.middleName,
  email: booked.email,
  phoneNumber: booked.phone,
  dateOfBirth: booked.birthday,
  gender: toBladeFormGender(booked.gender),
  title: toBladeFormTitle(booked.title),
  weight: isKnown(booked.weight) ? String(booked.weight) : undefined,
  weightUnit: booked.weightUnit,
  loyaltyProgram: booked.loyaltyProgram,
  loyaltyNumber: booked.loyaltyNumber,
  knownTravelerNumber: booked.tsaPrecheck,
  redressNumber: booked.redressNumber,
});

/**
 * What the passenger forms of a change start with. A passenger whose seat was paid for by the status credit keeps the
 * identity that was booked; the match only adds a title and a middle name that the booking lacks.
 */
export function buildModificationInitialValues({
  passengerInitialValues,
  passengerMatchMap,
  passengerIds,
  rodedizaCreditUsedInOriginal,
  originalPassengers,
}: ModificationInput): BladePassengerForms {
  const forms = { ...passengerInitialValues };
  for (const match of Object.values(passengerMatchMap)) {
    const id = passengerIds[match.passengerIndex];
    const initial = id === undefined ? undefined : forms[id];
    if (id === undefined || !initial) continue;
    if (!rodedizaCreditUsedInOriginal || match.passengerIndex !== 0) {
      forms[id] = overlay(initial, fromMatch(match));
      continue;
    }
    const [booked] = originalPassengers;
    if (!booked) continue;
    forms[id] = overlay(overlay(initial, toBladeFormValues(booked)), {
      title: booked.title ? undefined : match.title,
      middleName: booked.middleName ? undefined : match.middleName,
    });
  }
  return forms;
}

/** The passengers of a change request. A fixed first passenger stays as booked. */
export function buildChangedPassengers(
  forms: BladePassengerForms,
  fixedPassenger?: Partial<BladePassenger>,
): BladePassenger[] {
  const [first, ...others] = buildBladePassengers(forms);
  if (!first) return [];
  if (!fixedPassenger) return [first, ...others];
  const {
    title,
    middleName,
    firstName,
    lastName,
    birthday,
    gender,
    weight,
    weightUnit,
    phone,
    email,
    hasAllergies,
    allergyNotes,
  } = fixedPassenger;
  const fixed = overlay<BladePassenger>(first, {
    title,
    middleName,
    firstName,
    lastName,
    birthday,
    gender,
    weight: weight || undefined,
    weightUnit,
    phone,
    email,
    hasAllergies,
    allergyNotes,
  });
  return [{ ...fixed, name: `${fixed.firstName} ${fixed.lastName}`.trim() }, ...others];
}
