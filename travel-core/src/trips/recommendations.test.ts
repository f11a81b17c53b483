import { nonstop, offer } from '../flights/fixtures';
import type { FlightOffer } from '../flights/types';
import type { HotelRate } from '../hotels/types';
import type { HotelRecommendation, TripChatMessage } from './recommendations';
import {
  getAgentMessageData,
  getRecommendationPathFromThreadMessage,
  groupMessagesByThread,
  listChatMessages,
} from './recommendations-chat';
import { getFlightRecDetails, getHotelRecDetails } from './recommendations-details';
import {
  deduplicateAlternativeItems,
  getGroupedActivityItems,
  getGroupedHotelItems,
  getHotelAlternativeThumbnails,
  getHotelRecAlternatives,
  getOtherOptions,
  isRecommendationOnTrip,
  splitRecommendedItems,
} from './recommendations-groups';
import { filterProposalMapMarkers, getFlightLines, getProposalMapMarkers } from './recommendations-map';
import {
  computeProposalTabInfos,
  formatSegmentChipDateRange,
  getBookableItemGroups,
  getRecommendationsSummary,
  getSplashScreenImages,
  type RefreshedPrice,
  withRefreshedPrices,
} from './recommendations-proposal';
import { getFlightSearchParamsFromTrip } from './recommendations-travelers';
import type { ItineraryItem, RecommendationReviewState, Trip } from './types';

type State = RecommendationReviewState;

const hotel = (id: string, [checkInDate, checkOutDate]: [string, string], state: State = 'USER_REVIEW', total = 300) =>
  ({
    id,
    state,
    quoteDetails: {
      quoteId: `quote-${id}`,
      stayDetails: { checkInDate, checkOutDate },
      hotelDetails: {
        id: `hotel-${id}`,
        name: `Hotel ${id}`,
        images: [{ url: `${id}.png` }],
        address: { city: 'Rome', countryCode: 'IT' },
        geolocation: { latitude: 41.9, longitude: 0 },
        rooms: [{ name: 'Queen', rates: [{ id: 'rate', priceDetails: { usdAmounts: { total }, points: 24_000 } }] }],
      },
    },
  }) satisfies HotelRecommendation;

const hotelItem = (hotelRecommendation: HotelRecommendation, segmentId = 'rome'): ItineraryItem => ({
  id: `item-${hotelRecommendation.id}`,
  type: 'HOTEL',
  status: 'RECOMMENDED',
  datetime: '2027-03-02T15:00:00',
  segmentId,
  hotelRecommendation,
});

const at = (latitude: number, longitude: number) => ({ latitude, longitude });
const flightOffer = (out: string, back?: string): FlightOffer => {
  const located = (route: string, day: string) => {
    const slice = nonstop(route, `${day}T09:00:00`);
    const [from, to] = route === 'JFK-LAX' ? [at(40, -73), at(33, -118)] : [at(33, -118), at(40, -73)];
    return { ...slice, origin: { ...slice.origin, ...from }, destination: { ...slice.destination, ...to } };
  };
  return offer([located('JFK-LAX', out), ...(back ? [located('LAX-JFK', back)] : [])]);
};

const flightItem = (id: string, offerDetails: FlightOffer, state: State = 'USER_REVIEW'): ItineraryItem => ({
  id: `item-${id}`,
  type: 'FLIGHT',
  status: 'RECOMMENDED',
  datetime: '2027-03-02T09:00:00',
  flightRecommendation: { id, state, offerDetails },
});

const activityItem = (id: string, options: { group?: string; recommended?: boolean; state?: State } = {}) =>
  ({
    id: `item-${id}`,
    type: 'ACTIVITY',
    status: 'RECOMMENDED',
    datetime: '2027-03-03T20:00:00',
    segmentId: 'rome',
    activity: { id, title: `Activity ${id}`, activityType: 'RESTAURANT', location: { latitude: 0, longitude: 12 } },
    activityRecommendation: {
      id: `rec-${id}`,
      state: options.state ?? 'USER_REVIEW',
      activityGroupId: options.group,
      recommended: options.recommended,
      activityDetails: { id, title: `Activity ${id}`, imageUrl: `${id}.png` },
    },
  }) satisfies ItineraryItem;

const tripWith = (items: ItineraryItem[], segments: Trip['segments'] = []): Trip => {
  const pick = <Value>(read: (item: ItineraryItem) => Value | null | undefined) =>
    items.flatMap((item) => read(item) ?? []);
  return {
    id: 'trip',
    departureDate: '2027-03-02',
    returnDate: '2027-03-09',
    destination: { name: 'Rome' },
    segments,
    itinerary: { items },
    hotelRecommendations: pick((item) => item.hotelRecommendation) as Trip['hotelRecommendations'],
    flightRecommendations: pick((item) => item.flightRecommendation) as Trip['flightRecommendations'],
    activityRecommendations: pick((item) => item.activityRecommendation) as Trip['activityRecommendations'],
  };
};

const FIRST: [string, string] = ['2027-03-02', '2027-03-05'];
const SECOND: [string, string] = ['2027-03-05', '2027-03-09'];

test('hotels for the same nights and activities of one group are alternatives', () => {
  const items = [
    hotelItem(hotel('1', FIRST)),
    hotelItem(hotel('2', FIRST, 'USER_REJECTED')),
    hotelItem(hotel('3', FIRST)),
    hotelItem(hotel('4', SECOND)),
    activityItem('single'),
    activityItem('a', { group: 'dinner' }),
    activityItem('b', { group: 'dinner', recommended: true }),
    activityItem('c', { group: 'dinner' }),
  ];
  const { hotels, activities } = splitRecommendedItems(items);
  const groups = getGroupedHotelItems(hotels);
  expect(groups.map(({ mainItem, alternatives }) => [mainItem.id, alternatives.length])).toEqual([
    ['item-1', 2],
    ['item-4', 0],
  ]);
  const [firstStay] = groups as [(typeof groups)[0]];
  expect(getHotelAlternativeThumbnails(firstStay, '1')).toEqual(['3.png']);
  expect(getOtherOptions(firstStay, firstStay.mainItem).map(({ id }) => id)).toEqual(['item-3']);
  expect(getGroupedActivityItems(activities).map(({ mainItem }) => mainItem.id)).toEqual(['item-b', 'item-single']);
  expect(deduplicateAlternativeItems(items).map(({ id }) => id)).toEqual(['item-1', 'item-4', 'item-single', 'item-b']);
  const recommendations = hotels.map(({ hotelRecommendation }) => hotelRecommendation);
  expect(getHotelRecAlternatives(recommendations, '3')).toHaveLength(3);
  expect(getHotelRecAlternatives(recommendations, 'unknown')).toEqual([]);
});

test('a round trip and a one-way flight on the same day are two choices', () => {
  const items = [flightItem('1', flightOffer('2027-03-02', '2027-03-09')), flightItem('2', flightOffer('2027-03-02'))];
  expect(deduplicateAlternativeItems(items)).toHaveLength(2);
});

test.each([
  [{ totalAmount: '160', totalCurrency: 'EUR', fxRateToUSD: 1.25 }, '$200', '$100 per passenger'],
  [{ totalAmount: '160', totalCurrency: 'EUR' }, '€160', '€80 per passenger'],
  [{ totalAmount: '160', totalCurrency: 'USD' }, '$160', '$80 per passenger'],
  [{ totalAmount: '160', totalCurrency: 'USD', passengers: [] }, '$160', '$160 per passenger'],
])('a flight for %j costs %s', (changes, cost, perPassenger) => {
  const passengers = flightOffer('2027-03-02').passengers;
  const details = getFlightRecDetails({
    ...flightOffer('2027-03-02'),
    passengers: [...passengers, ...passengers],
    ...changes,
  });
  expect([details.costCash, details.perPassengerCostText]).toEqual([cost, perPassenger]);
});

test('a hotel shows its total, its price a night and the usual price', () => {
  const { hotelDetails } = hotel('1', FIRST).quoteDetails;
  const [room] = hotelDetails.rooms;
  const rate: HotelRate = {
    id: 'rate',
    priceDetails: { usdAmounts: { total: 300, totalPublic: 360 }, points: 24_000 },
  };
  expect(getHotelRecDetails(hotelDetails, room, rate, ...FIRST)).toMatchObject({
    totalCostText: '$300 total',
    perNightPriceText: '$100 per night',
    totalCostPublic: '$360',
    showStrikethrough: true,
    costText: 'or 24,000 pts',
    locationLongCountryName: 'Rome, Italy',
  });
  expect(getHotelRecDetails(hotelDetails, room, rate, FIRST[0], FIRST[0]).perNightPriceText).toBeNull();
  const unpriced: HotelRate = { id: 'rate', priceDetails: { usdAmounts: {} } };
  expect(getHotelRecDetails(hotelDetails, room, unpriced, ...FIRST)).toMatchObject({
    totalCost: '',
    totalCostText: '',
    costText: '',
    perNightPriceText: null,
  });
});

test.each([
  ['2027-03-02', '2027-03-05T23:30:00Z', 'Mar 2 - 5'],
  ['2027-03-28', '2027-04-02', 'Mar 28 - Apr 2'],
  ['2026-12-30', '2027-01-02', 'Dec 30 - Jan 2'],
  ['2027-03-02T01:00:00Z', '2027-03-02', 'Mar 2'],
  ['2027-03-02', undefined, ''],
  ['soon', '2027-03-02', ''],
])('a segment from %s to %s reads "%s"', (start, end, text) => {
  expect(formatSegmentChipDateRange(start, end)).toBe(text);
});

test('tabs before the open one, and visited ones, show what was decided', () => {
  const items = [
    flightItem('f1', flightOffer('2027-03-02'), 'USER_ACCEPTED'),
    flightItem('f2', flightOffer('2027-03-09')),
    hotelItem(hotel('1', FIRST, 'USER_ACCEPTED')),
    hotelItem(hotel('2', SECOND)),
    activityItem('a', { state: 'USER_ACCEPTED' }),
  ];
  const trip = tripWith(items, [
    { id: 'naples', title: 'Naples', sortOrder: 2 },
    { id: 'rome', title: 'Rome', sortOrder: 1, startTime: '2027-03-02', endTime: '2027-03-09' },
  ]);
  const read = (active?: string, visited?: string[]) =>
    computeProposalTabInfos(trip, active, new Set(visited)).map(({ id, state, statusText }) => [id, state, statusText]);
  expect(read('rome')).toEqual([
    ['flights', 'warning-partial', 'Partially added'],
    ['rome', 'active', undefined],
    ['naples', 'default', undefined],
  ]);
  expect(read('flights', ['rome'])).toEqual([
    ['flights', 'active', undefined],
    ['rome', 'warning-partial', '1 of 2 hotels'],
    ['naples', 'default', undefined],
  ]);
  expect(read()).toEqual(['flights', 'rome', 'naples'].map((id) => [id, 'default', undefined]));
  expect(computeProposalTabInfos(tripWith([items[2] as ItineraryItem]), undefined)).toEqual([
    { id: '', type: 'segment', label: 'Rome', state: 'default' },
  ]);
});

test('the balance is what was accepted, in US dollars', () => {
  const foreign = { ...flightOffer('2027-03-02'), totalAmount: '160', totalCurrency: 'EUR', fxRateToUSD: 1.25 };
  const trip = tripWith([
    flightItem('f', foreign, 'USER_ACCEPTED'),
    hotelItem(hotel('1', FIRST, 'USER_ACCEPTED', 300.5)),
    hotelItem(hotel('2', FIRST)),
    activityItem('a', { state: 'USER_ACCEPTED' }),
    activityItem('b'),
  ]);
  expect(getRecommendationsSummary(trip)).toEqual({
    formattedBalanceDue: '$500.50',
    unpricedCount: 0,
    approvedCount: 3,
    suggestionsCount: 2,
  });
  expect(getRecommendationsSummary(undefined).formattedBalanceDue).toBe('$0.00');
  // Checked again, the hotel costs more and the flight has no exchange rate. Both stay accepted.
  const prices = new Map([
    ['1', { hotelRecommendation: hotel('1', FIRST, 'USER_REVIEW', 320) }],
    [
      'f',
      { flightRecommendation: { id: 'f', state: 'USER_REVIEW', offerDetails: { ...foreign, fxRateToUSD: undefined } } },
    ],
  ] as [string, RefreshedPrice][]);
  expect(getRecommendationsSummary(withRefreshedPrices(trip, prices))).toEqual({
    formattedBalanceDue: '$320.00',
    unpricedCount: 1,
    approvedCount: 3,
    suggestionsCount: 2,
  });
  const { bookableItems, offlineItems } = getBookableItemGroups(trip);
  expect([bookableItems, offlineItems].map((items) => items.map(({ id }) => id))).toEqual([
    ['item-f', 'item-1'],
    ['item-a'],
  ]);
  expect(getSplashScreenImages(trip)).toEqual(['1.png', 'a.png', '2.png', 'b.png']);
});

test('the map shows each place once, and an airport once a segment', () => {
  const roundTrip = flightOffer('2027-03-02', '2027-03-09');
  const trip = tripWith([
    { ...flightItem('f', roundTrip), segmentId: 'rome' },
    hotelItem(hotel('1', FIRST)),
    hotelItem(hotel('1', FIRST)),
    activityItem('a'),
  ]);
  const markers = getProposalMapMarkers(trip);
  expect(markers.map(({ id, type }) => [id, type])).toEqual([
    ['JFK-rome', 'flight'],
    ['LAX-rome', 'flight'],
    ['1', 'hotel'],
    ['a', 'activity'],
  ]);
  expect(markers[2]?.card).toMatchObject({ subLabel: 'Hotel · Rome', pricePerNight: '$100 per night' });
  expect(getFlightLines(trip.itinerary?.items ?? [])).toHaveLength(1);

  const idsOf = (
    ...filters: Parameters<typeof filterProposalMapMarkers> extends [unknown, ...infer Rest] ? Rest : never
  ) => filterProposalMapMarkers(markers, ...filters).map(({ id }) => id);
  expect(idsOf(new Set(['1']), 'rome')).toEqual(['1', 'a']);
  expect(idsOf(new Set(), 'rome', null, new Set())).toEqual([]);
  expect(idsOf(new Set(['1']), null, new Map([['1', 'DECLINED']]))).toEqual([]);
});

test('each age has its own kind of seat, and an unknown party is one adult', () => {
  expect(getFlightSearchParamsFromTrip({ travelers: { numAdults: 2, childrenAges: [1, 2, 11, 12] } })).toEqual({
    numAdults: 3,
    numChildren: 2,
    numInfants: 1,
  });
  expect(getFlightSearchParamsFromTrip({ travelers: null })).toEqual({ numAdults: 1, numChildren: 0, numInfants: 0 });
});

describe('the advisor’s chat', () => {
  const START = Date.parse('2027-01-05T12:00:00Z');
  const text = (messageId: string, words: string, ms: number, thread?: string | null): TripChatMessage => ({
    messageId,
    messageThreadId: thread,
    messageSource: 'FROM_ADVISOR',
    messageType: 'TEXT',
    sendTime: new Date(START + ms).toISOString(),
    message: { text: words },
  });
  const note = (messageId: string, words: string, ms: number, thread?: string): TripChatMessage => ({
    ...text(messageId, words, ms, thread),
    messageType: 'ITEM_NOTE',
    message: { text: words, itemId: 'a' },
  });

  test('a text that repeats a note within a second joins its thread', () => {
    const read = (ms: number) =>
      groupMessagesByThread([
        note('note', 'Try the pasta', 0),
        text('copy', 'Try the pasta', ms, null),
        text('reply', 'And the wine', ms + 5000, 'copy'),
      ]);
    expect(read(999).companionThreadMap).toEqual(new Map([['copy', 'note']]));
    expect(read(999).threads).toMatchObject([{ threadId: 'note', replyCount: 1, lastMessage: { messageId: 'reply' } }]);
    expect(read(1000).threads.map(({ threadId }) => threadId)).toEqual(['note', 'copy']);
  });

  test('replies follow when the thread they joined joins another one', () => {
    const { threads, companionThreadMap } = groupMessagesByThread([
      note('first', 'A table at eight', 0),
      text('second', 'A table at eight', 100),
      note('second-note', 'Bring a jacket', 200, 'second'),
      text('third', 'Bring a jacket', 300),
      text('answer', 'It gets cold', 9000, 'third'),
    ]);
    expect(companionThreadMap).toEqual(
      new Map([
        ['second', 'first'],
        ['third', 'first'],
      ]),
    );
    expect(threads).toMatchObject([{ threadId: 'first', replyCount: 2, lastMessage: { messageId: 'answer' } }]);
  });

  test('the list has the newest message first and no repeated note', () => {
    const messages = [note('note', 'Hi', 0), text('copy', 'Hi', 10), text('later', 'Bye', 5000)];
    expect(listChatMessages(messages).map(({ messageId }) => messageId)).toEqual(['later', 'note']);
    expect(getAgentMessageData(text('empty', '', 0)).messageHasContent).toBe(false);
  });

  test('a message leads to what it recommends while that is on the trip', () => {
    const saved = hotel('7', FIRST);
    const message = {
      ...text('m', '', 0),
      messageType: 'HOTEL_RECOMMENDATION',
      message: { quoteDetails: saved.quoteDetails },
    } as TripChatMessage;
    const item = hotelItem(saved);
    const pathOf = (one: TripChatMessage, items: ItineraryItem[]) =>
      getRecommendationPathFromThreadMessage(one, items, 'trip', '/trips');
    expect(pathOf(message, [item])).toBe('/trips/trip/recommendation/hotel/7');
    expect(pathOf(message, [{ ...item, status: 'BOOKED' }])).toBeUndefined();
    expect(pathOf(note('n', 'Hi', 0), [])).toBe('/trips/trip/recommendation/activity/a');
    expect(isRecommendationOnTrip(message, [item])).toBe(true);
    expect(isRecommendationOnTrip(note('n', 'Hi', 0), [])).toBe(false);
    expect(isRecommendationOnTrip(note('n', 'Hi', 0), [{ ...activityItem('a'), status: 'BOOKED' }])).toBe(true);
  });
});
