export const CabinClass = {
  ECONOMY: 'economy',
  PREMIUM_ECONOMY: 'premium_economy',
  BUSINESS: 'business',
  FIRST: 'first',
} as const;
export type CabinClass = (typeof CabinClass)[keyof typeof CabinClass];

export const FlightAmenity = {
  WIFI: 'wifi',
  POWER: 'power',
} as const;
export type FlightAmenity = (typeof FlightAmenity)[keyof typeof FlightAmenity];

export const BaggageType = {
  CHECKED: 'checked',
  CARRY_ON: 'carry_on',
} as const;
export type BaggageType = (typeof BaggageType)[keyof typeof BaggageType];

/** The trip type in records and texts. The search form has its own `FlightType`, with other values. */
export const FlightType = {
  ROUND_TRIP: 'round trip',
  ONE_WAY: 'one way',
} as const;
export type FlightType = (typeof FlightType)[keyof typeof FlightType];

export const FlightStopsType = {
  NON_STOP: 'nonstop',
  MULTI_STOP: 'multistop',
} as const;
export type FlightStopsType = (typeof FlightStopsType)[keyof typeof FlightStopsType];

/** A metro area groups the airports of a city. */
export const AirportItemType = {
  metroArea: 'metroArea',
  airport: 'airport',
} as const;
export type AirportItemType = (typeof AirportItemType)[keyof typeof AirportItemType];

export const FlightFilterType = {
  SORT: 'SORT',
  STOPS: 'STOPS',
  AIRLINE: 'AIRLINE',
} as const;
export type FlightFilterType = (typeof FlightFilterType)[keyof typeof FlightFilterType];
