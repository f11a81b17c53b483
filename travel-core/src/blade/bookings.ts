import { formatDate } from '@core/services/time/date-pattern';
import { addHours } from 'date-fns/addHours';
import type { CalendarEventDetails } from '../bookings/calendar-events';
import { isInactiveBookingStatus } from '../bookings/status';
import { BladeReservationStatus } from './enums';
import type { BladeReservation } from './types';

/** Whether a booking can still be changed or canceled. */
export const isBladeBookingActionable = ({
  status,
  departureDatetime,
}: Pick<BladeReservation, 'status' | 'departureDatetime'>): boolean =>
  !isInactiveBookingStatus(status) &&
  status !== BladeReservationStatus.COMPLETED &&
  Date.parse(departureDatetime) >= Date.now();

/** Blade has yet to confirm it: no status that is settled. */
export const isPendingBladeBooking = ({ status }: Pick<BladeReservation, 'status'>): boolean =>
  !isInactiveBookingStatus(status) && !Object.values(BladeReservationStatus).includes(status);

const CLOCK_TIME = 'YYYY-MM-DDTHH:mm:ss';

/** Its times are on the device's clock, like everything else in a calendar without a zone. */
export function getCalendarEventForBladeBooking(booking: BladeReservation): CalendarEventDetails {
  const { originStationName, originStationCode, originStationAddress, departureDatetime, arrivalDatetime } = booking;
  const origin = originStationName || originStationCode || '';
  const destination = booking.destinationStationName || booking.destinationStationCode || '';
  const departure = new Date(departureDatetime);
  return {
    label: `BLADE: ${origin} → ${destination}`,
    locationName: originStationAddress || origin,
    startDateTime: formatDate(departure, CLOCK_TIME),
    endDateTime: formatDate(arrivalDatetime ? new Date(arrivalDatetime) : addHours(departure, 1), CLOCK_TIME),
    timeZone: null,
  };
}
