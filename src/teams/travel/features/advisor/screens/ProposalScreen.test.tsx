import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import ProposalScreen from './ProposalScreen';

test('a city whose ideas are all booked or reserved isn’t marked as one where nothing is accepted', async () => {
  const dinner = { id: 'dinner', state: 'USER_REVIEW', activityDetails: { title: 'Dinner' } };
  const item = { id: 'item', type: 'ACTIVITY', status: 'RECOMMENDED', datetime: '2031-03-08T19:30:00' };
  const trip = {
    id: 'italy',
    status: 'ACTIVE',
    departureDate: '2031-03-05',
    returnDate: '2031-03-12',
    segments: ['Rome', 'Florence', 'Venice'].map((title, sortOrder) => ({ id: title, title, sortOrder })),
    activityRecommendations: [dinner],
    itinerary: { items: [{ ...item, segmentId: 'Florence', activityRecommendation: dinner }] },
  };
  const fetcher = { get: async () => ({ data: { trips: [trip] } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { TripProposal: <ProposalScreen route={{ params: { tripId: 'italy' } } as never} /> });
  fireEvent.click(await screen.findByRole('tab', { name: 'Venice' }));
  const tabs = screen.getAllByRole('tab').map(({ textContent }) => textContent);
  expect(tabs).toEqual(['Rome', 'FlorenceNothing accepted', 'Venice']);
});
