import { isBookingPending } from '@core/features/rides/rules';
import { RideBookingStatusEnum } from '@core/features/rides/types';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { isRetryableError } from './lookup-errors';
import * as messages from './messages';

export type Resolved<Ride> =
  | { kind: 'ride'; ride: Ride }
  /** More is coming. `isError`: a look-up failed and will be tried again. */
  | { kind: 'waiting'; message: messages.StatusMessage; isError: boolean }
  /** Nothing more is coming. */
  | { kind: 'final'; message: messages.StatusMessage };

interface LookUps<Ride> {
  bookingStatus?: string;
  bookingError?: ZelkErrorDetails;
  /** Whether the booking names its ride. */
  hasRide: boolean;
  ride?: Ride;
  rideError?: ZelkErrorDetails;
}

const waiting = (message: messages.StatusMessage, isError = false) => ({ kind: 'waiting', message, isError }) as const;
const final = (message: messages.StatusMessage) => ({ kind: 'final', message }) as const;

/** What the status card shows. A ride that was found stays while a later look at it fails for a moment. */
export function resolveStatus<Ride>(lookUps: LookUps<Ride>): Resolved<Ride> {
  const { bookingStatus, bookingError, hasRide, ride, rideError } = lookUps;
  const error = bookingError ?? rideError;
  if (error && !isRetryableError(error)) return final(messages.rideUnavailableError);
  if (bookingStatus === RideBookingStatusEnum.FAILED) return final(messages.bookingFailedMessage);
  if (bookingStatus === RideBookingStatusEnum.CANCELED && !ride) return final(messages.bookingCanceledMessage);
  if (ride) return { kind: 'ride', ride };

  if (bookingStatus === undefined && bookingError) return waiting(messages.bookingPendingError, true);
  if (bookingStatus === undefined || isBookingPending(bookingStatus)) return waiting(messages.bookingPendingMessage);
  if (!hasRide) return final(messages.noRideIdMessage);
  return rideError ? waiting(messages.rideStatusError, true) : waiting(messages.rideStatusMessage);
}
