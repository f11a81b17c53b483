import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import { Provider } from 'react-redux';
import YourTripsScreen from './YourTripsScreen';

jest.mock('../parts/NoTrips', () => ({ NoTrips: () => <input aria-label="Where to" /> }));

test('the form for a first trip keeps what was typed while the list loads again', async () => {
  const get = jest.fn<Promise<object>, []>().mockResolvedValueOnce({ data: { trips: [] } });
  get.mockReturnValue(new Promise(() => {}));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <YourTripsScreen />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.change(await screen.findByLabelText('Where to'), { target: { value: 'Rome' } });
  await act(async () => void store.dispatch(tripsApi.util.invalidateTags([ZelkApiSliceTags.TRIPS])));
  expect(get).toHaveBeenCalledTimes(2);
  expect(screen.getByLabelText<HTMLInputElement>('Where to').value).toBe('Rome');
});
