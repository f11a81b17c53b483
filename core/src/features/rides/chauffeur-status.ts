import { ownValue } from '@core/services/utilities/own-value';
import { toInstant } from '../../services/time/date-time';
import {
  CANCELED_BY_OTHERS_SUBTITLE,
  DetailsViewEnum,
  type DriverDetails,
  formatScheduledPickup,
  type RideHeaderProps,
  type RideStatusRow,
  type RideStops,
  toStop,
  UNKNOWN_STATUS_TITLE,
} from './ride-status';
import { getBlacklaneVehicleDetails } from './ride-types';
import type { BlacklaneBooking, BlacklaneRide } from './types';

interface RideDetails {
  rideDetails: BlacklaneRide;
  bookingDetails: Pick<BlacklaneBooking, 'scheduledPickupTime' | 'rideType'>;
}

const { Driver, Location } = DetailsViewEnum;
const CANCELED = { title: 'Ride was canceled', hasSupport: true } as const;
const UNKNOWN: RideStatusRow = { title: UNKNOWN_STATUS_TITLE, view: Location };

const ROWS: Partial<Record<string, RideStatusRow>> = {
  confirmed: { title: 'Ride requested', subtitle: 'Connecting you to a driver', canCancel: true, view: Location },
  before: { title: 'Chauffeur is on the way', subtitle: 'Get ready to meet your driver outside', view: Driver },
  pickup: { title: 'Your chauffeur has arrived', subtitle: 'Go meet your driver at the pickup spot', view: Driver },
  wait_time: { title: 'Your chauffeur has arrived', view: Driver },
  during: { title: 'Ride in progress', hasSupport: true, view: Location },
  route_changed: { title: 'Ride in progress', view: Location },
  finished: { title: 'Your ride was completed', hasSupport: true, view: Location },
  canceled_by_passenger: { ...CANCELED, type: 'success' },
  canceled_by_admin: { ...CANCELED, type: 'success' },
  driver_emergency_cancel: { ...CANCELED, type: 'error', subtitle: CANCELED_BY_OTHERS_SUBTITLE },
  on_hold: { title: 'Scheduled', canCancel: true, view: Location },
  driver_no_show: { title: 'Driver no-show', hasSupport: true, view: Location },
  no_show: { title: 'Passenger no-show', hasSupport: true, view: Location },
  rejected: { title: 'Ride request rejected', hasSupport: true, view: Location },
  hours_exceeded: { title: 'Hours exceeded', view: Location },
  kilometers_exceeded: { title: 'Kilometers exceeded', view: Location },
};

const rowOf = ({ rideDetails }: RideDetails) => ownValue(ROWS, rideDetails.blacklaneRideStatus) ?? UNKNOWN;

export const getHeaderType = (ride: RideDetails) => rowOf(ride).type ?? 'default';
export const shouldShowSupportButton = (ride: RideDetails) => rowOf(ride).hasSupport === true;
export const shouldShowCancelButton = (ride: RideDetails) => rowOf(ride).canCancel === true;
export const getTitle = (ride: RideDetails) => rowOf(ride).title;

export function getSubtitle(ride: RideDetails): string {
  if (ride.rideDetails.blacklaneRideStatus !== 'on_hold') return rowOf(ride).subtitle ?? '';
  const { scheduledPickupTime } = ride.bookingDetails;
  return formatScheduledPickup(scheduledPickupTime ? toInstant(scheduledPickupTime) : undefined);
}

export const getHeaderProps = (ride: RideDetails): RideHeaderProps => ({
  type: getHeaderType(ride),
  title: getTitle(ride),
  subtitle: getSubtitle(ride),
  showSupportButton: shouldShowSupportButton(ride),
});

/** The driver's view waits until both a car and a chauffeur are assigned. */
export function getDetailsViewToShow(ride: RideDetails): DetailsViewEnum | undefined {
  const { view } = rowOf(ride);
  const { vehicle, chauffeur } = ride.rideDetails;
  return view === Driver && !(vehicle && chauffeur) ? Location : view;
}

/** None for airport transfers, whose ends may have no address. The code is empty at an end that is no airport. */
export function getLocationDetails({ rideDetails }: RideDetails): RideStops | undefined {
  const { pickupLocation: pickup, dropoffLocation: dropoff } = rideDetails;
  if (!pickup || !dropoff || pickup.airportIata || dropoff.airportIata) return undefined;
  return {
    origin: toStop('Pickup', { address: pickup.address, lat: pickup.latitude, lng: pickup.longitude }),
    destination: toStop('Destination', { address: dropoff.address, lat: dropoff.latitude, lng: dropoff.longitude }),
  };
}

export function getDriverDetails({ rideDetails, bookingDetails }: RideDetails): DriverDetails | undefined {
  const { vehicle, chauffeur } = rideDetails;
  if (!vehicle || !chauffeur) return undefined;
  const { color, model, plate } = vehicle;
  const { firstName, phone, imageUrl } = chauffeur;
  const image = { url: getBlacklaneVehicleDetails(bookingDetails.rideType).imageSrc, flip: true, aspectRatio: 1.2 };
  return { vehicle: { color, model, licensePlate: plate, image }, driver: { firstName, phoneNumber: phone, imageUrl } };
}
