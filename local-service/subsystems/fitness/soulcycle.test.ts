/** @jest-environment node */
import type { SoulCycleClass, SoulCycleReservedClass } from '@core/features/fitness/soulcycle-records';
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';
import { classBookings } from './class-bookings.ts';
import { partnerMembers } from './partner-account.ts';
import { soulcycleRoutes } from './soulcycle-routes.ts';

test('a bike reserved at the partner is a class booking, and free again once canceled', () => {
  // The clock is fixed two days before the dates asked for, so listClasses drops none of them as
  // past.
  const world = new World(() => new Date('2026-12-28T13:00:00Z'));
  partnerMembers(world)[ADA_ID] = { email: 'ada@example.com', acceptedTerms: 'soulcycle-member-terms-2026-09' };
  // Calls the handler directly, without a server. Body schemas and path patterns are not applied,
  // so each call passes its own params and an already parsed body.
  function ask<Answer>(method: string, path: string, exchange: object = {}): Answer {
    const route = soulcycleRoutes.find((known) => known.method === method && known.path === `/soulcycle/${path}`);
    const asked = { world, memberId: ADA_ID, params: {}, query: new URLSearchParams(), ...exchange };
    return route?.handle(asked as unknown as Exchange<never>) as Answer;
  }
  const query = new URLSearchParams({ startDate: '2026-12-30', endDate: '2026-12-31', regionId: '1' });
  const { classes } = ask<{ classes: SoulCycleClass[] }>('GET', 'classes', { query });
  // More than two seats leaves room for the booking made below.
  const ride = classes.find(({ availableSeats = 0 }) => availableSeats > 2);
  const classId = String(ride?.id);
  const countTaken = () =>
    ask<{ seats: object[] }>('GET', 'class/:classId/reserved-seats', { params: { classId } }).seats.length;
  // Counted beforehand because some seats show as taken without any booking in this world.
  const taken = countTaken();

  // No seat is named, so the service has to choose one.
  const body = { classId, paymentMethod: 'CC', paymentMethodData: { cardId: '2101' }, seonFingerprint: 'device' };
  ask('POST', 'v2/bike-reservation', { body });
  const { reservedClasses } = ask<{ reservedClasses: SoulCycleReservedClass[] }>('GET', 'reserved_classes');
  // The world is new, so the first booking is the one just made.
  const [{ id: reservationId = '', seat } = {}] = classBookings(world);
  expect(reservedClasses).toMatchObject([{ reservationId, seatId: seat?.id }]);
  expect(countTaken()).toBe(taken + 1);

  const params = { reservationId };
  // Bike ids end at BIKE-36, so this seat doesn't exist. The refused change must leave the
  // reservation in place for the cancellation that follows.
  expect(() => ask('PUT', 'reserved_classes/:reservationId', { params, body: { seat_id: 'BIKE-999' } })).toThrow();
  ask('DELETE', 'reserved_classes/:reservationId', { params });
  expect([classBookings(world), countTaken()]).toEqual([[], taken]);
});
