import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { View } from 'react-native';
import { useCoverFocus } from './use-cover-focus';

function Cover({ onClose }: { onClose: () => void }) {
  return (
    <View ref={useCoverFocus(true)} tabIndex={-1} testID="cover">
      <button type="button" onClick={onClose}>
        Back
      </button>
    </View>
  );
}

function Chat() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <View aria-hidden={isOpen || undefined}>
        <button type="button" onClick={() => setIsOpen(true)}>
          History
        </button>
      </View>
      {isOpen && <Cover onClose={() => setIsOpen(false)} />}
    </>
  );
}

test('the reader goes to what covers the chat, and back to what opened it', () => {
  render(<Chat />);
  const opener = screen.getByRole('button', { name: 'History' });
  opener.focus();
  fireEvent.click(opener);
  expect(document.activeElement).toBe(screen.getByTestId('cover'));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect(document.activeElement).toBe(opener);
});

test('a screen above the chat can open its sheets, which are drawn outside what covers the chat', () => {
  let isFocused = true;
  const redraws = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_: string, redraw: () => void) => {
      redraws.add(redraw);
      return () => redraws.delete(redraw);
    },
  };
  render(
    <>
      <NavigationContext value={navigation as never}>
        <Cover onClose={() => {}} />
      </NavigationContext>
      <View testID="sheets" />
    </>,
  );
  const isInReach = () => !screen.getByTestId('sheets').closest('[inert]');
  expect(isInReach()).toBe(false);
  isFocused = false;
  act(() => {
    for (const redraw of redraws) redraw();
  });
  expect(isInReach()).toBe(true);
});
