import { normalizeInitializeToastPaymentResponse } from './pos-credentials';

const CREDENTIALS = { paymentId: 'pay', toastMerchantId: 'lina', oauthToken: 'token', sessionSecret: 'secret' };
const details = { toast_restaurant_id: 'lina', oauth_token: 'token', session_secret: 'secret' };

test.each([
  ['flat', CREDENTIALS, CREDENTIALS],
  ['wrapped, in the other case', { data: { payment_id: 'pay', toast_details: details } }, CREDENTIALS],
  ['beside a list of data', { ...CREDENTIALS, data: [] }, CREDENTIALS],
  [
    'with details, of which a number in a text is dropped',
    { ...CREDENTIALS, paymentIntentId: 'intent', applePayLabel: ' ', invoiceNumber: '12' },
    { ...CREDENTIALS, paymentIntentId: 'intent' },
  ],
])('credentials are read %s', (_, response, expected) => {
  expect(normalizeInitializeToastPaymentResponse(response)).toEqual(expected);
});

test.each([
  [null, 'expected object'],
  [{ ...CREDENTIALS, paymentId: '  ' }, 'missing required credential fields'],
])('%j is refused', (response, message) => {
  expect(() => normalizeInitializeToastPaymentResponse(response)).toThrow(message);
});
