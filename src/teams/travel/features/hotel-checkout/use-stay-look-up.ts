import { useAppDispatch } from '@core/features/store/hooks';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { forgetChoices } from '@travel/bookings/choices';
import { judgeBooking } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { hotelBookingApi, refreshAfterHotelBooking } from '../hotel-booking/requests';
import { hotelCheckoutApi } from './requests';
import { guestsBooked } from './state';

/** Finds out what became of a booking whose answer was lost. */
export function useStayLookUp(): LookUpOptions<HotelBookingRecord> {
  const dispatch = useAppDispatch();
  return {
    name: 'hotel-booking',
    readAnswer: ({ quoteId, status }) => judgeBooking(quoteId, status),
    async lookUp({ idempotencyKey }) {
      const request = hotelCheckoutApi.endpoints.findStay.initiate(idempotencyKey, {
        forceRefetch: true,
        subscribe: false,
      });
      return getOnlyRecord(await dispatch(request).unwrap());
    },
    onAccepted(booking) {
      dispatch(forgetChoices(CheckoutBookingTypes.HOTEL));
      dispatch(guestsBooked(booking?.hotelId));
      dispatch(refreshAfterHotelBooking());
      if (!booking) return;
      // The confirmation shows this answer, and what has changed since once it is read again.
      const entry = { endpointName: 'getHotelBooking', arg: { id: booking.quoteId }, value: booking } as const;
      dispatch(hotelBookingApi.util.upsertQueryEntries([entry]));
    },
  };
}
