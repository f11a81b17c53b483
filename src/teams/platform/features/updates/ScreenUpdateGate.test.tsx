/*
 * Switches the blocking update on and off in the real store and checks that the covered field
 * can't be reached, yet survives.
 */
import { store } from '@app/store';
import { setMandatoryUpdateShown } from '@core/features/app-config/state';
import { act, render, screen } from '@testing-library/react';
import { TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { ScreenUpdateGate } from './ScreenUpdateGate';

test('while an update loads, the screen beneath is out of reach and keeps what was typed', () => {
  render(
    <Provider store={store}>
      <ScreenUpdateGate>
        <TextInput aria-label="Amount" defaultValue="20" />
      </ScreenUpdateGate>
    </Provider>,
  );
  const field = screen.getByLabelText('Amount');
  act(() => void store.dispatch(setMandatoryUpdateShown(true)));
  expect(field.closest('[inert]')).not.toBeNull();
  // The message must lie outside the inert part, or it would be out of reach as well.
  expect(screen.getByText('Updating Zelk').closest('[inert]')).toBeNull();
  act(() => void store.dispatch(setMandatoryUpdateShown(false)));
  // The very same node: had the gate mounted its children anew, the typed text would be gone.
  expect(screen.getByLabelText('Amount')).toBe(field);
  expect(field.closest('[inert]')).toBeNull();
});
