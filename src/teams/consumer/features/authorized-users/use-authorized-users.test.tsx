import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useUpdateAuthorizedUserPermissionsMutation } from './requests';
import { useSendInvitation } from './use-authorized-users';

/** Every change gets lost on the way back. */
function renderWith<Result>(user: object, hook: () => Result) {
  const lose = async () => Promise.reject(new Error('Network Error'));
  const fetcher = { get: async () => ({ data: [user] }), post: lose, patch: lose };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  return renderHook(hook, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
}

test.each([
  ['PENDING', 'sent'],
  ['UNSENT', 'failed'],
])('after a lost answer, an invitation that is %s counts as %s', async (status, outcome) => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'O’Neil', status };
  const { result } = renderWith(sam, () => useSendInvitation('card'));
  const send = () =>
    result.current('1').then(
      () => 'sent',
      () => 'failed',
    );
  expect(await act(send)).toBe(outcome);
});

test.each([
  [{ canMakePurchases: false, monthlyLimit: { amount: 200 } }, 'saved'],
  [{ canMakePurchases: false }, 'failed'],
])('after a lost answer, a limit of $200 counts by what the service holds: %j', async (permissions, outcome) => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'O’Neil', status: 'ACTIVE', permissions };
  const { result } = renderWith(sam, useUpdateAuthorizedUserPermissionsMutation);
  const [save] = result.current;
  const monthlyLimit = { amount: 200, currencyCode: 'USD' };
  const { error } = await act(() => save({ cardId: 'card', invitationId: '1', monthlyLimit }));
  expect(error ? 'failed' : 'saved').toBe(outcome);
});
