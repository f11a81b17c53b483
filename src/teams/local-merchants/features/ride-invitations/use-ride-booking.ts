import { refreshAfterRideBooking, ridesApi } from '@core/features/rides/requests';
import { useRideLookUp } from '@core/features/rides/ride-look-up';
import { type CalledCar, hasCalledCarKey, latestCarKey } from '@core/features/rides/ride-orders';
import type { BlacklaneBookingRequest, BookingHandle, LyftBookingRequest } from '@core/features/rides/types';
import { forgetRide } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { SubmissionOptions } from '@core/services/submission/types';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { readChauffeurError } from '@travel/errors/codes';

const { createLyftBooking, createBlacklaneBooking } = ridesApi.endpoints;

export type RideContent = ({ lyft: LyftBookingRequest } | { blacklane: BlacklaneBookingRequest }) & {
  /** "$18.40 ride to Osteria Lina" */
  summary: string;
};

/** The submission of rides that belong to no invitation. */
export const CAR_SERVICE = 'car-service';

/**
 * Books one car, however often the button is pressed and whether or not the response arrives. For `useSubmission` and
 * `OpenAttemptNotice`. `isEarlier`: an earlier attempt, perhaps for another ride, turned out to have worked.
 */
export function useRideBooking(name: string, onBooked?: (booking: BookingHandle, isEarlier: boolean) => void) {
  const dispatch = useAppDispatch();
  const submission: SubmissionOptions<RideContent, BookingHandle> = {
    ...useRideLookUp(),
    name: `ride:${name}`,
    resends: 2,
    // The form has the notice beside its button.
    hasOwnUnknownMessage: true,
    send(content, { headers }) {
      // Not only once it is accepted: the answer may be lost, and a car on its way.
      zelkStorage.setBoolean(hasCalledCarKey(), true);
      return 'lyft' in content
        ? dispatch(createLyftBooking.initiate({ request: content.lyft, headers }, { track: false })).unwrap()
        : dispatch(createBlacklaneBooking.initiate({ request: content.blacklane, headers }, { track: false })).unwrap();
    },
    readError: readChauffeurError,
    describe: ({ summary }) => summary,
    onAccepted(booking, found) {
      // The member has seen that ride, and may be calling another car.
      if (found?.wasAnnounced) return;
      dispatch(forgetRide(name));
      if (found) dispatch(refreshAfterRideBooking());
      if (!booking) return;
      const car: CalledCar = { bookingId: booking.bookingId, calledAt: found?.lastSentAt ?? getCurrentTimestamp() };
      zelkStorage.setObject(latestCarKey(), car);
      onBooked?.(booking, found !== undefined);
    },
  };
  return submission;
}
