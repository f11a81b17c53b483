import type { BookingHandle, LyftRide } from '@core/features/rides/types';

type Details = Pick<LyftRide, 'scheduledPickupRange'>;

/** Rides whose details are missing first, then those without a time, then by pickup time. Equal ones keep their order. */
export function sortScheduledRides<Ride extends Pick<BookingHandle, 'bookingId'>>(
  rides: readonly Ride[],
  detailsById: ReadonlyMap<string, Details>,
): Ride[] {
  const rankOf = ({ bookingId }: Ride) => {
    const details = detailsById.get(bookingId);
    return details ? details.scheduledPickupRange?.timestampMs || 0 : -1;
  };
  return [...rides].sort((one, other) => rankOf(one) - rankOf(other));
}
