import { fireEvent, screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { CustomFrequencySheet } from './frequency-sheets';

test('the visits that repeat until a date end after the first day, however late that is', async () => {
  const onConfirm = jest.fn();
  showAtHome(<CustomFrequencySheet firstDay="2030-02-10" onConfirm={onConfirm} onClose={() => {}} />, {});
  fireEvent.click(await screen.findByText('On a date'));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect(onConfirm).toHaveBeenCalledWith(expect.objectContaining({ endType: 'on', endDate: '2030-03-10' }));
});
