import { browserDataOf, readFingerprintAnswer } from './rules';

const challenge = { acsUrl: 'https://issuer.test/acs', encodedCReq: 'abc' };

test.each([
  ['a challenge, whatever the status', 'AUTH_FAILED', challenge, { kind: 'challenge', challenge }],
  ['a refusal that may be tried again', 'AUTH_FAILED_CAN_RETRY', {}, { kind: 'failed', code: 'AUTH_FAILED_CAN_RETRY' }],
  ['a final refusal', 'AUTH_FAILED', {}, { kind: 'failed', code: 'AUTH_FAILED' }],
  ['half a challenge', 'OK', { acsUrl: challenge.acsUrl }, { kind: 'failed', code: 'CHALLENGE_INCOMPLETE' }],
  ['a card that passes', 'AUTHENTICATED', {}, { kind: 'passed' }],
])('the issuer answers with %s', (_, status, params, word) => {
  expect(readFingerprintAnswer({ fingerprintAuth: { status, params } })).toEqual(word);
});

test('the browser data says how the device differs', () => {
  const device = { isIOS: true, window: { width: 390, height: 844 }, userAgent: 'Zelk' };
  const east = { getTimezoneOffset: () => -120 } as Date;
  const west = { getTimezoneOffset: () => 300 } as Date;
  expect(browserDataOf('COMPLETE', { ...device, now: east })).toMatchObject({ browserColorDepth: 24, browserTZ: 120 });
  expect(browserDataOf('COMPLETE', { ...device, isIOS: false, now: west })).toMatchObject({
    browserColorDepth: 32,
    browserTZ: -300,
  });
});
