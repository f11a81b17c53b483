export const flightImportStrings = {
  NUMBER_TITLE: 'Import a flight',
  NUMBER_DESCRIPTION: 'Booked it somewhere else? Enter its number, and we’ll add it to your trip.',
  NUMBER_INVALID: 'Enter a flight number, like UA 1234',
  DATE_TITLE: 'When does it leave?',
  DATE_DESCRIPTION: (flight: string) => `Choose the day that ${flight} takes off.`,
  SELECT_DATE: 'Other date',
  LOOKING_UP: (flight: string) => `Looking for ${flight}…`,
  NOT_FOUND: (flight: string, day: string) =>
    `We couldn’t find ${flight} on ${day}. Check the flight number, or try another date.`,
  LOOKUP_FAILED: 'We couldn’t look up this flight. Please try again.',
  IMPORT_FAILED: 'We couldn’t add this flight. Please try again.',
  ROUTE_TITLE: 'Is this your flight?',
  ROUTES_TITLE: 'Which one is yours?',
  ROUTE_DESCRIPTION: 'Tap it to add it to your trip.',
  FLIGHT_ADDED: 'Flight added to your trip',
  SELECT_ROUTE_CITY_CONNECTOR: 'to',
  ROUTE_ARROW: '→',
  REMOVE_FLIGHT_CONFIRMATION: 'Remove this flight from your trip? This won’t cancel it with the airline.',
  CANCEL: 'Cancel',
  REMOVE_FLIGHT: 'Remove flight',
  FLIGHT_REMOVED_TITLE: 'Flight removed',
  FLIGHT_REMOVED_DESCRIPTION: 'This flight is no longer part of your trip.',
  GO_BACK_TO_TRIP: 'Back to trip',
  DONE: 'Done',
} as const;

export const flightChangeStrings = {
  TOTAL_DIFFERENCE: 'Total difference',
  GO_BACK: 'Go back',
} as const;

export const awardPricingStrings = {
  NO_AWARD_FLIGHTS: (cabinName: string | null) =>
    cabinName ? `No ${cabinName} award flights available` : 'No award flights available',
} as const;
