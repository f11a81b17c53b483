import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useVenmoMethod } from './use-venmo-method';

jest.mock('@core/features/pay-rent/selectors', () => ({
  ...jest.requireActual('@core/features/pay-rent/selectors'),
  selectAcceptablePaymentMethods: () => mockMethods,
}));
const mockMethods = ['VENMO'];

// Nobody unlinks an account that works because the connection was away.
test.each([
  ['refused', 403, { needsRelink: true, canRetry: false }],
  ['not linked', 404, { needsRelink: false, canRetry: false }],
  ['not reached', undefined, { needsRelink: false, canRetry: true }],
  ['failing', 500, { needsRelink: false, canRetry: true }],
])('a Venmo account that is %s', async (_, status, expected) => {
  const get = () => Promise.reject({ code: 'FAILED', message: '', status });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(useVenmoMethod, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isOffered).toBe(true));
  const { needsRelink, retry } = result.current;
  expect({ needsRelink, canRetry: retry !== undefined }).toEqual(expected);
});
