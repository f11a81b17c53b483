import type { PassengerDetails } from '@core/features/rides/types';

const FIELDS = ['firstName', 'lastName', 'phoneNumber'] as const;

/** Fills in what is still missing of the member themselves. Whoever else was typed stays as they are. */
export function completePassenger(typed: PassengerDetails, own: Partial<PassengerDetails>): PassengerDetails {
  const isSomebodyElse = FIELDS.some((field) => typed[field] && typed[field] !== own[field]);
  return isSomebodyElse ? typed : { ...typed, ...Object.fromEntries(FIELDS.map((field) => [field, own[field] ?? ''])) };
}
