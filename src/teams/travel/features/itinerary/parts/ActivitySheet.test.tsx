import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { TripActivitySheetProvider, useTripActivitySheet } from './ActivitySheet';

function AddButton() {
  const { addActivity } = useTripActivitySheet();
  return (
    <button type="button" onClick={() => addActivity('2026-05-04')}>
      Add
    </button>
  );
}

const goBack = () => act(async () => void fireEvent.keyDown(document.body, { key: 'Escape' }));

test('Back asks before it throws away what was typed, and closes an untouched sheet', async () => {
  render(
    <GestureHandlerRootView>
      <Provider store={createAppStore({ handleError() {} } as unknown as ThunkExtra)}>
        <TripActivitySheetProvider tripId="trip">
          <AddButton />
        </TripActivitySheetProvider>
      </Provider>
    </GestureHandlerRootView>,
  );
  fireEvent.click(screen.getByText('Add'));
  const name = await screen.findByRole('textbox', { name: 'Name' });
  await act(async () => void fireEvent.change(name, { target: { value: 'Dinner' } }));
  await goBack();
  expect(await screen.findByText('Discard your changes?')).toBeTruthy();
  await goBack();
  await waitFor(() => expect(screen.queryByText('Discard your changes?')).toBeNull());
  expect(name).toHaveProperty('value', 'Dinner');

  await act(async () => void fireEvent.change(name, { target: { value: '' } }));
  await goBack();
  await waitFor(() => expect(screen.queryByRole('textbox', { name: 'Name' })).toBeNull());
});
