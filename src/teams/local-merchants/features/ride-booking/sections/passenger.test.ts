/*
 * Checks, by two tables of cases, which phone number is picked and which validation messages a
 * passenger gets. The second table starts from one valid passenger and changes at most one field,
 * so an error can come from that change alone.
 */
import { checkValues } from '../form-state';
import { passengerValidationSchema, pickPhoneNumber } from './passenger';

test.each([
  ['+1 (212) 555-0142', '+13475550163', '+12125550142'],
  ['555-01', '(347) 555-0163', '+13475550163'],
  ['', '+44 20 7946 0958', '+442079460958'],
  [undefined, null, ''],
  ['555-01', '12', ''],
])('of the partner’s number %j and the member’s %j the driver gets %j', (partners, own, expected) =>
  expect(pickPhoneNumber(partners, own)).toBe(expected),
);

test.each([
  [{}, {}],
  [{ firstName: '' }, { firstName: 'First name is required' }],
  [{ lastName: '' }, { lastName: 'Last name is required' }],
  [{ phoneNumber: '' }, { phoneNumber: 'A valid phone number is required' }],
  [{ phoneNumber: '12' }, { phoneNumber: 'Invalid phone number' }],
  [{ phoneNumber: '212 555 0142' }, {}],
])('a passenger with %j has the errors %j', (changes, errors) => {
  const passenger = { firstName: 'Gil', lastName: 'Stone', phoneNumber: '+12125550142', ...changes };
  // toEqual wants the exact set of errors: an empty number gets the required message alone, since
  // the refinement lets '' through.
  expect(checkValues(passengerValidationSchema, passenger).errors).toEqual(errors);
});
