/** Links and credits open the travel home on a tab by these values. */
export const TravelSearchTab = {
  Flights: 'flights',
  Hotels: 'hotels',
  Blade: 'blade',
  Transfer: 'transfer',
  TripPlanner: 'trip-planner',
  CarService: 'car-service',
} as const;
export type TravelSearchTab = (typeof TravelSearchTab)[keyof typeof TravelSearchTab];

export const TravelSearchType = {
  Flights: 'flights',
  Hotels: 'hotels',
  Blade: 'blade',
  TripPlanner: 'trip-planner',
} as const;
export type TravelSearchType = (typeof TravelSearchType)[keyof typeof TravelSearchType];

/** Which end of the trip a location search fills. */
export const SearchMode = {
  From: 'from',
  To: 'to',
} as const;
export type SearchMode = (typeof SearchMode)[keyof typeof SearchMode];

/** The trip type in the search form. Flight records have their own `FlightType`, with other values. */
export const FlightType = {
  Round: 'round',
  OneWay: 'oneway',
} as const;
export type FlightType = (typeof FlightType)[keyof typeof FlightType];

/** Which date or time a picker sets. */
export const DateTimeSearchMode = {
  DepartureDate: 'departure',
  ReturnDate: 'return',
  ArrivalTime: 'time',
} as const;
export type DateTimeSearchMode = (typeof DateTimeSearchMode)[keyof typeof DateTimeSearchMode];
