/*
 * Runs planTrip in an app store whose fetcher is faked so that each post fails. The trips that the
 * fake returns then decide the outcome: a trip that covers the plan turns the failure into
 * success, unless it was already known before.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { type TripPlan, tripPlannerApi } from './requests';

const days = { departureDate: '2027-03-03', returnDate: '2027-03-08' };
const travelers = { numAdults: 2, childrenAges: [] };
const plan: TripPlan = { origin: 'JFK', destination: 'city-rome', ...days, travelers, managedBy: 'MEMBER' };

// The second trip lasts from March 1 to 8 and so covers the plan's March 3 to 8; its advisor is no
// obstacle, because a plan managed by the member accepts either manager. The third goes elsewhere,
// so the error stays.
test.each([
  ['was created', {}, { data: { tripId: 't' } }],
  ['joined a longer trip', { departureDate: '2027-03-01', managedBy: 'ADVISOR' }, { data: { tripId: 't' } }],
  ['wasn’t created', { destination: { searchId: 'city-paris' } }, { error: expect.anything() }],
])('without a response to a plan, the trips tell that it %s', async (_, differences, answer) => {
  const destination = { searchId: 'city-rome' };
  const trip = { id: 't', ...days, managedBy: 'MEMBER', destination, ...differences };
  const fetcher = {
    get: async () => ({ data: { trips: [trip] } }),
    post: jest.fn().mockRejectedValue({ code: 'ERR_NETWORK' }),
  };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  expect(await dispatch(tripPlannerApi.endpoints.planTrip.initiate(plan))).toMatchObject(answer);
});

test('a trip that the member plans again for more travelers doesn’t count as changed when the service fails', async () => {
  // Matches the plan in place and days, but has 1 adult where the plan has 2.
  const trip = { id: 't', ...days, destination: { searchId: 'city-rome' }, travelers: { numAdults: 1 } };
  const fetcher = {
    get: async () => ({ data: { trips: [trip] } }),
    post: jest.fn().mockRejectedValue({ response: { status: 503 } }),
  };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  // Puts the trip into the store before planning. Without this step it would look newly created,
  // and the failure would count as success.
  await dispatch(tripPlannerApi.endpoints.getTrips.initiate());
  const { error } = await dispatch(tripPlannerApi.endpoints.planTrip.initiate(plan));
  expect(error).toBeDefined();
});
