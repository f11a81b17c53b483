import { fireEvent, render, screen } from '@testing-library/react';
import { globalTheme } from '../../theme/theme-object';
import { Body } from '../../typography/families';
import { Checkbox } from './Checkbox';
import { CheckboxRow } from './CheckboxRow';
import CheckboxThumbnail from './CheckboxThumbnail';
import { Toggle } from './Toggle';
import { getTrackWidth } from './toggle-metrics';
import { dragProgress, isOnAfterDrag } from './toggle-rules';

test.each([
  ['checkbox', Checkbox],
  ['switch', Toggle],
] as const)('a %s shows its owner’s value and asks for the other, by press and by space bar', (role, Control) => {
  const flip = jest.fn();
  const { rerender } = render(<Control isSelected onPress={flip} accessibilityLabel="Autopay" />);
  const control = screen.getByRole(role, { name: 'Autopay' });
  fireEvent.click(control);
  fireEvent.keyDown(control, { key: ' ' });
  expect(flip).toHaveBeenCalledTimes(2);
  expect(control.getAttribute('aria-checked')).toBe('true');
  rerender(<Control onPress={flip} isDisabled accessibilityLabel="Autopay" />);
  fireEvent.click(control);
  fireEvent.keyDown(control, { key: ' ' });
  expect(flip).toHaveBeenCalledTimes(2);
  expect(control.getAttribute('aria-checked')).toBe('false');
});

test.each([
  ['checkbox', Checkbox],
  ['switch', Toggle],
] as const)('a %s that is fixed can still be heard', (role, Control) => {
  render(<Control isSelected isDisabled accessibilityLabel="Needed to sign in" />);
  expect(screen.getByRole(role, { name: 'Needed to sign in' }).getAttribute('aria-checked')).toBe('true');
});

test.each([
  ['once where the name says all of it', 'I agree', true],
  ['where it says more', <>I agree to the terms</>, false],
])('a screen reader reads the text of a checkbox %s', (_, text, isHidden) => {
  render(
    <CheckboxRow accessibilityLabel="I agree" onPress={() => {}}>
      <Body.Sm>{text}</Body.Sm>
    </CheckboxRow>,
  );
  expect(screen.getByText(/^I agree/).closest('[aria-hidden]') !== null).toBe(isHidden);
});

test('a mark beside a thumbnail is one control', () => {
  const flip = jest.fn();
  render(<CheckboxThumbnail isSelected onPress={flip} accessibilityLabel="Bank" thumbnail={{ icon: 'bank-fill' }} />);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Bank' }));
  expect(flip).toHaveBeenCalledTimes(1);
});

test.each([
  [10, 0.75, true],
  [0, 0.5, false],
  [-30, 0, false],
  [60, 1, true],
])('a drag by %i points ends at %f', (translation, progress, isOn) => {
  expect(dragProgress(translation)).toBe(progress);
  expect(isOnAfterDrag(progress)).toBe(isOn);
});

test('only the small track has no room beside its thumb', () => {
  const widths = (['small', 'medium', 'large'] as const).map((size) => getTrackWidth(size, globalTheme.light));
  expect(widths).toEqual([40, 46, 58]);
});
