/** Puts a trip's record together from what other subsystems know about it. */

import { parseInTimezone } from '@core/services/time/date-time';
import type { FlightBookingRecord } from '@travel/flights/types';
import type { HotelBookingRecord } from '@travel/hotels/types';
import type { ItineraryItem, Trip, TripFlightBooking } from '@travel/trips/types';
import type { World } from '../../kit/world.ts';
import { AIRPORTS } from '../airports/directory.ts';
import { blacklaneBookingsOf } from '../blacklane/bookings.ts';
import { bladeBookingsOf } from '../blade/bookings.ts';
import { bookingsOf as flightBookingsOf, toRecord as toFlightRecord } from '../flights/bookings/bookings.ts';
import { findCitySearchId } from '../hotels/search.ts';
import { hotelBookingsOf } from '../hotels/stays.ts';
import { activityItemsOf } from './activities.ts';
import { adviceRecordOf } from './advisor.ts';
import { type Days, findTrip, isAtSameTime, joinDays, openTripsOf, type StoredTrip, trips } from './trips.ts';

/**
 * What one contributor returns. Its fields go into the trip's record as they are, except `items`,
 * which are gathered from all contributors into one itinerary.
 */
type Contribution = Partial<Trip> & { items?: ItineraryItem[] };

/** Whether a record's `tripId` means this trip, also after others became part of it. */
export const isPartOf = (world: World, trip: StoredTrip, tripId: string | null | undefined) =>
  findTrip(world, trip.memberId, tripId) === trip;

/**
 * Bookings in these states stay in the record's lists but don't count as active, make no entries
 * and don't stretch the trip's days.
 */
const INACTIVE = ['CANCELLED', 'EXTERNALLY_CANCELLED', 'FAILED', 'MANUALLY_FAILED'];
const isActive = ({ status }: { status: string }) => !INACTIVE.includes(status);

/**
 * Reduces a flight booking to what a trip shows. The cabin is the first passenger's; a segment
 * without passengers has none.
 */
const toTripFlight = ({ id, status, owner, bookingReference, slices }: FlightBookingRecord): TripFlightBooking => ({
  id: id ?? '',
  status,
  owner: owner ?? undefined,
  bookingReference: bookingReference ?? '',
  slices: (slices ?? []).map(({ origin, destination, segments }) => ({
    origin: origin.iataCode,
    destination: destination.iataCode,
    originCityName: origin.cityName,
    destinationCityName: destination.cityName,
    segments: segments.map((segment) => ({
      id: segment.id,
      origin: segment.origin,
      destination: segment.destination,
      duration: segment.duration,
      departureTime: segment.departingAt,
      arrivalTime: segment.arrivingAt,
      marketingCarrier: segment.marketingCarrier?.name ?? '',
      airlineCode: segment.marketingCarrier?.iataCode,
      flightNumber: segment.marketingCarrierFlightNumber,
      cabinClass: segment.passengers?.[0]?.cabinClass,
      passengers: segment.passengers,
    })),
  })),
});

/** Each way is an entry of its own, on its day. */
const toFlightItems = (booking: TripFlightBooking): ItineraryItem[] =>
  (booking.slices ?? []).map((slice, index) => ({
    id: `${booking.id}-${index}`,
    type: 'FLIGHT',
    status: 'BOOKED',
    datetime: slice.segments[0]?.departureTime ?? '',
    flightBooking: { ...booking, slices: [slice] },
  }));

/**
 * Canceled flights stay in the list, while the count and the entries take only active ones. A
 * return booking counts as one but makes two entries, with ids ending in -0 and -1.
 */
function flightsOf(world: World, trip: StoredTrip): Contribution {
  const flightBookings = flightBookingsOf(world, trip.memberId)
    .filter(({ tripId }) => isPartOf(world, trip, tripId))
    .map((booking) => toTripFlight(toFlightRecord(world, booking)));
  const active = flightBookings.filter(isActive);
  return { flightBookings, activeFlightBookingCount: active.length, items: active.flatMap(toFlightItems) };
}

/**
 * A stay without a check-in time is placed at 15:00, so one from 2026-03-05 sorts as
 * '2026-03-05T15:00:00', after a flight of that morning.
 */
const toStayItem = (hotelBooking: HotelBookingRecord): ItineraryItem => ({
  id: hotelBooking.quoteId,
  type: 'HOTEL',
  status: 'BOOKED',
  datetime: `${hotelBooking.checkInDate}T${hotelBooking.checkInTime ?? '15:00'}:00`,
  hotelBooking,
});

function staysOf(world: World, trip: StoredTrip): Contribution {
  const hotelBookings = hotelBookingsOf(world, trip.memberId).filter(({ tripId }) => isPartOf(world, trip, tripId));
  const active = hotelBookings.filter(isActive);
  return { hotelBookings, activeHotelBookingCount: active.length, items: active.map(toStayItem) };
}

/** The clock time at a place. */
const toClock = (instant: string, timeZone?: string) =>
  parseInTimezone(instant, timeZone).format('YYYY-MM-DDTHH:mm:ss');

function chauffeurRidesOf(world: World, trip: StoredTrip): Contribution {
  const blacklaneBookings = blacklaneBookingsOf(world, trip.memberId).filter(({ tripId }) =>
    isPartOf(world, trip, tripId),
  );
  // These bookings carry `bookingStatus` in lower case, so `isActive`, which reads `status`,
  // doesn't fit them.
  const items = blacklaneBookings
    .filter(({ bookingStatus }) => bookingStatus !== 'canceled' && bookingStatus !== 'failed')
    .map((blacklaneBooking): ItineraryItem => {
      const { bookingId, scheduledPickupTime, pickupTimezone } = blacklaneBooking;
      // Entries are sorted as text next to flights and stays, which are in local time. A pickup at
      // 20:00 UTC in Los Angeles in winter must therefore read 12:00.
      const datetime = toClock(scheduledPickupTime, pickupTimezone);
      return { id: bookingId, type: 'BLACKLANE', status: 'BOOKED', datetime, blacklaneBooking };
    });
  return { blacklaneBookings, items };
}

function helicoptersOf(world: World, trip: StoredTrip): Contribution {
  const bladeBookings = bladeBookingsOf(world, trip.memberId).filter(({ tripId }) => isPartOf(world, trip, tripId));
  const items = bladeBookings.filter(isActive).map((bladeBooking): ItineraryItem => {
    const { id, departureDatetime, originTimeZone } = bladeBooking;
    // As with the rides, the instant becomes the clock time at the place of departure before it is
    // sorted with the rest.
    return { id, type: 'BLADE', status: 'BOOKED', datetime: toClock(departureDatetime, originTimeZone), bladeBooking };
  });
  return { bladeBookings, items };
}

/** What each subsystem adds to a trip: its bookings or recommendations, and entries of the itinerary. */
const CONTRIBUTORS: ((world: World, trip: StoredTrip) => Contribution)[] = [
  flightsOf,
  staysOf,
  chauffeurRidesOf,
  helicoptersOf,
  adviceRecordOf,
];

/**
 * Arrivals count too: a flight that leaves on 5 March and lands on 6 March spans both days. A
 * missing time becomes an empty string, which the caller drops.
 */
const spanOfFlight = ({ slices }: TripFlightBooking) =>
  (slices ?? []).flatMap(({ segments }) =>
    segments.flatMap(({ departureTime = '', arrivalTime = '' }) => [
      departureTime.slice(0, 10),
      arrivalTime.slice(0, 10),
    ]),
  );
const spanOfStay = ({ checkInDate, checkOutDate }: HotelBookingRecord) => [checkInDate, checkOutDate];

/** From the first to the last day of what is booked. */
function bookedDaysOf({ flightBookings, hotelBookings }: Contribution, items: ItineraryItem[]): Days | undefined {
  // Flights and stays give both their ends, while rides and helicopters come in through their
  // entries with one day each. Activities are left out, so they can't move a trip's days.
  const days = [
    ...(flightBookings ?? []).filter(isActive).flatMap(spanOfFlight),
    ...(hotelBookings ?? []).filter(isActive).flatMap(spanOfStay),
    ...items
      .filter(({ type, status }) => type !== 'ACTIVITY' && status === 'BOOKED')
      .map(({ datetime }) => datetime.slice(0, 10)),
  ]
    .filter(Boolean)
    .sort();
  // Dates as year, month and day sort as text in the order of time. A flight on 2026-03-05 and a
  // stay from 2026-03-05 to 2026-03-09 give the 5th to the 9th; with nothing active there is no
  // span.
  const [startDate, endDate] = [days[0], days.at(-1)];
  return startDate && endDate ? { startDate, endDate } : undefined;
}

/** The plan no longer counts once everything is booked for other days. */
function daysOf({ plannedDays }: StoredTrip, bookedDays?: Days): Days | undefined {
  // With only one of the two, that one holds. With neither the result is undefined, and the trip
  // keeps the days it had.
  if (!plannedDays || !bookedDays) return plannedDays ?? bookedDays;
  return isAtSameTime(plannedDays, bookedDays) ? joinDays(plannedDays, bookedDays) : bookedDays;
}

/**
 * Shorter than `INACTIVE` on purpose of the rule below: a canceled booking was once made, a failed
 * one never was. The lower-case entry matches the `bookingStatus` of chauffeur rides.
 */
const FAILED = ['FAILED', 'MANUALLY_FAILED', 'failed'];
const statusOfBooking = (booking: { status: string } | { bookingStatus: string }) =>
  'status' in booking ? booking.status : booking.bookingStatus;

/**
 * Canceled with its last booking, unless something else is planned or the member chose its days. What was never booked can't
 * be canceled.
 */
function statusOf(trip: StoredTrip, parts: Contribution, items: ItineraryItem[]) {
  const { flightBookings, hotelBookings, bladeBookings, blacklaneBookings } = parts;
  const hasBookings = [flightBookings, hotelBookings, bladeBookings, blacklaneBookings].some((list) =>
    list?.some((booking) => !FAILED.includes(statusOfBooking(booking))),
  );
  // `items` includes activities here. A trip whose one flight was canceled becomes CANCELLED, but
  // stays ACTIVE with an activity left, with planned days or with an advisor. If its only booking
  // failed, it stays ACTIVE as well.
  const isLeftOver = !trip.plannedDays && items.length === 0 && trip.managedBy !== 'ADVISOR';
  return hasBookings && isLeftOver ? 'CANCELLED' : 'ACTIVE';
}

/**
 * Not a pure read: it also writes the trip's days and `isCanceled` back to the stored trip, where
 * other code, such as the merge of two trips, picks them up.
 */
function toRecord(world: World, trip: StoredTrip): Trip {
  const contributions = CONTRIBUTORS.map((contribute) => contribute(world, trip));
  const items = contributions.flatMap((part) => part.items ?? []).sort((a, b) => (a.datetime < b.datetime ? -1 : 1));
  // The entries were gathered above and are taken out here, since merging the parts would keep
  // only the last contributor's. Other fields merge only as long as no two contributors use the
  // same name.
  const { items: _, ...parts }: Contribution = Object.assign({}, ...contributions);
  // Has to come before the activities are read, as they are given the trip and should see its
  // current days. `bookedDaysOf` needs `parts` and the sorted entries, but not the activities.
  Object.assign(trip, daysOf(trip, bookedDaysOf(parts, items)));
  const planned = [...items, ...activityItemsOf(world, trip)];
  const status = statusOf(trip, parts, planned);
  trip.isCanceled = status === 'CANCELLED';
  // `formerIds` lists the trips that were merged into this one, so a client that still holds an
  // old id can match it.
  return {
    id: trip.id,
    formerIds: trips(world)
      .filter((other) => other !== trip && isPartOf(world, trip, other.id))
      .map(({ id }) => id),
    status,
    departureDate: trip.startDate as Trip['departureDate'],
    returnDate: trip.endDate as Trip['returnDate'],
    travelers: trip.travelers,
    managedBy: trip.managedBy,
    destination: {
      name: trip.place,
      countryCode: trip.countryCode,
      airportCode: AIRPORTS.find(({ city }) => city === trip.place)?.code,
      searchId: findCitySearchId(trip.place),
    },
    ...parts,
    itinerary: { items: planned },
  };
}

export const tripRecordsOf = (world: World, memberId: string): Trip[] => {
  // Bookings that a demo begins with make their trips when they are first read.
  flightBookingsOf(world, memberId);
  hotelBookingsOf(world, memberId);
  // Runs after both reads above; a trip that they make would otherwise be missing from the first
  // answer.
  return openTripsOf(world, memberId).map((trip) => toRecord(world, trip));
};
