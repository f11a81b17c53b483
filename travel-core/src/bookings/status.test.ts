import { getBookingStatus, getBookingStatusUIDetails, isPendingBooking, judgeBooking } from './status';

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

test('a booking is waited for until its partner has confirmed it, whatever it is called meanwhile', () => {
  const statuses = ['PENDING', 'IN_PROGRESS', 'IMPORTED', 'CONFIRMED', 'FAILED'];
  expect(statuses.filter((status) => isPendingBooking({ status }))).toEqual(['PENDING', 'IN_PROGRESS']);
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
