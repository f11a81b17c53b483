import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { ExperienceDetailContent } from './ExperienceDetailContent';

test('a waitlist that is closed says so', async () => {
  const supper = { id: 'supper', title: 'Supper', occurrences: [], quantities: {}, merchant: {}, images: [] };
  const get = async ({ url }: FetcherRequest) => ({ data: url === '/experiences/supper' ? supper : {} });
  const message = 'The waitlist is full.';
  const post = () => Promise.reject({ status: 409, code: 'FULL', message, humanReadableMessage: true });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const leave = () => {};
  renderScreen(store, {
    Page: <ExperienceDetailContent experienceId="supper" onNavigateBack={leave} onNavigateToCheckout={leave} />,
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Notify me' }));
  await waitFor(() => expect(presentedToasts().map(({ text }) => text)).toEqual([message]));
});
