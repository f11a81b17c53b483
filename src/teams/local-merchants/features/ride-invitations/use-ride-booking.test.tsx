import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useSubmission } from '@core/services/submission/use-submission';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type RideContent, useRideBooking } from './use-ride-booking';

jest.mock('@core/services/network/retry', () => ({
  ...jest.requireActual('@core/services/network/retry'),
  pauseBeforeRetry: async () => {},
}));

test('a chauffeur who may have been paid isn’t called refused, so that nobody books a second one', async () => {
  const post = async () => {
    const error = { code: 'BLACKLANE_PAYMENT_STATUS_UNKNOWN' };
    throw { isAxiosError: true, response: { status: 409, data: { error } } };
  };
  const get = async () => ({ data: null });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useSubmission(useRideBooking('invitation')), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = { summary: '$90.00 ride to JFK', blacklane: {} } as RideContent;
  expect(await act(() => result.current.submit(content))).toMatchObject({ kind: 'unknown' });
});
