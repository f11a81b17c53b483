import { readSignInAnswer, SC_REDIRECT_URI } from './sign-in';

test.each([
  ['?code=c&state=mine', { kind: 'code', code: 'c' }],
  ['/?code=c&state=mine#top', { kind: 'code', code: 'c' }],
  ['?code=c&state=other', { kind: 'failed' }],
  ['?code=c', { kind: 'failed' }],
  ['?error=access_denied&state=mine', { kind: 'canceled' }],
  ['?error=server_error&code=c&state=mine', { kind: 'failed' }],
  ['?state=mine', { kind: 'failed' }],
  ['-elsewhere?code=c&state=mine', undefined],
])('the redirect with %s', (rest, answer) => {
  expect(readSignInAnswer(SC_REDIRECT_URI + rest, { state: 'mine' })).toEqual(answer);
});
