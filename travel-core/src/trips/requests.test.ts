import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { isActivityAsRequested } from '../itinerary/activities';
import { getPlannedItems, groupItemsByDay } from '../itinerary/days';
import type { HotelRecommendation } from './recommendations';
import { reloadTrips, tripsApi } from './requests';
import { lacksTrips } from './rules';
import { ActivityType } from './types';

const { getTripChatHistory, getTrips, reviewActivity, reviewSavedItem } = tripsApi.endpoints;

test('a review says only what the member gave, about the item that a link names', async () => {
  const post = jest.fn().mockResolvedValue({ data: {} });
  const { dispatch } = createAppStore({ fetcher: { post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const item = { tripId: '../../wallet', savedItemId: '7' };
  await dispatch(reviewSavedItem.initiate(item));
  await dispatch(reviewSavedItem.initiate({ ...item, userNote: 'Too early' }));
  await dispatch(reviewActivity.initiate({ tripId: 't', activityId: 'a?b', state: 'USER_ACCEPTED' }));
  expect(post.mock.calls.map(([{ url, body }]) => [url, body])).toEqual([
    ['/travel/trips/..%2F..%2Fwallet/saved-items/7/review', {}],
    ['/travel/trips/..%2F..%2Fwallet/saved-items/7/review', { userNote: 'Too early' }],
    ['/travel/trips/t/activities/a%3Fb/review', { state: 'USER_ACCEPTED' }],
  ]);
});

test.each([
  ['an edited activity', tripsApi.endpoints.updateTripActivity, { activityId: 'a' }],
  ['a removed activity', tripsApi.endpoints.deleteTripActivity, { activityId: 'a' }],
  ['a decision', reviewSavedItem, { savedItemId: '7', state: 'USER_ACCEPTED' }],
  ['a request for an advisor', tripsApi.endpoints.requestAdvisor, {}],
])('%s is sent again when its response was lost', async (_, endpoint, args) => {
  const send = jest.fn().mockResolvedValue({ data: {} });
  const fetcher = { post: send, put: send, delete: send };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  await dispatch(endpoint.initiate({ tripId: 't', ...args } as never));
  const [{ retryCount, retryCondition }] = send.mock.lastCall;
  expect(retryCount > 0 && retryCondition({ code: 'ERR_NETWORK' })).toBe(true);
});

const DINNER = {
  title: 'Dinner',
  activityType: ActivityType.RESTAURANT,
  scheduledDatetime: '2027-03-03T18:00:00.000Z',
  locationName: 'Canal & Fig',
  latitude: null,
  longitude: null,
};

test.each([
  ['an edited activity is changed', 'updateTripActivity', 'a', true],
  ['an edited activity is as it was', 'updateTripActivity', 'other', false],
  ['a removed activity is gone', 'deleteTripActivity', 'other', true],
  ['a removed activity is still there', 'deleteTripActivity', 'a', false],
  ['an advisor was asked for', 'requestAdvisor', 'a', true],
] as const)('without a response, the trip tells that %s', async (_, name, heldId, isDone) => {
  const activity = { id: heldId, title: 'Dinner', activityType: 'RESTAURANT', location: { name: 'Canal & Fig' } };
  const item = { id: heldId, type: 'ACTIVITY', datetime: '2027-03-03T18:00:00Z', activity };
  const days = { departureDate: '2027-03-03', returnDate: '2027-03-04' };
  const trip = { id: 't', ...days, managedBy: 'ADVISOR', itinerary: { items: [item] } };
  const lose = jest.fn().mockRejectedValue({ code: 'ERR_NETWORK' });
  const fetcher = { get: async () => ({ data: { trips: [trip] } }), put: lose, delete: lose, post: lose };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const change = tripsApi.endpoints[name].initiate({ tripId: 't', activityId: 'a', ...DINNER });
  const answer = (await dispatch(change as never)) as object;
  expect('error' in answer).toBe(!isDone);
});

test('the itinerary shows a changed activity, and no removed one, also when the trips can’t be read again', async () => {
  const toItem = (id: string) => {
    const activity = { id, title: 'Lunch', location: { name: 'Osteria Lina', address: '8 Hawley Avenue' } };
    return { id, type: 'ACTIVITY', datetime: '2027-03-03T12:00:00Z', activity };
  };
  const items = ['removed', 'moved', 'kept'].map(toItem);
  const trip = { id: 't', departureDate: '2027-03-03', returnDate: '2027-03-04', itinerary: { items } };
  const get = jest.fn().mockRejectedValue({ code: 'ERR_NETWORK' });
  get.mockResolvedValueOnce({ data: { trips: [trip] } });
  const fetcher = { get, put: async () => ({}), delete: async () => ({}) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  await dispatch(getTrips.initiate());
  const { deleteTripActivity, updateTripActivity } = tripsApi.endpoints;
  await dispatch(deleteTripActivity.initiate({ tripId: 't', activityId: 'removed' }));
  await dispatch(updateTripActivity.initiate({ tripId: 't', activityId: 'moved', ...DINNER }));
  await dispatch(reloadTrips());
  const [moved, kept, ...others] = getTrips.select()(getState()).data?.trips[0]?.itinerary?.items ?? [];
  expect(moved && isActivityAsRequested(moved, { tripId: 't', ...DINNER })).toBe(true);
  expect(moved?.activity?.location?.address).toBeUndefined();
  expect([kept, ...others]).toEqual([toItem('kept')]);
});

test('a member without trips may get null in place of the list', async () => {
  const get = jest.fn().mockResolvedValue({ data: { trips: null } });
  const { dispatch } = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  expect(await dispatch(getTrips.initiate()).unwrap()).toMatchObject({ trips: [] });
});

test('a booking or an entry that can’t be read costs only itself, and one without a time keeps its place', async () => {
  const entry = { type: 'ACTIVITY', activity: { id: 'a', title: 'Picnic' } };
  const ride = { bookingId: 'r', scheduledPickupTime: '2027-03-03T12:00:00Z' };
  const trip = {
    id: 'rome',
    departureDate: '2027-03-03',
    returnDate: '2027-03-03T00:00:00.000Z',
    flightBookings: [
      { id: 'f', status: 'CONFIRMED', slices: [{ origin: 'JFK', segments: null }] },
      { status: 'CONFIRMED' },
    ],
    blacklaneBookings: [
      { ...ride, pickupLocation: null },
      { ...ride, pickupLocation: { airportIata: 'FCO' } },
    ],
    hotelRecommendations: [{ id: 'h', state: 'USER_REVIEW' }],
    itinerary: {
      items: [
        { ...entry, id: '1', datetime: null },
        { ...entry, id: '2', activity: {} },
      ],
    },
  };
  const get = jest.fn().mockResolvedValue({ data: { trips: [trip] } });
  const { dispatch } = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const [read] = (await dispatch(getTrips.initiate()).unwrap()).trips;
  expect(read?.returnDate).toBe('2027-03-03');
  expect(read).toMatchObject({ flightBookings: [{ id: 'f' }], blacklaneBookings: [ride], hotelRecommendations: [] });
  expect(read?.flightBookings?.[0]).not.toHaveProperty('slices');
  expect(groupItemsByDay(getPlannedItems(read ?? {}), read)).toMatchObject([{ items: [{ id: 'r' }, { id: '1' }] }]);
});

test('an activity without a title goes by its place, or by its kind', async () => {
  const items = [
    { id: 'a', title: null, activityType: 'SIGHTSEEING', location: { name: 'Borghese Gallery' } },
    { id: 'b', title: '', activityType: 'RESTAURANT' },
  ].map((activity) => ({ id: activity.id, type: 'ACTIVITY', activity }));
  const trip = { id: 'rome', departureDate: '2027-03-03', returnDate: '2027-03-04', itinerary: { items } };
  const fetcher = { get: async () => ({ data: { trips: [trip] } }) };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const [read] = (await dispatch(getTrips.initiate()).unwrap()).trips;
  expect(read?.itinerary?.items?.map((item) => item.activity?.title)).toEqual(['Borghese Gallery', 'Dining']);
});

test('an idea stays in the proposal and in the chat when its price is missing', async () => {
  const days = { departureDate: '2027-03-03', returnDate: '2027-03-04' };
  const stayDetails = { checkInDate: '2027-03-03', checkOutDate: '2027-03-04' };
  const toIdea = (id: string, rooms: object[]) => ({
    id,
    quoteDetails: { hotelDetails: { name: 'Canal & Sand', rooms }, stayDetails },
  });
  const hotelRecommendations = [toIdea('a', [{}]), toIdea('b', [{ rates: [{ id: 'r' }] }])];
  const messages = hotelRecommendations.map(({ id, ...message }) => ({
    messageId: id,
    messageType: 'HOTEL_RECOMMENDATION',
    message,
  }));
  const answer = { messages, trips: [{ id: 't', ...days, hotelRecommendations }] };
  const fetcher = { get: async () => ({ data: answer }) };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const { trips } = await dispatch(getTrips.initiate()).unwrap();
  const chat = await dispatch(getTripChatHistory.initiate({ tripId: 't', pageSize: 9 })).unwrap();
  const inChat = chat.messages.map(({ message }) => message as HotelRecommendation);
  for (const ideas of [trips[0]?.hotelRecommendations, inChat]) {
    expect(ideas?.map(({ quoteDetails }) => quoteDetails.hotelDetails.rooms?.[0]?.rates)).toEqual([
      [],
      [{ id: 'r', priceDetails: { usdAmounts: {} } }],
    ]);
  }
});

test('a trip that can’t be read isn’t taken for one that is gone', async () => {
  const days = { departureDate: '2027-03-03', returnDate: '2027-03-04' };
  const answer = { trips: [{ id: 't', ...days }, { id: 'u' }] };
  const fetcher = { get: async () => ({ data: answer }) };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const read = async () => lacksTrips(await dispatch(getTrips.initiate(undefined, { forceRefetch: true })).unwrap());
  expect(await read()).toBe(true);
  answer.trips.pop();
  expect(await read()).toBe(false);
});
