import { type TierType, UserTierDisplayNames } from '@core/features/loyalty/types';
import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS } from '@core/services/time/durations';
import { parseISO } from 'date-fns/parseISO';
import {
  type BookingCheck,
  ClaimStatus,
  type ExperienceBooking,
  type ExperienceOffer,
  type ExperienceStock,
} from './types';

/**
 * A time without an offset is the device's local time. NaN when unreadable, which makes every comparison false.
 * `Date.parse` would read "Week 1" as a day in 2001.
 */
const toTimestamp = (time: string): number => parseISO(String(time)).getTime();

/** True without a time, false for an unreadable one. */
export const isBookingTimeReached = (time?: string | null): boolean => !time || Date.now() >= toTimestamp(time);

export const getEarlyAccessOffers = (offers?: ExperienceStock['offers']): ExperienceOffer[] =>
  [...(offers?.ranked ?? []), ...(offers?.unranked ?? [])].filter(
    ({ offerValue }) => offerValue?.type === 'early_access',
  );

function findEarlyAccess(experience: ExperienceStock, tier?: TierType | null) {
  const tierName = tier && UserTierDisplayNames[tier]?.toLowerCase();
  if (!tierName) return undefined;
  return getEarlyAccessOffers(experience.offers).find(({ offerValue }) =>
    offerValue?.displayConfig?.title?.toLowerCase().includes(tierName),
  )?.offerValue;
}

/** Decides what the app offers; the service has the last word, so an unreadable time never blocks. */
export function isBookingAllowed(
  experience?: ExperienceStock | null,
  tier?: TierType | null,
  bookingEndTime?: string | null,
): BookingCheck {
  if (!experience) return { isAllowed: false, reason: 'no_booking_start_time' };
  if (bookingEndTime && isBookingTimeReached(bookingEndTime)) return { isAllowed: false, reason: 'booking_closed' };

  // A tier's own start replaces the general one, even when it is later or missing.
  const earlyAccess = findEarlyAccess(experience, tier);
  const bookingStartTime = (earlyAccess ?? experience.metadata)?.bookingStartTime;
  if (!bookingStartTime) return { isAllowed: false, reason: 'no_booking_start_time' };
  if (Date.now() < toTimestamp(bookingStartTime)) {
    const reason = earlyAccess ? 'early_access_pending' : 'booking_start_pending';
    return { isAllowed: false, reason, bookingStartTime };
  }
  return { isAllowed: true };
}

/** To be on sale, an experience needs both an available quantity and a ticket option with spots left. */
export function isExperienceSoldOut(experience?: ExperienceStock | null): boolean {
  if (!experience) return false;
  const hasQuantity = Object.values(experience.quantities ?? {}).some((quantity) => quantity?.isAvailable);
  const hasTickets = experience.occurrences?.some((occurrence) =>
    occurrence?.ticketOptions?.some(({ availability }) => availability > 0),
  );
  return !hasQuantity || !hasTickets;
}

/** "Sunday, March 1, 2026 at 12:00 PM EST", in the device's zone. An unreadable time comes back as it is. */
export const formatBookingStartTime = (time: string): string =>
  formatDate(new Date(toTimestamp(time)), 'dddd, MMMM D, YYYY [at] h:mm A z') || time;

type Listing<Offer, Event> = { offers?: Offer[] | null; events?: Event[] | null } | null;

export const getEventOffers = <Event>(listing?: Listing<unknown, Event>): Event[] => listing?.events ?? [];

export const getAllAmenityOffers = <Offer, Event>(listing?: Listing<Offer, Event>): (Offer | Event)[] => [
  ...(listing?.offers ?? []),
  ...getEventOffers(listing),
];

/** A section's variant as a key of the category texts: "dining_experiences" gives "DINING". */
export const mapVariantToCategory = (variant?: string | null): string | null =>
  variant ? variant.toUpperCase().replace(/_EXPERIENCES$/, '') : null;

/** Gets the member in. A subscription only asks to be told of free spots. */
export const isTicket = ({ status }: Pick<ExperienceBooking, 'status'>) =>
  status !== ClaimStatus.CANCELLED && status !== ClaimStatus.SUBSCRIBED;

/** For an event whose end isn't known: whoever arrives late still needs the code for the door. */
const LONGEST_EVENT_MS = 6 * HOUR_MS;

export const isEventOver = ({ startsAt, endsAt }: Pick<ExperienceBooking, 'startsAt' | 'endsAt'>, now: number) => {
  const end = endsAt ? Date.parse(endsAt) : Date.parse(startsAt) + LONGEST_EVENT_MS;
  return !(end > now);
};

export const isUsableTicket = (
  booking: Pick<ExperienceBooking, 'status' | 'startsAt' | 'endsAt'>,
  now = Date.now(),
): boolean => isTicket(booking) && !isEventOver(booking, now);

/** Bookings are final, so it was the host. Those who have booked the same time again are going. */
export const isCalledOff = (
  { status, experienceId, startsAt }: ExperienceBooking,
  all: readonly ExperienceBooking[],
): boolean =>
  status === ClaimStatus.CANCELLED &&
  !all.some((other) => isTicket(other) && other.experienceId === experienceId && other.startsAt === startsAt);
