import { getBookingStatus, getBookingStatusUIDetails, judgeBooking } from './status';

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

test.each([
  ['b1', 'CONFIRMED', 'accepted'],
  ['b1', 'IN_PROGRESS', 'accepted'],
  ['b1', 'FAILED', 'refused'],
  ['b1', 'CANCELLED', 'canceled'],
  [undefined, undefined, 'unknown'],
])('an answer with the id %s and the status %s counts as %s', (id, status, verdict) => {
  expect(judgeBooking(id, status)).toBe(verdict);
});
