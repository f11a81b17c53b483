import { logoutUser } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toastMiddleware } from '@core/features/ui/toasts';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { productAnalytics } from '@platform/analytics';
import { configureStore } from '@reduxjs/toolkit';
import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { getTravelRetryConfig } from './travel-retry';
import { useErrorHandler } from './use-error-handler';

const httpError = (method: string, status?: number, code = 'ERR_BAD_RESPONSE', data?: unknown) =>
  Object.assign(new Error('Request failed'), {
    isAxiosError: true,
    code,
    config: { method },
    response: status === undefined ? undefined : { status, data },
  });

function setUp() {
  const showToast = jest.fn();
  const send = jest
    .spyOn(productAnalytics, 'send')
    .mockReset()
    .mockRejectedValue(new Error('offline') as never);
  const store = configureStore({ reducer: () => 0, middleware: (base) => base().concat(toastMiddleware(showToast)) });
  const { result } = renderHook(useErrorHandler, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  return { ...result.current, showToast, send };
}

test('an error is tracked with its details and shown, even when analytics fails', () => {
  const { handleError, showToast, send } = setUp();
  const body = { error: { code: 'SOLD_OUT', message: 'No seats', customProperties: { left: 0 } } };
  const error = httpError('post', 409, undefined, body);
  handleError({ error, trackingCode: 'book', trackingScreen: 'a', additionalMetadata: { screen: 'b' } });

  const metadata = { screen: 'b', errorCode: 'SOLD_OUT', errorMessage: 'No seats', errorCustomProperties: { left: 0 } };
  expect(send).toHaveBeenCalledWith({ kind: 'event', type: 'ERROR', properties: { code: 'book', metadata } });
  const title = 'Something went wrong. Please try again later.';
  expect(showToast.mock.calls).toEqual([[{ animationType: 'TOP', type: 'negative', title }]]);
});

test('what the service wrote for members is shown unless the screen has a text of its own', () => {
  const { handleError, showToast } = setUp();
  const body = { error: { code: 'TOO_LATE', message: 'Your trip has begun.', humanReadableMessage: true } };
  const error = httpError('post', 422, undefined, body);
  handleError({ error, trackingCode: 'book' });
  handleError({ error, trackingCode: 'book', errorMessage: 'Ask your advisor.' });
  expect(showToast.mock.calls.map(([{ title }]) => title)).toEqual(['Your trip has begun.', 'Ask your advisor.']);
});

test('a soft error has its own title, or no toast at all', () => {
  const { handleSoftError, showToast, send } = setUp();
  handleSoftError({ trackingCode: 'quiet', shouldShowToast: false });
  handleSoftError({ trackingCode: 'loud', errorMessage: 'No store nearby' });
  expect(send).toHaveBeenCalledTimes(2);
  expect(showToast.mock.calls).toEqual([[expect.objectContaining({ title: 'No store nearby' })]]);
});

test('a change that is on its way at sign-out isn’t told as a failure', async () => {
  const { endpoints } = zelkApiSlice.injectEndpoints({
    endpoints: (build) => ({
      save: build.mutation<unknown, void>({ query: () => ({ method: 'post', url: '/save' }) }),
    }),
  });
  const fetcher = { post: () => new Promise(() => {}) };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const saved = dispatch(endpoints.save.initiate());
  await dispatch(logoutUser());
  const { error } = await saved;
  const { handleError, showToast } = setUp();
  handleError({ error, trackingCode: 'save' });
  expect(error).toBeDefined();
  expect(showToast).not.toHaveBeenCalled();
});

test.each<[string, unknown, boolean]>([
  ['a lost connection', httpError('post', undefined, 'ERR_NETWORK'), true],
  ['a timeout', httpError('post', undefined, 'ECONNABORTED'), true],
  ['a 409', httpError('post', 409), true],
  ['a 504', httpError('post', 504), true],
  ['a 500 of a read', httpError('get', 500), true],
  ['a 500 of a write', httpError('post', 500), false],
  ['a 404', httpError('get', 404), false],
  ['a canceled request', httpError('get', undefined, 'ERR_CANCELED'), false],
  ['a plain error', new Error('bug'), false],
])('travel retry after %s', (_, error, isRetried) => {
  expect(getTravelRetryConfig().retryCondition(error)).toBe(isRetried);
});
