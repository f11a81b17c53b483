import { formatTimeFromSeconds } from './pickup-times';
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
import { getLyftRideDetails } from './ride-types';
import { isLyftCanceledByUserOrDispatcher } from './rules';
import type { LyftRide } from './types';

interface RideDetails {
  rideDetails: LyftRide;
}

const { Driver, Location } = DetailsViewEnum;

const ROWS: Partial<Record<string, RideStatusRow>> = {
  pending: { title: 'Ride requested', subtitle: 'Connecting you to a driver', view: Location },
  accepted: { title: 'Driver is on the way', subtitle: 'Get ready to meet your driver outside', view: Driver },
  arrived: { title: 'Your driver has arrived', subtitle: 'Go meet your driver at the pickup spot', view: Driver },
  pickedUp: { title: 'Ride in progress', hasSupport: true, view: Location },
  droppedOff: { title: 'Your ride was completed', hasSupport: true, canClear: true, view: Location },
  rebooking: { title: 'Finding a new driver', subtitle: 'Please wait a moment...', view: Location },
  scheduled: { title: 'Scheduled', canCancel: true, view: Location },
};
const CANCELED = { title: 'Ride was canceled', hasSupport: true, canClear: true } as const;
const CANCELED_BY_MEMBER: RideStatusRow = { ...CANCELED, type: 'success' };
const CANCELED_BY_OTHERS: RideStatusRow = { ...CANCELED, type: 'error', subtitle: CANCELED_BY_OTHERS_SUBTITLE };

function rowOf({ status, canceledBy }: LyftRide): RideStatusRow {
  if (status === 'canceled') {
    return isLyftCanceledByUserOrDispatcher(canceledBy) ? CANCELED_BY_MEMBER : CANCELED_BY_OTHERS;
  }
  return ROWS[status] ?? { title: UNKNOWN_STATUS_TITLE };
}

export const getHeaderType = ({ rideDetails }: RideDetails) => rowOf(rideDetails).type ?? 'default';
export const shouldShowSupportButton = ({ rideDetails }: RideDetails) => rowOf(rideDetails).hasSupport === true;
export const shouldShowCancelButton = ({ rideDetails }: RideDetails) => rowOf(rideDetails).canCancel === true;
export const shouldShowClearButton = ({ rideDetails }: RideDetails) => rowOf(rideDetails).canClear === true;
export const getDetailsViewToShow = ({ rideDetails }: RideDetails) => rowOf(rideDetails).view;

export function getTitle({ rideDetails }: RideDetails): string {
  const timeToPickup = rideDetails.status === 'accepted' && formatTimeFromSeconds(rideDetails.origin?.etaSeconds);
  return timeToPickup ? `Driver arriving in ${timeToPickup}` : rowOf(rideDetails).title;
}

export const getSubtitle = ({ rideDetails }: RideDetails): string =>
  rideDetails.status === 'scheduled'
    ? formatScheduledPickup(rideDetails.scheduledPickupRange?.timestampMs)
    : (rowOf(rideDetails).subtitle ?? '');

export const getHeaderProps = (ride: RideDetails): RideHeaderProps => ({
  type: getHeaderType(ride),
  title: getTitle(ride),
  subtitle: getSubtitle(ride),
  showSupportButton: shouldShowSupportButton(ride),
});

/** Undefined where the partner doesn't tell both ends. */
export const getLocationDetails = ({ rideDetails: { origin, destination } }: RideDetails): RideStops | undefined =>
  origin && destination && { origin: toStop('Pickup', origin), destination: toStop('Destination', destination) };

/** The car's own photo if there is one, else a picture of its class, mirrored to face the text. */
export function getDriverDetails({ rideDetails }: RideDetails): DriverDetails | undefined {
  const { vehicle, driver, rideType } = rideDetails;
  if (!vehicle || !driver) return undefined;
  const { imageUrl, ...car } = vehicle;
  const image = imageUrl
    ? { url: imageUrl, flip: false, aspectRatio: 1.3 }
    : { url: getLyftRideDetails(rideType).imageSrc, flip: true, aspectRatio: 1.2 };
  return { vehicle: { ...car, image }, driver };
}
