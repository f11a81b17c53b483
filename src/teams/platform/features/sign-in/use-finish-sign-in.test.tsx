import { usePasswordSignIn } from '@app/teams/platform/features/auth/use-password-sign-in';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { openSuccessTarget } from './success-target';
import { useFinishSignIn } from './use-finish-sign-in';

jest.mock('./success-target', () => ({ openSuccessTarget: jest.fn() }));

/** The form of the password sign-in, whose request is answered by `put`. */
function showForm(put: () => Promise<unknown>) {
  const store = createAppStore({ fetcher: { put }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  return { store, ...renderHook(() => usePasswordSignIn(useFinishSignIn(undefined)), { wrapper }) };
}

const ADA = { email: 'ada@zelk.test', password: 'secret' };

test('a password that is answered with half a pair of tokens leaves the member on the form, with a reason', async () => {
  const { store, result } = showForm(async () => ({ data: { accessToken: 'h.e30.s' } }));

  await act(() => result.current.submit(ADA));

  expect(result.current).toMatchObject({ isSubmitting: false, error: expect.stringContaining('Please try again') });
  expect(store.getState().auth.accessToken).toBeFalsy();
  expect(openSuccessTarget).not.toHaveBeenCalled();
});

test('the refusal of a password says nothing of the one that the member has typed meanwhile, which can be sent', async () => {
  const refusals: ((failure: unknown) => void)[] = [];
  const { result } = showForm(() => new Promise((_, reject) => refusals.push(reject)));
  await act(async () => void result.current.submit(ADA));
  act(() => result.current.clearError());
  await act(async () => void result.current.submit({ ...ADA, password: 'Secret' }));
  await act(async () => refusals[0]?.({ status: 401 }));
  expect(result.current).toMatchObject({ isSubmitting: true, error: undefined });
  await act(async () => refusals[1]?.({ status: 401 }));
  expect(result.current).toMatchObject({ isSubmitting: false, error: expect.any(String) });
});

test.each([
  ['has closed the sign-in, and leaves them where they are', 'Merchant', 0],
  ['went back to its first page, and leads them on', 'LoginPrompt', 1],
])('a late answer signs in whoever %s', async (_, shown, count) => {
  jest.mocked(openSuccessTarget).mockClear();
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: shown, name: shown } as never);
  let answer = (_: unknown) => {};
  const { store, result, unmount } = showForm(() => new Promise((resolve) => (answer = resolve)));

  let signedIn = Promise.resolve();
  await act(async () => {
    signedIn = result.current.submit(ADA);
  });
  unmount();
  answer({ data: { accessToken: 'h.e30.s', idToken: 'h.e30.s' } });
  await signedIn;

  expect(store.getState().auth.accessToken).toBe('h.e30.s');
  expect(openSuccessTarget).toHaveBeenCalledTimes(count);
});
