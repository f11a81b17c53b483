import {
  findCodeMethod,
  generateOptionLabel,
  processAlternativeLoginMethods,
} from '@app/teams/platform/features/auth/method-choices';
import { getSmartCardErrorMessage } from './smart-card';
import { generateInstructionText } from './texts';

test.each([
  [
    ['email', 'sso', 'sms'],
    ['sms', 'email', 'voice'],
  ],
  [
    ['sc', 'ml-email', 'pwd'],
    ['pwd', 'ml-email', 'sc'],
  ],
  [
    ['pkey', 'sms'],
    ['pkey', 'sms', 'voice'],
  ],
  [['email'], ['email']],
  [['sso'], []],
])('of %j a member is offered %j', (methods, choices) => {
  const given = [...methods];
  expect(processAlternativeLoginMethods(methods)).toEqual(choices);
  expect(methods).toEqual(given);
});

test.each([
  [['pwd', 'sms'], undefined, 'sms'],
  [['email', 'sms'], '(•••) •••-0148', 'sms'],
  [['sms', 'email'], 'a•••@zelk.test', 'email'],
  [['sc', 'pwd'], 'a•••@zelk.test', undefined],
])('with %j and a code sent to %s, the code is checked as %s', (methods, destination, method) => {
  expect(findCodeMethod(methods, destination)).toBe(method);
});

test('an unknown method has no label, and nothing chosen has fixed texts', () => {
  expect(generateOptionLabel('constructor')).toBe('');
  expect(generateInstructionText('', 'ada@zelk.test', '+12125550148', 'payment')).toEqual({
    title: 'Verify your identity',
    description: 'For account security, please verify your identity to continue',
  });
});

test.each([
  [{ code: 'SMART_CARD_REJECTED', message: 'raw' }, /could not be verified/],
  [{ code: 'OTHER', message: 'The reader is being serviced.' }, /being serviced/],
  [{}, 'Card verification failed. Please try again.'],
])('what is said of a card refused with %j', (error, message) => {
  expect(getSmartCardErrorMessage({ code: 'x', message: '', response: { data: { error } } })).toMatch(message);
});
