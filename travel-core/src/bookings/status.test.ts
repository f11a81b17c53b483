import { getBookingStatus, getBookingStatusUIDetails } from './status';

test.each([
  ['CONFIRMED', 'confirmed', 'Booked'],
  ['IMPORTED', 'pending', 'Imported'],
  ['EXTERNALLY_CANCELLED', 'cancelled', 'Canceled'],
  ['MANUALLY_FAILED', 'cancelled', 'Canceled'],
  ['IN_PROGRESS', 'pending', 'Pending'],
  [undefined, 'pending', 'Pending'],
])('%s is %s and reads %s', (status, state, text) => {
  expect([getBookingStatus({ status }), getBookingStatusUIDetails({ status }).text]).toEqual([state, text]);
});
