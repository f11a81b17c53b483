export const flightImportStrings = {
  SELECT_DATE: 'When is your flight?',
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
