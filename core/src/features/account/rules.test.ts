import { describeLease } from './rules';

test.each([
  [{ city: 'Brooklyn', zipCode: '11201' }, ['Brooklyn, 11201', '', '']],
  [{ monthlyRent: 2050, dueDate: 22 }, ['', '$2,050.00 • Due on 22nd', '']],
  [{ dueDate: 12, leaseStartDate: '2023-03-01' }, ['', 'Due on 12th', 'Mar 1, 2023']],
  [{ leaseStartDate: '2023-03-01', leaseEndDate: '2027-02-28' }, ['', '', 'Mar 1, 2023 - Feb 28, 2027']],
  [{ streetAddress: '', monthlyRent: 0, dueDate: 0, leaseStartDate: '' }, ['', '', '']],
])('a lease with %j', (lease, lines) => {
  const { place, rent, term } = describeLease({ id: 1, ...lease });
  expect([place, rent, term]).toEqual(lines);
});
