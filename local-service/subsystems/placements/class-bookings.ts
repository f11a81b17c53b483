import type { FitnessClassBooking } from '@core/features/placements/class-bookings';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';

// TODO(fitness): the class checkout adds to these.
/** By member id. */
export const classBookings = piece('class-bookings', (): Record<string, FitnessClassBooking[]> => ({}));

const bookingsOf = ({ world, memberId }: Exchange) => classBookings(world)[memberId] ?? [];

const isRide = ({ zelkClassId }: FitnessClassBooking) => zelkClassId.startsWith('soulcycle=');

export const classBookingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/v2/bookings',
    handle: (exchange: Exchange) => ({
      bookings: bookingsOf(exchange).filter((booking) => exchange.query.has('includeSoulcycle') || !isRide(booking)),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/soulcycle/bookings',
    handle: (exchange: Exchange) => ({
      bookings: bookingsOf(exchange)
        .filter(isRide)
        .map(({ zelkClassId, isVelloraSeat }) => ({
          classId: zelkClassId.split('=').at(-1),
          isVelloraRide: isVelloraSeat,
        })),
    }),
  },
];
