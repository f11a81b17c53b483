/*
 * Connects amenity bookings and their cancellations to the shared submission services.
 * `useBookingLookUp` supplies the options for finding a booking attempt among the member's
 * bookings and reading its status, while `useCancelBooking` sends the cancellation itself. Both
 * put the booking's or property's id in the submission name, which keeps those of different ones
 * apart.
 */
import { keepLostBookingRead } from '@app/shared/notices/lost-bookings-read';
import type { AmenityReservation, BookingRequest } from '@core/features/amenities/types';
import { clearFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { findByKey } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useResidency } from '../../parts/service-page';
import { refreshAmenities, useCancelAmenityBookingMutation, useLazyGetAmenityBookingsQuery } from './requests';
import { keyOfChoices } from './state';

/** What `useBookingLookUp` needs to tell the booking from the member's others. */
export type PinnedBooking = Pick<BookingRequest, 'startsAt'>;

export function useBookingLookUp(): LookUpOptions<AmenityReservation> {
  const { propertyUuid } = useResidency();
  const [getBookings] = useLazyGetAmenityBookingsQuery();
  const dispatch = useAppDispatch();
  return {
    name: `amenity-booking:${propertyUuid}`,
    // Whatever is neither canceled nor rejected counts as accepted, so a booking that is still
    // PENDING does too.
    readAnswer({ status }) {
      if (status === 'CANCELLED') return 'canceled';
      return status === 'REJECTED' ? 'refused' : 'accepted';
    },
    async lookUp(attempt) {
      // The cast isn't checked, so the attempt must have been pinned with `startsAt`. Without it
      // `Date.parse` gives NaN, which equals nothing, and no booking would match.
      const { startsAt: bookedTime } = attempt.pinned as PinnedBooking;
      const bookings = await getBookings(propertyUuid).unwrap();
      // Compares moments rather than strings: 10:00Z and 12:00+02:00 on the same day are one start
      // time.
      return findByKey(
        bookings.filter(({ startsAt }) => Date.parse(startsAt) === Date.parse(bookedTime)),
        attempt,
        ({ idempotencyKey, startsAt }) => ({ key: idempotencyKey, madeAt: startsAt }),
      );
    },
    onAccepted(booking, found) {
      // The next booking starts anew.
      if (booking) dispatch(clearFormDraft({ formKey: keyOfChoices(booking.experience.id) }));
      // The amenity's own free times, too.
      if (found) dispatch(refreshAmenities());
    },
  };
}

export function useCancelBooking(bookingId: string) {
  const [cancel] = useCancelAmenityBookingMutation();
  return useSubmission({
    name: `amenity-cancellation:${bookingId}`,
    // `unwrap` makes a failed request reject; without it the promise would resolve with an error
    // object.
    send: (reason: string, { headers }) => cancel({ bookingId, reason, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    // Or My Home would tell the resident of it, as of one that the property has canceled.
    onAccepted: () => keepLostBookingRead(bookingId),
  });
}
