import { BlacklaneServiceTypeEnum, LyftRideStatusEnum, RideBookingStatusEnum } from './types';

const isOneOf =
  (...values: string[]) =>
  (value?: string | null) =>
    typeof value === 'string' && values.includes(value);

export const isBookingPending = isOneOf('pending', 'booking', 'processing');
export const isLyftBookingPending = isBookingPending;
/** No car comes. */
export const isBookingVoid = isOneOf(RideBookingStatusEnum.FAILED, RideBookingStatusEnum.CANCELED);
export const isSessionActive = isOneOf('open', 'processing');
export const isOrderPending = isOneOf('created', 'pending_payment');

// Blacklane's status says who canceled.
const CANCELED_BY_USER_OR_DISPATCHER = ['canceled_by_passenger', 'canceled_by_admin'];
const CANCELED = [...CANCELED_BY_USER_OR_DISPATCHER, 'driver_emergency_cancel'];

export const isBlacklaneCanceledByUserOrDispatcher = isOneOf(...CANCELED_BY_USER_OR_DISPATCHER);
export const isBlacklaneCancelStatus = isOneOf(...CANCELED);
/** No chauffeur comes, and it wasn't the member who canceled. */
export const isBlacklaneRideLost = isOneOf('driver_emergency_cancel', 'driver_no_show', 'rejected');
export const isBlacklaneRideTerminal = isOneOf(...CANCELED, 'finished', 'no_show', 'driver_no_show', 'rejected');

type FareEstimate = { common?: { serviceType?: string } | null } | null;

export const isBlacklaneTransferFareEstimate = (estimate?: FareEstimate) =>
  estimate?.common?.serviceType === BlacklaneServiceTypeEnum.TRANSFER;
export const isBlacklaneHourlyFareEstimate = (estimate?: FareEstimate) =>
  estimate?.common?.serviceType === BlacklaneServiceTypeEnum.HOURLY;

export const isLyftRideTerminal = isOneOf(LyftRideStatusEnum.CANCELED, LyftRideStatusEnum.DROPPED_OFF);

/** Takes a ride's `canceledBy`: Lyft's status doesn't say who canceled. */
export const isLyftCanceledByUserOrDispatcher = isOneOf('passenger', 'dispatcher');
