import { createStack } from '@app/navigation/create-stack';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { HomeListing } from '../types';
import { HomeCard } from './HomeCard';

const home = { listingId: 'loft', street: '12 Mill Street', city: 'Brooklyn', listingActive: true } as HomeListing;
const Homes = () => <HomeCard home={home} width={300} isPreview trackingId="saved" />;
const Stack = createStack();

test('a double tap opens a home once', async () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  const store = createAppStore({ fetcher: { get: async () => ({}) }, handleError() {} } as unknown as ThunkExtra);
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
  const card = await screen.findByRole('link', { name: /12 Mill Street/ });
  fireEvent.click(card);
  fireEvent.click(card);
  expect(navigation.getRootState()?.routes.map(({ name }) => name)).toEqual(['SavedHomes', 'HomeDetails']);
});
