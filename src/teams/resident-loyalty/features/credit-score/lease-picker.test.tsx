import { fireEvent, screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { CreditBoost } from './parts/CreditBoost';

test('a member who has moved within their building tells its two leases apart', async () => {
  const lease = { streetAddress: '48 Alder Court', leaseStartDate: '2020-01-01' };
  const records = [
    { ...lease, id: 'new', streetAddress2: '5B' },
    { ...lease, id: 'old', streetAddress2: '2C', leaseEndDate: '2020-12-31', enrollmentStatus: 'COMPLETED' },
  ];
  showAtHome(<CreditBoost />, { answers: { '/rent-credit-reporting/enrollments': { isEnrolled: true, records } } });
  fireEvent.click(await screen.findByText('48 Alder Court, 5B'));
  expect(await screen.findByText('48 Alder Court, 2C')).toBeTruthy();
  expect(screen.getByText('Lease ended 12/31/20')).toBeTruthy();
});
