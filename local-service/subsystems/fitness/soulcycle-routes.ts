/** The cycling partner's own view of its classes. What is booked here is also a booking of the fitness service. */
import type { SoulCycleClass, SoulCycleReservedClass, SoulCycleStudio } from '@core/features/fitness/soulcycle-records';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { STATE_NAMES } from '../town/cities.ts';
import { parseQuery, queryNumber } from '../town/query.ts';
import { bookClass, bookingBody, cancelBooking, changeSeat } from './booking-routes.ts';
import { type ClassBooking, classBookings } from './class-bookings.ts';
import {
  findClass,
  locationIdOf,
  type ScheduledClass,
  STUDIOS,
  type Studio,
  scheduleOf,
  withMemberDay,
} from './schedule.ts';
import { seatMapOf } from './seats.ts';
import { spotsLeft } from './views.ts';

const OWN_STUDIOS = STUDIOS.filter(({ brand }) => brand === 'soulcycle');

/**
 * The partner's class id is the last part of the longer id, the start in minutes since the epoch:
 * 'soulcycle=1=1204=29977500' gives 29977500.
 */
const classIdOf = (zelkClassId: string) => Number(zelkClassId.split('=').at(-1));

/**
 * The partner's id names no studio, so the full id is put together for each own studio and looked
 * up in turn. Text that is no number turns into a NaN start, which findClass rejects, and the
 * answer is a 404. The result goes through withMemberDay so that its spots are the ones offered
 * now.
 */
function requireOwnClass(world: World, classId = ''): ScheduledClass {
  const ids = OWN_STUDIOS.map((studio) => `${locationIdOf(studio).replace('loc=', '')}=${classId}`);
  const item = ids.map(findClass).find(Boolean);
  if (!item) throw refuse({ status: 404, code: 'CLASS_NOT_FOUND' });
  return withMemberDay(world, item);
}

/**
 * The record has numeric ids, so this suits only studios whose id and region id are digits, as the
 * cycling partner's are.
 */
const toStudio = ({ id, merchant, region }: Studio): SoulCycleStudio => ({
  id: Number(id),
  title: merchant.name,
  address: merchant.street,
  city: merchant.city,
  regionId: Number(region.regionId),
  state: STATE_NAMES[merchant.state],
  zip: merchant.zipCode,
  timezone: merchant.timeZone,
  latitude: merchant.latitude,
  longitude: merchant.longitude,
});

/**
 * Expects a class that has been through withMemberDay, since the free-of-charge counts are copied
 * from it. Totals stay as published, while the available counts go down with each booking.
 */
function toClass(world: World, item: ScheduledClass): SoulCycleClass {
  const { regular, vellora } = spotsLeft(world, item);
  return {
    id: classIdOf(item.zelkClassId),
    type: item.title,
    duration: item.durationMinutes,
    when: item.startDateTime,
    studio: { id: Number(item.studio.id), title: item.studio.merchant.name },
    instructor: { nickname: item.instructor },
    totalSeats: item.totalSpots,
    availableSeats: regular,
    isVelloraClass: item.isVelloraClass,
    availableVelloraSeats: vellora,
    totalVelloraSeats: item.totalVelloraSpots,
  };
}

/**
 * The booking holds the full class id, so findClass gets the right studio without trying each one.
 * Member-day spots play no part because no counts are reported. A seat label such as '12' becomes
 * seat number 12, and a booking without a seat gets undefined instead of NaN. The cancellation
 * flag turns 1 only after cancelBy, not at that very moment.
 */
function toReserved(world: World, { id, zelkClassId, seat, isVelloraSeat }: ClassBooking): SoulCycleReservedClass {
  const item = findClass(zelkClassId);
  if (!item) throw refuse({ status: 404, code: 'CLASS_NOT_FOUND' });
  const { studio, title, durationMinutes, startDateTime, instructor, cancelBy } = item;
  return {
    classId: classIdOf(zelkClassId),
    type: title,
    duration: durationMinutes,
    seatNumber: Number(seat?.label) || undefined,
    seatId: seat?.id,
    past_cancellation_window: world.now() > cancelBy ? 1 : 0,
    studio: { id: Number(studio.id), title: studio.merchant.name, regionId: Number(studio.region.regionId) },
    when: startDateTime,
    isVelloraRide: isVelloraSeat,
    instructor: { nickname: instructor },
    reservationId: id,
  };
}

/**
 * Class ids start with the brand, so the prefix keeps the member's bookings at other studios out
 * of the partner's view.
 */
const reservationsOf = ({ world, memberId }: Exchange) =>
  classBookings(world).filter((held) => held.memberId === memberId && held.zelkClassId.startsWith('soulcycle='));

/**
 * Searches only the caller's own reservations, so another member's reservation id gets the same
 * 404 as one that doesn't exist.
 */
function requireReservation(exchange: Exchange): ClassBooking {
  const found = reservationsOf(exchange).find(({ id }) => id === exchange.params.reservationId);
  if (!found) throw refuse({ status: 404, code: 'RESERVATION_NOT_FOUND' });
  return found;
}

/**
 * The fixed year-month-day form matters beyond validation: listClasses compares these dates as
 * text.
 */
const day = z.iso.date();
const classesQuery = z.strictObject({
  startDate: day,
  endDate: day,
  regionId: queryNumber(z.number().int()),
  studioId: queryNumber(z.number().int()).optional(),
  isForVellora: z.stringbool().optional(),
  limit: queryNumber(z.number().int().positive()).optional(),
});

/** Days are the studio's. */
function listClasses({ world, query }: Exchange) {
  const { startDate, endDate, regionId, studioId, isForVellora, limit } = parseQuery(classesQuery, query);
  // The dates are parsed as UTC midnights, but a studio's day begins some hours later, so the
  // search reaches a day further at both ends and the exact cut is made below. Taking the later of
  // this and the present leaves out classes that have already started.
  const from = Math.max(world.now().getTime(), Date.parse(startDate) - DAY_MS);
  const classes = OWN_STUDIOS.filter(
    ({ id, region }) => region.regionId === String(regionId) && (studioId === undefined || id === String(studioId)),
  )
    .flatMap((studio) => scheduleOf(studio, from, Date.parse(endDate) + 2 * DAY_MS))
    .map((item) => withMemberDay(world, item))
    .filter((item) => {
      // The first ten characters are the date on the studio's clock, so plain text comparison
      // gives the right day and includes both end dates.
      const date = item.startDateTime.slice(0, 10);
      return date >= startDate && date <= endDate && (!isForVellora || item.isVelloraClass);
    });
  // Without a limit, slice keeps the whole list. Classes stand studio by studio, so a limit drops
  // those of the last studios first. Bookings are counted only for the classes that remain.
  return { classes: classes.slice(0, limit).map((item) => toClass(world, item)) };
}

/**
 * Makes a handler that lists the seats passing the given test. Fans and the instructor have no
 * label and are dropped first; otherwise they would count as reserved, having no status at all.
 */
const seatsWhere = (isWanted: (seat: NonNullable<ReturnType<typeof seatMapOf>>[number]) => boolean) => {
  return ({ world, params }: Exchange) => {
    const seats = (seatMapOf(world, requireOwnClass(world, params.classId)) ?? []).filter(
      ({ label }) => label !== undefined,
    );
    return { seats: seats.filter(isWanted).map(({ id, label }) => ({ seatId: String(id), label })) };
  };
};

const get = (path: string, handle: (exchange: Exchange) => unknown): Route => ({
  host: 'api',
  method: 'GET',
  path: `/soulcycle/${path}`,
  handle,
});

/**
 * The same fields as a booking of the fitness service, except that the class is named by the
 * partner's short id.
 */
const reservationBody = bookingBody
  .omit({ zelkClassId: true })
  .extend({ classId: z.string(), seonFingerprint: z.string().min(1) });

/**
 * An open free-of-charge seat has status BOOKED, so the reserved-seats test must also look at
 * velloraSpotStatus, or it would list that seat as taken.
 */
export const soulcycleRoutes: Route[] = [
  get('studios', () => ({ studios: OWN_STUDIOS.map(toStudio) })),
  get('classes', listClasses),
  get('class/:classId', ({ world, params }) => toClass(world, requireOwnClass(world, params.classId))),
  get(
    'class/:classId/vellora-rides',
    seatsWhere(({ velloraSpot, velloraSpotStatus }) => velloraSpot === true && velloraSpotStatus === 'AVAILABLE'),
  ),
  get(
    'class/:classId/reserved-seats',
    seatsWhere(({ status, velloraSpotStatus }) => status !== 'AVAILABLE' && velloraSpotStatus !== 'AVAILABLE'),
  ),
  get('reserved_classes', (exchange) => ({
    reservedClasses: reservationsOf(exchange).map((booking) => toReserved(exchange.world, booking)),
  })),
  {
    host: 'api',
    method: 'POST',
    path: '/soulcycle/v2/bike-reservation',
    body: reservationBody,
    // Swaps the short class id for the full one and leaves the rest of the body to bookClass. An
    // unknown class is refused before any booking is tried.
    handle(exchange: Exchange<z.infer<typeof reservationBody>>) {
      const { classId, ...body } = exchange.body;
      const { zelkClassId } = requireOwnClass(exchange.world, classId);
      bookClass({ ...exchange, body: { ...body, zelkClassId } });
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/soulcycle/reserved_classes/:reservationId',
    body: z.strictObject({ seat_id: z.string() }),
    // The reservation is looked up first, so a member can change only their own bookings with this
    // partner. Its id then serves as the booking id.
    handle(exchange: Exchange<{ seat_id: string }>) {
      const { id } = requireReservation(exchange);
      changeSeat({ ...exchange, params: { bookingId: id }, body: { seatId: exchange.body.seat_id } });
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/soulcycle/reserved_classes/:reservationId',
    // The same ownership check comes before canceling.
    handle(exchange) {
      cancelBooking({ ...exchange, params: { bookingId: requireReservation(exchange).id } });
    },
  },
];
