/** @jest-environment node */
import type { SpaAppointment, SpaAppointmentRequest, SpaPractitioner } from '@core/features/spa/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { gymAccountOf } from '../gym/membership.ts';
import { ADA_ID } from '../start/members.ts';
import { spaRoutes } from './routes.ts';

const now = () => new Date('2026-12-28T23:30:00Z');
const locationId = 'loc=equinox=null=equinox';
let world: World;
beforeEach(() => {
  world = new World(now);
});

function call<Answer>(method: Method, name: string, body: object): Answer {
  const route = spaRoutes.find((known) => known.method === method && known.path.endsWith(name));
  const exchange = { world, now, memberId: ADA_ID, params: { locationId }, headers: {}, body };
  return route?.handle(exchange as unknown as Exchange<never>) as Answer;
}

const slotsOn = (date: string, serviceId = 111) =>
  call<{ practitioners: SpaPractitioner[] }>('POST', 'timeslots', { serviceId, date }).practitioners;

const firstFree = () => {
  const month = { year: '2027', month: '01', preference: 'ANY', serviceIds: [111] };
  const [date] = call<{ availableDates: CalendarDate[] }>('POST', 'availability', month).availableDates;
  const [practitioner] = slotsOn(date ?? '');
  return { date, practitionerId: practitioner?.id, time: practitioner?.timeSlots[0] };
};

const book = (changes: Partial<SpaAppointmentRequest>) =>
  call<SpaAppointment>('POST', 'appointments', {
    locationId,
    serviceId: 111,
    enhancementIds: [901],
    paymentMethod: { paymentType: 'CREDIT_CARD', paymentMethodId: '2101', uuid: '', paymentMethodBrand: '' },
    totalAmount: 198.55,
    ...changes,
  });
const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });

test('a time is sold once, at the price that the member saw', () => {
  const slot = firstFree();
  const spaCharges = () => booksOf(world, ADA_ID).entries.filter(({ description }) => /Spa/.test(description));
  expect(() => book({ ...slot, totalAmount: 190 })).toThrow(refusal('SPA_PRICE_CHANGED'));
  expect(spaCharges()).toEqual([]);

  expect(book(slot)).toMatchObject({ status: 'CONFIRMED' });
  expect(spaCharges()).toMatchObject([
    { totalCents: 19855, spent: { card: { id: 2101, cents: 19855 } }, received: { points: 595 } },
  ]);
  expect(() => book(slot)).toThrow(refusal('SPA_SLOT_TAKEN'));
  expect(spaCharges()).toHaveLength(1);
});

test('the complimentary session pays for one treatment, without its extras', () => {
  gymAccountOf(world, ADA_ID).hasSpaSession = true;
  expect(book({ ...firstFree(), totalAmount: 26.13 })).toMatchObject({ status: 'CONFIRMED' });
  expect(() => book({ ...firstFree(), totalAmount: 26.13 })).toThrow(refusal('SPA_PRICE_CHANGED'));
});

test('a member has one treatment at a time, even with another practitioner', () => {
  const { date = '' } = firstFree();
  const times = slotsOn(date).flatMap(({ timeSlots }) => timeSlots);
  const time = times.find((each, index) => times.indexOf(each) !== index);
  book({ date: date as CalendarDate, time });
  expect(() => book({ date: date as CalendarDate, time })).toThrow(refusal('SPA_TIME_OVERLAPS'));
});

test('nothing is free in the past, on a closed day or too far ahead', () => {
  expect(['2026-12-27', '2027-01-04', '2027-03-01'].map((date) => slotsOn(date))).toEqual([[], [], []]);
  const evening = slotsOn('2026-12-28').flatMap(({ timeSlots }) => timeSlots);
  expect(evening.every((time) => time > '18:30')).toBe(true);
});
