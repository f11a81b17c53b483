import { useStepBack } from '@core/services/navigation/use-step-back';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { useGetFlightBookingQuery } from '@travel/flights/booking-requests';
import type { Slice } from '@travel/flights/types';
import { TripTabs } from '@travel/trips/types';
import { useLeaveReceipt } from '../../travel-checkout/use-leave-receipt';
import { FlightBookingTickets } from './tickets';

export interface ChangedFlight {
  bookingId: string;
  /** Empty for a flight without a trip. */
  tripId: string;
  /** The flights as they are now. */
  slices: Slice[];
  /** The airline has yet to confirm the change. */
  isPending?: boolean;
}

export const getChangeNotice = ({ isPending }: Pick<ChangedFlight, 'isPending'>) =>
  isPending ? 'We’re waiting for the airline to confirm your change.' : 'Your flight has been changed.';

/** Leaves the checkout for the flights of the trip. */
export function useOpenChangedFlight() {
  const { navigation, navigateTo } = useZelkNavigation();
  return ({ bookingId, tripId }: Omit<ChangedFlight, 'slices'>) => {
    navigation.popToTop();
    if (tripId) navigateTo('Trip', { tripId, initialTab: TripTabs.FlightsTab });
    else navigateTo('FlightBooking', { bookingId });
  };
}

/** Celebrates a changed flight: on each new ticket, a plane takes off. */
export function FlightChanged(flight: ChangedFlight) {
  const leaveReceipt = useLeaveReceipt();
  const openFlight = useOpenChangedFlight();
  // The offers beneath are for the flights as they were.
  useStepBack(true, leaveReceipt);
  const { currentData: booking } = useGetFlightBookingQuery(flight.bookingId);
  // The response to a change may leave the trip out.
  const tripId = flight.tripId || booking?.tripId || '';
  return (
    <ResultPage
      testID="flight-changed"
      status={flight.isPending ? 'pending' : 'success'}
      title={getChangeNotice(flight)}
      action={{ label: tripId ? 'View trip' : 'View booking', onPress: () => openFlight({ ...flight, tripId }) }}
      onDone={leaveReceipt}
    >
      {/* Until it has been read again, the booking still has the former flights. */}
      {booking && <FlightBookingTickets booking={{ ...booking, slices: flight.slices }} />}
    </ResultPage>
  );
}
