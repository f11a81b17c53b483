/** @jest-environment node */
import { asDollars, asPoints } from '@core/services/format/money';
import type { AirlineCredit } from '@travel/flights/airline-credits';
import type { FlightBookingRequest } from '@travel/flights/checkout/booking-request';
import type { FlightOffer, Slice } from '@travel/flights/types';
import type { BookingPassenger } from '@travel/travelers/types';
import { DAY_MS } from '../../../kit/clock.ts';
import { World } from '../../../kit/world.ts';
import { availableCreditOf, availableCreditsOf, balancesOf, booksOf } from '../../books/balances.ts';
import { award, grantCredit } from '../../books/transactions.ts';
import { centsOfPoints, pointsForCents } from '../../loyalty/rates.ts';
import { ADA_ID } from '../../start/members.ts';
import { accountsOf } from '../../wallet/accounts.ts';
import { creditsFor, creditsOf } from '../credits.ts';
import { flights, searchFlights } from '../offers.ts';
import { type BookingBody, bookFlight, flightBookings } from './bookings.ts';
import { cancelFlight, changeFlight, quoteCancellation, searchChanges } from './changes.ts';
import { seatMapsOf } from './extras.ts';

/**
 * Builds a world with a movable clock, a round trip from JFK to LAX and helpers that book it. The
 * world reads clock.now on each call, so a test moves time by assigning to it.
 */
function setUp() {
  const clock = { now: Date.parse('2026-02-01T12:00:00Z') };
  const world = new World(() => new Date(clock.now));
  const card = accountsOf(world, ADA_ID).wallet.creditCards.find(({ isZelkCard }) => isZelkCard);
  if (!card) throw new Error('Ada has no Zelk Card');
  const search = { origin: 'JFK', destination: 'LAX', departureDate: '2026-03-05', returnDate: '2026-03-12' };
  const { offers } = searchFlights(world, { ...search, adults: 1, children: 0, infants: 0 }, ADA_ID);
  // Matches the brand of the outbound slice and takes only DL offers, because the airline credits
  // in the tests below are made out to DL. The cast assumes that the search finds such an offer.
  const offerOf = (fare: string) =>
    offers.find(({ slices: [out], owner }) => out.fareBrandName === fare && owner.iataCode === 'DL') as FlightOffer;
  // A valid order that puts the full price on the card. An override replaces its whole field, so a
  // test that pays with something else must lower amountInUSD too.
  const order = (offer: FlightOffer, overrides: Partial<BookingBody> = {}): BookingBody =>
    ({
      offerId: offer.id,
      amountInUSD: Number(offer.totalAmount),
      currency: 'USD',
      passengers: [
        { id: 'pas_1', type: 'adult', givenName: 'Ada', familyName: 'Moreno', gender: 'f', bornOn: '1991-04-17' },
      ] as BookingPassenger[],
      services: [],
      cardId: String(card.id),
      points: 0,
      zelkDeviceInformation: {},
      ...overrides,
    }) as FlightBookingRequest;
  // Counted in cents, as the comparisons with paid amounts below show.
  const credit = () => availableCreditOf(world, ADA_ID, card.id);
  return { clock, world, offerOf, order, credit };
}

/**
 * Returns the code of a refusal, or undefined when the work succeeds, so an expected code also
 * fails the test if nothing was thrown.
 */
const codeOf = (work: () => unknown) => {
  try {
    work();
  } catch (error) {
    // An error without a refusal makes this line throw, so an unexpected failure isn't mistaken
    // for a refusal.
    return (error as { refusal: { code: string } }).refusal.code;
  }
  return undefined;
};

test('a booking charges what the app said, or nothing', () => {
  const { world, offerOf, order } = setUp();
  const offer = offerOf('Economy');
  const before = booksOf(world, ADA_ID).entries.length;
  // Each case spoils one part of an otherwise valid order, so the code shows which check refused
  // it.
  const wrong: [Partial<BookingBody>, string][] = [
    [{ amountInUSD: asDollars(1) }, 'INVALID_AMOUNT'],
    [{ services: [{ id: 'seat_0_99A_pas_1', quantity: 1 }] }, 'INVALID_SERVICE'],
    [{ passengers: [] }, 'INVALID_PASSENGER'],
    [{ airlineCreditIds: ['acd_jetblue_1'] }, 'INVALID_AIRLINE_CREDIT'],
  ];
  for (const [change, code] of wrong) {
    expect(codeOf(() => bookFlight(world, ADA_ID, 'k', order(offer, change)))).toBe(code);
  }
  // The fare moves after the search. The order still carries the old amount, which was right a
  // moment ago, and must be refused instead of charged at another price.
  flights(world).fareChange = 4;
  expect(codeOf(() => bookFlight(world, ADA_ID, 'k', order(offer)))).toBe('INVALID_AMOUNT');
  // No refused attempt may leave an entry in the books.
  expect(booksOf(world, ADA_ID).entries).toHaveLength(before);
});

test.each([
  ['Economy Flex', 'original_form_of_payment'],
  ['Economy', 'airline_credits'],
  ['Basic Economy', null],
])('%s is refunded to %s after the first day', (fare, refundTo) => {
  const { clock, world, offerOf, order, credit } = setUp();
  const offer = offerOf(fare);
  const before = { points: balancesOf(world, ADA_ID).points, credit: credit() };
  const points = asPoints(4000);
  // The 4,000 points pay for 50 dollars, and the card pays the rest. Working in rounded cents
  // avoids fractions: a fare of 320.40 leaves 27,040 cents, or 270.40.
  const cash = asDollars(Math.round(Number(offer.totalAmount) * 100 - 5000) / 100);
  const { id } = bookFlight(world, ADA_ID, 'k', order(offer, { points, amountInUSD: cash }));
  // Moves past the first day but stays weeks before departure, so that the fare's own terms decide
  // about the refund.
  clock.now += 2 * DAY_MS;
  const quote = quoteCancellation(world, ADA_ID, id);
  expect(quote.refundTo).toBe(refundTo);
  cancelFlight(world, ADA_ID, quote.cancellationQuoteId);
  // A quote works once; using it again must not pay out a second time.
  expect(codeOf(() => cancelFlight(world, ADA_ID, quote.cancellationQuoteId))).toBe('ALREADY_CANCELED');

  const isRefunded = refundTo === 'original_form_of_payment';
  // The card gets its money back only under the flexible fare. With the other two its available
  // credit stays reduced.
  expect(credit() === before.credit).toBe(isRefunded);
  // Not an exact match, because points earned by the card's part may stay after a refund.
  expect(balancesOf(world, ADA_ID).points >= before.points).toBe(isRefunded);
  const airlineCredit = creditsOf(world, ADA_ID).find(({ airlineIataCode }) => airlineIataCode === 'DL');
  // The airline credit covers the whole fare, including the part paid with points. In the other
  // two cases no DL credit may exist.
  expect(airlineCredit?.amount).toBe(refundTo === 'airline_credits' ? offer.totalAmount : undefined);
});

test('a flight credit pays its part, comes back with a refund and can’t be used twice', () => {
  const { clock, world, offerOf, order } = setUp();
  const offer = offerOf('Economy Flex');
  const expiresAt = '2026-12-31T23:59:59Z';
  // Two kinds are granted with the same value, so that only the kind can make the hotel credit
  // fail.
  const grant = (kind: 'FLIGHT' | 'HOTEL') =>
    grantCredit(world, ADA_ID, { kind, description: '$75 credit', valueCents: 75_00, expiresAt }).id;
  const [first, second, ofHotels] = [grant('FLIGHT'), grant('FLIGHT'), grant('HOTEL')];
  // Lowers the cash by 75 dollars for each credit named, so two of them take 150 off. The amounts
  // therefore add up even in the orders that must be refused.
  const withCredits = (...ids: string[]) =>
    order(offer, {
      amountInUSD: asDollars(Number(offer.totalAmount) - 75 * ids.length),
      creditsUsed: ids.map((creditInstanceId) => ({
        creditTypeId: '$75 credit',
        creditTypeDescription: 'FLIGHT_CREDIT',
        amount: 75,
        creditInstanceId,
      })),
    });
  // A hotel credit can't pay for a flight, and naming the same credit twice doesn't double it.
  for (const ids of [[ofHotels], [first, first]]) {
    expect(codeOf(() => bookFlight(world, ADA_ID, 'k', withCredits(...ids)))).toBe('INVALID_AMOUNT');
  }
  const left = () => availableCreditsOf(world, ADA_ID, 'FLIGHT').map(({ id }) => id);
  const { id } = bookFlight(world, ADA_ID, 'k', withCredits(first, second));
  expect(left()).toEqual([]);
  // The first credit is spent by the booking above, so it no longer counts towards the price.
  expect(codeOf(() => bookFlight(world, ADA_ID, 'k', withCredits(first)))).toBe('INVALID_AMOUNT');
  clock.now += 2 * DAY_MS;
  const quote = quoteCancellation(world, ADA_ID, id);
  expect(quote.refundTravelCredit).toBe('150.00');
  cancelFlight(world, ADA_ID, quote.cancellationQuoteId);
  // Both credits return as the same instances and in the order in which they were granted.
  expect(left()).toEqual([first, second]);
});

test('an airline credit ends on its last day, unless a refund brings it back later', () => {
  const { clock, world, offerOf, order } = setUp();
  const offer = offerOf('Economy Flex');
  const [other] = creditsOf(world, ADA_ID);
  // Borrows the remaining fields from a credit that the member already holds. Its amount equals
  // the fare, so the booking needs no cash.
  const terms = { ...other, airlineIataCode: 'DL', amount: offer.totalAmount, expiresAt: '2026-02-02' };
  creditsOf(world, ADA_ID).push(
    { ...terms, creditId: 'used' } as AirlineCredit,
    { ...terms, creditId: 'unused' } as AirlineCredit,
  );
  const { id } = bookFlight(
    world,
    ADA_ID,
    'k',
    order(offer, { airlineCreditIds: ['used'], amountInUSD: asDollars(0) }),
  );
  const left = () => creditsFor(world, ADA_ID, 'DL').map(({ creditId }) => creditId);
  // Late evening at five hours behind UTC, where the date is still 2 February although UTC has
  // reached the 3rd. The credit must last through that evening.
  clock.now = Date.parse('2026-02-02T22:00:00-05:00');
  expect(left()).toEqual(['unused']);
  clock.now += 2 * DAY_MS;
  expect(left()).toEqual([]);
  cancelFlight(world, ADA_ID, quoteCancellation(world, ADA_ID, id).cancellationQuoteId);
  // The refund restores the credit that paid, although its date has passed. The one that was never
  // used stays expired.
  expect(left()).toEqual(['used']);
});

test('what a flight leaves of an airline credit stays spendable, and a refund puts the rest back', () => {
  const { world, offerOf, order } = setUp();
  const offer = offerOf('Economy Flex');
  // Makes the credit 26.27 dollars larger than the fare, so a fare of 320.40 needs a credit of
  // 346.67.
  const creditCents = Math.round(Number(offer.totalAmount) * 100) + 26_27;
  const [other] = creditsOf(world, ADA_ID);
  const credit = { ...other, creditId: 'delta', airlineIataCode: 'DL', amount: (creditCents / 100).toFixed(2) };
  creditsOf(world, ADA_ID).push(credit as AirlineCredit);
  const left = () => creditsFor(world, ADA_ID, 'DL').map(({ amount }) => Number(amount));
  const { id } = bookFlight(
    world,
    ADA_ID,
    'k',
    order(offer, { airlineCreditIds: ['delta'], amountInUSD: asDollars(0) }),
  );
  expect(left()).toEqual([26.27]);
  const quote = quoteCancellation(world, ADA_ID, id);
  expect(quote.returnedAirlineCredit).toBe(offer.totalAmount);
  cancelFlight(world, ADA_ID, quote.cancellationQuoteId);
  // The refund comes back as an entry of its own beside the remainder; the two aren't merged.
  expect(left()).toEqual([Number(offer.totalAmount), 26.27]);
});

test.each([
  ['dearer', 1],
  ['cheaper', -1],
])('a %s return costs or gives back the difference, and canceling gives all of it back', (_name, sign) => {
  const { world, offerOf, order, credit } = setUp();
  const before = credit();
  const offer = offerOf('Economy Flex');
  const { id } = bookFlight(world, ADA_ID, 'k', order(offer));
  const slice = { sliceId: offer.slices[1]?.id ?? '', origin: 'LAX', destination: 'JFK', cabinClass: null };
  const { offers } = searchChanges(world, ADA_ID, {
    bookingId: id,
    slices: [{ ...slice, departureDate: '2026-03-17' }],
  });
  // The sign turns the sort around: with 1 the dearest change comes first, with -1 the cheapest.
  const change = offers.sort((a, b) => sign * (Number(b.changeTotalAmount) - Number(a.changeTotalAmount)))[0];
  // Only the return was searched, so the outbound slice must be carried over unchanged.
  expect(change?.slices[0]).toEqual(offer.slices[0]);
  const difference = Number(change?.changeTotalAmount);
  expect(Math.sign(difference)).toBe(sign);
  const cardId = order(offer).cardId ?? '';
  // A cheaper return charges nothing. The amount never goes below zero, and the difference is
  // given back separately.
  const amountInUSD = Math.max(0, difference);
  const { aggregatePaymentDetails } = changeFlight(world, ADA_ID, {
    offerId: change?.offerId ?? '',
    cardId,
    amountInUSD,
  });
  // The card must end up charged with the original price plus the signed difference: 320.40 with a
  // change of -40.10 makes 28,030 cents.
  const paidCents = Math.round((Number(offer.totalAmount) + difference) * 100);
  expect(before - credit()).toBe(paidCents);
  expect(aggregatePaymentDetails?.totalCashCharged).toBe((paidCents / 100).toFixed(2));
  expect(
    flightBookings(world).find((booking) => booking.id === id)?.offer.slices[1]?.segments[0]?.departingAt,
  ).toContain('2026-03-17');

  // The clock hasn't moved, and this must undo both the first payment and the change.
  cancelFlight(world, ADA_ID, quoteCancellation(world, ADA_ID, id).cancellationQuoteId);
  expect(credit()).toBe(before);
});

test('a cheaper return keeps the outbound seat, and canceling doesn’t pay its credit out again', () => {
  const { clock, world, offerOf, order, credit } = setUp();
  const before = credit();
  const offer = offerOf('Economy');
  const [outbound, inbound] = offer.slices;
  // Finds a seat that costs nothing on the slice's first segment, so that the services don't alter
  // the price of the order.
  const seatOn = ({ segments }: Slice) => {
    const map = seatMapsOf(offer).find(({ segmentId }) => segmentId === segments[0]?.id);
    const seats = map?.cabins.flatMap(({ rows }) =>
      rows.flatMap(({ sections }) => sections.flatMap((s) => s.elements)),
    );
    const free = seats?.flatMap(({ availableServices }) => availableServices ?? []);
    return { id: free?.find(({ totalAmount }) => Number(totalAmount) === 0)?.id ?? '', quantity: 1 };
  };
  // One seat for each direction, to tell the kept one from the dropped one after the change.
  const services = [seatOn(outbound), seatOn(inbound as Slice)];
  const { id } = bookFlight(world, ADA_ID, 'k', order(offer, { services }));
  const slice = { sliceId: inbound?.id ?? '', origin: 'LAX', destination: 'JFK', cabinClass: null };
  const search = { bookingId: id, slices: [{ ...slice, departureDate: '2026-03-17' as const }] };
  const change = searchChanges(world, ADA_ID, search).offers.find((one) => Number(one.changeTotalAmount) < 0);
  // Needs no card, since a cheaper change has nothing to charge.
  changeFlight(world, ADA_ID, { offerId: change?.offerId ?? '', amountInUSD: 0 });
  // The return seat belonged to the replaced flight, so it goes, while the outbound seat stays.
  expect(flightBookings(world).find((booking) => booking.id === id)?.services).toEqual([services[0]]);

  // After two days an Economy fare is refunded as airline credit instead of to the card.
  clock.now += 2 * DAY_MS;
  cancelFlight(world, ADA_ID, quoteCancellation(world, ADA_ID, id).cancellationQuoteId);
  const credits = creditsOf(world, ADA_ID).filter(({ airlineIataCode }) => airlineIataCode === 'DL');
  const creditedCents = credits.reduce((sum, { amount }) => sum + Math.round(Number(amount) * 100), 0);
  // One credit comes from the cheaper change and one from the cancellation. Together they must
  // equal what the card paid, or the difference would have been paid out twice.
  expect([credits.length, creditedCents]).toEqual([2, before - credit()]);
});

test.each([
  ['points', 'Economy Flex', 0],
  ['an airline credit', 'Economy Flex', 0],
  ['an airline credit', 'Economy', 2],
])(
  'a flight paid with %s gives back no more than its price, when a cheaper %s flight is canceled after %i days',
  (tender, fare, days) => {
    const { clock, world, offerOf, order, credit } = setUp();
    // Enough points to pay nearly the whole fare in the first case.
    award(world, ADA_ID, 'Bonus', { points: asPoints(100_000) });
    const offer = offerOf(fare);
    const fareCents = Math.round(Number(offer.totalAmount) * 100);
    const airlineCredit = { ...creditsOf(world, ADA_ID)[0], creditId: 'delta', airlineIataCode: 'DL' } as AirlineCredit;
    creditsOf(world, ADA_ID).push({ ...airlineCredit, amount: ((fareCents - 20_00) / 100).toFixed(2) });
    // Adds up, in cents, all that the member could pay with: card credit, points at their travel
    // value and available DL credits. Comparing this total before and after shows money gained or
    // lost whichever way it was returned.
    const countHeld = () =>
      credit() +
      centsOfPoints(balancesOf(world, ADA_ID).points, 'TRAVEL_PORTAL') +
      creditsOf(world, ADA_ID)
        .filter(({ status, airlineIataCode }) => status === 'available' && airlineIataCode === 'DL')
        .reduce((sum, { amount }) => sum + Math.round(Number(amount) * 100), 0);
    const before = countHeld();
    const points = asPoints(pointsForCents(fareCents - 20_00, 'TRAVEL_PORTAL'));
    // Converting to points can round, so the cash part is derived from what the points are really
    // worth. With the airline credit it is exactly the 20 dollars that the credit lacks.
    const cashCents = tender === 'points' ? fareCents - centsOfPoints(points, 'TRAVEL_PORTAL') : 20_00;
    const payment = tender === 'points' ? { points } : { airlineCreditIds: ['delta'] };
    const { id } = bookFlight(
      world,
      ADA_ID,
      'k',
      order(offer, { ...payment, amountInUSD: asDollars(cashCents / 100) }),
    );

    const slice = { sliceId: offer.slices[1]?.id ?? '', origin: 'LAX', destination: 'JFK', cabinClass: null };
    const search = { bookingId: id, slices: [{ ...slice, departureDate: '2026-03-17' as const }] };
    const [change] = searchChanges(world, ADA_ID, search).offers.sort(
      (one, other) => Number(one.changeTotalAmount) - Number(other.changeTotalAmount),
    );
    // The price must drop by more than the 20 dollars on the card. Otherwise the card alone could
    // absorb the difference, and the other tender would go untested.
    expect(Number(change?.changeTotalAmount)).toBeLessThan(-20);
    changeFlight(world, ADA_ID, { offerId: change?.offerId ?? '', amountInUSD: 0 });
    clock.now += days * DAY_MS;
    cancelFlight(world, ADA_ID, quoteCancellation(world, ADA_ID, id).cancellationQuoteId);
    // Points that the card's part has earned may stay, and a point is worth more than a cent.
    expect(Math.abs(countHeld() - before)).toBeLessThan(2_00);
    // A credit that is used up or reduced must not linger with nothing or less on it.
    expect(creditsOf(world, ADA_ID).filter(({ amount }) => Number(amount) <= 0)).toEqual([]);
  },
);

test('the return can still be changed after the outbound flight, which can’t', () => {
  const { clock, world, offerOf, order } = setUp();
  const offer = offerOf('Economy Flex');
  const { id } = bookFlight(world, ADA_ID, 'k', order(offer));
  // Lies between the outbound flight on 5 March and the return on 12 March.
  clock.now = Date.parse('2026-03-08T12:00:00Z');
  const change = (index: number) => {
    // Only the slice differs between the two calls; route and new date stay the same, so the
    // refusal depends on the slice alone.
    const slice = { sliceId: offer.slices[index]?.id ?? '', origin: 'LAX', destination: 'JFK', cabinClass: null };
    return searchChanges(world, ADA_ID, { bookingId: id, slices: [{ ...slice, departureDate: '2026-03-14' }] });
  };
  expect(change(1).offers).not.toEqual([]);
  expect(codeOf(() => change(0))).toBe('ORDER_NOT_CHANGEABLE');
});

test('a change or a cancellation voids what was offered for the booking before it', () => {
  const { world, offerOf, order, credit } = setUp();
  const before = credit();
  const offer = offerOf('Economy Flex');
  const cardId = order(offer).cardId ?? '';
  const { id } = bookFlight(world, ADA_ID, 'k', order(offer));
  const slice = { sliceId: offer.slices[1]?.id ?? '', origin: 'LAX', destination: 'JFK', cabinClass: null };
  // Picks the dearest change of a day and the amount it charges. It reads slice when called, so
  // the new sliceId set further down is used by the second search.
  const findChange = (departureDate: '2026-03-14' | '2026-03-16') => {
    const { offers } = searchChanges(world, ADA_ID, { bookingId: id, slices: [{ ...slice, departureDate }] });
    const [change] = offers.sort((a, b) => Number(b.changeTotalAmount) - Number(a.changeTotalAmount));
    return { offerId: change?.offerId ?? '', cardId, amountInUSD: Math.max(0, Number(change?.changeTotalAmount)) };
  };

  // Taken before the change on purpose: it describes a booking that the next line alters.
  const { cancellationQuoteId } = quoteCancellation(world, ADA_ID, id);
  changeFlight(world, ADA_ID, findChange('2026-03-14'));
  expect(codeOf(() => cancelFlight(world, ADA_ID, cancellationQuoteId))).toBe('QUOTE_EXPIRED');

  // The booking now holds the changed offer, so the return's id has to be read from it again.
  slice.sliceId = flightBookings(world).find((booking) => booking.id === id)?.offer.slices[1]?.id ?? '';
  // Searched while the booking still stands, so that the cancellation is what voids it.
  const change = findChange('2026-03-16');
  cancelFlight(world, ADA_ID, quoteCancellation(world, ADA_ID, id).cancellationQuoteId);
  expect(codeOf(() => changeFlight(world, ADA_ID, change))).toBe('EXPIRED_OFFER_REQUEST');
  // The refused change charged nothing, and the cancellation returned the price of the booking and
  // of its first change.
  expect(credit()).toBe(before);
});
