import { act, fireEvent, render, screen } from '@testing-library/react';
import { ButtonSegmented } from './ButtonSegmented';
import { ButtonSwitch } from './ButtonSwitch';
import { switchThumb } from './switch-thumb';

const options = [
  { id: 'cards', icon: 'credit-card-fill', accessibilityLabel: 'Cards' },
  { id: 'accounts', icon: 'bank-fill', accessibilityLabel: 'Accounts' },
];

test('a switch reports every press, also on what is chosen already, unless it is disabled', () => {
  const toggle = jest.fn();
  const { rerender } = render(<ButtonSwitch buttonSwitchOptions={options} selected="cards" onToggle={toggle} />);
  const [cards, accounts] = screen.getAllByRole('tab');
  expect(cards?.getAttribute('aria-selected')).toBe('true');
  for (const tab of [cards, accounts]) fireEvent.click(tab as HTMLElement);
  expect(toggle.mock.calls.flat()).toEqual(['cards', 'accounts']);
  rerender(<ButtonSwitch buttonSwitchOptions={options} selected="cards" onToggle={toggle} isDisabled />);
  fireEvent.click(accounts as HTMLElement);
  expect(toggle).toHaveBeenCalledTimes(2);
});

test('segments are reached by arrows and chosen by press', () => {
  const choose = jest.fn();
  render(
    <ButtonSegmented
      choices={3}
      position={0}
      onPositionChange={choose}
      segmentContent={['6 months', '12 months', '18 months']}
      accessibilityLabel="Lease term"
    />,
  );
  const [first, second, third] = screen.getAllByRole('radio') as HTMLElement[];
  act(() => first?.focus());
  fireEvent.keyDown(first as HTMLElement, { key: 'ArrowRight' });
  expect(document.activeElement).toBe(second);
  fireEvent.keyDown(second as HTMLElement, { key: 'End' });
  expect(document.activeElement).toBe(third);
  fireEvent.click(third as HTMLElement);
  expect(choose).toHaveBeenCalledWith(2);
});

test('from a tab, up and down scroll the page, and only left and right lead to its neighbors', () => {
  render(<ButtonSwitch buttonSwitchOptions={options} selected="cards" />);
  const [first, second] = screen.getAllByRole('tab') as HTMLElement[];
  act(() => first?.focus());
  expect(fireEvent.keyDown(first as HTMLElement, { key: 'ArrowDown' })).toBe(true);
  expect(document.activeElement).toBe(first);
  fireEvent.keyDown(first as HTMLElement, { key: 'ArrowRight' });
  expect(document.activeElement).toBe(second);
});

const shape = { inset: 3, trackHeight: 44, baseWidth: 50, menuWidth: 70, opacity: 1, first: {}, second: {} };

test.each([
  ['nothing chosen', { progress: -1 }, { opacity: 0, width: 0, height: 0 }],
  ['rests at the first', { progress: 0.2 }, { left: 3, width: 47, height: 38 }],
  ['half way', { progress: 0.5 }, { left: 26.5, width: 47 }],
  ['rests at the second', { progress: 0.8 }, { left: 50, width: 47 }],
  ['a chosen option with a menu is wider', { progress: 0, first: { hasMenu: true } }, { left: 3, width: 67 }],
  ['measured widths win', { progress: 1, firstWidth: 90, secondWidth: 110 }, { left: 90, width: 107 }],
])('the thumb: %s', (_, input, look) => {
  expect(switchThumb({ ...shape, ...input })).toMatchObject(look);
});
