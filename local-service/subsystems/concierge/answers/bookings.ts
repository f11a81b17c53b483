/*
 * Gathers a member's upcoming bookings from several subsystems into one reply. Each source takes
 * the same question and turns its own records into the shared booking shape; `answerBookings`
 * merges the results, drops what has already started, sorts by instant and writes the text and
 * cards. Sources therefore don't need to sort or agree on an order. A source leaves out a record
 * it can't resolve, such as a class that is no longer found, rather than failing the whole reply.
 */
import type { ConciergeMessageCard } from '@core/features/concierge/types';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import type { ItineraryItem } from '@travel/trips/types';
import { ownBookings } from '../../amenities/routes.ts';
import { visitRecord, visitsOf } from '../../dining/orders.ts';
import { upcomingExperiences } from '../../experiences/concierge.ts';
import { classBookings } from '../../fitness/class-bookings.ts';
import { findClass } from '../../fitness/schedule.ts';
import { homeOf } from '../../residence/homes.ts';
import type { StoredAppointment } from '../../spa/routes.ts';
import { findMerchant, getMerchant } from '../../town/merchants.ts';
import { clockToInstant } from '../../town/open-days.ts';
import { tripRecordsOf } from '../../trips/records.ts';
import { screenCard } from '../cards.ts';
import { classPath } from './fitness.ts';
import { plannedRides } from './rides.ts';
import type { Question, Reply } from './types.ts';
import { describeStart } from './when.ts';

export interface UpcomingBooking {
  /**
   * Parsed with `Date` for filtering and sorting, so it needs a Z or an offset. Without one, a
   * date-time would be read in the server's own zone.
   */
  startsAt: string;
  title: string;
  /** The zone of the place. */
  timeZone: string;
  icon: string;
  /** The path of the screen that shows it. */
  path: string;
  /** The card's button. Default: "View booking". */
  label?: string;
  /** For one that its screen can't change or cancel. */
  howToChange?: string;
}

function amenityBookings(question: Question): UpcomingBooking[] {
  // A member with no home on record is treated like one whose home is outside the network, so
  // `ownBookings` is not called for either.
  if (!homeOf(question.world, question.memberId)?.inNetwork) return [];
  return ownBookings(question)
    .filter(({ status }) => status === 'APPROVED' || status === 'PENDING')
    .map(({ startsAt, experience }) => ({
      startsAt,
      title: experience.title,
      timeZone: experience.timezone,
      icon: 'calendar-fill',
      path: 'my-home/amenities',
    }));
}

/**
 * Visits are passed on whatever their status or date; the time filter in `answerBookings` removes
 * those that have begun.
 */
const tableReservations = ({ world, memberId }: Question): UpcomingBooking[] =>
  visitsOf(world, memberId).map((visit) => {
    const { startsAt, partySize } = visitRecord(world, visit);
    const { name, timeZone } = getMerchant(visit.merchantId);
    return {
      startsAt,
      title: `Table for ${partySize} at ${name}`,
      timeZone,
      icon: 'fork-knife-vertical-fill',
      path: `restaurants/${visit.merchantId}`,
      label: 'View restaurant',
      howToChange: 'To change or cancel a table, call the restaurant. You can do that from its page.',
    };
  });

const fitnessClasses = ({ world, memberId }: Question): UpcomingBooking[] =>
  classBookings(world)
    .filter((booking) => booking.memberId === memberId)
    .flatMap(({ zelkClassId }) => {
      // A booking stores only the class id, so title, start and studio come from the schedule. An
      // id without a class yields an empty list, which `flatMap` drops.
      const item = findClass(zelkClassId);
      if (!item) return [];
      const { name, timeZone } = item.studio.merchant;
      const title = `${item.title} at ${name}`;
      return { startsAt: item.startDateTime, title, timeZone, icon: 'dumbell-fill', path: classPath(zelkClassId) };
    });

const spaAppointments = ({ world, memberId }: Question): UpcomingBooking[] =>
  ((world.read('spa-appointments') ?? []) as StoredAppointment[])
    .filter((appointment) => appointment.memberId === memberId && appointment.status === 'CONFIRMED')
    .flatMap(({ locationId, serviceName, date, time }) => {
      // Takes what follows the last equals sign as the merchant id: "a=b" gives "b", and an id
      // without the sign is used whole.
      const club = findMerchant(locationId.split('=').at(-1) ?? '');
      if (!club) return [];
      return {
        startsAt: clockToInstant(club, `${date}T${time}:00`).toISOString(),
        title: `${serviceName} at ${club.name}`,
        timeZone: club.timeZone,
        icon: 'lotus-fill',
        path: `merchant/${club.id}`,
        label: 'View club',
      };
    });

/** Of the place where an entry of a trip begins. */
function zoneOf({ activity, flightBooking, hotelBooking, bladeBooking, blacklaneBooking }: ItineraryItem): string {
  // Only the first segment of the first slice counts, because a trip entry starts where its first
  // flight departs, not at a stopover.
  const airport = flightBooking?.slices?.[0]?.segments[0]?.origin;
  const zone = airport?.timeZone ?? hotelBooking?.timezone ?? bladeBooking?.originTimeZone;
  return zone ?? blacklaneBooking?.pickupTimezone ?? activity?.timeZone ?? EASTERN_TIMEZONE;
}

const trips = ({ world, memberId, now }: Question): UpcomingBooking[] =>
  tripRecordsOf(world, memberId).flatMap(({ id, destination, itinerary }) => {
    // A trip is shown once, by its earliest booked entry still ahead. With a flight yesterday and
    // a hotel tomorrow, it is listed with the hotel's start. Each entry's clock time is first read
    // in its own zone, since entries in different zones can't be ordered by their clock text.
    const [next] = (itinerary?.items ?? [])
      .filter(({ status }) => status === 'BOOKED')
      .map((item) => ({ start: parseInTimezone(item.datetime, zoneOf(item)), timeZone: zoneOf(item) }))
      .filter(({ start }) => start > now())
      .sort((a, b) => Number(a.start) - Number(b.start));
    // A trip with nothing booked ahead, or with no destination to name in the title, gives no
    // booking.
    if (!next || !destination) return [];
    const { start, timeZone } = next;
    const title = `Trip to ${destination.name}`;
    const screen = { icon: 'airplane-fill', path: `travel/trips/${id}`, label: 'View trip' };
    return { startsAt: start.toISOString(), timeZone, title, ...screen };
  });

/** A feature that books something adds a line here. Past bookings are left out for it. */
const BOOKING_SOURCES: ((question: Question) => UpcomingBooking[])[] = [
  amenityBookings,
  tableReservations,
  fitnessClasses,
  spaAppointments,
  upcomingExperiences,
  plannedRides,
  trips,
];

export function answerBookings(question: Question): Reply {
  // The zone affects only the wording. Order and filtering use the instant, so bookings in
  // different zones still sort correctly.
  const timeOf = ({ startsAt, timeZone }: UpcomingBooking) => describeStart(startsAt, timeZone, question.now());
  const toCard = (booking: UpcomingBooking): ConciergeMessageCard => {
    const { title, icon, path, label = 'View booking' } = booking;
    return screenCard({ title, subtitle: timeOf(booking), icon }, label, path);
  };
  // The comparison is strict, so a booking that starts exactly now is already left out.
  const upcoming = BOOKING_SOURCES.flatMap((source) => source(question))
    .filter(({ startsAt }) => new Date(startsAt) > question.now())
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt));
  if (upcoming.length === 0) {
    return { text: 'I don’t see any upcoming bookings. You can ask me for a table, a class, or something fun to do.' };
  }
  const lines = upcoming.map((booking) => `- **${booking.title}**: ${timeOf(booking)}`);
  // Matches whole lower-case words: "cancel" counts, "cancelled" doesn't.
  const wantsChange = /\b(cancel|change|move)\b/.test(question.text);
  // Takes the hint of the soonest booking that has one and adds it once, so several tables don't
  // repeat the sentence.
  const howToChange = upcoming.find((booking) => booking.howToChange)?.howToChange;
  // The text lists every upcoming booking but only the three soonest get a card: five bookings
  // give five lines and three cards.
  return {
    text: [
      'Here’s what you have coming up:',
      '',
      ...lines,
      ...(wantsChange && howToChange ? ['', howToChange] : []),
    ].join('\n'),
    cards: upcoming.slice(0, 3).map(toCard),
  };
}
