import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import DiningToolsSection from '../restaurant-search/DiningToolsSection';

jest.mock('@core/features/flags/use-feature-flags', () => ({ useFeatureFlag: () => true }));

test('dining rewards that were turned on are no longer offered, also if that can’t be read again', async () => {
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: { status: 'OPT_OUT' } })
    .mockRejectedValue(new Error('down'));
  const fetcher = { get, post: async () => ({ data: undefined }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <DiningToolsSection />
      </NavigationContainer>
    </Provider>,
  );
  // Their place is kept, so that they come in under no finger.
  expect(screen.getByRole('progressbar')).toBeTruthy();
  const turnOn = await screen.findByRole('button', { name: 'Turn on' });
  expect(screen.queryByRole('progressbar')).toBeNull();
  await act(async () => fireEvent.click(turnOn));
  expect(get).toHaveBeenCalledTimes(2);
  expect(screen.queryByText('Dining rewards are off')).toBeNull();
});
