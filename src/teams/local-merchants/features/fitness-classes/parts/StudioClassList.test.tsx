import { fireEvent, render, screen } from '@testing-library/react';
import { StudioClassList } from './StudioClassList';

const ride = { zelkClassId: 'r', distanceInKm: 1.609344, instructor: { name: 'Noor' } };
const list = {
  isAuthenticated: true,
  isLoading: false,
  isError: false,
  classes: [ride],
  onRetry: jest.fn(),
  onBook: jest.fn(),
};

test.each([
  [{ isAuthenticated: false, isLoading: true, isError: true }, 'Sign in to book classes', ['Sign in']],
  [{ isError: true, classes: [] }, 'Classes could not load', ['Try again']],
  [{ classes: [] }, 'No classes available', []],
])('%j shows %s', (state, text, buttons) => {
  render(<StudioClassList {...list} {...state} />);
  screen.getByText(text);
  expect(screen.queryAllByRole('button').map(({ textContent }) => textContent)).toEqual(buttons);
  expect(screen.queryByText('Book')).toBeNull();
});

test('classes stay when reading them again fails', () => {
  render(<StudioClassList {...list} isError />);
  screen.getByText('Book');
});

test('a class is described and booked', () => {
  render(<StudioClassList {...list} neighborhood="Old Market" />);
  for (const text of ['Fitness class', 'Old Market (1.00 mi)', 'Noor']) screen.getByText(text);
  fireEvent.click(screen.getByText('Book'));
  expect(list.onBook).toHaveBeenCalledWith(ride);
});
