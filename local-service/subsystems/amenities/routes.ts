import { randomUUID } from 'node:crypto';
import type { Amenity, AmenityReservation } from '@core/features/amenities/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import { ALDER_COURT } from '../residence/buildings.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { requireResident } from '../residence/homes.ts';
import { DAY_MS, requireRecord } from '../resident-services/records.ts';

const { timeZone } = ALDER_COURT;
const SPACES: [id: string, title: string, Motif, description: string, maxGuests: number, hours?: [string, string]][] = [
  [
    'rooftop',
    'Rooftop terrace',
    'home/rooftop',
    'A private corner with a grill and skyline views.',
    12,
    ['10:00:00', '22:00:00'],
  ],
  ['lounge', 'Resident lounge', 'home/living-room', 'Sofas and a big screen, open late.', 8, ['17:00:00', '02:00:00']],
  [
    'elevator',
    'Freight elevator',
    'hotel/lobby',
    'Reserve it for a move or a big delivery.',
    4,
    ['08:00:00', '18:00:00'],
  ],
  ['gym', 'Fitness center', 'fitness/strength', 'Open around the clock. No booking needed.', 1],
];
const AMENITIES = SPACES.map(
  ([id, title, motif, shortDescription, maxGuests, hours]): Amenity => ({
    id,
    title,
    shortDescription,
    maxGuests,
    media: { imagesAndVideos: [motifUrl(motif, title, { width: 720, height: 360 })] },
    metadata: hours
      ? { highlights: [{ icon: 'users-regular', title: `Up to ${maxGuests} people` }] }
      : { presentationType: 'INFORMATION_ONLY' },
    availabilities: hours
      ? [
          {
            id,
            timezone: timeZone,
            startTime: hours[0],
            endTime: hours[1],
            intervalMinutes: 60,
            maxBookingIntervals: 3,
            requiresApproval: id === 'elevator',
          },
        ]
      : [],
  }),
);

const bookings = piece('amenity-bookings', (): (AmenityReservation & { memberId: string })[] => []);
const amenitiesOf = (exchange: Exchange) => (requireResident(exchange).building === ALDER_COURT ? AMENITIES : []);
export const ownBookings = (exchange: Exchange) =>
  bookings(exchange.world).filter(
    ({ memberId, experience }) =>
      memberId === exchange.memberId && amenitiesOf(exchange).some(({ id }) => id === experience.id),
  );
const takenTimes = ({ world }: Exchange, amenityId: string) =>
  bookings(world)
    .filter(({ experience, status }) => experience.id === amenityId && status !== 'CANCELLED')
    .map(({ startsAt, endsAt }) => ({ startsAt, endsAt }));

function isOpenAt({ availabilities }: Amenity, instant: number) {
  const time = new Date(instant).toLocaleTimeString('en-GB', { timeZone });
  return availabilities.some(({ startTime = '', endTime = '' }) =>
    startTime < endTime ? time >= startTime && time < endTime : time >= startTime || time < endTime,
  );
}

export const amenityRoutes: Route[] = [
  apiRoute('GET', '/property/:propertyUuid/amenities', (exchange) =>
    amenitiesOf(exchange).map((amenity) => ({ ...amenity, taken: takenTimes(exchange, amenity.id) })),
  ),
  apiRoute('GET', '/property/:propertyUuid/amenity-bookings', (exchange) =>
    ownBookings(exchange).sort((one, other) => one.startsAt.localeCompare(other.startsAt)),
  ),
  apiRoute(
    'POST',
    '/amenity-bookings',
    (exchange, { amenityId, ...request }) => {
      const experience = requireRecord(amenitiesOf(exchange), amenityId);
      const [start, end, now] = [Date.parse(request.startsAt), Date.parse(request.endsAt), +exchange.now()];
      const isOffered =
        start > now &&
        start < now + 32 * DAY_MS &&
        end > start &&
        end - start <= DAY_MS / 8 &&
        isOpenAt(experience, start) &&
        isOpenAt(experience, end - 1);
      if (!isOffered || request.guests > experience.maxGuests) throw refuse({ status: 422, code: 'SLOT_NOT_OFFERED' });
      if (
        takenTimes(exchange, amenityId).some(
          ({ startsAt, endsAt }) => Date.parse(startsAt) < end && start < Date.parse(endsAt),
        )
      )
        throw refuse({
          status: 409,
          code: 'SLOT_TAKEN',
          message: 'Someone just booked this time. Please choose another.',
          humanReadableMessage: true,
        });
      const status = experience.availabilities[0]?.requiresApproval ? 'PENDING' : 'APPROVED';
      const booking = { ...request, id: randomUUID(), memberId: exchange.memberId, experience, status } as const;
      bookings(exchange.world).push(booking);
      return booking;
    },
    z.object({ amenityId: z.string(), startsAt: z.iso.datetime(), endsAt: z.iso.datetime(), guests: z.int().min(1) }),
  ),
  apiRoute(
    'POST',
    '/amenity-bookings/:id/cancel',
    (exchange) => Object.assign(requireRecord(ownBookings(exchange), exchange.params.id), { status: 'CANCELLED' }),
    z.object({ reason: z.string() }),
  ),
];
