/** @jest-environment node */
import type { HotelRate } from '@travel/hotels/types';
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { spendInsightsOf } from '../activity/insights.ts';
import { availableCreditOf, balancesOf, booksOf, creditsOf } from '../books/balances.ts';
import { creditAccountsOf } from '../card/cards.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { type BookStayBody, bookStay, createQuote, takesCredits } from './bookings.ts';
import { cancelStay, quoteCancellation, settleStays, unsettledStaysOf } from './cancellations.ts';
import { findProperty } from './directory.ts';
import { hotels, RATE_LIFE, type Stay } from './rates.ts';
import { readHotel } from './search.ts';
import { findByKey, hotelBookingsOf } from './stays.ts';

/**
 * Three nights for one room. Tests override the check-out date to get other lengths: March 8 makes
 * one night, March 9 two and March 12 five.
 */
const STAY: Stay = {
  checkInDate: '2026-03-07',
  checkOutDate: '2026-03-10',
  numGuestAdults: 2,
  childrenAges: [],
  numRooms: 1,
};
const GUEST = { firstName: 'Ada', lastName: 'Moreno', email: 'ada@example.com', phoneNumber: '+12125550100' };

/**
 * Builds a fresh world for one member and hands out helpers bound to it. The world reads the time
 * through the clock object, so a test moves time by assigning clock.now, forward or back, without
 * rebuilding anything.
 */
function setUp(memberId = ADA_ID) {
  const clock = { now: Date.parse('2026-02-01T12:00:00Z') };
  const world = new World(() => new Date(clock.now));
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ isZelkCard }) => isZelkCard);
  if (!card) throw new Error('The member has no Zelk Card');
  // Runs a real hotel search and picks the rate whose id ends in the plan's name. The price and
  // the rooms left are those of the moment of the call, so a test calls it again after it changes
  // the market. The cast hides a plan that isn't there: the result would then be undefined.
  const choose = (plan: string, changes: Partial<Stay> = {}, hotelId = 'par-maison-violette') => {
    const property = findProperty(hotelId);
    if (!property) throw new Error('The hotel is gone');
    const rates = (readHotel(world, property.id, { ...STAY, ...changes }, memberId).rooms ?? []).flatMap(
      (room) => room.rates,
    );
    return rates.find(({ id }) => id.endsWith(`_${plan}`)) as HotelRate;
  };
  // Quotes the rate and books it at once, paying by card exactly what is due. A stay of $900 that
  // replaces one paid with $600 sends 300, a cheaper one sends 0, and so does a rate that isn't
  // PAY_NOW. Entries in changes win over these defaults, so a test that adds points or credits
  // must also lower amountInUSD itself.
  const book = (rateId: string, changes: Partial<BookStayBody> = {}, oldQuoteId?: string, key = 'k') => {
    const { quoteId, rate, alreadyPaidUsd = 0 } = createQuote(world, memberId, { rateId, oldQuoteId });
    const total = rate.paymentType === 'PAY_NOW' ? (rate.priceDetails.usdAmounts.total ?? 0) : 0;
    return bookStay(world, memberId, key, {
      quoteId,
      amountInUSD: Math.max(0, Math.round((total - alreadyPaidUsd) * 100) / 100),
      points: 0,
      zelkCashAmount: 0,
      creditsUsed: [],
      cardId: String(card.id),
      guests: [GUEST],
      ...changes,
    });
  };
  // In cents, so the tests multiply dollar prices by 100 before they compare.
  const credit = () => availableCreditOf(world, memberId, card.id);
  return { clock, world, choose, book, credit };
}

/**
 * Returns the refusal's code, or undefined when the work went through, so an expected undefined
 * means that the request was accepted.
 */
const codeOf = (work: () => unknown) => {
  try {
    work();
  } catch (error) {
    return (error as { refusal: { code: string } }).refusal.code;
  }
  return undefined;
};

test('a quote follows the market, and nothing is charged but what was agreed', () => {
  const { clock, world, choose, book } = setUp();
  const { id } = choose('flex');
  const before = booksOf(world, ADA_ID).entries.length;
  const { quoteId, rate } = createQuote(world, ADA_ID, { rateId: id });
  // Asking twice gives the same id, because the first quote hasn't been booked yet.
  expect(createQuote(world, ADA_ID, { rateId: id }).quoteId).toBe(quoteId);
  const amountInUSD = rate.priceDetails.usdAmounts.total ?? 0;
  // One wrong amount, a blank last name, two guests for one room, and a credit used for $500. In
  // the last case the dollars and the credit still add up to the total.
  const wrong: Partial<BookStayBody>[] = [
    { amountInUSD: 1 },
    { guests: [{ ...GUEST, lastName: ' ' }] },
    { guests: [GUEST, GUEST] },
    { amountInUSD: amountInUSD - 500, creditsUsed: [{ creditInstanceId: 'hotel-100', amount: 500 }] },
  ];
  for (const changes of wrong) expect(codeOf(() => book(id, changes))).toBe('INVALID_BOOK_HOTEL_REQUEST');
  // The flex rate carries no upgrade benefit. The curated rate below does, so there the request
  // gets as far as the Zelk Cash balance.
  expect(codeOf(() => book(id, { hasRoomUpgrade: true }))).toBe('UPGRADE_NOT_AVAILABLE');
  const { id: curatedId } = choose('curated', {}, 'chi-the-lakeshore-exchange');
  expect(codeOf(() => book(curatedId, { hasRoomUpgrade: true }))).toBe('INSUFFICIENT_ZELK_CASH_BALANCE');
  // The steps from here on build on each other. The price rises by rateChange after it was agreed,
  // so the amount from the old quote no longer matches and is refused instead of being charged at
  // the new price.
  hotels(world).rateChange = 10;
  expect(codeOf(() => book(id, { amountInUSD }))).toBe('INVALID_BOOK_HOTEL_REQUEST');
  hotels(world).soldOutHotelIds.add('par-maison-violette');
  expect(codeOf(() => book(id))).toBe('RATE_UNAVAILABLE_ERROR');
  // The hotel is still sold out, yet the code changes: readOffer looks at the rate's age before it
  // counts rooms.
  clock.now += RATE_LIFE;
  expect(codeOf(() => book(id))).toBe('RATE_EXPIRED');
  // Compared with the count from the start, so a charge left behind by one of the refused bookings
  // would show up here.
  expect(booksOf(world, ADA_ID).entries).toHaveLength(before);
});

// The border of the two-night rule: March 7 to 8 is one night and takes no credit, March 7 to 9 is
// two and does.
test.each([
  ['2026-03-08', false],
  ['2026-03-09', true],
])('a hotel credit can be used for a stay from March 7 to %s: %s', (checkOutDate, isUsable) => {
  const { world, choose, book } = setUp();
  const { id, priceDetails } = choose('flex', { checkOutDate });
  const { quoteId } = createQuote(world, ADA_ID, { rateId: id });
  // Asks about each card in the wallet, since a long enough stay still takes credits only together
  // with a Zelk Card.
  const offered = accountsOf(world, ADA_ID).wallet.creditCards.filter((card) => takesCredits(world, quoteId, card.id));
  expect(offered.map(({ alias }) => alias)).toEqual(isUsable ? ['Zelk Card'] : []);
  const amountInUSD = Math.round(((priceDetails.usdAmounts.total ?? 0) - 100) * 100) / 100;
  const code = codeOf(() => book(id, { amountInUSD, creditsUsed: [{ creditInstanceId: 'hotel-100', amount: 100 }] }));
  expect(code).toBe(isUsable ? undefined : 'INVALID_BOOK_HOTEL_REQUEST');
});

// The clock starts on February 1 at noon UTC. Adding 32.5 days gives March 6 at midnight, when one
// of the three nights is kept and 2/3 comes back; 33.8 days gives March 7 at 07:12, when nothing
// does.
test.each([
  ['in full before the first deadline', 0, 1],
  ['all but a night before the second', 32.5, 2 / 3],
  ['not at all after the last', 33.8, 0],
])('a cancellation is refunded %s', (_name, days, share) => {
  const { clock, world, choose, book, credit } = setUp();
  const before = { credit: credit(), points: balancesOf(world, ADA_ID).points };
  const { id, priceDetails } = choose('flex');
  const total = priceDetails.usdAmounts.total ?? 0;
  // The $150 that the card doesn't pay is the $100 credit plus 4000 points at 1.25 cents each,
  // which is $50.
  const cash = Math.round((total - 150) * 100) / 100;
  const paid = { points: 4000, creditsUsed: [{ creditInstanceId: 'hotel-100', amount: 100 }], amountInUSD: cash };
  const { quoteId, aggregatePaymentDetails } = book(id, paid);
  expect(aggregatePaymentDetails).toMatchObject({
    totalAmount: total,
    totalCashCharged: cash,
    specificCreditUsed: 100,
  });

  clock.now += days * DAY_MS;
  const quote = quoteCancellation(world, ADA_ID, quoteId);
  // Only one decimal is compared, because two thirds of a price needn't be a whole number of
  // cents.
  expect(quote.totalRefundAmountUsd).toBeCloseTo(total * share, 1);
  const { status, refundDetails } = cancelStay(world, ADA_ID, quoteId);
  expect([status, refundDetails?.totalRefundAmountUsd]).toEqual(['CANCELLED', quote.totalRefundAmountUsd]);
  expect(codeOf(() => cancelStay(world, ADA_ID, quoteId))).toBe('ALREADY_CANCELED');

  // What the card stays charged with is the cash paid less the cash refunded: nothing after a full
  // refund, all of the cash after none.
  expect(before.credit - credit()).toBe(Math.round((cash - (quote.cashRefundAmountUsd ?? 0)) * 100));
  // The credit is usable again only after a full refund. With two thirds back it remains spent.
  const isCreditBack = creditsOf(world, ADA_ID).find((held) => held.id === 'hotel-100')?.isAvailable;
  expect(isCreditBack).toBe(share === 1);
  if (share === 1) expect(balancesOf(world, ADA_ID).points).toBe(before.points);
});

// Goes from three nights to five and then to one. After each change the card must be down by the
// price of the current stay alone, however many payments and refunds led there.
test('a change costs or returns the difference and keeps the trip', () => {
  const { world, choose, book, credit } = setUp();
  const before = credit();
  const first = book(choose('flex').id);
  const longer = choose('flex', { checkOutDate: '2026-03-12' });
  const second = book(longer.id, {}, first.quoteId);
  expect(before - credit()).toBe(Math.round((longer.priceDetails.usdAmounts.total ?? 0) * 100));
  const shorter = choose('flex', { checkOutDate: '2026-03-08' });
  const third = book(shorter.id, {}, second.quoteId);
  expect(before - credit()).toBe(Math.round((shorter.priceDetails.usdAmounts.total ?? 0) * 100));
  // Two changes leave one booking under the newest quote id, still in the first trip. The single
  // reservation below shows that the rooms of the replaced stays were released.
  const held = hotelBookingsOf(world, ADA_ID).filter(({ hotelId }) => hotelId === 'par-maison-violette');
  expect(held.map(({ quoteId, tripId }) => [quoteId, tripId])).toEqual([[third.quoteId, first.tripId]]);
  expect(hotels(world).reservations).toHaveLength(1);
  // The id of the first booking still reaches the stay, as each change keeps the earlier ids in
  // formerIds.
  cancelStay(world, ADA_ID, first.quoteId);
  expect(credit()).toBe(before);
  // The stay was just canceled, so it can't be the old side of a change any more.
  expect(codeOf(() => createQuote(world, ADA_ID, { rateId: longer.id, oldQuoteId: third.quoteId }))).toBe(
    'BOOKING_NOT_CHANGEABLE',
  );
});

test('a stay whose answer was lost is still found after a change, and nothing is found for a request that never came', () => {
  const { world, choose, book } = setUp();
  const first = book(choose('flex').id, {}, undefined, 'first');
  const { quoteId } = book(choose('flex', { checkOutDate: '2026-03-12' }).id, {}, first.quoteId, 'change');
  // A change passes the earlier keys on to the new booking, so both keys lead to the id that is
  // valid now. An unknown key and an empty one give an empty list.
  const found = ['first', 'change', 'never', ''].map((key) =>
    findByKey(world, ADA_ID, key).map((stay) => stay.quoteId),
  );
  expect(found).toEqual([[quoteId], [quoteId], [], []]);
});

test('whoever holds the last room can change their stay, but not book it twice', () => {
  const { world, choose, book } = setUp();
  const first = book(choose('flex').id);
  const { reservations } = hotels(world);
  const [own] = reservations;
  if (!own) throw new Error('Nothing is reserved');
  // Another member's reservations fill the hotel until the search shows one room. That room is the
  // member's own, which is why a plain booking of it is refused next.
  while (choose('flex').roomsLeft !== 1) reservations.push({ ...own, id: 'other', memberId: CORA_ID });
  const again = choose('flex');
  expect(codeOf(() => book(again.id, {}, undefined, 'second'))).toBe('RATE_UNAVAILABLE_ERROR');
  // With an old quote id readOffer skips the count of free rooms, since the change gives up the
  // room it needs.
  expect(() => book(again.id, {}, first.quoteId, 'change')).not.toThrow();
});

test('a cheaper stay gives back what its quote says, and the unused part of a credit stays spendable', () => {
  const { world, choose, book, credit } = setUp(CORA_ID);
  // Adds up the HOTEL credits instead of looking for one id, so that a partly used credit counts
  // with what is left of it.
  const creditsLeft = () =>
    creditsOf(world, CORA_ID)
      .filter(({ kind, isAvailable }) => kind === 'HOTEL' && isAvailable)
      .reduce((sum, { valueCents }) => sum + valueCents, 0);
  const before = { card: credit(), credits: creditsLeft() };
  const total = (rate: HotelRate) => Math.round((rate.priceDetails.usdAmounts.total ?? 0) * 100);
  const long = choose('flex', {}, 'bcn-hostal-del-pou');
  const first = book(long.id, {
    creditsUsed: [{ creditInstanceId: 'hotel-200', amount: 200 }],
    amountInUSD: (total(long) - 200_00) / 100,
  });
  const short = choose('flex', { checkOutDate: '2026-03-08' }, 'bcn-hostal-del-pou');
  const { refund } = createQuote(world, CORA_ID, { rateId: short.id, oldQuoteId: first.quoteId });
  // Cash goes back before the credit. If the long stay cost $300 and the short one $80, then $220
  // is returned: the $100 paid by card first, then $120 of the credit, whose other $80 now pays
  // for the short stay.
  expect(refund).toMatchObject({
    totalRefundAmountUsd: (total(long) - total(short)) / 100,
    cashRefundAmountUsd: (total(long) - 200_00) / 100,
    specificCreditRefundAmountUsd: (200_00 - total(short)) / 100,
  });
  const second = book(short.id, {}, first.quoteId);
  expect({ card: credit(), credits: creditsLeft() }).toEqual({
    card: before.card,
    credits: before.credits - total(short),
  });
  cancelStay(world, CORA_ID, second.quoteId);
  expect({ card: credit(), credits: creditsLeft() }).toEqual(before);
});

// The flex rate is paid now and has no upgrade benefit, so neither the $200 statement credit nor
// the $50 upgrade can move over. Both go back, $250 in all, and none of it is cash because the
// post-paid stay hadn't charged any.
test('a change says what it gives back of a post-paid stay’s upgrade and credit', () => {
  const { world, choose, book } = setUp(CORA_ID);
  const hotelId = 'chi-the-lakeshore-exchange';
  const creditsLeft = () =>
    creditsOf(world, CORA_ID)
      .filter(({ kind, isAvailable }) => kind === 'HOTEL' && isAvailable)
      .reduce((sum, { valueCents }) => sum + valueCents, 0);
  const before = { cash: balancesOf(world, CORA_ID).zelkCashCents, credits: creditsLeft() };
  const creditsUsed = [{ creditInstanceId: 'hotel-200', amount: 200 }];
  const old = book(choose('curated', {}, hotelId).id, { creditsUsed, hasRoomUpgrade: true });
  const { id: rateId } = choose('flex', {}, hotelId);
  expect(createQuote(world, CORA_ID, { rateId, oldQuoteId: old.quoteId }).refund).toMatchObject({
    totalRefundAmountUsd: 250,
    cashRefundAmountUsd: 0,
    zelkCashRefund: 50,
    specificCreditRefundAmountUsd: 200,
  });
  book(rateId, {}, old.quoteId);
  expect({ cash: balancesOf(world, CORA_ID).zelkCashCents, credits: creditsLeft() }).toEqual(before);
});

test('a credit pays out no more than a post-paid stay costs once it was changed to a cheaper one', () => {
  const { clock, world, choose, book, credit } = setUp(CORA_ID);
  const hotelId = 'chi-the-lakeshore-exchange';
  const creditsUsed = [{ creditInstanceId: 'hotel-200', amount: 200 }];
  const old = book(choose('curated', {}, hotelId).id, { creditsUsed });
  // Makes the same plan cost less than the $200 credit already redeemed for the old stay, so only
  // a part of that credit can still be used.
  hotels(world).rateChange = -95;
  const { id: rateId, priceDetails } = choose('curated', {}, hotelId);
  const total = priceDetails.usdAmounts.total ?? 0;
  const { refund } = createQuote(world, CORA_ID, { rateId, oldQuoteId: old.quoteId });
  expect(refund?.specificCreditRefundAmountUsd).toBeCloseTo(200 - total, 2);
  expect(book(rateId, {}, old.quoteId).statementCreditUsd).toBe(total);
  // Read after the change but before the property charges. At settlement the stay's price and its
  // statement credit are equal, so the card must end where it was.
  const before = credit();
  clock.now = Date.parse('2026-03-11T12:00:00Z');
  settleStays(world);
  expect(credit()).toBe(before);
});

test('points that one payment earned and the next one spent go back with both', () => {
  const { world, choose, book } = setUp();
  const { points } = balancesOf(world, ADA_ID);
  const first = book(choose('flex').id);
  const longer = choose('flex', { checkOutDate: '2026-03-12' });
  // The whole balance after the first payment, its earned points included. The change below spends
  // all of it, so canceling has to take back points that are already gone while it returns the
  // spent ones.
  const earned = balancesOf(world, ADA_ID).points;
  expect(earned).toBeGreaterThan(points);
  const { alreadyPaidUsd = 0, rate } = createQuote(world, ADA_ID, { rateId: longer.id, oldQuoteId: first.quoteId });
  // Each point pays 1.25 cents: 4,000 points would lower the amount by $50.
  const amountInUSD =
    Math.round(((rate.priceDetails.usdAmounts.total ?? 0) - alreadyPaidUsd) * 100 - earned * 1.25) / 100;
  const { quoteId } = book(longer.id, { points: earned, amountInUSD }, first.quoteId);
  cancelStay(world, ADA_ID, quoteId);
  expect(balancesOf(world, ADA_ID).points).toBe(points);
});

test('a post-paid stay with an upgrade and a credit is charged by the property, once', () => {
  const { clock, world, choose, book, credit } = setUp(CORA_ID);
  const before = { credit: credit(), cash: balancesOf(world, CORA_ID).zelkCashCents };
  const { id, priceDetails } = choose('curated', {}, 'chi-the-lakeshore-exchange');
  const creditsUsed = [{ creditInstanceId: 'hotel-200', amount: 200 }];
  const canceled = book(id, { creditsUsed, hasRoomUpgrade: true });
  // Nothing was charged to the card, so the refund consists of the $200 credit and the $50 of Zelk
  // Cash for the upgrade, and before the deadline there is no fee.
  expect(quoteCancellation(world, CORA_ID, canceled.quoteId)).toMatchObject({
    totalRefundAmountUsd: 250,
    zelkCashRefund: 50,
    specificCreditRefundAmountUsd: 200,
    cancellationFeeUsd: 0,
  });
  cancelStay(world, CORA_ID, canceled.quoteId);
  expect({ credit: credit(), cash: balancesOf(world, CORA_ID).zelkCashCents }).toEqual(before);

  const booked = book(id, { creditsUsed, hasRoomUpgrade: true });
  expect(booked).toMatchObject({ statementCreditUsd: 200, roomUpgradeUsd: 50 });
  expect(booked.aggregatePaymentDetails).not.toHaveProperty('totalCashCharged');
  // Booking takes only the upgrade's 5,000 cents of Zelk Cash; the card's credit is untouched
  // until the property charges it.
  expect([credit(), balancesOf(world, CORA_ID).zelkCashCents]).toEqual([before.credit, before.cash - 5000]);

  // The day after check-out. Settling runs twice to show that a stay which was already charged
  // isn't charged again.
  clock.now = Date.parse('2026-03-11T12:00:00Z');
  settleStays(world);
  settleStays(world);
  const total = Math.round((priceDetails.usdAmounts.total ?? 0) * 100);
  expect(before.credit - credit()).toBe(total - 20_000);
  const charged = booksOf(world, CORA_ID).entries.find(({ totalCents }) => totalCents === total);
  // Two points per dollar on the full price, before the statement credit, with fractions dropped:
  // $512.35 would earn 1,024.
  expect(charged?.received).toEqual({ points: Math.floor((total * 2) / 100) });

  const [hotel] = spendInsightsOf(world, CORA_ID, { months: 2, includeHousing: false }).merchants;
  // The upgrade is booked under the hotel's own merchant id, so spending shows both as one
  // merchant, and the statement credit doesn't lower the sum.
  expect(hotel).toMatchObject({ merchantName: 'The Lakeshore Exchange', spend: (total + 5000) / 100 });
});

test('the fee for canceling a post-paid stay late is charged to its card and earns no points', () => {
  const { clock, world, choose, book, credit } = setUp(CORA_ID);
  const { quoteId } = book(choose('curated', {}, 'chi-the-lakeshore-exchange').id);
  const before = { credit: credit(), points: balancesOf(world, CORA_ID).points };
  // Noon on the day of check-in, late enough for a fee.
  clock.now = Date.parse('2026-03-07T12:00:00Z');
  const { cancellationFeeUsd = 0 } = quoteCancellation(world, CORA_ID, quoteId);
  cancelStay(world, CORA_ID, quoteId);
  expect(before.credit - credit()).toBe(Math.round(cancellationFeeUsd * 100));
  expect(balancesOf(world, CORA_ID).points).toBe(before.points);
});

test('a frozen card guarantees no stay', () => {
  const { world, choose, book } = setUp(CORA_ID);
  const { id } = choose('curated', {}, 'chi-the-lakeshore-exchange');
  const [card] = creditAccountsOf(world, CORA_ID).flatMap(({ cards }) => cards);
  Object.assign(card ?? {}, { cardStatus: 'FROZEN' });
  // The card is checked even though a post-paid stay charges nothing at booking.
  expect(codeOf(() => book(id))).toBe('CARD_DECLINED');
  Object.assign(card ?? {}, { cardStatus: 'ACTIVE' });
  expect(book(id)).toMatchObject({ status: 'PENDING' });
});

test('a card that left the wallet keeps no stay from being canceled, and costs no credit', () => {
  const { clock, world, choose, book } = setUp(CORA_ID);
  const { id } = choose('curated', {}, 'chi-the-lakeshore-exchange');
  const creditsUsed = [{ creditInstanceId: 'hotel-200', amount: 200 }];
  const isCreditBack = () => creditsOf(world, CORA_ID).find((held) => held.id === 'hotel-200')?.isAvailable;
  const { wallet } = accountsOf(world, CORA_ID);
  const cards = wallet.creditCards;
  const canceled = book(id, { creditsUsed });
  // Emptying the wallet leaves the stay with a card id that finds no card. Canceling must still
  // succeed and return the credit, although the quote names a fee.
  wallet.creditCards = [];
  clock.now = Date.parse('2026-03-07T12:00:00Z');
  expect(quoteCancellation(world, CORA_ID, canceled.quoteId).cancellationFeeUsd).toBeGreaterThan(0);
  expect(cancelStay(world, CORA_ID, canceled.quoteId).status).toBe('CANCELLED');
  expect(isCreditBack()).toBe(true);

  // Time goes back to the moment when the rate was read, so that the same rate can be booked again
  // for the second half: a stay that gets settled, not canceled, without its card.
  clock.now = Date.parse('2026-02-01T12:00:00Z');
  wallet.creditCards = cards;
  book(id, { creditsUsed });
  wallet.creditCards = [];
  clock.now = Date.parse('2026-03-11T12:00:00Z');
  settleStays(world);
  expect(isCreditBack()).toBe(true);
});

test('properties charge what they are still owed, and nothing for a stay that was never booked', () => {
  const { clock, world, credit } = setUp();
  // This stay belongs to the world's starting data; the test books nothing itself.
  const owed = unsettledStaysOf(world, ADA_ID);
  expect(owed.map(({ hotelName }) => hotelName)).toEqual([findProperty('lax-canal-sand')?.name]);
  const before = credit();
  clock.now += 60 * DAY_MS;
  settleStays(world);
  expect(before - credit()).toBe(owed[0]?.cents);
  expect(unsettledStaysOf(world, ADA_ID)).toEqual([]);
});
