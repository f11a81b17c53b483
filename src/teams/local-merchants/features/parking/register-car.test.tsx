import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { SheetHandle } from '@kit/sheets/core/types';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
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
