/** An infant travels on an adult's lap. */
export const PassengerType = {
  ADULT: 'adult',
  CHILD: 'child',
  INFANT: 'infant_without_seat',
} as const;
export type PassengerType = (typeof PassengerType)[keyof typeof PassengerType];

export const IdentityDocumentType = {
  PASSPORT: 'passport',
  KNOWN_TRAVELER_NUMBER: 'known_traveler_number',
  PASSENGER_REDRESS_NUMBER: 'passenger_redress_number',
  TAX_ID: 'tax_id',
} as const;
export type IdentityDocumentType = (typeof IdentityDocumentType)[keyof typeof IdentityDocumentType];
