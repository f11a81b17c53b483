import { randomUUID } from 'node:crypto';
import type { Amenity, AmenityReservation, BookingRequest } from '@core/features/amenities/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ALDER_COURT } from '../residence/buildings.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { requireResident } from '../residence/homes.ts';
import { requireRecord } from '../resident-services/records.ts';
import { ADA_ID } from '../start/members.ts';
import { AMENITIES, atHour, clockAt, scheduleOf } from './catalog.ts';

export type StoredBooking = AmenityReservation & { memberId: string; createdAt: number; cancelReason?: string };

const APPROVAL_MS = 2 * MINUTE_MS;
const DEMO_BOOKINGS: [
  memberId: string,
  amenityId: string,
  days: number,
  hour: number,
  hours: number,
  guests: number,
][] = [
  [ADA_ID, 'lounge', 4, 19, 2, 6],
  [ADA_ID, 'rooftop', -12, 12, 3, 8],
  [ADA_ID, 'elevator', -40, 10, 1, 2],
  ['neighbor', 'rooftop', 0, 18, 2, 4],
  ['neighbor', 'rooftop', 1, 12, 3, 10],
  ['neighbor', 'lounge', 1, 20, 2, 5],
  ['neighbor', 'elevator', 2, 9, 3, 3],
];

const bookings = piece('amenity-bookings', (world): StoredBooking[] =>
  DEMO_BOOKINGS.map(([memberId, amenityId, days, hour, hours, guests], index) => {
    const start = atHour(world.now(), days, hour);
    return {
      id: `booking-${index}`,
      memberId,
      guests,
      experience: requireRecord(AMENITIES, amenityId),
      status: 'APPROVED',
      createdAt: start - 7 * DAY_MS,
      startsAt: new Date(start).toISOString(),
      endsAt: new Date(start + hours * HOUR_MS).toISOString(),
    };
  }),
);

export const amenitiesOf = (exchange: Exchange) =>
  requireResident(exchange).building === ALDER_COURT ? AMENITIES : [];

export function ownBookings(exchange: Exchange) {
  const own = bookings(exchange.world).filter(
    ({ memberId, experience }) =>
      memberId === exchange.memberId && amenitiesOf(exchange).some(({ id }) => id === experience.id),
  );
  for (const booking of own)
    if (booking.status === 'PENDING' && +exchange.now() > booking.createdAt + APPROVAL_MS) booking.status = 'APPROVED';
  return own;
}

function withAvailability(exchange: Exchange, amenity: Amenity): Amenity {
  const held = bookings(exchange.world).filter(
    ({ experience, status }) => experience.id === amenity.id && (status === 'APPROVED' || status === 'PENDING'),
  );
  const soldOf = (id: string) =>
    held.reduce((sum, { ticketOptionId, guests }) => sum + (ticketOptionId === id ? guests : 0), 0);
  return {
    ...amenity,
    occurrences: scheduleOf(amenity.id, exchange.now()).map(({ occurrence, ticketOptions }) => ({
      occurrence,
      ticketOptions: ticketOptions.map((option) => ({
        ...option,
        availability: option.availability - soldOf(option.id),
      })),
    })),
    taken: held
      .filter(({ ticketOptionId }) => !ticketOptionId)
      .map(({ id, memberId, startsAt, endsAt }) => ({
        startsAt,
        endsAt,
        ...(memberId === exchange.memberId && { bookingId: id }),
      })),
  };
}

const notOffered = () => decline('SLOT_NOT_OFFERED', 'This time can’t be booked anymore. Please choose another.');
const taken = (message: string) => decline('SLOT_TAKEN', message, 409);

function isOpenAt({ availabilities }: Amenity, instant: number) {
  const time = clockAt(instant);
  return availabilities.some(({ startTime = '', endTime = '' }) =>
    startTime < endTime ? time >= startTime && time < endTime : time >= startTime || time < endTime,
  );
}

function checkTime(amenity: Amenity, request: BookingRequest, now: number) {
  const [start, end] = [Date.parse(request.startsAt), Date.parse(request.endsAt)];
  const isOffered =
    start > now &&
    start < now + 32 * DAY_MS &&
    start % HOUR_MS === 0 &&
    [1, 2, 3].includes((end - start) / HOUR_MS) &&
    isOpenAt(amenity, start) &&
    isOpenAt(amenity, end - 1);
  if (!isOffered) throw notOffered();
  const others = amenity.taken?.filter(({ bookingId }) => !bookingId || bookingId !== request.replacesBookingId);
  if (others?.some(({ startsAt, endsAt }) => Date.parse(startsAt) < end && start < Date.parse(endsAt)))
    throw taken('Someone just booked this time. Please choose another.');
}

function checkTicket({ occurrences = [] }: Amenity, { startsAt, endsAt, ticketOptionId, guests }: BookingRequest) {
  const option = occurrences
    .find(({ occurrence }) => occurrence.startsAt === startsAt && occurrence.endsAt === endsAt)
    ?.ticketOptions.find(({ id }) => id === ticketOptionId);
  if (!option) throw notOffered();
  if (option.availability < guests) throw taken('Those spots were just taken. Please choose again.');
}

export const amenityRoutes: Route[] = [
  apiRoute('GET', '/property/:propertyUuid/amenities', (exchange) =>
    amenitiesOf(exchange).map((amenity) => withAvailability(exchange, amenity)),
  ),
  apiRoute('GET', '/property/:propertyUuid/amenity-bookings', (exchange) =>
    ownBookings(exchange).sort((one, other) => one.startsAt.localeCompare(other.startsAt)),
  ),
  apiRoute(
    'POST',
    '/amenity-bookings',
    (exchange, request) => {
      const experience = requireRecord(amenitiesOf(exchange), request.amenityId);
      const current = withAvailability(exchange, experience);
      const now = +exchange.now();
      if (request.guests > experience.maxGuests) throw notOffered();
      if (request.ticketOptionId) checkTicket(current, request);
      else checkTime(current, request, now);
      const status = experience.availabilities[0]?.requiresApproval ? 'PENDING' : 'APPROVED';
      const booking: StoredBooking = {
        ...request,
        id: randomUUID(),
        memberId: exchange.memberId,
        createdAt: now,
        // Names the reserved spot, also once the event has left the schedule.
        experience: {
          ...experience,
          occurrences: current.occurrences?.filter(({ occurrence }) => occurrence.startsAt === request.startsAt),
        },
        status,
      };
      bookings(exchange.world).push(booking);
      return booking;
    },
    z.object({
      amenityId: z.string(),
      startsAt: z.iso.datetime(),
      endsAt: z.iso.datetime(),
      guests: z.int().min(1),
      idempotencyKey: z.string(),
      ticketOptionId: z.string().optional(),
      replacesBookingId: z.string().optional(),
    }),
  ),
  apiRoute(
    'POST',
    '/amenity-bookings/:id/cancel',
    (exchange, { reason }) =>
      Object.assign(requireRecord(ownBookings(exchange), exchange.params.id), {
        status: 'CANCELLED',
        cancelReason: reason,
      }),
    z.object({ reason: z.string() }),
  ),
];
