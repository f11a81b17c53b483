export const travelValidationStrings = {
  KNOWN_TRAVELER_NUMBER: 'Must contain only letters and numbers',
  KNOWN_TRAVELER_NUMBER_MAX: 'Must be at most 10 characters',
  KNOWN_TRAVELER_NUMBER_MIN: 'Must be at least 8 characters',
  PASSENGER_AT_LEAST_TWELVE: 'Must be at least 12 years old',
  PASSENGER_AT_LEAST_TWELVE_BY_DEPARTURE:
    'Passengers must be at least 12 years old at the time of the last flight. Please redo your search with a different passenger type if this is not the case.',
  PASSENGER_AT_LEAST_TWO: 'Passenger must be at least 2 years old',
  PASSENGER_DUPLICATE_NAME: 'Another passenger already has this name. Each passenger must have a unique name.',
  PASSENGER_EMAIL: 'Invalid email format',
  PASSENGER_EMAIL_MAX: 'Email is too long',
  PASSENGER_FULLNAME_LENGTH: 'Full name cannot exceed 40 characters',
  PASSENGER_INVALID_DATE_OF_BIRTH: 'Please enter a valid date of birth (mm/dd/yyyy)',
  PASSENGER_NAME: 'Only letters, spaces, hyphens and apostrophes allowed',
  PASSENGER_NAME_MIN: 'Must be at least 2 characters',
  PASSENGER_PHONE: 'Please enter a valid phone number',
  PASSENGER_REQUIRED_FIRSTNAME: 'First name is required',
  PASSENGER_REQUIRED_LASTNAME: 'Last name is required',
  PASSENGER_UNDER_TWELVE: 'Passenger must be under 12 years old',
  PASSENGER_UNDER_TWELVE_BY_DEPARTURE:
    'Child passengers must be at least 2 years old and under 12 years old at the time of the last flight. Please redo your search with a different passenger type if this is not the case.',
  PASSENGER_UNDER_TWO: 'Passenger must be under 2 years old',
  PASSENGER_UNDER_TWO_BY_DEPARTURE:
    'Infants must still be under 2 years old at the time of the last flight. Please redo your search with a different passenger type if this is not your case.',
  PASSPORT_EXPIRATION_DATE_FUTURE: 'Date must be in the future',
  PASSPORT_EXPIRATION_DATE_MAX: 'Date cannot be more than 10 years in the future',
  PASSPORT_EXPIRY_DATE_AFTER_LATEST_DEPARTURE: 'Expiry date must be after the last departure date of your trip',
  PASSPORT_EXPIRY_DATE_REQUIRED: 'Expiration date is required when passport number is provided',
  PASSPORT_INVALID_DATE: 'Please enter a valid date (mm/dd/yyyy)',
  PASSPORT_NUMBER: 'Only letters and numbers allowed',
  PASSPORT_NUMBER_MAX: 'Must be 9 characters or less',
  PASSPORT_NUMBER_MIN: 'Must be at least 6 characters',
  REDRESS_NUMBER: 'Must be 7 numbers',
} as const;

export const flightLoyaltyProgramValidationStrings = {
  INVALID: 'Enter 4 to 20 letters and numbers',
  INVALID_FOR_AIRLINE: (airlineCode: string) => `Your ${airlineCode} number must be 4 to 20 letters and numbers`,
} as const;

export const travelerProfileStrings = {
  UNKNOWN_PROGRAM: 'Unknown Program',
  PASSPORT_NUMBER: 'Passport Number',
  REDRESS_NUMBER: 'Redress Number',
  KNOWN_TRAVELER_NUMBER: 'Known Traveler Number',
  DOCUMENT_NUMBER: 'Document Number',
} as const;
