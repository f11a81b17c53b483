import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { AuthErrorMessages, SUPPORT_EMAIL, ZelkErrorStatusMessages } from './message-tables';
import { checkIsSameZelkError, checkIsZelkError, format, ZelkErrorClass } from './zelk-error';

const config = { headers: {} } as InternalAxiosRequestConfig;
const answered = (status: number, data: unknown, message = 'Request failed') =>
  new AxiosError(message, 'ERR_BAD_REQUEST', config, {}, {
    status,
    statusText: 'Refused',
    data,
    headers: {},
    config,
  } as AxiosResponse);

const generic = ZelkErrorStatusMessages['0'];

describe('format', () => {
  test.each([undefined, null, 'boom', 7, false])('gives the generic record for %p', (thrown) => {
    expect(format(thrown)).toEqual({ code: 'UNKNOWN_ERROR_CODE', message: generic });
  });

  test('keeps the message of a plain exception and hands back what already has a code', () => {
    expect(format(new Error('No unit'))).toEqual({ code: 'UNKNOWN_ERROR_CODE', message: 'No unit' });
    const formatted = format(answered(409, { error: { code: 'TAKEN', message: 'Taken' } }));
    expect(format(formatted)).toBe(formatted);
  });

  test('names the client code and no status when no answer came', () => {
    const record = format(new AxiosError('Network Error', 'ERR_NETWORK', config));
    expect(record).toMatchObject({ code: 'ERR_NETWORK', message: 'Network Error' });
    expect(record.status).toBeUndefined();
  });

  test.each<[string, number, unknown, string, object]>([
    [
      'service error',
      422,
      { error: { code: 'NO_FUNDS', message: 'Not enough', retry: false, humanReadableMessage: true }, retry: true },
      'Request failed',
      { code: 'NO_FUNDS', message: 'Not enough', markdown: 'Not enough', retry: false, humanReadableMessage: true },
    ],
    [
      'locked account',
      403,
      { error: { code: 'ACCOUNT_LOCKED', message: 'Locked' } },
      'Request failed',
      {
        code: 'ACCOUNT_LOCKED',
        message: expect.stringContaining(`contact ${SUPPORT_EMAIL} for`),
        markdown: AuthErrorMessages.ACCOUNT_LOCKED,
      },
    ],
    [
      'code table before the service',
      400,
      { error: { code: 'OTP_VERIFICATION_FAILED', message: 'otp 17' } },
      'Request failed',
      { code: 'OTP_VERIFICATION_FAILED', message: 'That code didn’t work. Check it and try again.' },
    ],
    [
      'top level only, status known',
      404,
      { code: 'GONE', message: 'from the body', retry: true, humanReadableMessage: true },
      'Request failed',
      { code: 'GONE', message: ZelkErrorStatusMessages['404'], retry: true, humanReadableMessage: undefined },
    ],
    ['top level, client has a text', 418, { message: 'from the body' }, 'Client text', { message: 'Client text' }],
    ['top level, nothing else', 418, { code: '', message: 'from the body' }, '', { message: 'from the body' }],
    ['empty body', 418, '', '', { code: 'ERR_BAD_REQUEST', message: generic }],
    ['code named like an inherited member', 418, { error: { code: 'constructor' } }, 'Text', { message: 'Text' }],
  ])('%s', (_, status, body, clientText, expected) => {
    const record = format(answered(status, body, clientText));
    expect(record).toMatchObject({ status, statusText: 'Refused', response: { data: body }, ...expected });
  });
});

test('predicates read the code alone', () => {
  expect(checkIsZelkError({ code: '' })).toBe(false);
  expect(checkIsZelkError({ code: 'X' })).toBe(true);
  expect(checkIsSameZelkError(undefined, 'X')).toBe(false);
  expect(checkIsSameZelkError({ code: 'X' }, 'X')).toBe(true);
});

test('the exception carries the whole record', () => {
  const record = format(answered(500, { error: { code: 'X', message: 'Down' } }));
  const raised = new ZelkErrorClass(record);
  expect(raised).toBeInstanceOf(Error);
  expect(raised.message).toBe('Down');
  expect(raised.errorDetails).toBe(record);
});
