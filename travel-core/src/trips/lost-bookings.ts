import { isBlacklaneRideLost } from '@core/features/rides/rules';
import { toLocalDay } from '@core/services/time/calendar-date';
import { DAY_MS, HOUR_MS } from '@core/services/time/durations';
import { getRideBookingState } from '../blacklane/booking';
import type { BlacklaneBooking } from '../blacklane/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '../bookings/status';
import type { BookingStatus } from '../bookings/types';
import { readBookedTime } from '../dates';
import { travelStrings } from '../texts/travel';
import { type Trip, TripTabs } from './types';

/** `lost`: the partner canceled it. `failed`: it was never made. */
type State = 'active' | 'canceled' | 'lost' | 'failed';

function getState(status?: BookingStatus | null): State {
  if (isFailedBookingStatus(status)) return 'failed';
  if (status === 'EXTERNALLY_CANCELLED') return 'lost';
  return isInactiveBookingStatus(status) ? 'canceled' : 'active';
}

function getRideState(ride: BlacklaneBooking): State {
  const state = getRideBookingState(ride);
  if (state !== 'failed' && isBlacklaneRideLost(ride.blacklaneRideStatus)) return 'lost';
  return state === 'failed' || state === 'canceled' ? state : 'active';
}

interface Entry {
  id: string;
  kind: 'Flight' | 'Stay' | 'Ride';
  startMs: number;
  /** Of a flight. The one home on the same day doesn't take the place of the one there. */
  destination?: string;
  /** Of a stay. Another room there doesn't take the place of one that the hotel canceled. */
  hotelName?: string;
  state: State;
}

const toEntries = ({ flightBookings, hotelBookings, bladeBookings, blacklaneBookings }: Trip): Entry[] => [
  ...(flightBookings ?? []).map(({ id, status, slices }): Entry => {
    // The way home may be lost after the way there was flown.
    const last = slices?.at(-1);
    const startMs = readBookedTime(last?.segments[0]?.departureTime ?? '').getTime();
    return { id, kind: 'Flight', startMs, destination: last?.destination, state: getState(status) };
  }),
  ...(hotelBookings ?? []).map(({ quoteId, status, checkInDate, hotelName }): Entry => {
    const startMs = toLocalDay(checkInDate).getTime();
    return { id: quoteId, kind: 'Stay', startMs, hotelName, state: getState(status) };
  }),
  ...(bladeBookings ?? []).map(({ id, status, departureDatetime }): Entry => {
    return { id, kind: 'Ride', startMs: Date.parse(departureDatetime), state: getState(status) };
  }),
  ...(blacklaneBookings ?? []).map((ride): Entry => {
    return {
      id: ride.bookingId,
      kind: 'Ride',
      startMs: Date.parse(ride.scheduledPickupTime),
      state: getRideState(ride),
    };
  }),
];

const TABS = { Flight: TripTabs.FlightsTab, Stay: TripTabs.HotelsTab, Ride: TripTabs.ItineraryTab } as const;

/** What begins that close to a lost booking takes its place. A day may have a ride to the airport and one from it. */
const REPLACEMENT_MS = { Flight: DAY_MS, Stay: DAY_MS, Ride: 3 * HOUR_MS };

const isLost = ({ state }: Entry) => state === 'lost' || state === 'failed';

const isReplaced = ({ kind, startMs, destination, hotelName, state }: Entry, entries: Entry[]) =>
  entries.some(
    (other) =>
      other.state === 'active' &&
      other.kind === kind &&
      other.destination === destination &&
      !(state === 'lost' && hotelName && other.hotelName === hotelName) &&
      Math.abs(other.startMs - startMs) < REPLACEMENT_MS[kind],
  );

/** Lost bookings that the member has made again. */
export function getReplacedBookingIds(trip: Trip): string[] {
  const entries = toEntries(trip);
  return entries.filter((entry) => isLost(entry) && isReplaced(entry, entries)).map(({ id }) => id);
}

/**
 * What won't take place though the member didn't cancel it, as in "Flight canceled", with the trip's tab that lists it. Leaves
 * out what they have booked again, and what they have read of.
 */
export function findLostBooking(trip: Trip, now: number, readIds: string[]) {
  const entries = toEntries(trip);
  const lost = entries.find(
    (entry) =>
      isLost(entry) && entry.startMs > now - DAY_MS && !readIds.includes(entry.id) && !isReplaced(entry, entries),
  );
  if (!lost) return undefined;
  const text = lost.state === 'failed' ? travelStrings.BOOKING_FAILED : `${lost.kind} canceled`;
  return { id: lost.id, tab: TABS[lost.kind], text };
}
