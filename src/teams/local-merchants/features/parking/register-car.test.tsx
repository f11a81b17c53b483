import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { SheetHandle } from '@kit/sheets/core/types';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import ParkingProfileSection from './ParkingProfileSection';
import { RegisterCarSheet } from './parts/RegisterCarSheet';

test('a plate stays while the sheet is closed, until its car is registered', async () => {
  const fetcher = { get: async () => ({ data: {} }), post: async () => ({ data: {} }) };
  const sheet = createRef<Pick<SheetHandle, 'open'>>();
  render(
    <GestureHandlerRootView>
      <Provider store={createAppStore({ fetcher } as unknown as ThunkExtra)}>
        <RegisterCarSheet ref={sheet} />
      </Provider>
    </GestureHandlerRootView>,
  );
  const plate = () => screen.queryByLabelText<HTMLInputElement>('License plate');
  async function reopen() {
    await waitFor(() => expect(plate()).toBeNull());
    act(() => sheet.current?.open());
    return waitFor(() => plate() as HTMLInputElement);
  }
  fireEvent.change(await reopen(), { target: { value: 'LAKE12' } });
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect((await reopen()).value).toBe('LAKE12');

  fireEvent.click(screen.getByRole('combobox'));
  fireEvent.click(await screen.findByRole('option', { name: 'Illinois' }));
  fireEvent.click(screen.getByRole('button', { name: 'Register car' }));
  const field = await reopen();
  expect(field.value).toBe('');
  fireEvent.change(field, { target: { value: 'A' } });
  await act(async () => {});
  expect(screen.queryByText('Enter the letters and numbers on your plate')).toBeNull();
});

test('the way to nearby parking comes together with the account, whose buttons would take its place', async () => {
  let answer = (_response: object) => {};
  const get = () => new Promise((resolve) => (answer = resolve));
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <NavigationContainer>
          <ParkingProfileSection />
        </NavigationContainer>
      </Provider>
    </GestureHandlerRootView>,
  );
  await act(async () => {});
  expect(screen.queryByText('Find nearby parking')).toBeNull();
  answer({ data: { accounts: [] } });
  await screen.findByText('Find nearby parking');
  screen.getByRole('button', { name: 'Register car' });
});
