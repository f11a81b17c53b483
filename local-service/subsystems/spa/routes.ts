import { randomUUID } from 'node:crypto';
import type { SpaAppointment, SpaAppointmentRequest } from '@core/features/spa/types';
import { toCents } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { buy } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { clubDetailsOf, requireClub } from '../gym/clubs.ts';
import { gymAccountOf } from '../gym/membership.ts';
import { range } from '../town/random.ts';
import { bookableService, SPA_SERVICES } from './catalog.ts';
import { type BookedTime, endsBefore, freeTimes } from './schedule.ts';

export interface StoredAppointment extends SpaAppointment, BookedTime {
  memberId: string;
  serviceName: string;
  idempotencyKey?: string;
}

const appointments = piece('spa-appointments', (): StoredAppointment[] => []);

const recordOf = ({ id, status, practitionerName }: StoredAppointment): SpaAppointment => ({
  id,
  status,
  practitionerName,
});

/** A club's location id ends in its own id. */
function requireSpaClub(locationId = '') {
  const club = requireClub(locationId.split('=').at(-1));
  if (!clubDetailsOf(club).customFields) throw decline('SPA_NOT_FOUND', 'This club has no spa.', 404);
  return club;
}

function requireService(id: number | undefined) {
  const bookable = id === undefined ? undefined : bookableService(id);
  if (!bookable) throw decline('SPA_SERVICE_NOT_FOUND', 'This treatment is no longer offered.', 404);
  return bookable;
}

function practitionersFor(
  { world, now }: Exchange,
  locationId: string,
  serviceId: number | undefined,
  date: CalendarDate,
) {
  const { service, option } = requireService(serviceId);
  const wanted = { locationId, category: service.category, minutes: option.minutes, date };
  const booked = appointments(world).filter(({ status }) => status === 'CONFIRMED');
  return freeTimes(wanted, booked, now(), requireSpaClub(locationId).timeZone);
}

function priceOf({ serviceId, enhancementIds }: SpaAppointmentRequest, hasSpaSession = false) {
  const { service, option } = requireService(serviceId);
  const extras = enhancementIds.map((wanted) => {
    const extra = service.enhancements?.find(({ id }) => id === wanted);
    if (!extra) throw decline('SPA_ENHANCEMENT_NOT_FOUND', 'One of your extras is no longer offered.', 404);
    return extra;
  });
  const subtotal = [option, ...extras].reduce((sum, { price }) => sum + toCents(price), 0);
  const complimentaryCents = hasSpaSession ? toCents(option.price) : 0;
  const taxCents = Math.round((subtotal - complimentaryCents) * (service.taxRate ?? 0));
  return subtotal - complimentaryCents + taxCents;
}

function tenderOf({ paymentType, paymentMethodId }: SpaAppointmentRequest['paymentMethod'], amount: number): Amounts {
  const tender = { id: Number(paymentMethodId), cents: amount };
  return paymentType === 'BANK_ACCOUNT' ? { bank: tender } : { card: tender };
}

const date = z.string().regex(/^\d{4}-\d{2}-\d{2}$/);
const filled = z.string().trim().min(1);

const appointmentBody = z.strictObject({
  locationId: filled,
  serviceId: z.int(),
  enhancementIds: z.array(z.int()),
  date,
  time: z.string().regex(/^\d{2}:\d{2}$/),
  practitionerId: filled.optional(),
  paymentMethod: z.strictObject({
    paymentType: z.enum(['CREDIT_CARD', 'BANK_ACCOUNT']),
    paymentMethodId: z.string().regex(/^\d+$/),
    uuid: z.string(),
    paymentMethodBrand: z.string(),
  }),
  address: z.strictObject({
    street: filled,
    lineTwo: filled.optional(),
    city: filled,
    state: z.string().length(2),
    zip: filled,
    country: z.literal('US'),
  }),
  terms: z.strictObject({ cancellationPolicy: z.literal(true) }),
  totalAmount: z.number().nonnegative(),
});

function createAppointment(exchange: Exchange<SpaAppointmentRequest>): SpaAppointment {
  const { body, world, memberId, headers } = exchange;
  const account = gymAccountOf(world, memberId);
  const totalCents = priceOf(body, account.hasSpaSession);
  if (totalCents !== toCents(body.totalAmount)) {
    throw decline('SPA_PRICE_CHANGED', 'The price of this treatment changed. Take another look before you book.', 409);
  }
  const practitioner = practitionersFor(exchange, body.locationId, body.serviceId, body.date).find(
    ({ id, timeSlots }) => (body.practitionerId ?? id) === id && timeSlots.includes(body.time),
  );
  if (!practitioner) throw decline('SPA_SLOT_TAKEN', 'Someone just booked this time. Please choose another.', 409);

  const { service, option } = requireService(body.serviceId);
  const wanted = { time: body.time, minutes: option.minutes };
  const isBusy = appointments(world).some(
    (other) =>
      other.memberId === memberId &&
      other.date === body.date &&
      other.status === 'CONFIRMED' &&
      !endsBefore(other, wanted) &&
      !endsBefore(wanted, other),
  );
  if (isBusy) throw decline('SPA_TIME_OVERLAPS', 'You already have a treatment at this time.', 409);

  const club = requireSpaClub(body.locationId);
  if (totalCents > 0) {
    buy(world, memberId, {
      description: `The Spa at ${club.name}`,
      category: 'FITNESS',
      merchantId: club.id,
      totalCents,
      tenders: tenderOf(body.paymentMethod, totalCents),
    });
  }
  const appointment: StoredAppointment = {
    id: randomUUID(),
    status: 'CONFIRMED',
    memberId,
    locationId: body.locationId,
    serviceName: service.name,
    minutes: option.minutes,
    date: body.date,
    time: body.time,
    practitionerId: practitioner.id,
    practitionerName: practitioner.name,
    idempotencyKey: idempotencyKeyOf(headers, body),
  };
  appointments(world).push(appointment);
  account.hasSpaSession = false;
  return recordOf(appointment);
}

export const spaRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/locations/:locationId/spa-catalog',
    handle: ({ world, memberId, params, query }) => {
      requireSpaClub(params.locationId);
      const serviceId = query.get('serviceId');
      return {
        services: SPA_SERVICES.filter(({ id }) => !serviceId || String(id) === serviceId),
        hasComplimentarySession: gymAccountOf(world, memberId).hasSpaSession === true,
      };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/fitness/locations/:locationId/spa-date-availability',
    body: z.strictObject({
      year: z.string().regex(/^\d{4}$/),
      month: z.string().regex(/^(0[1-9]|1[0-2])$/),
      preference: z.literal('ANY'),
      serviceIds: z.array(z.int()).length(1),
    }),
    handle: (exchange: Exchange<{ year: string; month: string; serviceIds: number[] }>) => {
      const { year, month, serviceIds } = exchange.body;
      const length = new Date(Date.UTC(Number(year), Number(month), 0)).getUTCDate();
      const days = range(1, length).map((day) => `${year}-${month}-${String(day).padStart(2, '0')}` as CalendarDate);
      const isOpen = (day: CalendarDate) =>
        practitionersFor(exchange, exchange.params.locationId ?? '', serviceIds[0], day).length > 0;
      return { availableDates: days.filter(isOpen) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/fitness/locations/:locationId/spa-practitioner-timeslots',
    body: z.strictObject({ serviceId: z.int(), date }),
    handle: (exchange: Exchange<{ serviceId: number; date: CalendarDate }>) => ({
      practitioners: practitionersFor(
        exchange,
        exchange.params.locationId ?? '',
        exchange.body.serviceId,
        exchange.body.date,
      ),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/spa-appointments',
    handle: ({ world, memberId, query }) =>
      appointments(world)
        .filter(
          (appointment) =>
            appointment.memberId === memberId && appointment.idempotencyKey === query.get('idempotencyKey'),
        )
        .map(recordOf),
  },
  { host: 'api', method: 'POST', path: '/fitness/spa-appointments', body: appointmentBody, handle: createAppointment },
];
