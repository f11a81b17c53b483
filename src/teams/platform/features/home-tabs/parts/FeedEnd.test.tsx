/*
 * Checks that the end of the feed stays hidden until each of the three requests behind its upper
 * cards has been answered. Each case holds one request open, lets the others through, and looks
 * for “View status” before and after the release.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import FeedEnd from './FeedEnd';

jest.mock('@app/teams/member-rewards/features/placements/widgets/PlxPlacementWidgets', () => ({
  __esModule: true,
  default: () => <button type="button">View status</button>,
}));

test.each([
  ['the member day', '/public/vellora/period'],
  ['the card offer', '/marketplace/screens/'],
  ['the members’ circle', '/ambrel/membership'],
])('“View status” comes together with %s, which stands above it', async (_, awaited) => {
  // The promise's executor runs at once, so this already holds the real resolve function when the
  // first request arrives.
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const get = jest.fn(async ({ url }: { url: string }) => {
    if (url.startsWith(awaited)) await answered;
    // Empty placements and no membership are enough to end the loading.
    return { data: url.endsWith('placements') ? { placements: [] } : { isAmbrel: false } };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <FeedEnd />
      </NavigationContainer>
    </Provider>,
  );
  // All three requests must be out first, or the missing button could merely mean that nothing had
  // started.
  await waitFor(() => expect(get).toHaveBeenCalledTimes(3));
  // The others have been answered by then.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByRole('button', { name: 'View status' })).toBeNull();
  answer();
  await screen.findByRole('button', { name: 'View status' });
});
