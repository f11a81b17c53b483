import { renderHook } from '@testing-library/react';
import { travelErrorMessages as fallbacks } from '../texts/errors';
import { blacklaneStrings } from '../texts/ground-transport';
import { TravelApiPattern } from './codes';
import { useErrorMessages } from './content-messages';
import { useTravelError, useTravelErrorMessages } from './use-travel-error';

let mockData: object | undefined;
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ data: mockData }) }));

beforeEach(() => {
  mockData = undefined;
});

const messageFor = (apiPattern: TravelApiPattern, code: string, message = '', humanReadableMessage = false) =>
  renderHook(() => useTravelErrorMessages({ apiPattern })).result.current.getErrorMessage({
    err: { code, message, humanReadableMessage },
    serviceMap: { ase_1: 'seat', 'bag-2': 'baggage' },
  });

test.each([
  ['FLIGHTS', 'NO_LONGER_AVAILABLE', '', fallbacks.EXPIRED_RATE],
  ['FLIGHTS', 'INVALID_SERVICE', 'Invalid service provided: ase_1.', fallbacks.SERVICE_ERROR_SEAT],
  ['FLIGHTS', 'INVALID_SERVICE', 'Invalid service provided: bag-2.', fallbacks.SERVICE_ERROR_BAGGAGE],
  ['FLIGHTS', 'INVALID_SERVICE', 'Invalid service provided: ase_1', fallbacks.SERVICE_ERROR_GENERIC],
  ['FLIGHTS', 'RATE_UNAVAILABLE_ERROR', '', fallbacks.GENERIC],
  ['HOTELS', 'RATE_UNAVAILABLE_ERROR', '', fallbacks.RATE_UNAVAILABLE],
  ['BLACKLANE', 'PAYMENT_AMOUNT_MISMATCH', '', blacklaneStrings.PAYMENT_AMOUNT_MISMATCH_ERROR],
  ['BLADE', 'CARD_DECLINED', '', fallbacks.GENERIC],
] as const)('without content, %s falls back for %s %s', (api, code, message, text) => {
  expect(messageFor(TravelApiPattern[api], code, message)).toBe(text);
});

test('the first content message with the exact code wins, also over the text that came with the error', () => {
  const messages = [
    { errorCode: 'card_declined', body: 'other' },
    { errorCode: 'CARD_DECLINED', body: null },
    { errorCode: 'CARD_DECLINED', body: 'first' },
  ];
  const later = [
    { errorCode: 'CARD_DECLINED', body: 'second' },
    { errorCode: 'UNKNOWN_ERROR_CODE', body: 'unknown' },
  ];
  mockData = { allErrorMessages: [...messages, ...later], page1: messages, page2: later };
  expect(messageFor(TravelApiPattern.FLIGHTS, 'CARD_DECLINED')).toBe('first');
  const own = 'The airline is closed.';
  expect(messageFor(TravelApiPattern.FLIGHTS, 'CARD_DECLINED', own, true)).toBe('first');
  expect(messageFor(TravelApiPattern.FLIGHTS, 'NO_LONGER_AVAILABLE', own, true)).toBe(own);
  const { getErrorMessageForCode } = renderHook(useErrorMessages).result.current;
  expect([{ code: 'CARD_DECLINED' }, new Error('Offline')].map((err) => getErrorMessageForCode(err)?.body)).toEqual([
    'first',
    'unknown',
  ]);
});

test('a page of messages that failed to load counts as empty', () => {
  mockData = { page1: [{ errorCode: 'CARD_DECLINED', body: 'first' }], page2: null };
  expect(renderHook(useErrorMessages).result.current.data?.allErrorMessages).toHaveLength(1);
});

test('an error without a message of its own offers to try again', () => {
  const { getTravelError } = renderHook(() => useTravelError({ apiPattern: TravelApiPattern.ALL })).result.current;
  expect(getTravelError({ err: { code: 'NOPE', status: 409 } })).toEqual({
    api: '/travel',
    httpErrorCode: '409',
    errorCode: 'NOPE',
    title: '',
    body: fallbacks.GENERIC,
    cta: 'TRYAGAIN',
    ctaText: 'Try again',
  });
  expect(getTravelError({ err: null, fallbackMessage: 'No link' })).toMatchObject({
    body: 'No link',
    httpErrorCode: '',
  });
});
