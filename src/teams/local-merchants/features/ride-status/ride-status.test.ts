import * as errors from './lookup-errors';
import * as messages from './messages';
import { resolveStatus } from './resolve-status';

test.each<[unknown, Partial<Record<'isNonRetryableError' | 'isNotFoundError' | 'isUnauthorizedError', boolean>>]>([
  [undefined, {}],
  [null, {}],
  ['NOT_FOUND', {}],
  [{ status: 404 }, { isNotFoundError: true, isNonRetryableError: true }],
  [{ status: '404' }, {}],
  [
    { status: 500, code: 'NOT_FOUND' },
    { isNotFoundError: true, isNonRetryableError: true },
  ],
  [{ status: 401 }, { isUnauthorizedError: true, isNonRetryableError: true }],
  [
    { status: 500, code: 'UNAUTHORIZED' },
    { isUnauthorizedError: true, isNonRetryableError: true },
  ],
  [{ status: 422, code: 'ERR_NETWORK' }, { isNonRetryableError: true }],
  [{ status: 503, code: 404 }, {}],
])('sorts the look-up failure %j', (error, expected) => {
  const { isNonRetryableError, isNotFoundError, isUnauthorizedError } = errors;
  expect({
    isNonRetryableError: isNonRetryableError(error),
    isNotFoundError: isNotFoundError(error),
    isUnauthorizedError: isUnauthorizedError(error),
  }).toEqual({ isNonRetryableError: false, isNotFoundError: false, isUnauthorizedError: false, ...expected });
  expect(errors.isRetryableError(error)).toBe(!isNonRetryableError(error));
});

test('a lost connection or a refused token is no news, a failing service is', () => {
  expect(
    ['ERR_NETWORK', 'ECONNABORTED', 'UNAUTHORIZED', 'RIDE_SERVICE_DOWN'].map((code) => errors.unknownError({ code })),
  ).toEqual([false, false, false, true]);
});

const OFFLINE = { code: 'ERR_NETWORK', message: '' };
const GONE = { code: 'NOT_FOUND', status: 404, message: '' };
const waiting = (message: object, isError = false) => ({ kind: 'waiting', message, isError });
const final = (message: object) => ({ kind: 'final', message });

test.each<[string, Parameters<typeof resolveStatus<string>>[0], object]>([
  ['nothing known yet', { hasRide: false }, waiting(messages.bookingPendingMessage)],
  ['offline from the start', { hasRide: false, bookingError: OFFLINE }, waiting(messages.bookingPendingError, true)],
  ['still being booked', { hasRide: false, bookingStatus: 'processing' }, waiting(messages.bookingPendingMessage)],
  ['failed', { hasRide: false, bookingStatus: 'failed' }, final(messages.bookingFailedMessage)],
  ['canceled', { hasRide: false, bookingStatus: 'canceled' }, final(messages.bookingCanceledMessage)],
  ['booked without a ride', { hasRide: false, bookingStatus: 'booked' }, final(messages.noRideIdMessage)],
  ['ride not looked up yet', { hasRide: true, bookingStatus: 'booked' }, waiting(messages.rideStatusMessage)],
  [
    'ride look-up failing',
    { hasRide: true, bookingStatus: 'booked', rideError: OFFLINE },
    waiting(messages.rideStatusError, true),
  ],
  ['ride gone', { hasRide: true, bookingStatus: 'booked', rideError: GONE }, final(messages.rideUnavailableError)],
  ['on its way', { hasRide: true, bookingStatus: 'booked', ride: 'ride' }, { kind: 'ride', ride: 'ride' }],
  [
    'on its way through a tunnel',
    { hasRide: true, bookingStatus: 'booked', ride: 'ride', rideError: OFFLINE },
    { kind: 'ride', ride: 'ride' },
  ],
])('a booking that is %s', (_, lookUps, shown) => expect(resolveStatus(lookUps)).toEqual(shown));
