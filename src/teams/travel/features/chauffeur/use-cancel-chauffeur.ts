import { useAppDispatch } from '@core/features/store/hooks';
import { useSubmission } from '@core/services/submission/use-submission';
import { showToast } from '@kit/toasts/show-toast';
import { getRideBookingState } from '@travel/blacklane/booking';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { type CanceledRide, chauffeurApi, refreshAfterChauffeurPayment } from './requests';

/** Cancels a ride on the terms that the member has read. */
export function useCancelChauffeur(bookingId: string) {
  const dispatch = useAppDispatch();
  return useSubmission<{ policyType: string }, CanceledRide>({
    name: `chauffeur-cancellation:${bookingId}`,
    readAnswer: ({ bookingStatus, ...ride }) =>
      !bookingStatus || getRideBookingState({ bookingStatus, ...ride }) === 'canceled' ? 'accepted' : 'unknown',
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
    onAccepted() {
      dispatch(refreshAfterChauffeurPayment());
      showToast({ title: blacklaneStrings.BOOKING_CANCELED, type: 'positive', animationType: 'TOP' });
    },
  });
}
