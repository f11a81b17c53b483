/*
 * Derives what can be shown of a chauffeur booking: a calendar event, a single state, the text on
 * its cancellation fee and a line on how it was paid. The booking's status and the ride's own
 * status are folded into one state by `getRideBookingState`, and `isRideActive` builds on that
 * result. Amounts stay in cents until they are formatted. Nothing here changes the booking it is
 * given.
 */
import { isBlacklaneCancelStatus, isBookingPending } from '@core/features/rides/rules';
import { asDollars, type Cents } from '@core/services/format/money';
import { formatAmount, formatPoints } from '../amounts';
import type { CalendarEventDetails } from '../bookings/calendar-events';
import { stripDuplicateAddressSegment } from '../search/locations';
import { blacklaneStrings } from '../texts/ground-transport';
import { travelStrings } from '../texts/travel';
import type { BlacklaneBooking, BlacklaneBookingLocation, BlacklanePayment } from './types';

const HOUR_IN_SECONDS = 3600;

/** An airport's code, or an address without a repeated first part. */
export const getLocationName = (location?: BlacklaneBookingLocation | null): string =>
  location?.airportIata || stripDuplicateAddressSegment(location?.address ?? '');

/** The times are instants: show them on the clocks of `timeZone`. */
export function buildBlacklaneCalendarEvent(
  booking: Pick<
    BlacklaneBooking,
    'pickupLocation' | 'dropoffLocation' | 'scheduledPickupTime' | 'duration' | 'pickupTimezone'
  >,
): CalendarEventDetails {
  const { scheduledPickupTime, duration, pickupTimezone } = booking;
  const pickup = getLocationName(booking.pickupLocation);
  const dropoff = getLocationName(booking.dropoffLocation);
  // An unreadable time gives NaN, which carries over into `end`. It is caught before
  // `toISOString`, which would throw on an invalid date; the event then ends when it starts.
  const start = Date.parse(scheduledPickupTime);
  const end = start + (duration ?? HOUR_IN_SECONDS) * 1000;
  return {
    label: dropoff ? `Blacklane: ${pickup} → ${dropoff}` : `Blacklane: ${pickup}`,
    locationName: pickup,
    startDateTime: scheduledPickupTime,
    endDateTime: Number.isNaN(end) ? scheduledPickupTime : new Date(end).toISOString(),
    timeZone: pickupTimezone ?? null,
  };
}

/**
 * A map, because the type comes as free text: on a plain object, a word like "constructor" would
 * find an inherited member.
 */
const CANCELLATION_FEES = new Map<string, string>([
  ['refund_full', blacklaneStrings.CANCELLATION_FEE_FULL_REFUND],
  ['refund_partial', blacklaneStrings.CANCELLATION_FEE_PARTIAL_REFUND],
  ['no_refund', blacklaneStrings.CANCELLATION_FEE_NO_REFUND],
]);

export const getCancellationFeeCopy = ({ type }: { type: string }): string | undefined => CANCELLATION_FEES.get(type);

/** `unknown`: the booking exists, in a state that this version doesn't know. */
export type RideBookingState = 'booked' | 'pending' | 'failed' | 'canceled' | 'unknown';

/** The ride's own status may say first that it was canceled. */
export function getRideBookingState({
  bookingStatus,
  blacklaneRideStatus,
}: Pick<BlacklaneBooking, 'bookingStatus'> & Partial<Pick<BlacklaneBooking, 'blacklaneRideStatus'>>): RideBookingState {
  // The order decides when the two statuses disagree. A failed booking stays failed whatever its
  // ride says, and a pending one whose ride was canceled counts as canceled.
  if (bookingStatus === 'failed') return 'failed';
  if (bookingStatus === 'canceled' || isBlacklaneCancelStatus(blacklaneRideStatus)) return 'canceled';
  if (isBookingPending(bookingStatus)) return 'pending';
  return bookingStatus === 'booked' ? 'booked' : 'unknown';
}

/** Whether the ride will take place, or already has. */
export const isRideActive = (booking: Parameters<typeof getRideBookingState>[0]) =>
  !['failed', 'canceled'].includes(getRideBookingState(booking));

/**
 * A final price of 0 is kept, since just null or undefined falls back to the confirmed price.
 */
export const getRidePriceCents = ({ finalCents, confirmedCents }: NonNullable<BlacklaneBooking['price']>): Cents =>
  finalCents ?? confirmedCents;

interface PaidRide {
  price?: BlacklaneBooking['price'];
  payment?: Pick<BlacklanePayment, 'cardCents' | 'points' | 'zelkCashCents'>;
}

/** "$113.60 + 500 pts + $15.00 Zelk Cash", or the price where the service doesn't say how it was paid. */
export function formatRidePayment({ price, payment }: PaidRide): string | undefined {
  if (!price) return undefined;
  // The shares are formatted in the currency of the price, as a payment has none of its own.
  const toText = (cents: Cents) => formatAmount(asDollars(cents / 100), price.currency);
  if (!payment) return toText(getRidePriceCents(price));
  const { cardCents, points, zelkCashCents } = payment;
  // A share of 0 becomes `false` and is filtered out, so no "$0.00" stands between the others.
  const shares = [
    cardCents > 0 && toText(cardCents),
    points > 0 && formatPoints(points),
    zelkCashCents > 0 && `${toText(zelkCashCents)} ${travelStrings.ZELK_CASH}`,
  ].filter(Boolean);
  // If no share is above 0, the joined text is empty and the card's 0 is shown as "$0.00".
  return shares.join(' + ') || toText(cardCents);
}
