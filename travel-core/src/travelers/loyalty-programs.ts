import { travelerProfileStrings } from '../texts/travelers';
import type { PassengerFormField, SavedLoyaltyProgram } from './types';

/** A saved program's form key is this prefix and the airline's IATA code. */
export const LOYALTY_PROGRAM_PREFIX = 'loyaltyProgram_';

/** Frequent flyer numbers by form key. */
export type LoyaltyProgramValues = Record<string, string | null | undefined>;

/** Two programs without a code must not share a field. */
const getFieldKey = ({ airlineIataCode, id }: SavedLoyaltyProgram) =>
  `${LOYALTY_PROGRAM_PREFIX}${airlineIataCode || id}`;

const joinNames = ({ airlineName, name }: SavedLoyaltyProgram) => [airlineName, name].filter(Boolean).join(' ');

export function getLoyaltyProgramLabel(program: SavedLoyaltyProgram): string {
  const fallback = program.airlineIataCode
    ? `Airline ${program.airlineIataCode}`
    : travelerProfileStrings.UNKNOWN_PROGRAM;
  return joinNames(program) || fallback;
}

export const getFormForSavedLoyaltyPrograms = (programs?: SavedLoyaltyProgram[] | null): PassengerFormField[] =>
  (programs ?? []).map((program) => ({
    fieldKey: getFieldKey(program),
    fieldName: program.airlineName ? joinNames(program) : '',
    fieldType: 'string',
    isRequired: false,
    primaryOnly: false,
    adultOnly: true,
    defaultValue: program.frequentFlyerNumber ?? '',
  }));

const withNumber = (
  { id, airlineIataCode, airlineName = null, name = null, alliance = null, logoUrl = null }: SavedLoyaltyProgram,
  frequentFlyerNumber: string,
): SavedLoyaltyProgram => ({ id, frequentFlyerNumber, airlineIataCode, airlineName, name, alliance, logoUrl });

/** Programs with a new or different number; a new program has an empty `id`. Cleared numbers are left out. */
export function getChangedLoyaltyPrograms(
  values?: LoyaltyProgramValues | null,
  savedPrograms: SavedLoyaltyProgram[] = [],
): SavedLoyaltyProgram[] {
  return Object.entries(values ?? {}).flatMap(([key, number]) => {
    if (!key.startsWith(LOYALTY_PROGRAM_PREFIX) || !number) return [];
    const airlineIataCode = key.slice(LOYALTY_PROGRAM_PREFIX.length);
    const saved = savedPrograms.find((program) => program.airlineIataCode === airlineIataCode);
    return saved?.frequentFlyerNumber === number ? [] : [withNumber(saved ?? { id: '', airlineIataCode }, number)];
  });
}

/** Every edit to a saved program, including a first number and a cleared one (sent as ""). Save a profile with this. */
export function getEditedLoyaltyPrograms(
  savedPrograms: SavedLoyaltyProgram[],
  values: LoyaltyProgramValues,
): SavedLoyaltyProgram[] {
  return savedPrograms.flatMap((program) => {
    const entered = values[getFieldKey(program)];
    if (entered === undefined || (entered ?? '') === (program.frequentFlyerNumber ?? '')) return [];
    return [withNumber(program, entered ?? '')];
  });
}

/** Only programs whose number was replaced by another. A save that sends no more than these loses the other edits. */
export function getUpdatedLoyaltyPrograms(
  savedPrograms: SavedLoyaltyProgram[],
  values: LoyaltyProgramValues,
): SavedLoyaltyProgram[] {
  const hasNumber = ({ frequentFlyerNumber }: SavedLoyaltyProgram) => Boolean(frequentFlyerNumber);
  return getEditedLoyaltyPrograms(savedPrograms.filter(hasNumber), values).filter(hasNumber);
}

/** A program option's `id` is its airline's IATA code. */
export const findMatchingProgram = <Option extends { id: string }>(
  airlineIataCode: string | null | undefined,
  options: readonly Option[],
): Option | undefined => options.find(({ id }) => id.toUpperCase() === airlineIataCode?.toUpperCase());

/** The first option for which the traveler has saved a number. */
export function getTravelerProfileLoyaltyProgram<Option extends { id: string }>(
  options: readonly Option[],
  savedPrograms: SavedLoyaltyProgram[],
): { programOption?: Option; programNumber?: string } {
  for (const option of options) {
    const saved = savedPrograms.find(
      (program) => program.frequentFlyerNumber && findMatchingProgram(program.airlineIataCode, [option]),
    );
    if (saved?.frequentFlyerNumber) return { programOption: option, programNumber: saved.frequentFlyerNumber };
  }
  return {};
}
