/*
 * Checks what Avatar and AlertDot put in the DOM: the label and letters after a failed picture,
 * the limit on fallback length, and how a dot is colored or left out.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { AlertDot } from './AlertDot';
import { Avatar } from './Avatar';

test('an avatar turns to its letters when the picture fails, until it is given another', () => {
  const { container, rerender } = render(<Avatar src="https://pictures.test/ada.jpg" fallback="AM" testID="avatar" />);
  const frame = screen.getByTestId('avatar');
  expect(frame.getAttribute('aria-label')).toBe('Avatar image');
  fireEvent.error(container.querySelector('img') as HTMLElement);
  expect(frame.getAttribute('aria-label')).toBe('Avatar AM');
  expect(frame.textContent).toBe('AM');
  rerender(<Avatar src="https://pictures.test/ada-2.jpg" fallback="AM" testID="avatar" />);
  expect(frame.getAttribute('aria-label')).toBe('Avatar image');
});

test('more than three letters are a mistake of the caller', () => {
  // React logs an error thrown while rendering, so the console is silenced for the expected throw.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Avatar fallback="ADAM" />)).toThrow('Fallback must be at most 3 characters long');
  // The initials of "🎂 Birthday guests 🎉".
  render(<Avatar fallback="🎂🎉" />);
  // Each emoji takes two UTF-16 units, so the string's length is 4. It passes because characters
  // are counted, not units.
  expect(screen.getByText('🎂🎉')).toBeTruthy();
  jest.restoreAllMocks();
});

test('a dot takes a token or a color, and no room when there is nothing new', () => {
  const { container, rerender } = render(<AlertDot color="#2447F0" />);
  // Hex 24, 47 and F0 are 36, 71 and 240, the form in which the DOM gives the color back.
  expect(container.querySelector('[style*="36, 71, 240"]')).not.toBeNull();
  rerender(<AlertDot isEnabled={false} />);
  expect(container.childElementCount).toBe(0);
});
