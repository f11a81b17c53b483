import type { AmenityReservation } from '@core/features/amenities/types';
import { findByKey } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useResidency } from '../../parts/service-page';
import { useCancelAmenityBookingMutation, useLazyGetAmenityBookingsQuery } from './requests';

export function useBookingLookUp(): LookUpOptions<AmenityReservation> {
  const { propertyUuid } = useResidency();
  const [getBookings] = useLazyGetAmenityBookingsQuery();
  return {
    name: `amenity-booking:${propertyUuid}`,
    readAnswer({ status }) {
      if (status === 'CANCELLED') return 'canceled';
      return status === 'REJECTED' ? 'refused' : 'accepted';
    },
    lookUp: async (attempt) =>
      findByKey(await getBookings(propertyUuid).unwrap(), attempt, ({ idempotencyKey }) => ({ key: idempotencyKey })),
  };
}

export function useCancelBooking(bookingId: string) {
  const [cancel] = useCancelAmenityBookingMutation();
  return useSubmission({
    name: `amenity-cancellation:${bookingId}`,
    send: (reason: string, { headers }) => cancel({ bookingId, reason, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
  });
}
