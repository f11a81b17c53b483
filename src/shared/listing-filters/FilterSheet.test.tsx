import { fireEvent, render, screen } from '@testing-library/react';
import FilterSheet from './FilterSheet';

test('the sheet for some of the filters takes back what was changed in it, and no more', () => {
  render(
    <FilterSheet
      category="DINING"
      definitions={[{ key: 'availability.partySize', controlType: 'counter', groupKey: 'visit' }]}
      focusedGroupKeys={['visit']}
      initialFilters={{ diningFilters: { availability: { partySize: 4 } } }}
      onApply={jest.fn()}
      onClosed={jest.fn()}
    />,
  );
  const undo = () => screen.getByRole('button', { name: 'Undo changes' });
  const party = (count: number) => screen.getByRole('button', { name: `Guest count: ${count}` });
  expect(undo().getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(party(5));
  fireEvent.click(undo());
  expect(party(4).getAttribute('aria-pressed')).toBe('true');
});
