/** @jest-environment node */
import type { BladeBookingRequest, BladeFlight } from '@travel/blade/types';
import { World } from '../../kit/world.ts';
import { availableCreditOf, balancesOf } from '../books/balances.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { requireTrip } from '../trips/trips.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { bladeBookingsOf, bookBlade, cancelBlade, changeBlade, quoteCancellation, quoteChange } from './bookings.ts';
import { findFlight, helicopters, searchFlights } from './network.ts';
import { bladeCreditOf, freeFlightsOf } from './payments.ts';

const SEARCH = { regionName: 'Manhattan', airport: 'JFK', direction: 'CITY', date: '2026-02-10', time: '14:00' };

/**
 * Builds a fresh world for one member. The world reads clock.now through a closure, so a test
 * moves time by assigning to it.
 */
function setUp(memberId = ADA_ID) {
  const clock = { now: Date.parse('2026-02-01T12:00:00Z') };
  const world = new World(() => new Date(clock.now));
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ isZelkCard }) => isZelkCard);
  const cardId = String(card?.id);
  const flights = searchFlights(world, { ...SEARCH, passengers: 2 });
  const [flight] = flights as [BladeFlight];
  const passenger = { name: 'Ada Moreno', firstName: 'Ada', lastName: 'Moreno', phone: '', email: '' };
  // The default order is one flex seat on the first flight, paid wholly by card: the seat price
  // plus 95 for the fare. Overrides come last and win.
  const order = (overrides: Partial<BladeBookingRequest> = {}): BladeBookingRequest => ({
    publishedFareId: flight.id,
    fareClassId: 'flex',
    quantity: 1,
    amountInUSD: flight.pricePerSeat + 95,
    cardId,
    passengers: { passengers: [{ ...passenger, weight: 140, weightUnit: 'POUNDS' }] },
    selectedUpgrades: [],
    luggagePolicy: 'soft-bag-25',
    ...overrides,
  });
  // The same key is used for each booking. bookBlade stores the key without looking for an earlier
  // use, so repeated calls make separate orders.
  const book = (overrides?: Partial<BladeBookingRequest>) => bookBlade(world, memberId, 'key', order(overrides));
  return {
    clock,
    world,
    flights,
    flight,
    book,
    cardId,
    // A function, so that each call reads the credit as it stands then.
    credit: () => availableCreditOf(world, memberId, Number(cardId)),
  };
}

/**
 * Returns undefined when the work succeeds, so expecting a code also proves that something was
 * thrown. An error without a refusal fails the test with a TypeError.
 */
const codeOf = (work: () => unknown) => {
  try {
    work();
  } catch (error) {
    return (error as { refusal: { code: string } }).refusal.code;
  }
  return undefined;
};

test('flights leave on the clocks of the city, with room for the party', () => {
  const { world, flights, clock } = setUp();
  // New York is five hours behind UTC in February, so 14:00 there is 19:00Z; the pattern also lets
  // in the hour before.
  expect(flights[0]?.departureDatetime).toMatch(/^2026-02-10T(18|19):/);
  expect(flights.every(({ seatsLeft }) => seatsLeft >= 2)).toBe(true);
  // 23:00Z is 18:00 in New York. The four digits at the end of an id are compared as text, which
  // orders them like times.
  clock.now = Date.parse('2026-02-10T23:00:00Z');
  const later = searchFlights(world, { ...SEARCH, passengers: 1 }).map(({ id }) => id.slice(-4));
  expect(later.filter((time) => time <= '1830')).toEqual([]);
  expect(findFlight(world, flights[0]?.id ?? '')).toBeUndefined();
  // The ids are one without the right shape, one with a day that February lacks, and one with its
  // date cut short.
  for (const id of ['nonsense', 'JFK-MAN-20260231', 'JFK-MAN-202602']) expect(findFlight(world, id)).toBeUndefined();
});

test('a booking charges what the app said, or nothing', () => {
  const { book, credit, flight, world } = setUp();
  const before = credit();
  const fine = { amountInUSD: flight.pricePerSeat + 95 };
  // Some rows break more than one rule, so the codes also fix the order of the checks. Seven seats
  // with one passenger reports the seats, and three saver seats the fare's limit, because the
  // passenger count is compared after both.
  const wrong: [Partial<BladeBookingRequest>, string][] = [
    [{ amountInUSD: 1 }, 'PAYMENT_AMOUNT_MISMATCH'],
    [{ fareClassId: 'saver', quantity: 3 }, 'FARE_QUANTITY_EXCEEDED'],
    [{ quantity: 2 }, 'INVALID_PASSENGERS'],
    [{ quantity: 7 }, 'NOT_ENOUGH_SEATS'],
    [{ selectedUpgrades: [{ upgradeId: 'car', quantity: 1 }] }, 'ADDRESS_REQUIRED'],
    [{ cardId: undefined }, 'CARD_REQUIRED'],
    [{ bladeCreditAmount: 50, amountInUSD: fine.amountInUSD - 50 }, 'PAYMENT_AMOUNT_MISMATCH'],
  ];
  expect(wrong.map(([overrides]) => codeOf(() => book(overrides)))).toEqual(wrong.map(([, code]) => code));
  // None of the refused orders may have touched the card.
  expect(credit()).toBe(before);

  const { tripId } = book();
  // Prices are in dollars and the credit is in cents, hence the factor of 100.
  expect(credit()).toBe(before - fine.amountInUSD * 100);
  expect(findFlight(world, flight.id)?.seatsLeft).toBe(flight.seatsLeft - 1);
  expect(bladeBookingsOf(world, ADA_ID)).toMatchObject([{ status: 'CONFIRMED', tripId }]);
  expect(requireTrip(world, ADA_ID, tripId ?? '').startDate).toBe(SEARCH.date);
});

test('a canceled fare gives back what it promises', () => {
  const { book, world, credit, flight } = setUp();
  const [before, { points }] = [credit(), balancesOf(world, ADA_ID)];
  const cancel = (...[orderId, method]: [string, Parameters<typeof cancelBlade>[3]?]) =>
    cancelBlade(world, ADA_ID, orderId, method);

  // 5000 points stand for 50 dollars, so the card pays the seat price plus 45 instead of plus 95.
  const flex = book({ points: 5000, amountInUSD: flight.pricePerSeat + 45 });
  expect(codeOf(() => cancel(flex.bladeOrderId))).toBe('REFUND_METHOD_REQUIRED');
  expect(cancel(flex.bladeOrderId, 'ORIGINAL_PAYMENT').transactions.at(-1)).toMatchObject({
    type: 'CANCELLATION',
    pointsUsed: 5000,
    cashAmount: flight.pricePerSeat + 45,
  });
  expect([credit(), balancesOf(world, ADA_ID).points]).toEqual([before, points]);
  expect(codeOf(() => cancel(flex.bladeOrderId, 'ORIGINAL_PAYMENT'))).toBe('ALREADY_CANCELED');

  // The saver fare adds nothing to the seat price and offers no refund, so it is canceled without
  // a method and its charge stays on the card. The next credit check counts on that.
  const saver = book({ fareClassId: 'saver', amountInUSD: findFlight(world, flight.id)?.pricePerSeat });
  expect(quoteCancellation(world, ADA_ID, saver.bladeOrderId).refunds).toEqual([]);
  cancel(saver.bladeOrderId);
  expect(credit()).toBe(before - flight.pricePerSeat * 100);

  // The standard fare adds 40. Its refund goes to BLADE credit, which the steps below then spend.
  const price = flight.pricePerSeat + 40;
  const standard = book({ fareClassId: 'standard', amountInUSD: price });
  cancel(standard.bladeOrderId, 'BLADE_CREDIT');
  expect(bladeCreditOf(world, ADA_ID)?.valueCents).toBe(price * 100);

  // What a flight leaves of the credit stays with the member, and a refund puts the rest back.
  const paidByCredit = book({ fareClassId: 'flex', amountInUSD: flight.pricePerSeat, bladeCreditAmount: 95 });
  expect(bladeCreditOf(world, ADA_ID)?.valueCents).toBe((price - 95) * 100);
  cancel(paidByCredit.bladeOrderId, 'ORIGINAL_PAYMENT');
  expect(bladeCreditOf(world, ADA_ID)?.valueCents).toBe(price * 100);
});

test('a free flight pays for one seat and comes back with a refund', () => {
  const { book, world, flight, flights } = setUp(CORA_ID);
  // Cora starts with a free flight, which the booking uses up and the cancellation returns.
  const [free] = freeFlightsOf(world, CORA_ID);
  // The free flight covers the only seat, so there is no amount to charge and no card is needed.
  // The summary still states the full value of the seat.
  const order = book({
    amountInUSD: 0,
    cardId: undefined,
    rodedizaCreditUsed: true,
    rodedizaCreditInstanceId: free?.id,
  });
  expect(order).toMatchObject({
    rodedizaCreditUsed: true,
    paymentSummary: { totalAmountUsd: flight.pricePerSeat + 95 },
  });
  expect(freeFlightsOf(world, CORA_ID)).toEqual([]);
  // A flight at another price would normally leave a difference. Here no seat is left to pay for
  // (1 - 1 = 0), so both totals are 0.
  const other = flights.find(({ pricePerSeat }) => pricePerSeat !== flight.pricePerSeat)?.id ?? '';
  expect(quoteChange(world, CORA_ID, order.bladeOrderId, other)).toMatchObject({
    currentTotal: 0,
    newTotal: 0,
    amountDue: 0,
    refund: { eligible: false, amount: 0 },
  });
  cancelBlade(world, CORA_ID, order.bladeOrderId, 'ORIGINAL_PAYMENT');
  expect(freeFlightsOf(world, CORA_ID)).toHaveLength(1);
});

test('a change settles the difference once, at the price that was shown', () => {
  const { book, world, flights, flight, credit, cardId } = setUp();
  const before = credit();
  const { bladeOrderId: orderId } = book();
  const other = flights.find(({ pricePerSeat }) => pricePerSeat !== flight.pricePerSeat) as BladeFlight;
  const change = (newPublishedFareId: string, refundMethod?: 'ORIGINAL_PAYMENT' | 'BLADE_CREDIT') =>
    changeBlade(world, ADA_ID, { orderId, newPublishedFareId, idempotencyKey: 'k', cardId, refundMethod });

  // No quote has been asked for yet, so there is no shown price to match.
  expect(codeOf(() => change(other.id))).toBe('PAYMENT_AMOUNT_MISMATCH');
  expect(codeOf(() => quoteChange(world, ADA_ID, orderId, other.id, 'saver'))).toBe('FARE_CLASS_MISMATCH');
  quoteChange(world, ADA_ID, orderId, other.id);
  // Moves the prices after the quote, so the stored difference no longer equals the new one and a
  // fresh quote is needed.
  helicopters(world).fareChange = 50;
  expect(codeOf(() => change(other.id))).toBe('PAYMENT_AMOUNT_MISMATCH');
  const quote = quoteChange(world, ADA_ID, orderId, other.id);
  change(other.id);
  expect(credit()).toBe(before - (flight.pricePerSeat + 95 + quote.amountDue) * 100);

  // With the prices back at their old level, returning to the first flight costs less than the
  // current seat and leaves a refund.
  helicopters(world).fareChange = 0;
  const back = quoteChange(world, ADA_ID, orderId, flight.id);
  expect(back.refund).toMatchObject({ eligible: true, methods: ['ORIGINAL_PAYMENT', 'BLADE_CREDIT'] });
  change(flight.id, 'BLADE_CREDIT');
  expect(bladeCreditOf(world, ADA_ID)?.valueCents).toBe(back.refund.amount * 100);

  // The difference came back as credit, so the cancellation returns only the rest.
  cancelBlade(world, ADA_ID, orderId, 'ORIGINAL_PAYMENT');
  expect(credit()).toBe(before - back.refund.amount * 100);
});

test('a flight can be canceled after a change whose payment has gone back', () => {
  const { book, world, credit, cardId, flights } = setUp(CORA_ID);
  // Sorts a copy, so the list from setUp keeps its order, and takes the two cheapest flights.
  const [cheap, dear] = [...flights].sort((one, other) => one.pricePerSeat - other.pricePerSeat) as [
    BladeFlight,
    BladeFlight,
  ];
  const before = { card: credit(), points: balancesOf(world, CORA_ID).points };
  // Points cover the whole price at one cent each, so the first payment leaves nothing for the
  // card.
  const price = cheap.pricePerSeat + 95;
  const { bladeOrderId: orderId } = book({ publishedFareId: cheap.id, points: price * 100, amountInUSD: 0 });
  // The move to the dearer flight charges the difference to the card, and the move back returns it
  // there. The cancellation then meets a card payment that was already refunded.
  for (const { id: newPublishedFareId } of [dear, cheap]) {
    quoteChange(world, CORA_ID, orderId, newPublishedFareId);
    const refundMethod = 'ORIGINAL_PAYMENT';
    changeBlade(world, CORA_ID, { orderId, newPublishedFareId, idempotencyKey: 'k', cardId, refundMethod });
  }
  cancelBlade(world, CORA_ID, orderId, 'ORIGINAL_PAYMENT');
  expect(credit()).toBe(before.card);
  expect(balancesOf(world, CORA_ID).points).toBeGreaterThanOrEqual(before.points);
});
