import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import { getItineraryItemRecommendationState } from '@travel/trips/recommendations-groups';
import { getRecommendationsSummary } from '@travel/trips/recommendations-proposal';
import { useGetTripsQuery } from '@travel/trips/requests';
import type { ItineraryItem } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useReview } from './use-review';

jest.mock('@core/services/errors/use-error-handler', () => ({ useErrorHandler: () => ({ handleError: jest.fn() }) }));

const days = { departureDate: '2027-03-03', returnDate: '2027-03-04' };
const stayDetails = { checkInDate: '2027-03-03', checkOutDate: '2027-03-04' };
const stay = (id: string) => ({
  id,
  state: 'USER_REVIEW',
  quoteDetails: { hotelDetails: { name: 'Canal & Sand' }, stayDetails },
});
const activity = (id: string) => ({ id, state: 'USER_REVIEW', activityDetails: { id: `place-${id}` } });
const planned = { status: 'RECOMMENDED', datetime: '' };
const trip = {
  id: 'rome',
  ...days,
  hotelRecommendations: [stay('1'), stay('2')],
  activityRecommendations: [activity('1')],
  itinerary: {
    items: [
      { ...planned, id: 'stay', type: 'HOTEL', hotelRecommendation: stay('1') },
      { ...planned, id: 'other stay', type: 'HOTEL', hotelRecommendation: stay('2') },
      { ...planned, id: 'activity', type: 'ACTIVITY', activityRecommendation: activity('1') },
    ],
  },
};

test.each(['stay', 'activity'])('an accepted %s shows as accepted when the trips fail to load again', async (id) => {
  const get = jest.fn().mockResolvedValueOnce({ data: { trips: [trip] } });
  get.mockRejectedValue({ status: 500 });
  const fetcher = { get, post: async () => ({ data: null }) };
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => ({ trips: useGetTripsQuery().data?.trips, ...useReview('rome') }), { wrapper });
  await waitFor(() => expect(result.current.trips).toHaveLength(1));

  const items = () => result.current.trips?.[0]?.itinerary?.items ?? [];
  const chosen = items().find((item) => item.id === id) as ItineraryItem;
  expect(await act(() => result.current.review(chosen, 'USER_ACCEPTED'))).toBe(true);
  const accepted = items().filter((item) => getItineraryItemRecommendationState(item) === 'USER_ACCEPTED');
  expect(accepted.map((item) => item.id)).toEqual([id]);
  expect(getRecommendationsSummary(result.current.trips?.[0]).approvedCount).toBe(1);
});
