import { MINUTE_MS } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { visitRecord, visitsOf } from '../dining/orders.ts';
import { experienceBookingsOf } from '../experiences/routes.ts';
import { classBookings } from '../fitness/class-bookings.ts';
import { findClass } from '../fitness/schedule.ts';
import { coverUrlOf, getMerchant } from '../town/merchants.ts';

/** The member's classes that aren't over. */
function upcomingClasses(world: World, memberId: string) {
  return classBookings(world)
    .filter((booking) => booking.memberId === memberId)
    .flatMap(({ id, zelkClassId, isVelloraSeat }) => {
      const item = findClass(zelkClassId);
      const endsAt = item && Date.parse(item.startDateTime) + item.durationMinutes * MINUTE_MS;
      if (!item || !endsAt || endsAt <= world.now().getTime()) return [];
      const { merchant, brand } = item.studio;
      const details = {
        zelkClassId,
        title: item.title,
        startDateTime: new Date(item.startDateTime).toISOString(),
        locationTimezone: merchant.timeZone,
      };
      return { id, brand, isVelloraSeat, class: details, studioName: merchant.name, imageUrl: coverUrlOf(merchant) };
    });
}

/** What the member has booked at partner merchants and not yet taken. */
function listBookings(world: World, memberId: string) {
  const classes = upcomingClasses(world, memberId);
  return {
    userId: memberId,
    fitness: classes.filter(({ brand }) => brand !== 'soulcycle'),
    soulcycle: classes.filter(({ brand }) => brand === 'soulcycle'),
    experience: experienceBookingsOf(world, memberId).filter(({ endsAt }) => new Date(endsAt) > world.now()),
    dining: visitsOf(world, memberId)
      .map((visit) => visitRecord(world, visit))
      .filter(({ status }) => status === 'UPCOMING')
      .map((visit) => ({ ...visit, imageUrl: coverUrlOf(getMerchant(visit.merchantId)) })),
  };
}

export const merchantBookingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/merchants/bookings',
    handle: ({ world, memberId }) => listBookings(world, memberId),
  },
];
