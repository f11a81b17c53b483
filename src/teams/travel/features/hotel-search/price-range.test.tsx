import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import type { PriceRange } from './filters';
import { PriceRangeFilter } from './parts/HotelSearchFilters';

let range: PriceRange = {};
function Filter() {
  const [value, setValue] = useState<PriceRange>({ min: 0, max: Number.POSITIVE_INFINITY });
  range = value;
  return <PriceRangeFilter label="Price per night" value={value} onChange={setValue} />;
}

test('a price that is typed with cents stays that price', () => {
  render(<Filter />);
  const field = screen.getByLabelText('Maximum') as HTMLInputElement;
  for (const letter of '212.50') fireEvent.change(field, { target: { value: field.value + letter } });
  expect([field.value, range]).toEqual(['$212.50', { min: 0, max: 213 }]);
  fireEvent.change(field, { target: { value: '' } });
  expect([field.value, range]).toEqual(['', { min: 0, max: Number.POSITIVE_INFINITY }]);
});
