/** @jest-environment node */
import { SECOND_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { answererFor } from '../concierge/answerers.ts';
import type { Question } from '../concierge/answers/types.ts';
import { hotels } from '../hotels/rates.ts';
import { bookingsOf, type HotelBooking, hotelBookings } from '../hotels/stays.ts';
import { ADA_ID } from '../start/members.ts';
import { activityItemsOf } from './activities.ts';
import {
  adviceRecordOf,
  readChat,
  receiveMessage,
  refreshSavedItem,
  reviewActivity,
  reviewSavedItem,
  startAdvice,
} from './advisor.ts';
import { tripRecordsOf } from './records.ts';
import { requireTrip, tripFor } from './trips.ts';

/**
 * Each test gets a world of its own whose clock stands still until a test moves it. The advice
 * starts at 15:00:00, so the greeting is due at 15:00:02 and the last message of the proposal at
 * 15:00:12. That is why most tests wait 30 seconds before they look at anything.
 */
function setUp() {
  const clock = { now: Date.parse('2027-01-05T15:00:00Z') };
  const world = new World(() => new Date(clock.now));
  const journey = { place: 'Barcelona', countryCode: 'ES', startDate: '2027-03-02', endDate: '2027-03-09' };
  const trip = requireTrip(world, ADA_ID, tripFor(world, ADA_ID, journey));
  startAdvice(world, trip);
  // Goes through readChat, so messages that are still due later are left out. Reading this way
  // also marks the chat as read.
  const read = () => readChat(world, trip, { pageSize: 50 }).messages;
  return {
    world,
    trip,
    wait: (seconds: number) => {
      clock.now += seconds * SECOND_MS;
    },
    read,
    // The text doubles as the message id, so saying the same words twice counts as sending one
    // message again. The clock then moves 10 seconds, which covers the longest pause before an
    // answer, 5 seconds, and the 200 ms by which a card's text follows it.
    say(text: string) {
      receiveMessage(world, trip, { messageId: text, text });
      clock.now += 10 * SECOND_MS;
      return read().at(-1)?.message.text;
    },
    hotelsOf: () => adviceRecordOf(world, trip).hotelRecommendations ?? [],
  };
}

// At 3 seconds the greeting, due at 2, is there, but nothing of the proposal, due from 8 on. At 23
// seconds all of it is.
test('the greeting comes first, and the proposal a few seconds later', () => {
  const { world, trip, wait, read } = setUp();
  expect(read()).toEqual([]);
  wait(3);
  expect(read()).toHaveLength(1);
  expect(adviceRecordOf(world, trip).items).toEqual([]);
  wait(20);
  const { flightRecommendations, hotelRecommendations, segments } = adviceRecordOf(world, trip);
  expect(new Set(flightRecommendations?.map(({ offerDetails }) => offerDetails.owner.name)).size).toBe(3);
  // The flight lands on the next day, and the stay begins then.
  expect(hotelRecommendations?.[0]?.quoteDetails.stayDetails.checkInDate).toBe('2027-03-03');
  expect(segments).toMatchObject([{ title: 'Barcelona', startTime: '2027-03-03' }]);
});

// The order of the checks in answerFor decides these. “Anything cheaper?” names neither a flight
// nor a hotel and is treated as a wish for a hotel. “That doesn’t sound good” must not pass for
// approval: the pattern knows “sounds good” and “they sound good”, so this text ends at the
// general offer of help.
test.each([
  ['Is there a hotel with a pool?', /pool.*added/],
  ['Anything cheaper?', /budget/],
  ['Where should we have dinner?', /Tapas at Bar Marejada/],
  ['Could we fly nonstop?', /fits|nonstop/],
  ['My flight is sold out. Is there another one?', /another good one.*added/],
  ['Can you find another hotel?', /another good one.*added/],
  ['Thank you!', /My pleasure/],
  // What members reply to the advisor’s own questions.
  ['Yes, please', /^Lovely! Accept/],
  ['They look good', /^Lovely! Accept/],
  ['That doesn’t sound good', /^I can help with/],
  ['A lower fare', /^This is the lowest fare/],
  ['A lower price', /^This one is easier on the budget/],
])('“%s” gets an answer that fits', (question, answer) => {
  const { say, wait } = setUp();
  wait(30);
  expect(say(question)).toMatch(answer);
});

test('cheaper is what costs less than everything that the advisor has sent', () => {
  const { say, wait, hotelsOf } = setUp();
  wait(30);
  const totals = () =>
    hotelsOf().map(({ quoteDetails }) => quoteDetails.hotelDetails.rooms?.[0]?.rates[0]?.priceDetails.usdAmounts.total);
  // Taken before the question, because hotelsOf reads the proposal afresh and would include the
  // new hotel afterwards.
  const former = totals();
  expect(say('A cheaper hotel, please')).toContain('easier on the budget');
  expect(Math.min(...(totals() as number[]))).toBeLessThan(Math.min(...(former as number[])));
  // The number makes each text, and with it each message id, different. Without it, the later
  // turns would be dropped as repeats and the supply of cheaper hotels would not run out.
  for (const turn of [1, 2, 3, 4]) say(`An even cheaper hotel, please (${turn})`);
  expect(say('Is there no cheaper hotel?')).toBe('I couldn’t find a hotel for less than those I’ve sent you.');
});

// The message arrives before the proposal is due and is still answered as a question about a
// booked hotel, because hasBooked also looks at ideas that lie in the future. No flight or hotel
// card may appear among the message types, while activities still get their note.
test('for a trip with a flight and a hotel, the advisor writes about neither', () => {
  const { world, wait } = setUp();
  const trip = tripRecordsOf(world, ADA_ID).find(({ destination }) => destination?.name === 'Los Angeles');
  const storedTrip = requireTrip(world, ADA_ID, trip?.id ?? '');
  startAdvice(world, storedTrip);
  receiveMessage(world, storedTrip, { messageId: 'first', text: 'Somewhere with a pool, please' });
  wait(30);
  const kinds = readChat(world, storedTrip, { pageSize: 50 }).messages.map(({ messageType }) => messageType);
  expect(new Set(kinds)).toEqual(new Set(['TEXT', 'ITEM_NOTE']));
});

test('once a hotel is booked, the advisor proposes no other', () => {
  const { world, trip, say, wait, hotelsOf } = setUp();
  wait(30);
  const [stay] = bookingsOf(world, ADA_ID);
  const dates = { checkInDate: '2027-03-03', checkOutDate: '2027-03-09' };
  // A copy of an existing booking keeps the remaining fields filled. What counts here is the
  // trip's id and dates that overlap the proposed stay, since listUnbooked compares both.
  hotelBookings(world).push({ ...stay, tripId: trip.id, stay: { ...stay?.stay, ...dates } } as HotelBooking);
  expect(say('Is there a hotel with a pool?')).toMatch(/^Your hotel is booked/);
  expect(hotelsOf()).toEqual([]);
});

test('what the app can’t book is reserved by the advisor, and moves to the itinerary', () => {
  const { world, trip, say, wait } = setUp();
  wait(30);
  const ideasOf = () => adviceRecordOf(world, trip).activityRecommendations ?? [];
  // The first two ideas are dinners of one group, so the second is skipped: accepting it would
  // undo the acceptance of the first.
  const [dinner, , tour] = ideasOf();
  // Nothing is accepted yet, so there is nothing to reserve and the general advice on booking
  // comes back.
  expect(say('Can you reserve the dinner?')).toMatch(/accept what you like/);
  for (const idea of [dinner, tour]) reviewActivity(world, trip, idea?.id ?? '', { state: 'USER_ACCEPTED' });
  // Two ideas are accepted, but the word “dinner” narrows the request to the restaurant. The tour
  // stays in the proposal.
  expect(say('Please reserve the dinner')).toBe(
    'Done! I’ve reserved “Tapas at Bar Marejada”. You’ll find it on your itinerary.',
  );
  // The dinner is at 19:30 in Barcelona, which is one hour ahead of UTC in early March, hence
  // 18:30Z. The concierge gives the local time again further down.
  expect(activityItemsOf(world, trip)).toMatchObject([
    { status: 'BOOKED', datetime: '2027-03-04T18:30:00.000Z', activity: { id: dinner?.activityDetails.id } },
  ]);
  expect(ideasOf().map(({ id }) => id)).not.toContain(dinner?.id);
  // Reserving one dinner takes its whole group out of the proposal, so two of the four ideas are
  // left.
  expect(ideasOf()).toHaveLength(2);
  const exchange = { world, memberId: ADA_ID, now: world.now, params: {} };
  const question = { ...exchange, text: 'what did i book?', attachmentCount: 0 } as Question;
  expect(answererFor(question).reply(question).text).toContain('**Trip to Barcelona**: Thursday, Mar 4 at 7:30 PM');
});

test('a message that is sent twice is stored and answered once', () => {
  const { say, wait, read } = setUp();
  wait(30);
  say('Thanks!');
  // Counted after the first answer has become visible, so that a second answer would show as a
  // higher number.
  const count = read().length;
  say('Thanks!');
  expect(read()).toHaveLength(count);
});

test('accepting another hotel replaces the first, and declining one brings a new idea', () => {
  const { world, trip, wait, hotelsOf } = setUp();
  wait(30);
  const [first, second, third] = hotelsOf().map(({ id }) => id) as [string, string, string];
  reviewSavedItem(world, trip, first, { state: 'USER_ACCEPTED' });
  reviewSavedItem(world, trip, second, { state: 'USER_ACCEPTED' });
  expect(hotelsOf().filter(({ state }) => state === 'USER_ACCEPTED')).toMatchObject([{ id: second }]);
  reviewSavedItem(world, trip, third, { state: 'USER_REJECTED', userNote: 'Something cheaper, please' });
  wait(10);
  // A declined hotel stays in the list with its state, so the three first ones and the new one
  // make four.
  expect(hotelsOf()).toHaveLength(4);
  expect(() => reviewSavedItem(world, trip, 'unknown', {})).toThrow('no longer available');
});

test('whoever declines a dinner hears of the other one, and is only asked what they like once there is none', () => {
  const { world, trip, wait, read } = setUp();
  wait(30);
  const dinners = (adviceRecordOf(world, trip).activityRecommendations ?? []).slice(0, 2);
  // The dinners are declined one after the other. After the first, the second is still open and
  // gets suggested; after the second, the group has nothing left to suggest.
  const answers = dinners.map(({ id }) => {
    reviewActivity(world, trip, id, { state: 'USER_REJECTED', userNote: 'Something with a view' });
    wait(10);
    return read().at(-1)?.message.text;
  });
  expect(answers).toEqual([
    expect.stringContaining('How about “Rice by the sea at Can Tomeu” instead?'),
    expect.stringContaining('What would suit you better?'),
  ]);
});

test('a flight that is declined as too early is followed by a later one', () => {
  const { world, trip, wait } = setUp();
  wait(30);
  const flightsOf = () => adviceRecordOf(world, trip).flightRecommendations ?? [];
  const known = flightsOf().map(({ id }) => id);
  // With every known flight declined, none of them can count as already fitting the wish, so a new
  // one has to be added.
  for (const id of known) reviewSavedItem(world, trip, id, { state: 'USER_REJECTED', userNote: 'Too early' });
  wait(10);
  const [later] = flightsOf().filter(({ id }) => !known.includes(id));
  // Characters 11 and 12 of the departure time are its hour, so the flight must leave at 14:00 or
  // later.
  expect(Number(later?.offerDetails.slices[0].segments[0]?.departingAt.slice(11, 13))).toBeGreaterThanOrEqual(14);
});

test('a saved hotel is priced again, until it is sold out', () => {
  const { world, trip, wait, hotelsOf } = setUp();
  wait(30);
  const [saved] = hotelsOf();
  const totalOf = (hotel: typeof saved) =>
    hotel?.quoteDetails.hotelDetails.rooms?.[0]?.rates[0]?.priceDetails.usdAmounts.total ?? 0;
  // Read before the refresh, which replaces the hotel in the saved item. A change of 20 has to
  // give a ratio of 1.2.
  const former = totalOf(saved);
  hotels(world).rateChange = 20;
  const { hotelRecommendation } = refreshSavedItem(world, trip, saved?.id ?? '');
  expect(totalOf(hotelRecommendation) / former).toBeCloseTo(1.2, 2);
  // The quote's id is made from the ids of the trip and the saved item, so a new price doesn't
  // change it.
  expect(hotelRecommendation?.quoteDetails.quoteId).toBe(saved?.quoteDetails.quoteId);
  hotels(world).soldOutHotelIds.add(saved?.quoteDetails.hotelDetails.id ?? '');
  expect(() => refreshSavedItem(world, trip, saved?.id ?? '')).toThrow('sold out');
});

test.each([
  ['what amenities does it have?', /has wi.?fi/],
  ['which room should i book?', /Your advisor picked the \*\*/],
])('the concierge answers “%s” about a proposed hotel', (text, reply) => {
  const { world, wait, hotelsOf } = setUp();
  wait(30);
  const question = { world, memberId: ADA_ID, text, pickupId: hotelsOf()[0]?.id, attachmentCount: 0 } as Question;
  expect(answererFor(question).reply(question).text).toMatch(reply);
});

test('a proposal keeps its own place when its trip becomes a part of another one, and its ideas can be reserved', () => {
  const { world, trip, wait } = setUp();
  const paris = { place: 'Paris', countryCode: 'FR', startDate: '2027-03-20', endDate: '2027-03-24' };
  const target = requireTrip(world, ADA_ID, tripFor(world, ADA_ID, paris));
  startAdvice(world, target);
  wait(30);
  // From here on both pieces of advice resolve to the Paris trip. Barcelona's was started first,
  // so its ideas come first in the lists.
  trip.mergedInto = target.id;
  const { segments, activityRecommendations = [] } = adviceRecordOf(world, target);
  expect(segments?.map(({ title }) => title).sort()).toEqual(['Barcelona', 'Paris']);
  const [first] = activityRecommendations ?? [];
  // Precision 0 allows a difference of less than 0.5 degrees, enough to tell Barcelona from Paris.
  expect(first?.activityDetails).toMatchObject({ latitude: expect.closeTo(41.4, 0) });
  reviewActivity(world, target, first?.activityDetails.id ?? '', { state: 'USER_ACCEPTED' });
  expect(adviceRecordOf(world, target).activityRecommendations?.[0]?.state).toBe('USER_ACCEPTED');

  const last = activityRecommendations?.at(-1);
  reviewActivity(world, target, last?.activityDetails.id ?? '', { state: 'USER_ACCEPTED' });
  // The text names no idea, so what was accepted in both parts is reserved. This happens while the
  // message is received, and just the answer waits, so the clock needn't move.
  receiveMessage(world, target, { messageId: 'reserve', text: 'Please reserve them' });
  const reserved = activityItemsOf(world, target).map(({ activity }) => activity?.id);
  expect(reserved.sort()).toEqual([first, last].map((idea) => idea?.activityDetails.id).sort());

  // Naming Paris directs the question to that part. Without the name, it would go to Barcelona's
  // advice, the first in the list.
  receiveMessage(world, target, { messageId: 'hotel', text: 'Is there a cheaper hotel in Paris?' });
  wait(10);
  const inParis = adviceRecordOf(world, target).hotelRecommendations?.at(-1)?.quoteDetails.hotelDetails;
  expect(readChat(world, target, { pageSize: 1 }).messages[0]?.message.text).toContain(`added ${inParis?.name}`);
});
