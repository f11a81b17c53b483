import type { PassengerFormValues } from './types';

export type PassengerName = Pick<PassengerFormValues, 'firstName' | 'middleName' | 'lastName'>;

/** Straightens the apostrophes that phone keyboards curl, and drops invisible characters, markup and extra blanks. */
export const sanitizeInput = (text: string): string =>
  text
    .normalize('NFC')
    .replace(/[‘’]/g, "'")
    .replace(/\s/g, ' ')
    .replace(/[\p{Cc}\p{Cf}<>]/gu, '')
    .replace(/ +/g, ' ')
    .trim();

/** A name on file as the forms and airlines take it: "St. John Jr." is "St John Jr". */
export const toTravelerName = (name?: string | null): string => sanitizeInput((name ?? '').replace(/[.,]/g, ' '));

export const getFullName = ({ firstName, middleName, lastName }: PassengerName): string =>
  sanitizeInput([firstName, middleName, lastName].join(' '));

/** Tickets carry no case, accents or punctuation. */
const toTicketName = (name: PassengerName) => getFullName(name).normalize('NFD').replace(/\P{L}/gu, '').toLowerCase();

const isComplete = ({ firstName, lastName }: PassengerName) => Boolean(firstName?.trim() && lastName?.trim());

/** A middle name tells two passengers apart. A name that isn't filled in yet duplicates none. */
export const arePassengerNamesDuplicate = (a: PassengerName, b: PassengerName): boolean =>
  isComplete(a) && isComplete(b) && toTicketName(a) === toTicketName(b);

export function findDuplicatePassengerIndices(passengers: readonly PassengerName[]): Set<number> {
  const indices = new Set<number>();
  for (const [index, passenger] of passengers.entries()) {
    const hasNamesake = passengers.some(
      (other, otherIndex) => otherIndex !== index && arePassengerNamesDuplicate(passenger, other),
    );
    if (hasNamesake) indices.add(index);
  }
  return indices;
}
