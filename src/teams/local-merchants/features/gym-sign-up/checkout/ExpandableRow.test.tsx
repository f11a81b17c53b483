import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { ExpandableRow } from './ExpandableRow';

function Address() {
  const [isOpen, setIsOpen] = useState(false);
  const toggle = () => setIsOpen(!isOpen);
  return (
    <ExpandableRow
      icon="house-regular"
      title="Mailing address"
      summary="48 Alder Court"
      placeholder="Needed to continue"
      isOpen={isOpen}
      onToggle={toggle}
      onSave={toggle}
    >
      {null}
    </ExpandableRow>
  );
}

test('a screen reader goes on from the row once its form is saved', () => {
  render(<Address />);
  fireEvent.click(screen.getByRole('button', { name: 'Edit mailing address' }));
  const save = screen.getByRole('button', { name: 'Save' });
  act(() => save.focus());
  fireEvent.click(save);
  expect(document.activeElement?.textContent).toContain('48 Alder Court');
});

test('a screen reader stays where it is when the form closes for another one', () => {
  render(<Address />);
  fireEvent.click(screen.getByRole('button', { name: 'Edit mailing address' }));
  fireEvent.click(screen.getByRole('button', { name: 'Cancel mailing address' }));
  expect(document.activeElement).toBe(document.body);
});
