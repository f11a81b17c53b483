import { useAppDispatch } from '@core/features/store/hooks';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { forgetChoices } from '../../bookings/choices';
import { judgeBooking } from '../../bookings/status';
import { CheckoutBookingTypes } from '../../bookings/types';
import { passengersBooked } from '../../travelers/state';
import { flightBookingApi, refreshAfterFlightPayment } from '../booking-requests';
import type { FlightBookingResponse } from '../types';
import { flightCheckoutApi } from './requests';

/** Finds out what became of a booking whose answer was lost. */
export function useFlightBookingLookUp(): LookUpOptions<FlightBookingResponse> {
  const dispatch = useAppDispatch();
  return {
    name: 'flight-booking',
    readAnswer: ({ id, status }) => judgeBooking(id, status),
    async lookUp({ idempotencyKey }) {
      const request = flightCheckoutApi.endpoints.findFlightBooking.initiate(idempotencyKey, {
        forceRefetch: true,
        subscribe: false,
      });
      return getOnlyRecord(await dispatch(request).unwrap());
    },
    onAccepted(booking) {
      dispatch(forgetChoices(CheckoutBookingTypes.FLIGHT));
      dispatch(passengersBooked());
      dispatch(refreshAfterFlightPayment());
      if (!booking) return;
      // The confirmation shows this answer, and what has changed since once it is read again. A booking has no reference
      // until the airline confirms it: the answer's would show, go and come back.
      const value = { ...booking, bookingReference: null };
      const entry = { endpointName: 'getFlightBooking', arg: booking.id, value } as const;
      dispatch(flightBookingApi.util.upsertQueryEntries([entry]));
    },
  };
}
