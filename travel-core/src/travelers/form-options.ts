import { IdentityDocumentType } from './enums';
import type { FormOption, PassengerFormField, WeightUnit } from './types';

export const titleOptions: FormOption[] = [
  { id: 'mr', label: 'Mr.' },
  { id: 'ms', label: 'Ms.' },
  { id: 'mrs', label: 'Mrs.' },
  { id: 'miss', label: 'Miss' },
  { id: 'dr', label: 'Dr.' },
];

/** The first is the default. */
export const weightUnitOptions: [FormOption<WeightUnit>, ...FormOption<WeightUnit>[]] = [
  { id: 'POUNDS', label: 'lb' },
  { id: 'KILOGRAMS', label: 'kg' },
];

export const getTravelerProfileTitle = (title?: string | null): FormOption | undefined =>
  titleOptions.find(({ id }) => id === title?.toLowerCase());

/** The form's gender for a saved one, which may also be a booking's "m" or "f". */
export function getTravelerProfileGender(gender?: string | null): 'male' | 'female' | undefined {
  const code = gender?.toLowerCase();
  if (code === 'male' || code === 'm') return 'male';
  if (code === 'female' || code === 'f') return 'female';
  return undefined;
}

/** The gender to save in a profile. */
export const getTravelerGender = (gender?: string | null) => getTravelerProfileGender(gender) ?? null;

interface FieldFilter {
  fields: PassengerFormField[];
  isAdult: boolean;
  isPrimary?: boolean;
  /** The documents that the airline accepts. */
  supportedIdentityDocs?: readonly IdentityDocumentType[] | null;
  isForTravelerProfile?: boolean;
}

export function filterPassengerFields({
  fields,
  isAdult,
  isPrimary,
  supportedIdentityDocs,
  isForTravelerProfile = false,
}: FieldFilter): PassengerFormField[] {
  const forAge = fields.filter(({ adultOnly }) => isAdult || !adultOnly);
  if (isForTravelerProfile) return forAge;
  return forAge.filter(({ fieldKey, primaryOnly }) => {
    if (primaryOnly && !isPrimary) return false;
    if (fieldKey === 'redressNumber')
      return supportedIdentityDocs?.includes(IdentityDocumentType.PASSENGER_REDRESS_NUMBER);
    if (fieldKey === 'knownTravelerNumber')
      return supportedIdentityDocs?.includes(IdentityDocumentType.KNOWN_TRAVELER_NUMBER);
    return true;
  });
}
