import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE } from '@core/features/otp/cancellation';
import { crashReporting } from '@platform/crash-reporting';
import { act, renderHook } from '@testing-library/react';
import { checkIsSameErrorCode, getErrorMessage, isAbortError, isNotFound, isRefusal } from './error-checks';
import { formatErrorData } from './error-report';
import { handleError } from './handle-error';
import { normalizeError, type ZelkError } from './normalized-error';
import { getCustomProperties, getQueryError, zelkErrorMessage } from './readers';
import { analyzeRequestHeaders } from './request-analysis';
import { useError } from './use-error';
import zelkErrors from './zelk-error';

const http = (status?: number, data?: unknown, code = status ? 'ERR_BAD_REQUEST' : 'ERR_NETWORK') =>
  Object.assign(new Error('Request failed'), {
    isAxiosError: true,
    code,
    config: { baseURL: 'https://api.test/', url: 'cards/7?pin=1234', method: 'get', params: { token: 'secret' } },
    response: status ? { status, data } : undefined,
  });

test.each<[string, unknown, Partial<ZelkError>]>([
  ['no answer', http(), { kind: 'network', retryable: true }],
  ['401', http(401), { kind: 'auth', retryable: false }],
  ['422', http(422), { kind: 'validation' }],
  ['409', http(409), { kind: 'http', retryable: false }],
  ['503', http(503), { kind: 'http', retryable: true }],
  ['500 that says no retry', http(500, { error: { retry: false } }), { retryable: false }],
  ['400 with a top-level retry', http(400, { retry: true }), { retryable: true }],
  ['a GraphQL failure with a status', Object.assign(http(401), { graphQLErrors: [{}] }), { kind: 'graphql' }],
  ['nothing', undefined, { kind: 'unknown', code: 'UNKNOWN_ERROR_CODE' }],
  ['a request id', http(500, { error: { requestId: 'r1' } }), { requestId: 'r1' }],
])('normalises %s', (_, failure, expected) => {
  expect(normalizeError(failure)).toMatchObject(expected);
});

test('readers answer alike for a raw failure and its formatted record', () => {
  const raw = http(403, { error: { code: 'STEP_UP_REQUIRED', message: 'Prove it', customProperties: { a: [1] } } });
  for (const failure of [raw, zelkErrors.format(raw)]) {
    expect(checkIsSameErrorCode(failure, 'STEP_UP_REQUIRED')).toBe(true);
    expect(getCustomProperties(failure)).toEqual({ a: [1] });
    expect(getQueryError(failure).message).toBe('Prove it');
    expect(getErrorMessage(failure, 'Try again')).toBe('Try again');
  }
  const readable = http(400, { error: { code: 'X', message: 'Too late for today', humanReadableMessage: true } });
  expect(getErrorMessage(readable, 'Try again')).toBe('Too late for today');
  const left = new Error(PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE);
  expect(getErrorMessage(left, 'Try again later')).toBe('You didn’t finish the identity check. Please try again.');
  expect(isAbortError(http(undefined, undefined, 'ERR_CANCELED'))).toBe(true);
});

test.each([
  [500, 'We couldn’t remove this card. Please try again.', 'We couldn’t remove this card. Please try again.'],
  [404, 'We couldn’t remove this card. Please try again.', 'We couldn’t remove this card.'],
  [410, 'We couldn’t check your code. Try again in a moment.', 'We couldn’t check your code.'],
  [404, 'Please try again.', 'Please try again.'],
  [404, 'We don’t know it. Check the number and try again.', 'We don’t know it. Check the number and try again.'],
])('after status %i, no advice to try again follows what failed if it can’t help: %s', (status, fallback, expected) => {
  const failure = http(status);
  expect([getErrorMessage(failure, fallback), getErrorMessage(zelkErrors.format(failure), fallback)]).toEqual([
    expected,
    expected,
  ]);
});

test('only a refusal that would come again says that something is gone', () => {
  const statuses = [undefined, 401, 404, 408, 410, 422, 429, 503];
  expect(statuses.filter((status) => isRefusal(http(status)))).toEqual([404, 410, 422]);
  expect(statuses.filter((status) => isNotFound(http(status)))).toEqual([404, 410]);
  expect([isNotFound(zelkErrors.format(http(404))), isNotFound(undefined)]).toEqual([true, false]);
  expect([isRefusal(zelkErrors.format(http(404))), isRefusal(undefined)]).toEqual([true, false]);
});

test.each<[string, unknown, string]>([
  ['no connection', http(), 'Try again'],
  ['a session that could not be renewed', new Error('Token refresh failed'), 'Try again'],
  ['a busy service without words', http(503), 'This is unavailable right now. Please try again soon.'],
  ['a wrong password without words', http(401), 'Try again'],
  ['a service with words', http(422, { message: 'The card expired' }), 'The card expired'],
  [
    'a service with words for its makers',
    http(422, { error: { message: 'card_ref is null', humanReadableMessage: false } }),
    'Try again',
  ],
  [
    'a broken service',
    http(500, { error: { message: 'NPE at line 3' } }),
    'Something went wrong on our end. Please try again.',
  ],
  [
    'an error of a feature that is meant for members',
    Object.assign(new Error('Please start again'), { code: 'FOREIGN', humanReadableMessage: true }),
    'Please start again',
  ],
  ['a record of a feature', { code: 'TOO_SMALL', message: 'At least $5' }, 'At least $5'],
])('%s: members read the words of the service or the app, never those of a program', (_, failure, expected) => {
  for (const given of [failure, zelkErrors.format(failure)]) {
    expect(zelkErrorMessage(given, 'Try again')).toBe(expected);
    expect(getQueryError(given, 'Try again').message).toBe(expected);
  }
});

test('an error state shows only words meant for members, and follows its retry', async () => {
  let fail = () => {};
  const onRetry = () =>
    new Promise((_, reject) => {
      fail = () => reject(new Error('again'));
    });
  const { result } = renderHook(() => useError(http(500, { error: { message: 'NPE at line 3' } }), { onRetry }));
  expect(result.current.message).toBe('Something went wrong. Please try again.');
  act(() => result.current.retry());
  expect(result.current.isRetrying).toBe(true);
  await act(async () => fail());
  expect(result.current.isRetrying).toBe(false);
  expect(renderHook(() => useError(null)).result.current).toMatchObject({
    error: null,
    message: null,
    retryable: false,
  });
});

test('a report tells a request apart without repeating what a member entered', () => {
  const report = formatErrorData(http(400, { cardNumber: '4111', error: { code: 'BAD', message: 'No' } }));
  expect(report).toMatchObject({ method: 'GET', status: 400, pathname: '/cards/7', message: 'BAD - No' });
  expect(report.networkContext).toMatchObject({ fullURL: 'https://api.test/cards/7', urlParams: ['token'] });
  expect(JSON.stringify(report)).not.toMatch(/4111|1234|secret/);
  expect(formatErrorData(http()).status).toBe(':(');
});

test('a failure is reported under the names of its operation, and a reporting kit that fails hurts nobody', () => {
  const crumb = jest.spyOn(crashReporting, 'addBreadcrumb').mockImplementation();
  const capture = jest.spyOn(crashReporting, 'captureException').mockImplementation();
  const tags = { operationId: 'getCard', path: '/cards/7?pin=1234', svc: 'card' };
  handleError({ err: http(409, { error: { code: 'TAKEN', message: 'By Ada' } }), tags });
  expect(crumb.mock.calls[0]?.[0].message).toBe('getCard 409 TAKEN');
  expect(capture.mock.calls[0]?.[1]?.tags).toEqual({ ...tags, path: '/cards/7', method: 'GET' });

  handleError({ err: http(undefined, undefined, 'ERR_CANCELED'), tags });
  expect(capture).toHaveBeenCalledTimes(1);
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  crumb.mockImplementation(() => {
    throw new Error('not ready');
  });
  handleError({ err: undefined });
  expect(warn.mock.calls[0]?.[0]).toBe('Error setting breadcrumb in Sentry');
  expect(capture).toHaveBeenCalledTimes(2);
});

test('headers are measured by name and value, and never copied', () => {
  const analysis = analyzeRequestHeaders({
    Cookie: 'a=1; b=2; ;c',
    Authorization: '1234567890',
    'X-Api-Key': 'k'.repeat(4096 - 13),
  });
  expect(analysis).toMatchObject({
    cookieNames: ['a', 'b', 'c'],
    authHeaderSize: 27,
    headerKeys: [],
    largestHeaderSize: 4096,
  });
  expect(analysis.exceedsTypicalLimits).toBe(false);
  expect(analyzeRequestHeaders({ x: 'k'.repeat(4092) }).exceedsTypicalLimits).toBe(true);
});
