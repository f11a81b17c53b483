import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { getRideBookingState } from '@travel/blacklane/booking';
import type { BlacklaneBookingDetails } from '@travel/blacklane/types';
import { cancelInTrips } from '@travel/trips/requests';
import { type CanceledRide, chauffeurApi, refreshAfterChauffeurPayment } from './requests';

const isCanceled = ({ bookingStatus = '', ...ride }: CanceledRide) =>
  getRideBookingState({ bookingStatus, ...ride }) === 'canceled';

/** Finds out what became of a cancellation whose answer was lost. */
export function useChauffeurCancellationLookUp(bookingId: string): LookUpOptions<CanceledRide> {
  const dispatch = useAppDispatch();
  return {
    name: `chauffeur-cancellation:${bookingId}`,
    readAnswer: (ride) => (!ride.bookingStatus || isCanceled(ride) ? 'accepted' : 'unknown'),
    async lookUp() {
      const options = { forceRefetch: true, subscribe: false };
      const ride = await dispatch(chauffeurApi.endpoints.getChauffeurBooking.initiate(bookingId, options)).unwrap();
      return isCanceled(ride) ? ride : undefined;
    },
    onAccepted() {
      // Until it has been read again, the page would offer to cancel it once more.
      const cancel = (ride: BlacklaneBookingDetails) => ({ ...ride, bookingStatus: 'canceled' });
      dispatch(chauffeurApi.util.updateQueryData('getChauffeurBooking', bookingId, cancel));
      dispatch(cancelInTrips(bookingId));
      dispatch(refreshAfterChauffeurPayment());
    },
  };
}

/** Cancels a ride on the terms that the member has read. */
export function useCancelChauffeur(bookingId: string) {
  const dispatch = useAppDispatch();
  return useSubmission<{ policyType: string }, CanceledRide>({
    ...useChauffeurCancellationLookUp(bookingId),
    describe: () => 'Cancellation of your ride',
    // To cancel twice changes nothing.
    resends: 2,
    send({ policyType }, { headers }) {
      const request = chauffeurApi.endpoints.cancelChauffeur.initiate(
        { bookingId, policyType, headers },
        { track: false },
      );
      return dispatch(request).unwrap();
    },
  });
}
