import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { reloadQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useMortgageClaimFailurePreview } from './use-claim-status';

test('the Rent tab waits for the first answer, and stays while one that failed is asked for again', async () => {
  const get = jest.fn().mockRejectedValue({ isAxiosError: true, response: { status: 500 } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const { result } = renderHook(useMortgageClaimFailurePreview, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(result.current.shouldWaitForClaimStatus).toBe(true);
  await waitFor(() => expect(result.current.status).toMatchObject({ isError: true, isFetching: false }));
  get.mockReturnValue(new Promise(() => {}));
  await act(async () => void reloadQueries(store));
  expect(result.current).toMatchObject({ status: { isFetching: true }, shouldWaitForClaimStatus: false });
});
