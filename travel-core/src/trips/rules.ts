/** What the trips list and a trip's page show of a trip. */

import { pluralizeUnit } from '@core/services/text/words';
import { type CalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { isRideActive } from '../blacklane/booking';
import { isInactiveBookingStatus } from '../bookings/status';
import { type BookingStatus, BookingTypes } from '../bookings/types';
import { calculateDayBoundariesCrossed, formatBookedTime, isDayInPast, readBookedTime } from '../dates';
import { getAllOverallCabinClasses } from '../flights/cabins';
import { getNumStopsText, getStringFromDuration } from '../flights/slice-texts';
import { type FlightDuration, parseISODuration } from '../flights/slices';
import type { FlightOwner, Slice } from '../flights/types';
import type { HotelBookingRecord } from '../hotels/types';
import { ManagedBy, type Trip, type TripFlightBooking, type TripFlightSlice, type TripList, TripTabs } from './types';

const CLOCK = 'h:mm A';
const DAY = 'ddd, MMM D';

/** Flight time and connections together. */
function getTotalDuration(segments: TripFlightSlice['segments']): FlightDuration {
  const flown = segments.reduce((sum, { duration }) => {
    const { days, hours, minutes } = parseISODuration(duration);
    return sum + (days * 24 + hours) * 60 + minutes;
  }, 0);
  const waited = segments.slice(1).reduce((sum, { departureTime }, index) => {
    const arrivalTime = segments[index]?.arrivalTime;
    if (!departureTime || !arrivalTime) return sum;
    return (
      sum + Math.floor((readBookedTime(departureTime).getTime() - readBookedTime(arrivalTime).getTime()) / MINUTE_MS)
    );
  }, 0);
  const total = flown + waited;
  return { days: Math.floor(total / 1440), hours: Math.floor(total / 60) % 24, minutes: total % 60 };
}

/** One booked leg as a card shows it. */
export function getFlightSliceDetailsFromBooking(slice?: TripFlightSlice | null, owner?: FlightOwner | null) {
  const first = slice?.segments[0];
  const last = slice?.segments.at(-1);
  if (!slice || !first || !last) return undefined;
  const airlineName = owner?.name ?? first.marketingCarrier ?? '';
  const stopsText = getNumStopsText({ numberOfStops: slice.segments.length - 1 });
  const durationText = getStringFromDuration(getTotalDuration(slice.segments));
  return {
    airlineName,
    airlineLogo: owner?.logoSymbolUrl ?? '',
    stopsText,
    durationText,
    subDetails: [airlineName, stopsText, durationText].filter(Boolean).join(' • '),
    departureTime: formatBookedTime(first.departureTime, CLOCK),
    departureDay: formatBookedTime(first.departureTime, DAY),
    arrivalTime: formatBookedTime(last.arrivalTime, CLOCK),
    arrivalDay: formatBookedTime(last.arrivalTime, DAY),
    dayBoundaryIndicator:
      first.departureTime && last.arrivalTime
        ? calculateDayBoundariesCrossed(first.departureTime, last.arrivalTime)
        : 0,
    originCityName: slice.originCityName ?? '',
    originAirportName: slice.origin,
    destinationCityName: slice.destinationCityName ?? '',
    destinationAirportName: slice.destination,
    flightNumber: first.airlineCode && first.flightNumber ? `${first.airlineCode} ${first.flightNumber}` : '',
    marketingCabinClass: first.cabinClass || undefined,
  };
}

export type FlightSliceDisplay = NonNullable<ReturnType<typeof getFlightSliceDetailsFromBooking>>;

export function getFlightBookingDetails({ slices, owner }: TripFlightBooking, cabinSlices: Slice[] = []) {
  const [cabinClass, marketingCabinClass] = cabinSlices.length > 0 ? getAllOverallCabinClasses(cabinSlices) : [];
  return {
    outboundDetails: getFlightSliceDetailsFromBooking(slices?.[0], owner),
    inboundDetails: getFlightSliceDetailsFromBooking(slices?.[1], owner),
    cabinClass: cabinClass ?? '',
    marketingCabinClass: marketingCabinClass ?? null,
    costCash: '',
    costText: '',
  };
}

const toDay = (date: string) => toLocalDay(date).getTime();

/**
 * Upcoming trips with the earliest departure first, past ones with the latest return first. A component gives these rules
 * its `useToday`: the Travel tab stays open for days.
 */
export function getUpcomingAndPastTrips<T extends Pick<Trip, 'departureDate' | 'returnDate'>>(
  trips: T[],
  today?: CalendarDate,
) {
  return {
    upcomingTrips: trips
      .filter(({ returnDate }) => !isDayInPast(returnDate, today))
      .sort((a, b) => toDay(a.departureDate) - toDay(b.departureDate)),
    pastTrips: trips
      .filter(({ returnDate }) => isDayInPast(returnDate, today))
      .sort((a, b) => toDay(a.returnDate) - toDay(b.returnDate))
      .reverse(),
  };
}

/** The trip with this id, or the one that it became a part of. */
export const findTrip = (trips: Trip[], tripId: string): Trip | undefined =>
  trips.find(({ id, formerIds }) => id === tripId || formerIds?.includes(tripId));

/** One that isn't in such a list may exist all the same. */
export const lacksTrips = ({ trips, sentCount }: TripList) => trips.length < sentCount;

/** Neither over nor called off. */
export const isTripAhead = ({ status, returnDate }: Pick<Trip, 'status' | 'returnDate'>, today?: CalendarDate) =>
  status !== 'CANCELLED' && !isDayInPast(returnDate, today);

/** The groups of the trips list. */
export function groupTrips(trips: Trip[], today?: CalendarDate) {
  const split = (isCancelled: boolean) =>
    getUpcomingAndPastTrips(
      trips.filter(({ status }) => (status === 'CANCELLED') === isCancelled),
      today,
    );
  const [active, cancelled] = [split(false), split(true)];
  return {
    activeUpcomingTrips: active.upcomingTrips,
    activePastTrips: active.pastTrips,
    cancelledTrips: [...cancelled.upcomingTrips.reverse(), ...cancelled.pastTrips.reverse()],
  };
}

const ACTIVE_STATUSES = new Set<BookingStatus | null | undefined>([
  'CONFIRMED',
  'CONFIRMED_WITHOUT_DETAILS',
  'PENDING',
  'IMPORTED',
]);

const isActive = ({ status }: { status?: BookingStatus | null }) => ACTIVE_STATUSES.has(status);

export function getTripHotelBookingsDetails({ hotelBookings, hotelRecommendations }: Trip) {
  const bookings = hotelBookings ?? [];
  return {
    onlyHasCancelledBookings: bookings.length > 0 && !bookings.some(isActive),
    showSingleBooking: bookings.length === 1 && !hotelRecommendations?.length,
    activeBooking: bookings.find(isActive),
  };
}

export function getTripFlightBookingsDetails({ flightBookings, flightRecommendations }: Trip) {
  const bookings = flightBookings ?? [];
  return {
    onlyHasCancelledBookings: bookings.length > 0 && bookings.every((one) => one.status && !isActive(one)),
    showSingleBooking: bookings.length === 1 && !flightRecommendations?.length,
    activeBooking: bookings[0],
  };
}

export interface BookingModalEntry {
  id: string;
  type: BookingTypes;
  navigationUrl: string;
  flightBooking?: TripFlightBooking;
  hotelBooking?: HotelBookingRecord;
}

/** Every booking of a trip, flights first. */
export const processBookingsForModal = ({ flightBookings, hotelBookings }: Trip): BookingModalEntry[] => [
  ...(flightBookings ?? []).map((flightBooking) => ({
    id: String(flightBooking.id),
    type: BookingTypes.FLIGHT,
    navigationUrl: `/rewards/travel/trips/flight/${flightBooking.id}`,
    flightBooking,
  })),
  ...(hotelBookings ?? []).map((hotelBooking) => ({
    id: String(hotelBooking.quoteId),
    type: BookingTypes.HOTEL,
    navigationUrl: `/rewards/travel/trips/hotel/${hotelBooking.quoteId}`,
    hotelBooking,
  })),
];

const dayOf = (time = '') => time.slice(0, 10);

/** Hotels sell the hours after midnight with the night before. */
const getFirstNight = (landing?: string) =>
  landing && new Date(readBookedTime(landing).getTime() - 4 * HOUR_MS).toISOString().slice(0, 10);

/** The nights that a trip needs a hotel for, without those on the plane. Undefined when there are none. */
export function getStayDates({ departureDate, returnDate, flightBookings }: Trip) {
  const flights = (flightBookings ?? [])
    .filter(isActive)
    .flatMap(({ slices }) => slices ?? [])
    .map(({ segments }) => ({
      leavesOn: dayOf(segments[0]?.departureTime),
      landsOn: dayOf(segments.at(-1)?.arrivalTime),
      firstNight: getFirstNight(segments.at(-1)?.arrivalTime),
    }));
  const outbound = flights.find(({ leavesOn }) => leavesOn === departureDate);
  const inbound = flights.findLast(({ landsOn }) => landsOn === returnDate);
  const checkInDate = outbound?.firstNight || departureDate;
  const checkOutDate = inbound?.leavesOn || returnDate;
  return checkInDate < checkOutDate ? { checkInDate, checkOutDate } : undefined;
}

interface TabOptions {
  itineraryBuilderEnabled?: boolean;
  today?: CalendarDate;
}

const hasGroundTransport = ({ bladeBookings, blacklaneBookings }: Trip) =>
  Boolean(bladeBookings?.length || blacklaneBookings?.length);

/** The tabs of a trip's page, in their order. A past trip has no tab for what was never booked. */
export function tabsToShow(trip: Trip, { itineraryBuilderEnabled = false, today }: TabOptions = {}) {
  const tripIsInPast = isDayInPast(trip.returnDate, today);
  const isManaged = trip.managedBy === ManagedBy.ADVISOR;
  const hasCuratedStay = trip.hotelBookings?.some((booking) => booking.isDvra && isActive(booking)) ?? false;
  const hasItinerary = itineraryBuilderEnabled || (isManaged && Boolean(trip.itinerary?.items?.length));
  const tabs: TripTabs[] = [];
  if (!tripIsInPast || trip.hotelBookings?.length) tabs.push(TripTabs.HotelsTab);
  if (!tripIsInPast || trip.flightBookings?.length) tabs.push(TripTabs.FlightsTab);
  if (!tripIsInPast && (isManaged || hasCuratedStay)) tabs.push(TripTabs.AdvisorTab);
  if (hasItinerary) tabs.push(TripTabs.ItineraryTab);
  else if (hasGroundTransport(trip)) tabs.unshift(TripTabs.ItineraryTab);
  return { tabs, tripIsInPast };
}

/** The tab that opens first. It may be missing in `tabsToShow` for a past trip. */
export function getInitialTab(trip: Trip, { itineraryBuilderEnabled = false }: TabOptions = {}): TripTabs {
  if (hasGroundTransport(trip)) return TripTabs.ItineraryTab;
  const canHaveItinerary = itineraryBuilderEnabled || trip.managedBy === ManagedBy.ADVISOR;
  if (canHaveItinerary && trip.itinerary?.items?.length) return TripTabs.ItineraryTab;
  return trip.activeHotelBookingCount || trip.hotelBookings?.length ? TripTabs.HotelsTab : TripTabs.FlightsTab;
}

const count = (amount: number, singularUnitName: string) =>
  amount > 0 ? pluralizeUnit({ count: amount, singularUnitName, showCount: true }) : '';

/** Without canceled ones. */
function countBookings({ flightBookings, hotelBookings, bladeBookings, blacklaneBookings }: Trip) {
  const transfers = (bladeBookings ?? []).filter(({ status }) => !isInactiveBookingStatus(status)).length;
  return {
    flights: (flightBookings ?? []).filter(isActive).length,
    stays: (hotelBookings ?? []).filter(isActive).length,
    rides: (blacklaneBookings ?? []).filter(isRideActive).length + transfers,
  };
}

/** "2 flights • 1 stay"; empty for a trip that has none. */
export function getBookingsSummary(trip: Trip): string {
  const { flights, stays, rides } = countBookings(trip);
  return [count(flights, 'flight'), count(stays, 'stay'), count(rides, 'ride')].filter(Boolean).join(' • ');
}

/** What was booked around a trip's flight, which doesn't change with it: "stay or rides". */
export function describeStaysAndRides(trip: Trip): string {
  const { stays, rides } = countBookings(trip);
  const kinds = [stays > 0 && (stays > 1 ? 'stays' : 'stay'), rides > 0 && (rides > 1 ? 'rides' : 'ride')];
  return kinds.filter(Boolean).join(' or ');
}

/** "Today", "Tomorrow" or "In 12 days"; "Now" during the trip. */
export function getTripCountdown({ departureDate }: Pick<Trip, 'departureDate'>, today: CalendarDate): string {
  const days = differenceInCalendarDays(toLocalDay(departureDate), toLocalDay(today));
  if (days > 1) return `In ${days} days`;
  if (days === 1) return 'Tomorrow';
  return days === 0 ? 'Today' : 'Now';
}

/** "2 travelers" */
export const getTravelersText = ({ travelers }: Pick<Trip, 'travelers'>): string =>
  count((travelers?.numAdults ?? 0) + (travelers?.childrenAges?.length ?? 0), 'traveler');
