import { leaveAndReturn } from '@app/navigation/test-support';
import { selectRentReporting } from '@core/features/rent-reporting/state';
import { fireEvent, screen, waitFor } from '@testing-library/react';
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

test('the wallet’s page, which stays open for days, follows what the bureaus report', async () => {
  const record = { id: 'new', streetAddress: '48 Alder Court', leaseStartDate: '2020-01-01' };
  const enrollments = { isEnrolled: true, records: [record] };
  const history = [{ dueOn: '2027-01-01', amount: 2140, status: 'PROCESSING' }];
  const answers = {
    '/rent-credit-reporting/enrollments': enrollments,
    '/rent-credit-reporting/enrollments/new/history': { history },
  };
  showAtHome(<CreditBoost />, { answers });
  await screen.findByText(/January/);
  enrollments.records = [{ ...record, streetAddress: '12 Birch Lane' }];
  history.unshift({ dueOn: '2027-02-01', amount: 2140, status: 'REPORTED' });
  await leaveAndReturn();
  await screen.findByText(/February/);
  await screen.findByText('12 Birch Lane');
});

test.each([
  ['rents', true, { isMortgage: false }],
  ['owns their home', false, { isMortgage: true }],
])('whether a member who %s is invited to report their rent: %s', async (_, isInvited, home) => {
  const answers = { '/rent-credit-reporting/enrollments': { isEnrolled: false, records: [] } };
  const store = showAtHome(<CreditBoost />, { home, answers });
  await waitFor(() => expect(selectRentReporting(store.getState()).status).toBe('loaded'));
  expect(screen.queryByText('Report your rent') !== null).toBe(isInvited);
});
