import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate } from '@core/services/navigation/navigation-ref';
import { act } from '@testing-library/react';
import type { Ref } from 'react';
import BuyAHomeTab from './BuyAHomeTab';

jest.mock('./use-home-search', () => ({
  ...jest.requireActual('./use-home-search'),
  useRowOfHomes: () => ({ homes: [] }),
  useSearchPreferences: () => ({
    currentData: { profile: {}, area: { label: 'New York, NY' }, preferences: { maxPaymentAmount: 4500 } },
  }),
}));
const mockOpen = jest.fn();
jest.mock('./tour/ScheduleTourSheet', () => ({
  ScheduleTourSheet({ ref }: { ref: Ref<object> }) {
    require('react').useImperativeHandle(ref, () => ({ present: mockOpen }));
    return null;
  },
}));

test('a link to the agents opens their form each time it is followed', async () => {
  const get = async () => Promise.reject(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { RentHome: BuyAHomeTab });
  for (const times of [1, 2]) {
    await act(async () => navigate('RentHome', { autoOpenAgentTour: true }));
    expect(mockOpen).toHaveBeenCalledTimes(times);
  }
});
