import type { RideShareOffer } from '@core/features/rides/types';
import { parseInTimezone } from '@core/services/time/date-time';
import { TimezoneAwareDateUtils } from '@core/services/time/timezone-aware-date';
import { getDeviceZone } from '@core/services/time/zone-offset';
import type { IconToken } from '@kit/icons/icon-token';

export const DEFAULT_HEADER_TITLE = 'Book your ride';

/** What an invitation says when it can't be booked. */
export const INVITATION_MESSAGES = {
  missing: 'This link has no invitation',
  notFound: 'We couldn’t find this invitation',
  failed: 'We couldn’t load your invitation',
  expired: 'This invitation has expired',
  revoked: 'This invitation is no longer available',
  redeemed: 'This invitation has already been used',
  signIn: 'Sign in to accept your ride',
  unsupported: 'Sorry, this ride provider is not supported',
} as const;

/** For the notice about a booking whose outcome isn't known yet. */
export const OPEN_RIDE_TEXTS = {
  noun: 'ride',
  advice: 'We’re checking with our ride partner. Wait a moment before you book another car.',
} as const;

type Reservation = NonNullable<RideShareOffer['reservation']>;

export interface ReservationItem {
  id: string;
  icon: IconToken;
  title: string;
}

/** The time reads as on the restaurant's clock. Where the record doesn't name it, the text names the phone's zone. */
export function toListItems({ reservation }: { reservation: Reservation }): ReservationItem[] {
  const { merchantName, reservationTime, timeZone } = reservation;
  const time = parseInTimezone(reservationTime, timeZone ?? getDeviceZone());
  return [
    { id: 'merchant-name', icon: 'map-pin-regular', title: `Reservation at ${merchantName}` },
    {
      id: 'reservation-time',
      icon: 'clock-regular',
      title: time.format(timeZone ? 'ddd, MMMM D [at] h:mm A' : 'ddd, MMMM D [at] h:mm A z'),
    },
  ];
}

/** A pickup on the clock of the phone. */
export const toPickupDate = (timeMs: number) =>
  new TimezoneAwareDateUtils({ dateTime: new Date(timeMs).toISOString(), timezone: getDeviceZone() });

/** "tomorrow at 3:05 PM". Read it through `useClock`: tomorrow it is "today". */
export function describePickup(pickup: TimezoneAwareDateUtils): string {
  const time = pickup.dateTime.format('h:mm A');
  if (pickup.isToday()) return `today at ${time}`;
  if (pickup.isTomorrow()) return `tomorrow at ${time}`;
  return `on ${pickup.dateTime.format(pickup.isSameWeek() ? 'dddd' : 'dddd MMM D')} at ${time}`;
}

/** "This invitation starts tomorrow at 6:00 PM" */
export const describeStart = (startMs: number) => `This invitation starts ${describePickup(toPickupDate(startMs))}`;

/** "Zelk Car Service will pick you up tomorrow at 3:05 PM" */
export const getScheduledRideSubtitle = ({ pickupDate }: { pickupDate?: TimezoneAwareDateUtils }) =>
  pickupDate && `Zelk Car Service will pick you up ${describePickup(pickupDate)}`;
