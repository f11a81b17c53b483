import { getLyftLinkingStatus } from '@core/features/rides/link-requests';
import { rideshareSelector } from '@core/features/rides/link-state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { openLyft } from './lyft-app';
import { RideshareSheet } from './RideshareSheet';
import { useOpenLyftLinking } from './use-lyft-link';

jest.mock('./lyft-app', () => ({ openLyft: jest.fn() }));
jest.mock('@core/features/user/use-user', () => ({ useUser: () => ({ phoneNumber: '+12125550177' }) }));

const LinkButton = () => (
  <button type="button" onClick={useOpenLyftLinking()}>
    Link
  </button>
);

test('an account that was linked and unlinked again in the Lyft app can be linked once more', async () => {
  let isLinked = false;
  const get = async () => ({ data: { isLinked } });
  const post = async () => ({ data: {} });
  (openLyft as jest.Mock).mockImplementation(async () => {
    isLinked = true;
  });
  const store = createAppStore({ fetcher: { get, post } } as unknown as ThunkExtra);
  render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <LinkButton />
        <RideshareSheet />
      </Provider>
    </GestureHandlerRootView>,
  );
  const press = async (name: string) => fireEvent.click(await screen.findByText(name));
  await press('Link');
  act(() => screen.getByText('Confirm & link accounts').closest('button')?.focus());
  await press('Confirm & link accounts');
  await screen.findByText('Open Lyft app');
  await waitFor(() => expect(document.activeElement?.ariaLabel).toBe('Account linking requested'));
  await press('Open Lyft app');
  await waitFor(() => expect(rideshareSelector(store.getState()).lyft.connectionStatus).toBe('LINKED'));

  isLinked = false;
  await act(() => store.dispatch(getLyftLinkingStatus()));
  await press('Link');
  await screen.findByText('Confirm & link accounts');
});
