import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import type { ActivityRecommendation, HotelRecommendation } from '@travel/trips/recommendations';
import type { ItineraryItem, RecommendationReviewState, Trip } from '@travel/trips/types';
import { AdvisorTab } from './AdvisorTab';

const dinner = (id: string, state: RecommendationReviewState) =>
  ({ id, state, activityDetails: { title: 'Dinner' } }) as ActivityRecommendation;

const hotel = {
  id: 'hotel',
  state: 'USER_ACCEPTED',
  quoteDetails: {
    stayDetails: { checkInDate: '2031-03-05', checkOutDate: '2031-03-09' },
    hotelDetails: { name: 'Hotel', rooms: [{ rates: [{ priceDetails: { usdAmounts: { total: 300 } } }] }] },
  },
} as unknown as HotelRecommendation;
const otherHotel: HotelRecommendation = { ...hotel, id: 'other', state: 'USER_REVIEW' };

const toItem = ({ id }: { id: string }, fields: Partial<ItineraryItem>) =>
  ({ id, status: 'RECOMMENDED', datetime: '2031-03-06T19:30:00', ...fields }) as ItineraryItem;

test.each([
  ['a dinner', [], 'USER_REVIEW', '1 idea accepted so far', '1 idea to review'],
  ['both dinners', [], 'USER_ACCEPTED', '2 ideas accepted so far', /every choice. Your advisor can reserve/],
  ['a hotel as well', [otherHotel, hotel], 'USER_ACCEPTED', '$300.00 accepted so far', /every choice. Book/],
  ['the dinners, but neither hotel', [otherHotel], 'USER_ACCEPTED', '2 ideas accepted so far', '1 idea to review'],
] as const)('a proposal says how far a member is who has accepted %s', async (_, hotels, state, heading, next) => {
  const dinners = [dinner('first', 'USER_ACCEPTED'), dinner('second', state)];
  const trip = {
    id: 'rome',
    managedBy: 'ADVISOR',
    hotelRecommendations: [...hotels],
    activityRecommendations: dinners,
    itinerary: {
      items: [
        ...hotels.map((one) => toItem(one, { type: 'HOTEL', hotelRecommendation: one })),
        ...dinners.map((one) => toItem(one, { type: 'ACTIVITY', activityRecommendation: one })),
      ],
    },
  } as Trip;
  const fetcher = { get: async () => ({ data: { messages: [] } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Trip: <AdvisorTab trip={trip} /> });
  expect(await screen.findByText(heading)).toBeTruthy();
  expect(screen.getByText(next)).toBeTruthy();
});
