import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useSendInvitation } from './use-authorized-users';

test.each([
  ['PENDING', 'sent'],
  ['UNSENT', 'failed'],
])('after a lost answer, an invitation that is %s counts as %s', async (status, outcome) => {
  const fetcher = {
    get: async () => ({ data: [{ invitationId: '1', firstName: 'Sam', lastName: 'O’Neil', status }] }),
    post: async () => Promise.reject(new Error('Network Error')),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useSendInvitation('card'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const send = () =>
    result.current('1').then(
      () => 'sent',
      () => 'failed',
    );
  expect(await act(send)).toBe(outcome);
});
