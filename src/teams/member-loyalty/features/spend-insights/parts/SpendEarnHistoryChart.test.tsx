import { render, screen } from '@testing-library/react';
import SpendEarnHistoryChart from './SpendEarnHistoryChart';

test('the months run from the oldest to the newest, in any order the service lists them', () => {
  const history = ['2026-12-01', '2026-10-01', '2026-11-01'].map((month) => ({ month, spend: 10, pointsEarned: 5 }));
  render(<SpendEarnHistoryChart history={history} />);
  expect(screen.getByLabelText(/Spend: Oct.*, Nov.*, Dec/)).toBeTruthy();
});
