import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { LookUpOptions } from '@core/services/submission/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import type { BookingStatus } from '@travel/bookings/types';

interface Booking {
  status?: BookingStatus | null;
  /** Of a ride. */
  bookingStatus?: string;
}

const isCanceled = ({ status, bookingStatus }: Booking) =>
  bookingStatus === 'canceled' || (isInactiveBookingStatus(status) && !isFailedBookingStatus(status));

interface Props<Answer extends Booking> {
  submission: LookUpOptions<Answer>;
  noun: 'flight' | 'stay' | 'ride';
}

/** A booking whose outcome isn't known yet, also after a reload in the middle of it. */
export const UnfinishedBooking = <Answer extends Booking>({ submission, noun }: Props<Answer>) => (
  <OpenAttemptNotice
    submission={submission}
    isCanceled={isCanceled}
    noun="booking"
    advice={`Check your trips before you book this ${noun} again.`}
  />
);
