import { fireEvent, render, screen } from '@testing-library/react';
import { Accordion } from './Accordion';
import { Pill } from './Pill';
import { TextButton } from './TextButton';
import ZelkMenu from './ZelkMenu';

test('a menu marks the chosen row by the text of its id and hands over the named field', () => {
  const choose = jest.fn();
  const tell = jest.fn();
  const actions = [
    { id: 7, title: 'Nearest', sort: 'distance' },
    { id: 8, title: 'Most points', sort: 3 },
    { id: 9, title: 'Newest', sort: {} },
    { id: 10, title: 'Closed', sort: 'closed', disabled: true },
  ];
  const selected = { id: '7' } as unknown as (typeof actions)[number];
  render(
    <ZelkMenu
      actions={actions}
      selectedItem={selected}
      setSelectedItem={choose}
      onPressAction={tell}
      onPressKey="sort"
      selectionIndicator="radio"
    />,
  );
  const rows = screen.getAllByRole('radio');
  expect(rows.map((row) => row.getAttribute('aria-checked'))).toEqual(['true', 'false', 'false', 'false']);
  for (const row of rows) fireEvent.click(row);
  expect(choose.mock.calls.flat()).toEqual(actions.slice(0, 3));
  expect(tell.mock.calls.flat()).toEqual(['distance', '3']);
});

test('a button that loads shows neither text nor icon', () => {
  render(<TextButton text="Continue" icon={<i>icon</i>} isLoading onPress={() => {}} />);
  expect(screen.getByRole('button', { name: 'Continue' }).textContent).toBe('');
});

test('a pill without text gives its trailing element no margin', () => {
  const { rerender } = render(<Pill rightElement={<i>x</i>} />);
  const margin = () => getComputedStyle(screen.getByText('x').parentElement as HTMLElement).marginLeft;
  expect(margin()).toBe('0px');
  rerender(<Pill text="Filter" rightElement={<i>x</i>} />);
  expect(margin()).toBe('6px');
});

test('an accordion opens and closes in place', () => {
  render(<Accordion items={[{ title: 'Is there a fee?', content: 'Not from a bank account.' }]} />);
  const row = screen.getByRole('button', { name: 'Is there a fee?' });
  expect(screen.queryByText('Not from a bank account.')).toBeNull();
  fireEvent.click(row);
  expect(row.getAttribute('aria-expanded')).toBe('true');
  expect(screen.getByText('Not from a bank account.')).toBeTruthy();
});
