/*
 * Runs `useProfileRequest` on a real store with a fake fetcher whose `linked` variable stands for
 * what the service holds. The first group loses the response to a link request and checks that the
 * account read afterwards decides between success and failure. The second checks that the account
 * is already in the store when a request resolves.
 */
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useProfileRequest } from './use-profile-request';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));

const account = { tpaName: 'Maple' };

// The columns are the account before the request, the account after it, and whether a failure is
// expected. An account that was there before proves nothing about this request, so the last case
// still fails.
test.each([
  ['its account is linked all the same', undefined, account, false],
  ['no account is linked', undefined, undefined, true],
  ['the account that was linked before still is', account, account, true],
])('after a request without an answer, when %s', async (_, before, after, hasFailed) => {
  let linked: object | undefined = before;
  const get = jest.fn(async ({ url }: { url: string }) => ({ data: url.includes('/users/') ? (linked ?? null) : [] }));
  const post = async () => {
    // The change is made before the throw, as when the service did the work and its response got
    // lost.
    linked = after;
    throw { isAxiosError: true, code: 'ERR_NETWORK', message: 'Network Error' };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useProfileRequest, { wrapper });
  // The hook has to know the earlier account before the request is sent, because `finish` compares
  // against it.
  await waitFor(() => expect(get).toHaveBeenCalledTimes(2));
  await act(async () => {});
  const failure = await act(() => result.current.linkAccount({ tpaId: 'maple', profile: {} }));
  expect(failure !== undefined).toBe(hasFailed);
});

type Requests = ReturnType<typeof useProfileRequest>;

test.each([
  ['linked', ({ linkAccount }: Requests) => linkAccount({ tpaId: 'maple', profile: {} })],
  ['completed', ({ completeAccount }: Requests) => completeAccount({ zip: '10001' })],
])('an account that was %s is known once its form has gone, and isn’t asked for again', async (_, send) => {
  let linked: object | null = null;
  const get = async ({ url }: { url: string }) => {
    const data = url.includes('/users/') ? linked : [];
    // The delay makes a read that `finish` didn't wait for visible: `userTPAData` would still be
    // null at the final check.
    await new Promise((resolve) => setTimeout(resolve, 20));
    return { data };
  };
  const change = async () => {
    linked = account;
    return { data: {} };
  };
  const store = createAppStore({
    fetcher: { get, post: change, patch: change },
    handleError: () => {},
  } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => ({ ...useProfileRequest(), ...useHsaFsaRTKQ() }), { wrapper });
  await waitFor(() => expect(result.current.isUserTPALoading).toBe(false));
  const failure = await act(() => send(result.current));
  expect([failure, result.current.userTPAData]).toEqual([undefined, account]);
});
