import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import type { BladeBookingDetails, BladeReservation } from '@travel/blade/types';
import { forgetChoices } from '@travel/bookings/choices';
import { type Booking, getCancellationLookUp, judgeBooking, markCanceled } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { cancelInTrips } from '@travel/trips/requests';
import { bladeApi, refreshAfterBladePayment } from './requests';

function useReadBooking(bladeOrderId: string) {
  const dispatch = useAppDispatch();
  const options = { forceRefetch: true, subscribe: false };
  return () => dispatch(bladeApi.endpoints.getBladeBooking.initiate(bladeOrderId, options)).unwrap();
}

/** Names the flight of a booking. A change pins it, as only the booking tells whether the change was made. */
export const getFlightKey = ({
  departureDatetime,
  originStationCode,
}: Pick<BladeReservation, 'departureDatetime' | 'originStationCode'>) =>
  `${originStationCode} ${Date.parse(departureDatetime)}`;

/** Finds out what became of a change whose answer was lost. */
export function useBladeChangeLookUp(bladeOrderId: string): LookUpOptions<Partial<BladeBookingDetails>> {
  const dispatch = useAppDispatch();
  const readBooking = useReadBooking(bladeOrderId);
  return {
    name: `blade-change:${bladeOrderId}`,
    readAnswer: ({ status }) => judgeBooking(bladeOrderId, status),
    async lookUp({ pinned }) {
      const booking = await readBooking();
      return (pinned as { flight?: string } | undefined)?.flight === getFlightKey(booking) ? booking : undefined;
    },
    onAccepted(changed) {
      // Until it has been read again, the booking’s page would say when the former flight leaves.
      const update = (booking: BladeBookingDetails) => ({ ...booking, ...changed });
      dispatch(bladeApi.util.updateQueryData('getBladeBooking', bladeOrderId, update));
      dispatch(forgetChoices(CheckoutBookingTypes.BLADE));
      dispatch(refreshAfterBladePayment());
    },
  };
}

/** The same for a cancellation. */
export function useBladeCancellationLookUp(bladeOrderId: string): LookUpOptions<Booking> {
  const dispatch = useAppDispatch();
  return getCancellationLookUp({
    name: `blade-cancellation:${bladeOrderId}`,
    readBooking: useReadBooking(bladeOrderId),
    onAccepted() {
      dispatch(bladeApi.util.updateQueryData('getBladeBooking', bladeOrderId, markCanceled));
      dispatch(cancelInTrips(bladeOrderId));
      dispatch(refreshAfterBladePayment());
    },
  });
}
