import { setAuthTokens } from '@core/features/auth/state';
import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ContentClient } from '@core/services/content/content-client';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MemberBenefits } from './MemberBenefits';

test('a member whose benefits couldn’t be loaded can ask for them again', async () => {
  const content = jest.spyOn(ContentClient.prototype, 'request');
  content.mockResolvedValue({ error: { fetchError: { name: 'TypeError', message: 'offline' } } });
  const get = async () => ({ data: { availablePoints: 500, currentTierName: 'Blue Tier' } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <MemberBenefits />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText('We couldn’t load your benefits');

  const benefits = [{ id: 'rent', benefitName: 'Points on rent' }];
  content.mockResolvedValue({
    data: { allStatusLevels: initialStatusLevels.map((level) => ({ ...level, benefits })) },
  });
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText('Points on rent');
});
