import { fireEvent, render, screen } from '@testing-library/react';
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
