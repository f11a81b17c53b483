import { parseInTimezone } from '../../services/time/date-time';
import { getDeviceZone } from '../../services/time/zone-offset';

/** What both partners' status rules return, and what the status card shows. */
export type RideHeaderType = 'default' | 'success' | 'error';

export interface RideHeaderProps {
  type: RideHeaderType;
  title: string;
  /** Empty when there is nothing to add. */
  subtitle: string;
  showSupportButton: boolean;
}

/** What a card shows below its header. */
export const DetailsViewEnum = { Driver: 'driver', Location: 'location' } as const;
export type DetailsViewEnum = (typeof DetailsViewEnum)[keyof typeof DetailsViewEnum];

export interface RideStop {
  mainText: string;
  secondaryText: string;
  address: string;
  lat: number;
  lng: number;
}

export interface RideStops {
  origin: RideStop;
  destination: RideStop;
}

export interface DriverDetails {
  vehicle: {
    make?: string;
    model: string;
    year?: number | string;
    color: string;
    licensePlate: string;
    licensePlateState?: string;
    image: { url: string; flip: boolean; aspectRatio: number };
  };
  driver: { firstName: string; phoneNumber: string; imageUrl?: string; rating?: number | string };
}

/** One row of a partner's status table. */
export interface RideStatusRow {
  title: string;
  subtitle?: string;
  type?: RideHeaderType;
  hasSupport?: boolean;
  canCancel?: boolean;
  canClear?: boolean;
  view?: DetailsViewEnum;
}

export const UNKNOWN_STATUS_TITLE = 'Getting your ride details';
export const CANCELED_BY_OTHERS_SUBTITLE = "Questions? We're here to help.";
const NO_PICKUP_TIME = 'We will notify you when your driver is on the way';

/** "Friday Mar 6, 3:05 PM EST", in the device's zone. */
export const formatScheduledPickup = (ms: number | undefined): string =>
  ms ? parseInTimezone(new Date(ms), getDeviceZone()).format('dddd MMM D, h:mm A z') : NO_PICKUP_TIME;

export const toStop = (mainText: string, place: { address: string; lat: number; lng: number }): RideStop => ({
  mainText,
  secondaryText: place.address,
  address: place.address,
  lat: place.lat,
  lng: place.lng,
});
