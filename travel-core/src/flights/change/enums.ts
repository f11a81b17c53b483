/** `BOTH` is the whole trip, which for a one-way booking is its only slice. */
export const FlightChangeType = {
  DEPARTURE: 'DEPARTURE',
  RETURN: 'RETURN',
  BOTH: 'BOTH',
} as const;
export type FlightChangeType = (typeof FlightChangeType)[keyof typeof FlightChangeType];

/** Steps of the sheet that manages a booking. */
export const FlightChangeStep = {
  MODIFY_SELECTION: 'MODIFY_SELECTION',
  MODIFY_FORM: 'MODIFY_FORM',
  CANCELLATION: 'CANCELLATION',
} as const;
export type FlightChangeStep = (typeof FlightChangeStep)[keyof typeof FlightChangeStep];

export const FlightChangeRefundTo = {
  ORIGINAL_FORM_OF_PAYMENT: 'original_form_of_payment',
  AIRLINE_CREDITS: 'airline_credits',
} as const;
export type FlightChangeRefundTo = (typeof FlightChangeRefundTo)[keyof typeof FlightChangeRefundTo];

export const FlightChangeRequestError = {
  ORDER_NOT_CHANGEABLE: 'ORDER_NOT_CHANGEABLE',
  ORDER_NOT_CHANGEABLE_YET: 'ORDER_NOT_CHANGEABLE_YET',
  INVALID_REQUEST: 'INVALID_REQUEST',
  NOT_FOUND: 'NOT_FOUND',
  FLIGHT_CHANGE: 'FLIGHT_CHANGE',
} as const;
export type FlightChangeRequestError = (typeof FlightChangeRequestError)[keyof typeof FlightChangeRequestError];
