import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { Trip } from '@travel/trips/types';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { HotelsTab } from './BookingTabs';

const mockNavigateTo = jest.fn();
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));

const TRIP = {
  id: 'rome',
  departureDate: '2999-03-03',
  returnDate: '2999-03-10',
  destination: { name: 'Rome', searchId: 'city-rom' },
  travelers: { numAdults: 2, childrenAges: [] },
} as unknown as Trip;

test('a search from a trip that the member comes back to starts as they left it', async () => {
  const store = createAppStore({
    fetcher: { get: async () => ({ data: {} }) },
    handleError() {},
  } as unknown as ThunkExtra);
  render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <ThemeProvider>
          <HotelsTab trip={TRIP} />
        </ThemeProvider>
      </Provider>
    </GestureHandlerRootView>,
  );
  const press = async (name: string | RegExp) => {
    const button = await screen.findByRole('button', { name });
    await act(async () => void fireEvent.click(button));
  };
  await press('Find a hotel');
  await press(/2 adults/);
  const [, addAdult] = await screen.findAllByRole('button', { name: 'Increment' });
  await act(async () => void fireEvent.click(addAdult as HTMLElement));
  await press('Done');
  await press('Search hotels');
  expect(mockNavigateTo).toHaveBeenCalledWith('HotelSearch', expect.objectContaining({ numGuestAdults: 3 }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Search hotels' })).toBeNull());
  await press('Find a hotel');
  expect(await screen.findByRole('button', { name: /3 adults/ })).toBeTruthy();
});
