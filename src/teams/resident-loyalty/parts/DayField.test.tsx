import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { DayField } from './DayField';

function FirstDay() {
  const [day, setDay] = useState('2099-03-10');
  return <DayField label="First day" day={day} onChange={setDay} />;
}

test('a screen reader goes on from the row once a day is chosen, since the calendar closes', () => {
  render(<FirstDay />);
  fireEvent.click(screen.getByRole('button', { name: /First day/ }));
  const day = screen.getByRole('button', { name: /March 12, 2099/ });
  act(() => day.focus());
  fireEvent.click(day);
  expect(document.activeElement?.textContent).toContain('Mar 12, 2099');
});
