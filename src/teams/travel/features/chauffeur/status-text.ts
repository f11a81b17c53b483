import { getTitle } from '@core/features/rides/chauffeur-status';
import { isBlacklaneCancelStatus } from '@core/features/rides/rules';
import { getRideBookingState } from '@travel/blacklane/booking';
import type { BlacklaneBooking, BlacklaneRideStatusRecord } from '@travel/blacklane/types';
import { travelStrings } from '@travel/texts/travel';
import { getRideStepIndex } from './parts/RideStepper';

interface StatusText {
  title: string;
  text?: string;
  isWaiting?: boolean;
}

const WAITING = { text: 'This usually takes a few seconds.', isWaiting: true };
const PENDING: StatusText = { title: travelStrings.CONFIRMING_YOUR_BOOKING, ...WAITING };

const CANCELED = 'This ride was canceled';

/** Rides are booked days ahead here, so a confirmed one isn't looking for a driver anymore. */
const TEXTS: Partial<Record<string, StatusText>> = {
  on_hold: { title: 'Arranging your chauffeur', ...WAITING },
  confirmed: {
    title: 'Your ride is confirmed',
    text: 'Your chauffeur’s name and car show up here before your pickup.',
  },
  before: { title: 'Your chauffeur is on the way' },
  pickup: { title: 'Your chauffeur has arrived', text: 'Go meet them at the pickup.' },
  canceled_by_passenger: { title: 'You canceled this ride' },
  canceled_by_admin: { title: CANCELED, text: 'You get a full refund. Contact us if you need help.' },
  driver_emergency_cancel: {
    title: 'Your chauffeur had to cancel',
    text: 'You got a full refund. You can book another ride on the Travel tab.',
  },
};

type Ride = Pick<BlacklaneRideStatusRecord, 'blacklaneRideStatus' | 'chauffeur'> &
  Pick<BlacklaneBooking, 'bookingStatus'>;

export function getStatusText(ride: Ride): StatusText & { isProblem: boolean } {
  const { blacklaneRideStatus: status, chauffeur } = ride;
  const booking = getRideBookingState(ride);
  if (booking === 'failed') return { title: travelStrings.BOOKING_FAILED, isProblem: true };
  // The ride's own status may follow later.
  if (booking === 'canceled' && !isBlacklaneCancelStatus(status)) return { title: CANCELED, isProblem: true };
  if (booking === 'pending') return { ...PENDING, isProblem: false };
  const isProblem = !getRideStepIndex(status).visible;
  if (status === 'confirmed' && chauffeur) return { title: 'Your ride is confirmed', isProblem };
  const known = TEXTS[status];
  if (known) return { ...known, isProblem };
  return { title: getTitle({ rideDetails: ride, bookingDetails: {} } as never), isProblem };
}
