import { render, screen } from '@testing-library/react';
import { FilterButton } from './filters';

test('a filter that a press turns on says whether it is on; one that opens a sheet says what is chosen there', () => {
  render(
    <>
      <FilterButton label="Hide basic fares" hideIcon isSelected onPress={() => {}} />
      <FilterButton label="Nonstop" isSelected onPress={() => {}} />
    </>,
  );
  expect(screen.getByRole('button', { name: 'Hide basic fares' }).getAttribute('aria-pressed')).toBe('true');
  expect(screen.getByRole('button', { name: 'Nonstop' }).hasAttribute('aria-pressed')).toBe(false);
});
