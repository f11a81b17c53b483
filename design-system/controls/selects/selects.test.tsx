import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { ComboBox } from './ComboBox';
import { SelectTile } from './SelectTile';
import { SelectTileGroup } from './SelectTileGroup';

const data = ['One guest', 'Two guests', 'Three guests'].map((label, position) => ({
  id: String(position + 1),
  label,
  variant: 'select-check' as const,
}));

/** jsdom lays nothing out, so the page tells every element the same box. */
beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(20, 100, 350, 52));
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});
const settle = () => act(() => jest.advanceTimersByTime(600));

function PartySize() {
  const [value, setValue] = useState<string>();
  return <ComboBox label="Party size" placeholder="How many?" value={value} onValueChange={setValue} data={data} />;
}

test('a value is chosen from the list, which then closes', () => {
  render(<PartySize />);
  const field = screen.getByRole('combobox', { name: 'Party size' });
  expect(field.textContent).toBe('How many?');
  fireEvent.click(field);
  settle();
  expect(screen.getAllByRole('option').map((option) => option.textContent)).toEqual(data.map(({ label }) => label));
  fireEvent.click(screen.getByRole('option', { name: 'Two guests' }));
  settle();
  expect(screen.queryByRole('option')).toBeNull();
  expect(screen.getByRole('combobox', { name: 'Party size, Two guests' }).textContent).toBe('Two guests');
});

test('a double tap on the field opens the list; a later press beside it closes it', () => {
  render(<PartySize />);
  const pressBeside = () => {
    const layer = screen.getByRole('listbox').closest('[aria-modal]');
    fireEvent.click(layer?.querySelector('[aria-hidden]') as Element);
  };
  fireEvent.click(screen.getByRole('combobox'));
  act(() => jest.advanceTimersByTime(150));
  pressBeside();
  settle();
  pressBeside();
  settle();
  expect(screen.queryByRole('listbox')).toBeNull();
});

test('Escape closes the list and changes nothing', () => {
  render(<PartySize />);
  fireEvent.click(screen.getByRole('combobox'));
  settle();
  fireEvent.keyDown(screen.getByRole('listbox'), { key: 'Escape' });
  settle();
  expect(screen.queryByRole('listbox')).toBeNull();
  expect(screen.getByRole('combobox').textContent).toBe('How many?');
});

test('a tile in a group follows the group; without a handler the group leaves it alone', () => {
  const choose = jest.fn();
  const tiles = [
    <SelectTile key="a" value="a" title="Window" />,
    <SelectTile key="b" value="b" title="Bar" isSelected />,
  ];
  const checked = () => screen.getAllByRole('radio').map((tile) => tile.getAttribute('aria-checked'));
  const { rerender } = render(
    <SelectTileGroup value="a" onValueChange={choose}>
      {tiles}
    </SelectTileGroup>,
  );
  expect(checked()).toEqual(['true', 'false']);
  fireEvent.click(screen.getByRole('radio', { name: 'Bar' }));
  expect(choose).toHaveBeenCalledWith('b');
  rerender(<SelectTileGroup value="a">{tiles}</SelectTileGroup>);
  expect(checked()).toEqual(['false', 'true']);
});
