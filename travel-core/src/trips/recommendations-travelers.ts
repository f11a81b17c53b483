import { CHILD_AGE_THRESHOLD, INFANT_AGE_THRESHOLD } from '../travelers/validation/birth-date';
import type { Trip } from './types';

/** A trip's travelers as a flight search counts them. */
export function getFlightSearchParamsFromTrip({ travelers }: Pick<Trip, 'travelers'>) {
  const counts = { numAdults: travelers?.numAdults ?? 1, numChildren: 0, numInfants: 0 };
  for (const age of travelers?.childrenAges ?? []) {
    if (age < INFANT_AGE_THRESHOLD) counts.numInfants += 1;
    else if (age < CHILD_AGE_THRESHOLD) counts.numChildren += 1;
    else counts.numAdults += 1;
  }
  return counts;
}
