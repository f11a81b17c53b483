/** @jest-environment node */
import type { ExperienceBooking, ExperienceBookingRequest } from '@core/features/experiences/types';
import type { Cents, Points } from '@core/services/format/money';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { closureSummary } from '../account/closure.ts';
import { balancesOf, booksOf } from '../books/balances.ts';
import { messages } from '../identity/messages.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { EVENTS, type ExperienceEvent } from './catalog.ts';
import { experienceRoutes, releaseExperienceSpots } from './routes.ts';
import { experienceOf, occurrencesOf } from './schedule.ts';

let time = Date.parse('2026-12-27T05:00:00Z');
let world: World;
beforeEach(() => {
  time = Date.parse('2026-12-27T05:00:00Z');
  world = new World(() => new Date(time));
});

const eventOf = (id: string) => EVENTS.find((event) => event.id === id) as ExperienceEvent;

function call<Answer>(method: Method, path: string, body: object, memberId: string): Answer {
  const route = experienceRoutes.find((known) => known.method === method && known.path === path);
  const exchange = { world, now: world.now, memberId, params: {}, headers: {}, body };
  return route?.handle(exchange as unknown as Exchange<never>) as Answer;
}

function book(id: string, changes: Partial<ExperienceBookingRequest>, memberId = ADA_ID) {
  const { cents = 0, points = 0, ...event } = eventOf(id);
  const options = occurrencesOf(world, { ...event, cents, points }).flatMap(({ ticketOptions }) => ticketOptions);
  const { quantity = 1 } = changes;
  const option = options.find(({ availability }) => availability >= quantity) ?? options[0];
  const request: ExperienceBookingRequest = {
    experienceId: id,
    ticketOptionId: option?.ticketOptionId ?? '',
    quantity,
    selectedAddOnIds: [],
    totalCostCents: (cents * quantity) as Cents,
    totalCostPoints: (points * quantity) as Points,
    payment: { paymentType: 'POINTS' },
    ...changes,
  };
  return call<ExperienceBooking>('POST', '/experience-bookings', request, memberId);
}

const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });

test('what a booking costs leaves the books, and its spots leave the schedule', () => {
  const spots = () => occurrencesOf(world, eventOf('jazz-in-the-round'))[0]?.ticketOptions[0]?.availability ?? 0;
  const [pointsBefore, spotsBefore] = [balancesOf(world, ADA_ID).points, spots()];
  const card = accountsOf(world, ADA_ID).wallet.creditCards.find(({ isZelkCard }) => isZelkCard);
  const { ticketOptionId } = occurrencesOf(world, eventOf('jazz-in-the-round'))[0]?.ticketOptions[0] ?? {};

  expect(book('jazz-in-the-round', { quantity: 2, ticketOptionId })).toMatchObject({ points: 10_000, cardCents: 0 });
  expect(balancesOf(world, ADA_ID).points).toBe(pointsBefore - 10_000);
  const payment = {
    paymentType: 'CARDLESS' as const,
    cardId: card?.uuid ?? '',
    zelkCash: { isEnabled: true, amount: 500 as Cents },
  };
  const withDrink = {
    ticketOptionId,
    selectedAddOnIds: ['welcome-drink'],
    totalCostCents: 5600 as Cents,
    totalCostPoints: 6700 as Points,
  };
  expect(book('jazz-in-the-round', { ...withDrink, payment })).toMatchObject({ zelkCashCents: 500, cardCents: 5100 });
  expect(booksOf(world, ADA_ID).entries.at(-1)).toMatchObject({
    totalCents: 5600,
    category: 'EXPERIENCES',
    // The host is a bar, which adds points only with dining rewards.
    received: { points: 51 },
  });
  expect(spots()).toBe(spotsBefore - 3);
});

test.each<[string, string, Partial<ExperienceBookingRequest>, string?]>([
  ['BOOKING_NOT_OPEN', 'low-light-natural-wine', {}],
  ['SPOTS_UNAVAILABLE', 'courtside', {}],
  ['SPOTS_UNAVAILABLE', 'jazz-in-the-round', { ticketOptionId: 'gone' }],
  ['INVALID_GUEST_COUNT', 'dumplings-after-dark', { quantity: 1 }],
  ['PRICE_CHANGED', 'jazz-in-the-round', { totalCostCents: 100 as Cents }],
  ['ADD_ON_NOT_FOUND', 'jazz-in-the-round', { selectedAddOnIds: ['cake'] }],
  ['INSUFFICIENT_POINTS', 'out-of-office', { quantity: 3 }],
  ['PAYMENT_REQUIRED', 'jazz-in-the-round', { payment: undefined }],
])('%s refuses %s with %j, and nothing is charged', (code, id, changes) => {
  const entries = booksOf(world, ADA_ID).entries.length;
  expect(() => book(id, changes)).toThrow(refusal(code));
  expect(booksOf(world, ADA_ID).entries).toHaveLength(entries);
});

test('early access lets a Gold member book first', () => {
  expect(book('low-light-natural-wine', {}, CORA_ID)).toMatchObject({ status: 'PURCHASED' });
});

test('whoever closes their account reads that they would lose the code of a ticket, until the event', () => {
  const exchange = { world, now: world.now, memberId: ADA_ID } as Exchange;
  const tickets = () =>
    closureSummary(exchange).declinedBenefits?.filter(({ benefit }) => benefit.ctaText?.startsWith('Ticket for'));
  const { title, startsAt } = book('jazz-in-the-round', {});
  expect(tickets()).toMatchObject([{ benefit: { ctaText: `Ticket for ${title}` } }]);
  time = Date.parse(startsAt) + 1;
  expect(tickets()).toEqual([]);
});

test('an experience says that a member is going until their date is over', () => {
  const status = () => experienceOf(world, ADA_ID, eventOf('jazz-in-the-round')).claimStatus;
  const { endsAt = '' } = book('jazz-in-the-round', {});
  expect(status()).toBe('PURCHASED');
  time = Date.parse(endsAt) + 1;
  expect(status()).toBeUndefined();
});

test('a member who waits for a sold-out event is told once, when a spot is there', () => {
  const body = { eventType: 'EXPERIENCE_SUBSCRIBED', experienceId: 'courtside', guestCount: 1 };
  for (let press = 0; press < 2; press++) call('POST', '/experience-subscriptions', body, BEN_ID);
  releaseExperienceSpots(world);
  expect(messages(world)).toHaveLength(0);
  time += 120_000;
  releaseExperienceSpots(world);
  releaseExperienceSpots(world);
  expect(messages(world)).toMatchObject([{ to: 'ben@zelk.test' }]);
  expect(book('courtside', {}, ADA_ID)).toMatchObject({ points: 14_400 });
});
