/** Other statuses are bookings that are still ahead, unless `isInactiveBookingStatus` knows them. */
export const BladeReservationStatus = {
  CONFIRMED: 'CONFIRMED',
  CANCELLED: 'CANCELLED',
  FAILED: 'FAILED',
  COMPLETED: 'COMPLETED',
} as const;
export type BladeReservationStatus = (typeof BladeReservationStatus)[keyof typeof BladeReservationStatus];

/** The side that the helicopter leaves from. */
export const BladeFlightDirection = {
  CITY: 'CITY',
  AIRPORT: 'AIRPORT',
} as const;
export type BladeFlightDirection = (typeof BladeFlightDirection)[keyof typeof BladeFlightDirection];

export const BladeWeightUnit = {
  KILOGRAMS: 'KILOGRAMS',
  POUNDS: 'POUNDS',
} as const;
export type BladeWeightUnit = (typeof BladeWeightUnit)[keyof typeof BladeWeightUnit];

export const BladePassengerGender = {
  MALE: 'male',
  FEMALE: 'female',
} as const;
export type BladePassengerGender = (typeof BladePassengerGender)[keyof typeof BladePassengerGender];

export const BladeRefundMethod = {
  ORIGINAL_PAYMENT: 'ORIGINAL_PAYMENT',
  /** For the member's next helicopter flight. */
  BLADE_CREDIT: 'BLADE_CREDIT',
} as const;
export type BladeRefundMethod = (typeof BladeRefundMethod)[keyof typeof BladeRefundMethod];
