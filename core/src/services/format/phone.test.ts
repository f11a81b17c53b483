import {
  formatPhoneNumber,
  formatPhoneNumberDigits,
  formatPhoneNumberE164,
  formatPhoneNumberIntl,
  splitPhoneNumber,
} from './phone';

test.each([
  ['555', '555'],
  ['555-1234', '(555) 123-4'],
  ['5551234567', '(555) 123-4567'],
  ['1-555-123-4567', '1 (555) 123-4567'],
  ['', ''],
])('formatPhoneNumber(%p) is %p', (text, grouped) => {
  expect(formatPhoneNumber(text)).toBe(grouped);
});

test.each<[string, boolean | undefined, string]>([
  ['+12125550123', undefined, '(212) 555-0123'],
  ['+12125550123', true, '+1 212 555 0123'],
  ['+14165550123', undefined, '+1 416 555 0123'],
  ['+442079460958', undefined, '+44 20 7946 0958'],
  ['212-555-0123', undefined, '(212) 555-0123'],
  ['21', undefined, '21'],
])('formatPhoneNumberIntl(%p, %p) is %p', (text, force, shown) => {
  expect(formatPhoneNumberIntl(text, force)).toBe(shown);
});

test.each([
  [' (212) 555-0123 ', '+12125550123'],
  ['+44 20 7946 0958', '+442079460958'],
  ['\u202A+1 (212) 555\u20110123\u202C', '+12125550123'],
  ['123', null],
  [2125550123, null],
  [undefined, null],
])('formatPhoneNumberE164(%p) is %p', (value, sent) => {
  expect(formatPhoneNumberE164(value, 'US')).toBe(sent);
});

test('digits keep their plus sign', () => {
  expect(formatPhoneNumberDigits('+1 (212) 555-0123')).toBe('+12125550123');
});

test.each([
  ['+442079460958', '+44', '2079460958'],
  ['(212) 555-0148', '+1', '2125550148'],
  ['', undefined, undefined],
])('splitPhoneNumber(%p) gives %p and %p', (text, countryCode, nationalNumber) => {
  expect({ ...splitPhoneNumber(text) }).toEqual({ ...(countryCode && { countryCode, nationalNumber }) });
});
