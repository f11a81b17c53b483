import { usePasswordSignIn } from '@app/teams/platform/features/auth/use-password-sign-in';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { openSuccessTarget } from './success-target';
import { useFinishSignIn } from './use-finish-sign-in';

jest.mock('./success-target', () => ({ openSuccessTarget: jest.fn() }));

test('a password that is answered with half a pair of tokens leaves the member on the form, with a reason', async () => {
  const put = async () => ({ data: { accessToken: 'h.e30.s' } });
  const store = createAppStore({ fetcher: { put }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => usePasswordSignIn(useFinishSignIn(undefined)), { wrapper });

  await act(() => result.current.submit({ email: 'ada@zelk.test', password: 'secret' }));

  expect(result.current).toMatchObject({ isSubmitting: false, error: expect.stringContaining('Please try again') });
  expect(store.getState().auth.accessToken).toBeFalsy();
  expect(openSuccessTarget).not.toHaveBeenCalled();
});
