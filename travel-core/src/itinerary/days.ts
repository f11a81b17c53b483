import { type CalendarDate, isCalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { addDays } from 'date-fns/addDays';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { isRideActive } from '../blacklane/booking';
import { isInactiveBookingStatus } from '../bookings/status';
import { formatPlaceTime, readBookedTime } from '../dates';
import {
  flightRecommendationToBookingSummary,
  hotelRecommendationToBookingSummary,
} from '../trips/recommendations-details';
import { getItineraryItemRecommendationState } from '../trips/recommendations-groups';
import { type ItineraryItem, ItineraryItemType, type Trip } from '../trips/types';

export interface ItineraryDay {
  date: CalendarDate;
  /** Counted from 1. */
  dayNumber: number;
  items: ItineraryItem[];
}

type TripDates = Partial<Pick<Trip, 'departureDate' | 'returnDate'>>;

const TYPE_RANKS: Partial<Record<string, number>> = { FLIGHT: 0, BLACKLANE: 1, HOTEL: 2, ACTIVITY: 3, BLADE: 4 };
const TRANSPORT_TYPES: string[] = ['FLIGHT', 'BLACKLANE', 'BLADE'];

export const isTransportType = (type: string): boolean => TRANSPORT_TYPES.includes(type);

/** What the member accepted of a proposal, as a booking that is still open. Each way of a flight is an entry. */
function toOpenBookings(item: ItineraryItem): ItineraryItem[] {
  const { id, flightRecommendation, hotelRecommendation } = item;
  if (hotelRecommendation) {
    return [{ ...item, hotelBooking: hotelRecommendationToBookingSummary(hotelRecommendation) }];
  }
  if (!flightRecommendation) return [item];
  const flight = flightRecommendationToBookingSummary(flightRecommendation);
  return (flight.slices ?? []).map((slice, index) => ({
    ...item,
    id: `${id}-${index}`,
    datetime: slice.segments[0]?.departureTime ?? item.datetime,
    flightBooking: { ...flight, slices: [slice] },
  }));
}

/** A canceled ride or transfer, which the itinerary lists at its end. Its entry wouldn't say so. */
const isCanceledRide = ({ bladeBooking, blacklaneBooking }: ItineraryItem) =>
  isInactiveBookingStatus(bladeBooking?.status) || Boolean(blacklaneBooking && !isRideActive(blacklaneBooking));

type PlannedTrip = Pick<Trip, 'itinerary' | 'bladeBookings' | 'blacklaneBookings'>;

/** The rides and transfers that the trip itself lists. No other tab shows them. */
const getRides = ({ bladeBookings, blacklaneBookings }: PlannedTrip): ItineraryItem[] => [
  ...(blacklaneBookings ?? []).map((blacklaneBooking) => ({
    id: blacklaneBooking.bookingId,
    type: ItineraryItemType.BLACKLANE,
    datetime: blacklaneBooking.scheduledPickupTime,
    blacklaneBooking,
  })),
  ...(bladeBookings ?? []).map((bladeBooking) => ({
    id: bladeBooking.id,
    type: ItineraryItemType.BLADE,
    datetime: bladeBooking.departureDatetime,
    bladeBooking,
  })),
];

const rideIdOf = ({ blacklaneBooking, bladeBooking }: ItineraryItem) => blacklaneBooking?.bookingId ?? bladeBooking?.id;

/** What is booked, planned by the member or accepted from the advisor's proposal. */
export function getPlannedItems(trip: PlannedTrip): ItineraryItem[] {
  const items = trip.itinerary?.items ?? [];
  const listed = new Set(items.map(rideIdOf));
  const unlisted = getRides(trip).filter(({ id }) => !listed.has(id));
  // The entry of an unlisted ride, if there is one, lacks its booking.
  const entries = items.filter((item) => rideIdOf(item) || !unlisted.some(({ type }) => type === item.type));
  return [...entries, ...unlisted].flatMap((item) => {
    if (isCanceledRide(item)) return [];
    if (item.status !== 'RECOMMENDED') return item;
    return getItineraryItemRecommendationState(item) === 'USER_ACCEPTED' ? toOpenBookings(item) : [];
  });
}

/** Entries without a readable time come last. */
const toTime = ({ datetime }: ItineraryItem) => readBookedTime(datetime).getTime() || Number.MAX_SAFE_INTEGER;
const byTime = (a: ItineraryItem, b: ItineraryItem) => toTime(a) - toTime(b);
const toRank = ({ type }: ItineraryItem) => TYPE_RANKS[type] ?? 5;

export const byTimeWithTypeTiebreaker = (a: ItineraryItem, b: ItineraryItem): number =>
  byTime(a, b) || toRank(a) - toRank(b);

const CLOCK_TIME = 'YYYY-MM-DDTHH:mm:ss';

/** Rides, transfers and activities are instants, and belong to the day that the clocks of their place show. */
function getClockTime({ type, datetime, activity, bladeBooking, blacklaneBooking }: ItineraryItem): string {
  if (bladeBooking) {
    const { departureDatetime, originTimeZone, destinationTimeZone } = bladeBooking;
    return formatPlaceTime(departureDatetime, originTimeZone ?? destinationTimeZone, CLOCK_TIME);
  }
  if (blacklaneBooking) {
    return formatPlaceTime(blacklaneBooking.scheduledPickupTime, blacklaneBooking.pickupTimezone, CLOCK_TIME);
  }
  return type === 'ACTIVITY' ? formatPlaceTime(datetime, activity?.timeZone, CLOCK_TIME) : datetime;
}

/**
 * Gives each entry the clock time by which it is placed. An activity returns to the day and time that the member picked,
 * wherever the device is by now.
 */
export const transformItineraryItemsDatetime = (items: ItineraryItem[]): ItineraryItem[] =>
  items.map((item) => ({ ...item, datetime: getClockTime(item) }));

/** On a day with a journey and a hotel, the journey leads to the hotel; on the way home, it follows it. */
export function sortDayItems(
  items: ItineraryItem[],
  { date, returnDate }: TripDates & { date?: string } = {},
): ItineraryItem[] {
  const transport = items.filter(({ type }) => isTransportType(type)).sort(byTime);
  const hotels = items.filter(({ type }) => type === 'HOTEL').sort(byTime);
  if (transport.length === 0 || hotels.length === 0) return [...items].sort(byTimeWithTypeTiebreaker);
  const others = items.filter(({ type }) => type !== 'HOTEL' && !isTransportType(type)).sort(byTime);
  const isReturnDay = date !== undefined && date === returnDate;
  return isReturnDay ? [...hotels, ...others, ...transport] : [...transport, ...hotels, ...others];
}

function getTripDays({ departureDate, returnDate }: TripDates): CalendarDate[] {
  if (!departureDate || !returnDate) return [];
  const first = toLocalDay(departureDate);
  const length = differenceInCalendarDays(toLocalDay(returnDate), first) + 1 || 0;
  return Array.from({ length: Math.max(0, length) }, (_, index) => toCalendarDate(addDays(first, index)));
}

/** Every day of the trip, and any other day that has an entry. */
export function groupItemsByDay(items: ItineraryItem[], trip: TripDates = {}): ItineraryDay[] {
  const buckets = new Map<CalendarDate, ItineraryItem[]>(getTripDays(trip).map((day) => [day, []]));
  for (const item of transformItineraryItemsDatetime(items)) {
    const written = item.datetime.slice(0, 10);
    // An entry without a day would otherwise be lost.
    const day = isCalendarDate(written) ? written : trip.departureDate;
    if (day) buckets.set(day, [...(buckets.get(day) ?? []), item]);
  }
  return [...buckets.entries()]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([date, dayItems], index) => ({
      date,
      dayNumber: index + 1,
      items: sortDayItems(dayItems, { ...trip, date }),
    }));
}

/** One day, or all those from the first to the last. */
export interface DaySpan {
  first: ItineraryDay;
  last: ItineraryDay;
}

const isEmpty = ({ items }: ItineraryDay) => items.length === 0;

/** A long vacation without plans still shows each of its days. */
const MOST_EMPTY_DAYS = 14;

/** Puts weeks without anything, as between two trips that were merged, into one span. Any other day stands alone. */
export function spanEmptyDays(days: ItineraryDay[]): DaySpan[] {
  const runs: ItineraryDay[][] = [];
  for (const day of days) {
    const run = runs.at(-1);
    if (isEmpty(day) && run?.every(isEmpty)) run.push(day);
    else runs.push([day]);
  }
  return runs.flatMap((run) => {
    const [first, last] = [run[0], run.at(-1)];
    return first && last && run.length > MOST_EMPTY_DAYS
      ? [{ first, last }]
      : run.map((day) => ({ first: day, last: day }));
  });
}
