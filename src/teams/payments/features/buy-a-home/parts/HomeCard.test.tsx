import { createStack } from '@app/navigation/create-stack';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { HomeListing } from '../types';
import { HomeCard } from './HomeCard';

const home = { listingId: 'loft', street: '12 Mill Street', city: 'Brooklyn', listingActive: true } as HomeListing;
const Homes = () => <HomeCard home={home} width={300} isPreview trackingId="saved" />;
const Stack = createStack();

function show(fetcher: object) {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            <Stack.Screen name="SavedHomes" component={Homes} />
            <Stack.Screen name="HomeDetails" component={() => null} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  return navigation;
}

test('a double tap opens a home once', async () => {
  const navigation = show({ get: async () => ({}) });
  const card = await screen.findByRole('link', { name: /12 Mill Street/ });
  fireEvent.click(card);
  fireEvent.click(card);
  expect(navigation.getRootState()?.routes.map(({ name }) => name)).toEqual(['SavedHomes', 'HomeDetails']);
});

test('a home that is saved and unsaved at once ends as unsaved, however slow the first request is', async () => {
  const held: (() => void)[] = [];
  let isSaved = false;
  const change = (value: boolean) => () =>
    new Promise((resolve) => {
      held.push(() => {
        isSaved = value;
        resolve({});
      });
    });
  show({
    get: async () => ({ data: { homes: isSaved ? [home] : [] } }),
    put: change(true),
    delete: change(false),
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Save 12 Mill Street' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Unsave 12 Mill Street' }));
  await screen.findByRole('button', { name: 'Save 12 Mill Street' });
  // The latest request that is on its way is answered first.
  await waitFor(() => expect(held).not.toHaveLength(0));
  while (held.length > 0) {
    await act(async () => held.pop()?.());
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    // Nor is it shown as saved in between.
    screen.getByRole('button', { name: 'Save 12 Mill Street' });
  }
  expect(isSaved).toBe(false);
});
